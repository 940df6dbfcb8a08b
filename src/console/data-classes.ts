// Registers the model and collection classes that screens look up by name. `Checklist` has its own file.
import { app } from '../app/app';
import { User } from '../app/user';
import { type Attributes, DataCollection, DataModel } from '../screen/model';

const withDefaults: Record<string, Attributes> = {
  card: { modificationDate: '' },
  home: { noData: false, priorityClass: 'normal' },
  myProfileTabs: {
    TabID: '',
    FieldCode: '',
    Tooltip: '',
    FieldName: '',
    ViewFlag: '',
    DeleteFlag: '',
    SortOrder: '',
  },
  quizVideo: { introScreen: false, loadingData: false, noData: false, currentQuestion: {}, quizOver: false },
  recentChatModel: {
    _id: '',
    recentchat: [
      { msg: '', type: '', from: '', fromEmployeeCode: '', to: '', toName: '', fromName: '', ts: '' },
    ],
  },
};

/**
 * Each of these names gets both a model and a collection, whereas those in `holders` get only a
 * model.
 */
const rows = [
  ...['documentVerificationList', 'employeeConnect', 'addtoCandidateList', 'candidateList'],
  ...['compensationBenefits', 'candidateAttributes', 'familyMembers', 'salaryBreakUp'],
];

const holders = [
  ...['IdDocList', 'otherDocList', 'visaList', 'medicalInsuranceList', 'nominationMemberList'],
  ...['pastEmploymentList', 'skillsList', 'certificatesList', 'languagesList', 'qualificationsList'],
];

app.models.user = User;
// `user` is not in these lists, because it has a class of its own.
for (const name of [...Object.keys(withDefaults), ...rows, ...holders]) {
  app.models[name] = class extends DataModel {
    protected override defaults(): Attributes {
      // The copy must be deep: a shallow one would still share the `recentchat` array and its
      // entry between all records. Names without an entry above start with no attributes.
      return structuredClone(withDefaults[name] ?? {});
    }
  };
}

/**
 * Maps each collection to the name of its model. The two names differ only for
 * `recentChatCollection`.
 */
const collections: Record<string, string> = {
  ...Object.fromEntries([...rows, 'home'].map((name) => [name, name])),
  recentChatCollection: 'recentChatModel',
};

for (const [name, model] of Object.entries(collections)) {
  app.collections[name] = class extends DataCollection {
    constructor() {
      // The model is looked up when a collection is created, not when it is registered, so a class
      // put in `app.models` later is used from then on.
      super(app.models[model] ?? DataModel);
    }
  };
}
