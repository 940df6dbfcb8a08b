// Models with nested attributes, and collections of them, which hold data from the service.
import { Emitter } from './emitter';

export type Attributes = Record<string, unknown>;

export class DataModel<Fields extends object = Attributes> extends Emitter {
  attributes: Partial<Fields>;

  /**
   * `defaults` runs before a subclass has initialised its own fields, so it must not read them. A
   * given attribute replaces its default even when it is `undefined`.
   */
  constructor(attributes: Partial<Fields> = {}) {
    super();
    this.attributes = { ...this.defaults(), ...attributes };
  }

  protected defaults(): Partial<Fields> {
    return {};
  }

  get<Key extends keyof Fields>(field: Key): Fields[Key] | undefined;
  /** A dotted path reads nested records. */
  get(path: string): unknown;
  get(path: string): unknown {
    return path
      .split('.')
      .reduce<unknown>((value, key) => (value as Attributes | undefined)?.[key], this.attributes);
  }

  set<Key extends keyof Fields>(field: Key, value: Fields[Key]): this;
  /** Merges a record; other fields keep their values. */
  set(record: Partial<Fields>): this;
  set(path: string, value: unknown): this;
  set(target: string | Partial<Fields>, value?: unknown): this {
    const changes =
      typeof target === 'object'
        ? (Object.entries(target) as [string, unknown][])
        : [[target, value] as const];
    // Compared by identity: a nested record or list that was altered in place counts as unchanged
    // and fires nothing.
    const changed = changes.filter(([path, next]) => this.get(path) !== next);
    for (const [path, next] of changed) this.#assign(path, next);
    // Fired after all values are stored, so a listener on one field already reads the new values
    // of the others. `set('a.b', 1)` fires `change:a.b`, not `change:a`, and then `change` once.
    for (const [path, next] of changed) this.trigger(`change:${path}`, this, next);
    if (changed.length) this.trigger('change', this);
    return this;
  }

  #assign(path: string, value: unknown): void {
    const keys = path.split('.');
    const last = keys.pop() ?? '';
    let record = this.attributes as Attributes;
    for (const key of keys) {
      // Copied, so that a record handed in from outside is not altered. Setting `a.b` to 2 in `{
      // a: { b: 1, c: 3 } }` gives a new `a` with `b` 2 and `c` 3.
      record[key] = { ...(record[key] as Attributes | undefined) };
      record = record[key] as Attributes;
    }
    record[last] = value;
  }
}

export class DataCollection<Model extends DataModel = DataModel> extends Emitter {
  models: Model[] = [];

  constructor(private readonly Model: new (attributes: Attributes) => Model) {
    super();
  }

  get length(): number {
    return this.models.length;
  }

  reset(rows: Attributes[] = []): void {
    // A new array, so a loop still running over the old one ends with the old models; `add`
    // extends the array in place.
    this.models = rows.map((row) => new this.Model(row));
    this.trigger('reset', this);
  }

  add(rows: Attributes[]): void {
    this.models.push(...rows.map((row) => new this.Model(row)));
    this.trigger('add', this);
  }

  find(test: (model: Model) => boolean): Model | undefined {
    return this.models.find(test);
  }

  [Symbol.iterator](): Iterator<Model> {
    return this.models[Symbol.iterator]();
  }
}
