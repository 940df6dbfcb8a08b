// The former drop-down list of requisitions, replaced by the choice box.
import { find, findAll, inputValue, setVisible } from '../screen/dom';

/** Does nothing if the page has no such list. */
export function myFunction(): void {
  if (find('.get_selected_item_h')) showList((open) => !open);
}

export function filterFunction(): void {
  showList(() => true);
  const query = inputValue('#myInput').toUpperCase();
  for (const link of findAll('#myDropdown a')) {
    link.hidden = !link.textContent?.toUpperCase().includes(query);
  }
}

function showList(next: (open: boolean) => boolean): void {
  const list = find('#myDropdown');
  const open = next(!!list?.classList.contains('show'));
  list?.classList.toggle('show', open);
  document.body.classList.toggle('body_fixed', open);
  setVisible('#autocomplete_mask, .autocomplete_mask', open);
}
