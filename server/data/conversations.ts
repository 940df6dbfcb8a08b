// Existing chat messages, enough for several pages of history.

interface Conversation {
  /**
   * Code of a company, as in the list of companies. Candidate ids and employee codes are to be
   * read within it.
   */
  company: string;
  /**
   * Id of the candidate within the company. DEMO with 1002 is the same person as "DEMO/1002" in
   * the tables of addresses and relatives.
   */
  candidate: string;
  /**
   * Code of the HR employee who writes the lines marked with ">". The texts mention people by
   * name, so another code here would make the greeting "this is Leena" come from somebody else.
   */
  employee: string;
  /** `ago` is in days. Lines from HR start with ">". */
  days: readonly { ago: number; at: string; lines: readonly string[] }[];
}

/**
 * Days run from the oldest to the newest, so `ago` falls from 23 to 1 in the first conversation,
 * and the lines of a day are in the order in which they were written. Keep both orders when adding
 * messages. Ages in days instead of dates keep the history recent whenever the demonstration is
 * started. `at` is a single time for the whole day, since the lines have none of their own. The
 * first conversation has 51 messages and gives the paging something to do; the second has three
 * and shows a chat that fits on one page. A candidate's line can't begin with ">", because that
 * sign alone tells the two sides apart.
 */
export const conversations: readonly Conversation[] = [
  {
    company: 'DEMO',
    candidate: '1002',
    employee: 'E100',
    days: [
      {
        ago: 23,
        at: '10:04',
        lines: [
          '> Hi Arjun, this is Leena from Larkfield. Lovely to have you on board!',
          'Thank you Leena! I am so happy it worked out.',
          '> So are we. The whole team asked when you will start.',
          'Is there anything I should prepare?',
          '> Only your documents. The rest can wait until you are here.',
          'Good. I will scan them this weekend.',
          '> No hurry. Two weeks before your first day is early enough.',
        ],
      },
      {
        ago: 19,
        at: '16:31',
        lines: [
          'Hello Leena, a short question about the laptop.',
          '> Of course, ask away.',
          'Can I choose between the two systems?',
          '> You can. Most of your team works on Linux.',
          'Then Linux for me too, please.',
          '> Noted. And the keyboard: English or another layout?',
          'English is fine.',
          '> Perfect, it will be on your desk.',
        ],
      },
      {
        ago: 14,
        at: '09:12',
        lines: [
          '> Good morning! Have you found a flat in Pune yet?',
          'Not yet. I have seen four, and one of them had a goat.',
          '> Was the goat included in the rent?',
          'They did not say!',
          '> Samir knows the area well. Shall I ask him for a few tips?',
          'That would be wonderful.',
          '> He says: look near the river, then you can take our ferry to work.',
          'I like that idea a lot.',
          '> There is a stop five minutes from the office.',
          'I will look there on Saturday.',
        ],
      },
      {
        ago: 12,
        at: '18:45',
        lines: [
          'Found one! Second floor, a balcony, and no goat.',
          '> Congratulations! Near the river?',
          'I can see the ferries from the kitchen.',
          '> Then wave on Monday mornings, that is when I come by.',
          'I will.',
        ],
      },
      {
        ago: 8,
        at: '11:20',
        lines: [
          'Hi Leena, my bank asks for a letter from my employer.',
          '> The offer letter is usually enough. You can download it on your first page.',
          'They want to see the joining date on it.',
          '> It is there, in the second paragraph.',
          'So it is. Thank you, and sorry!',
          '> Never be sorry for asking.',
          'One more: do I need my degree in the original?',
          '> A scan now, the original on your first day. You take it home again.',
        ],
      },
      {
        ago: 3,
        at: '14:02',
        lines: [
          '> Hello Arjun, the plan for your first day is ready.',
          'Oh, tell me!',
          '> 9:30 breakfast on the pier, then your desk, then a boat trip with your team.',
          'A boat trip on the first day?',
          '> We build ferries. You should know what they feel like.',
          'What do I wear?',
          '> Flat shoes, and something warm. It is windy out there.',
          'Flat shoes, warm jacket. Got it.',
          '> See? You are one of us already.',
        ],
      },
      {
        ago: 1,
        at: '17:15',
        lines: [
          'Who will be at the door when I arrive?',
          '> Samir. He is tall and waves a lot, you cannot miss him.',
          'Great. See you soon!',
          '> See you soon, Arjun. Write whenever something comes to your mind.',
        ],
      },
    ],
  },
  {
    company: 'DEMO',
    candidate: '1016',
    employee: 'E100',
    days: [
      {
        ago: 2,
        at: '12:40',
        lines: [
          'Hello, I have filled in everything. Is something missing?',
          '> Nothing at all, Leela. You are the first this month!',
          'That is good to hear.',
        ],
      },
    ],
  },
];
