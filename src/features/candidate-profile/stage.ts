// What an application's stage allows HR to do with the candidate.

const salaryFitment = 70;
const documents = 110;
const printing = 140;

/** The number at the text's beginning; an unreadable stage allows nothing. */
export function stageRules(stage: string | number | undefined) {
  const number = Number.parseInt(String(stage), 10);
  const prints = number >= printing;
  return {
    forwardVisible: !prints,
    forwardEnabled: number < salaryFitment,
    printVisible: prints,
    inSalaryFitment: String(stage) === String(salaryFitment),
    documentsOpen: number === documents,
  };
}
