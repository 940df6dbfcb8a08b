// What a candidate sees first: home, the dashboard, the decision on the offer, and the screens around them.
export const arabicHome = {
  // home; a number stands where "#" is
  Welcome: 'أهلًا وسهلًا',
  'Congratulations!': 'تهانينا!',
  'Your company': 'شركتك',
  'A message from the company': 'كلمة من الشركة',
  'Your answer': 'ردّك',
  Download: 'تنزيل',
  'View Offer': 'عرض التفاصيل',
  Reject: 'رفض',
  'The salary of your offer has changed since you looked at it. Please read it again.':
    'تغيّر راتب عرضك منذ أن اطلعت عليه. يرجى قراءته مرة أخرى.',
  'Your offer has changed since you first saw it:': 'تغيّر عرضك منذ أن رأيته أول مرة:',
  'You can no longer accept this offer, because its deadline has passed.':
    'لم يعد بإمكانك قبول هذا العرض لأن مهلته انتهت.',
  'This offer has already been accepted.': 'تم قبول هذا العرض من قبل.',
  'This offer has already been rejected.': 'تم رفض هذا العرض من قبل.',
  'Accept Offer': 'قبول العرض',
  'See what comes next': 'ما الخطوات التالية؟',
  'Offer Accepted': 'تم قبول العرض',
  Proceed: 'متابعة',
  'Request Extension': 'طلب تمديد',
  'Update tentative joining date': 'تحديث تاريخ الانضمام المبدئي',
  'Offer Acceptance Expires in # days': 'الأيام المتبقية لقبول العرض: #',
  'Offer Acceptance Expires in # day': 'تنتهي مهلة قبول العرض بعد يوم واحد',
  EXPIRED: 'انتهت المهلة',
  'Offer Acceptance Expiry in : ': 'تنتهي مهلة قبول العرض بعد: ',
  'Offer Extension Expiry in # days': 'الأيام المتبقية لطلب التمديد: #',
  'Offer Extension Expiry in # day': 'تنتهي مهلة طلب التمديد بعد يوم واحد',
  'Offer Extension Request Expiry in : ': 'تنتهي مهلة طلب التمديد بعد: ',
  'Offer extension period has been expired.': 'انتهت مهلة طلب التمديد.',
  'Extension request is pending for approval.': 'طلب التمديد في انتظار الموافقة.',
  'Offer letter extension has been expired.': 'انتهى تمديد العرض.',
  // dashboard
  'Days to Join': 'أيام للانضمام',
  'days of joining': 'أيام منذ الانضمام',
  'Before your first day': 'قبل يومك الأول',
  'Documents to be submitted': 'المستندات المطلوبة',
  'Connect with your team': 'تواصل مع فريقك',
  'E-Learning': 'التعلّم الإلكتروني',
  'Know about': 'تعرّف على',
  'Know your company': 'تعرّف على شركتك',
  'Application status': 'حالة الطلب',
  'What would you like to do today?': 'ماذا تود أن تفعل اليوم؟',
  Candidates: 'المرشحون',
  'Your candidates and their progress': 'مرشحوك وإلى أين وصلوا',
  'Offers and documents at a glance': 'العروض والمستندات بالأرقام',
  'Start onboarding a new joiner': 'شخص جديد على وشك الانضمام',
  // the decision on the offer
  Update: 'تحديث',
  Submit: 'إرسال',
  'You are about to accept this job offer. Let us know your queries if any':
    'أنت على وشك قبول هذا العرض الوظيفي. أخبرنا إن كانت لديك أي استفسارات',
  'You are about to reject this job offer. Let us know the reason for rejecting this offer. Please fill the from below':
    'أنت على وشك رفض هذا العرض الوظيفي. أخبرنا بسبب الرفض، ويرجى تعبئة النموذج أدناه',
  'Joining date': 'تاريخ الانضمام',
  Reason: 'السبب',
  Remarks: 'ملاحظات',
  // A document's name.
  '# Remarks': 'ملاحظات #',
  'Select Reject Reason': 'اختر سبب الرفض',
  'Loading the reasons…': 'جارٍ جلب الأسباب…',
  'The reasons could not be loaded.': 'تعذّر تحميل الأسباب.',
  'Your company has not set up any reasons, so you cannot reject the offer here. Please contact HR.':
    'لم تُحدّد شركتك أي أسباب، لذلك لا يمكنك رفض العرض هنا. يرجى التواصل مع قسم الموارد البشرية.',
  'Try again': 'حاول مرة أخرى',
  'Your joining date has not been set yet. Please ask your HR contact for it.':
    'لم يُحدَّد تاريخ انضمامك بعد. يرجى سؤال قسم الموارد البشرية عنه.',
  'Please write a few words.': 'يرجى كتابة بضع كلمات.',
  'Please choose a reason.': 'يرجى اختيار سبب.',
  // status, joining details, documents, company
  Congratulations: 'تهانينا',
  'It is our good pleasure to inform you that your Resume has been selected and you have been shortlisted for the further rounds. Please click on proceed to upload the documents required.':
    'يسرنا إبلاغك بأنه تم اختيار سيرتك الذاتية وترشيحك للمراحل التالية. يرجى الضغط على متابعة لرفع المستندات المطلوبة.',
  'Name :': 'الاسم:',
  'Joining Date :': 'تاريخ الانضمام:',
  'Appoint Letter Date :': 'تاريخ خطاب التعيين:',
  'Offer Status :': 'حالة العرض:',
  'Loading your dates…': 'جارٍ البحث عن مواعيدك…',
  'Your joining details could not be loaded.': 'تعذّر تحميل تفاصيل انضمامك.',
  'Your documents': 'مستنداتك',
  'Loading the list of documents…': 'جارٍ جلب قائمة المستندات…',
  'The list of documents could not be loaded.': 'تعذّر تحميل قائمة المستندات.',
  'Your document list is not configured, please contact your HR !':
    'لم تُعدّ قائمة مستنداتك بعد، يرجى التواصل مع قسم الموارد البشرية!',
  Verified: 'تم التحقق',
  Mandatory: 'إلزامي',
  Rejected: 'مرفوض',
  'Show Video': 'عرض الفيديو',
  'Company video': 'فيديو الشركة',
  'Opening your company’s page…': 'جارٍ فتح صفحة شركتك…',
  'Your company’s own page could not be loaded.': 'تعذّر تحميل صفحة شركتك.',

  // the company's page, until the company has written its own
  'About VelkHR': 'عن VelkHR',
  'VelkHR brings people and their new companies together, from the first offer to the first day at work. Documents, answers and good news reach you here, wherever you are.':
    'يجمع VelkHR بين الناس وشركاتهم الجديدة، من أول عرض إلى أول يوم عمل. تصلك هنا الأوراق والأسئلة والأخبار السارة أينما كنت.',
  'Our hope is simple: nobody should feel lost in a new job.':
    'أملنا بسيط: ألا يشعر أحد بالضياع في عمل جديد.',
  'About TARV': 'عن TARV',
  'TARV is a bank for everyday life: for the first salary, the first home and the plans that follow. Its people learn together from the first week on, and what you learn here stays with you.':
    'إن TARV بنك للحياة اليومية: لأول راتب، ولأول بيت، ولما يليه من خطط. يتعلّم العاملون فيه معًا منذ الأسبوع الأول، وما تتعلّمه هنا يبقى معك.',
};
