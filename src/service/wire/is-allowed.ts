/**
 * Others may have changed what a refusal depends on, so it is loaded again before anything is refused.
 * `refusal` returns the reason, if there is one. `load` resolves to nothing if there was no answer. Then nothing is
 * decided: the user has seen an alert or has cancelled.
 */
export async function isAllowed<Reason>(
  refusal: () => Reason,
  load: () => Promise<unknown>,
  refuse: (reason: NonNullable<Reason>) => void,
): Promise<boolean> {
  if (!refusal()) return true;
  if (!(await load())) return false;
  const reason = refusal();
  if (reason) refuse(reason);
  return !reason;
}
