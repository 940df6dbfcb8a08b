// The HR users whom candidates can chat with.
import type { chatOperations } from '../../src/contracts/chat';
import type { Handlers } from '../call';
import { portraitAddress } from '../portraits';

export const chatHandlers = {
  // Turns each employee of the session's company into a row, without a filter or sorting, so the
  // reply keeps the order of company.employees. Portraits get the origin of the current request.
  GetEmployeeDetailsWithRoleWise(_request, { session: { company }, origin }) {
    return {
      DataList: company.employees.map((employee) => ({
        EmployeePhoto: portraitAddress({ company, id: employee.code }, origin),
        Salutation: employee.salutation,
        EmployeeName: [employee.firstName, employee.lastName].join(' '),
        Designation: employee.designation,
        OfficialEmail: employee.email,
        EmployeeCode: employee.code,
      })),
    };
  },
} satisfies Handlers<typeof chatOperations>;
