// For tests that do things in a random order.

/** To repeat a test that has failed, set the environment variable to the number in its title. */
export const seed = Number(process.env.SEED) || 1 + (Date.now() % 1_000_000_000);

/** Returns numbers below `limit`, the same ones for the same seed. */
export function randomNumbers(start: number): (limit: number) => number {
  let state = start;
  return (limit) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % limit;
  };
}
