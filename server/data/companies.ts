// Demonstration companies and their HR users.

export interface Employee {
  /**
   * Conversations refer to an employee by this code together with the company's code, for instance
   * E100 of DEMO. Change both places together.
   */
  code: string;
  /** Printed with the demonstration logins. It protects no real data. */
  password: string;
  /**
   * A number of its own, separate from `code`. The values are distinct across all companies here,
   * not just within one, so a new employee needs one that no other company uses.
   */
  signUpId: number;
  /**
   * The text itself, such as "Ms.", and not an id from the shared Salutation list.
   */
  salutation: string;
  firstName: string;
  /**
   * Empty when the person has none, so code that joins the parts of a name has to allow for a gap.
   */
  middleName: string;
  lastName: string;
  designation: string;
  /**
   * May be empty: the payroll employee of DEMO has no address. Don't assume that a message can be
   * sent to everybody.
   */
  email: string;
  /** Has no access to onboarding. */
  noOnboarding?: boolean;
}

/**
 * One tenant of the demonstration. The flags are independent of each other, and the entries below
 * combine them differently, so that both kinds of joining kit and both login replies can be tried.
 */
export interface Company {
  /**
   * Other tables refer to this text. The generator of candidates looks up its settings by it and
   * creates nobody for a code it doesn't know, as with TARV. Its first letter also begins
   * generated employee codes, such as D11000 for DEMO, so two companies with the same initial
   * would share codes if both had generated people.
   */
  code: string;
  /**
   * Plain text, so an ampersand is written as it is. In the HTML of `about` the same name needs
   * `&amp;`.
   */
  name: string;
  /**
   * A path from the root of the site, not a full address.
   */
  logo: string;
  /**
   * Also a path from the root. It is empty for a company without a film, so check it before
   * showing a player.
   */
  video: string;
  /** HTML, like `about`. */
  welcome: string;
  /**
   * Shown as markup, so special characters must be written as entities and each tag must be closed
   * within the text.
   */
  about: string;
  /** The joining kit uses configurable forms instead of fixed ones. */
  dynamicForm: boolean;
  /** Uploaded documents are checked by text recognition. */
  readsDocuments: boolean;
  /** The format of replies to the employer login. */
  loginReply: 'response' | 'tables';
  /**
   * Signatories are not derived from this list. They are plain lines of name and title, and some
   * of them repeat an employee: Leena appears here with separate name fields and there as "Leena
   * Rose Kuriakose, Head of People". After a change of name or title, edit both.
   */
  employees: readonly Employee[];
  /** People who can sign appointment letters. */
  signatories: readonly string[];
}

/**
 * The generator walks through this array in order, so the order here is also the order of its
 * candidates. A new company needs a distinct code, and an entry in the generator's groups if it
 * should have generated people.
 */
export const companies: readonly Company[] = [
  {
    code: 'DEMO',
    name: 'Larkfield Ferries',
    logo: '/demo/larkfield.svg',
    video: '/demo/larkfield.mp4',
    welcome:
      '<p>We are so glad you are here. From your first day you will have a desk by the window, a buddy who ' +
      'remembers being new, and a seat on the morning ferry.</p>' +
      '<p><strong>Take your time with the next steps.</strong> If anything is unclear, write to ' +
      '<a href="mailto:leena@larkfield.example">Leena in HR</a>: she answers every message herself.</p>',
    about:
      '<h3>Quiet boats for busy rivers</h3>' +
      '<p>Larkfield builds electric ferries. Forty of them carry people to work, to school and home again, ' +
      'in nine cities, without smoke and almost without a sound.</p>' +
      '<h3>What a week looks like</h3>' +
      '<ul><li>Mondays begin with breakfast together on the pier.</li>' +
      '<li>Two days a week you choose where you work.</li>' +
      '<li>On the last Friday of the month everybody takes a boat out.</li></ul>',
    dynamicForm: true,
    readsDocuments: true,
    loginReply: 'response',
    employees: [
      {
        code: 'E100',
        password: 'demo1234',
        signUpId: 501,
        salutation: 'Ms.',
        firstName: 'Leena',
        middleName: 'Rose',
        lastName: 'Kuriakose',
        designation: 'Head of People',
        email: 'leena@larkfield.example',
      },
      {
        code: 'E101',
        password: 'demo1234',
        signUpId: 503,
        salutation: 'Mr.',
        firstName: 'Samir',
        middleName: '',
        lastName: 'Khoury',
        designation: 'Onboarding Partner',
        email: 'samir@larkfield.example',
      },
      {
        code: 'E102',
        password: 'demo1234',
        signUpId: 504,
        salutation: 'Ms.',
        firstName: 'Ingrid',
        middleName: '',
        lastName: 'Solberg',
        designation: 'Payroll and Benefits',
        email: '',
        noOnboarding: true,
      },
    ],
    signatories: [
      'Abraham Kurian, Managing Director',
      'Bina Chacko, Head of Fleet',
      'Chandran Nair, Head of Finance',
      'Fatima Sheikh, Head of Guest Service',
      'George Mathai, Yard Manager Kochi',
      'Hema Raghavan, Harbour Master Mumbai',
      'Jacob Thomas, Head of Engineering',
      'Kamala Devi, Company Secretary',
      'Leena Rose Kuriakose, Head of People',
      'Nasser Ali, Harbour Master Kochi',
      'Padma Krishnan, Head of Software',
      'Tessa Fernandez, People Partner',
    ],
  },
  {
    code: 'FIXED',
    name: 'Harbour & Pine',
    logo: '/demo/harbour-pine.svg',
    video: '',
    welcome:
      '<p>Welcome to the family! The kettle is on, your apron has your name on it, and the whole shop is looking ' +
      'forward to meeting you.</p>',
    about:
      '<h3>Bookshops with good coffee</h3>' +
      '<p>Harbour &amp; Pine runs twelve bookshops by the sea. Every one has a long table, fresh bread and ' +
      'somebody who knows which book you need today.</p>',
    dynamicForm: false,
    readsDocuments: false,
    loginReply: 'tables',
    employees: [
      {
        code: 'E200',
        password: 'demo1234',
        signUpId: 502,
        salutation: 'Mr.',
        firstName: 'Daniel',
        middleName: '',
        lastName: 'Mathew',
        designation: 'People Partner',
        email: 'daniel@harbourpine.example',
      },
    ],
    signatories: ['Daniel Mathew, People Partner', 'Ines Pinto, Owner'],
  },
  {
    // New joiners start with a training batch, and some screens are hidden on phones.
    code: 'TARV',
    name: 'Tarvane Lines',
    logo: '/demo/tarvane.svg',
    video: '',
    welcome:
      '<p>Welcome aboard! Your first weeks belong to the academy at Pier 4: small classes, a real bridge to stand ' +
      'on, and officers who remember their own first watch.</p>',
    about:
      '<h3>Officers for quiet coasts</h3>' +
      '<p>Tarvane Lines sails eighteen coasters between small harbours. Everybody who goes to sea with us has ' +
      'learnt it in our own academy.</p>',
    dynamicForm: true,
    readsDocuments: false,
    loginReply: 'response',
    employees: [
      {
        code: 'E300',
        password: 'demo1234',
        signUpId: 505,
        salutation: 'Ms.',
        firstName: 'Renata',
        middleName: '',
        lastName: 'Dias',
        designation: 'Head of the Academy',
        email: 'renata@tarvane.example',
      },
    ],
    signatories: ['Renata Dias, Head of the Academy'],
  },
];
