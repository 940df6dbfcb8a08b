// What HR may do with a candidate at each stage of the application.

const salaryFitment = 70;
const documents = 110;
const printing = 140;

/** An unreadable stage allows nothing. */
export function stageRules(stage: string | number | undefined) {
  const number = Number.parseInt(String(stage), 10);
  const canPrint = number >= printing;
  return {
    forwardVisible: !canPrint,
    forwardEnabled: number < salaryFitment,
    printVisible: canPrint,
    inSalaryFitment: number === salaryFitment,
    documentsOpen: number === documents,
  };
}
