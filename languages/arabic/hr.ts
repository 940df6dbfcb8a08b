// The Arabic texts of HR's lists and of HR's side of the joining kit, alerts included.

export const arabicHr: Record<string, string> = {
  'Search Candidate': 'البحث عن مرشح',
  'Name, e-mail or mobile': 'الاسم أو البريد أو الجوال',
  'Clear the search': 'مسح البحث',
  Search: 'بحث',
  Requisition: 'الوظيفة المطلوبة',
  'Requisition - ': 'الوظيفة - ',
  'Search Requisition': 'البحث عن وظيفة',
  'All requisitions': 'كل الوظائف',
  'Show the list': 'عرض القائمة',
  'No matches': 'لا شيء مطابق في القائمة',
  'Type to find more': 'اكتب للعثور على المزيد',
  Name: 'الاسم',
  Contact: 'بيانات التواصل',
  'Sourced on': 'تاريخ الترشيح',
  'Sourced On - ': 'تاريخ الترشيح - ',
  'Applicant ID - ': 'رقم المتقدم - ',
  Offer: 'العرض',
  Accepted: 'مقبول',
  'Not Accepted': 'لم يُقبل بعد',
  'Confirm Later': 'تأكيد لاحق',
  'Chat with': 'محادثة مع',
  'Job Portal': 'موقع توظيف',
  'Walk-In': 'حضور شخصي',
  'Career Site': 'موقع وظائف الشركة',
  '# candidates': 'المرشحون (#)',
  '# candidate': 'المرشحون (#)',
  'Loading your candidates …': 'جارٍ تحميل قائمة المرشحين …',
  'Your candidates could not be loaded.': 'تعذّر تحميل قائمة المرشحين.',
  'No records found': 'لا توجد نتائج',
  'Choose a candidate first.': 'اختر مرشحًا أولًا.',
  'Please enter text to search !': 'يرجى كتابة نص للبحث!',
  "Requisition can't be blank": 'يرجى اختيار الوظيفة المطلوبة',
  'No requisition is assigned to you.': 'لم تُسند إليك أي وظيفة مطلوبة.',
  'You cannot add candidate to this requisition as No. of post for Requisition(s) have been filled':
    'لا يمكن إضافة مرشح إلى هذه الوظيفة لأن جميع شواغرها قد شُغلت',

  'Your last change may not have been saved. Please open this record again and check.':
    'ربما لم يُحفظ تعديلك الأخير. يرجى فتح هذا الملف مرة أخرى والتحقق منه.',

  'Forward to Salary Fitment': 'إحالة إلى تحديد الراتب',
  'Candidate has been moved to Salary Fitment stage': 'نُقل المرشح إلى مرحلة تحديد الراتب',
  'Candidate is already in salary fitment stage!': 'المرشح في مرحلة تحديد الراتب بالفعل!',
  'This candidate cannot be forwarded at the current stage.': 'لا يمكن نقل المرشح من مرحلته الحالية.',
  'Please fill Personal Info, Contact Info, My Coordinates, PAN Card No, Aadhaar Card No, Family Members and Nominations form to move candidate to Salary Fitment Stage':
    'يرجى تعبئة البيانات الشخصية وبيانات التواصل والعناوين ورقم PAN ورقم آدهار وأفراد العائلة والترشيحات لنقل المرشح إلى مرحلة تحديد الراتب',
  'You cannot upload documents in this applicant stage, please fill the mandatory forms for uploading documents!':
    'لا يمكن رفع المستندات في هذه المرحلة، يرجى تعبئة النماذج الإلزامية أولًا!',

  'The files are still being sent, but the documents have not been submitted yet. Please come back and choose "Submit" again.':
    'ما زال إرسال الملفات جاريًا، لكن المستندات لم تُقدَّم بعد. يرجى العودة واختيار "إرسال" مرة أخرى.',
  'The documents have been submitted for verification': 'أُرسلت المستندات للتحقق',
  'No documents are configured for this candidate.': 'لم تُعدّ قائمة مستندات لهذا المرشح.',

  'Generate Employee Code': 'إنشاء رمز الموظف',
  'Employee Details': 'بيانات الموظف',
  'Official EmailID': 'البريد الإلكتروني الرسمي',
  'Date of Joining': 'تاريخ الانضمام',
  'Date of Confirmation': 'تاريخ التثبيت',
  'Bank Name': 'اسم البنك',
  'Branch Name': 'اسم الفرع',
  'Operation Type': 'طريقة التشغيل',
  'Employee code generated successfully!': 'أُنشئ رمز الموظف بنجاح!',
  'Failed to generate Employee Code': 'تعذّر إنشاء رمز الموظف',
  'The connection was lost, but an employee code has been created. It may change if you generate it again.':
    'انقطع الاتصال، لكن رمز الموظف أُنشئ. قد يتغير إذا أنشأته مرة أخرى.',

  'This candidate already has an employee code. The code and the dates on file may change.':
    'لدى هذا المرشح رمز موظف بالفعل. قد يتغير الرمز والتواريخ المسجلة.',
  'It is not known whether this candidate already has an employee code. If so, the code and the dates on file may change.':
    'لا يُعرف ما إذا كان لهذا المرشح رمز موظف بالفعل. إذا كان لديه رمز، فقد يتغير مع التواريخ المسجلة.',
  'With "Yes" you replace the joining date that the candidate has accepted.':
    'باختيار "نعم" تستبدل تاريخ الانضمام الذي وافق عليه المرشح.',
  'The joining date has already passed.': 'لقد مضى تاريخ الانضمام.',
  'The confirmation is before the joining date.': 'تاريخ التثبيت يسبق تاريخ الانضمام.',
  'Do you want to continue?': 'هل تريد المتابعة؟',

  'With "Yes" this offer goes to # now:': 'باختيار "نعم" يُرسل هذا العرض الآن إلى #:',
  'With "Yes" the offer to # will have this salary:':
    'باختيار "نعم" يصبح هذا هو الراتب في العرض المقدَّم إلى #:',
  'With "Yes" you change the salary that # has accepted:':
    'باختيار "نعم" تغيّر الراتب الذي وافق عليه المرشح #:',
  '# has rejected the offer. With "Yes" you only save this salary:':
    'رفض المرشح # العرض. باختيار "نعم" تحفظ هذا الراتب فقط:',
  'With "Yes" you save this salary for #:': 'باختيار "نعم" تحفظ هذا الراتب للمرشح #:',
  'Per year': 'في السنة',
  'Per month': 'في الشهر',
  'Until now': 'حتى الآن',
  'Until now, per year': 'حتى الآن، في السنة',

  'Appointment Letter Date': 'تاريخ خطاب التعيين',
  'Joining Date': 'تاريخ الانضمام',
  'Signing Authority 1': 'المخوّل بالتوقيع',
  'Search by name': 'البحث بالاسم',
  'Notice Period (days)': 'مدة الإشعار (بالأيام)',
  'Notice Period Once Confirmed (days)': 'مدة الإشعار بعد التثبيت (بالأيام)',
  'Probation Period (months)': 'فترة التجربة (بالأشهر)',
  'Additional Text': 'نص إضافي',
  'Print Appointment Letter': 'طباعة خطاب التعيين',
  'Failed to generate appointment letter': 'تعذّر إنشاء خطاب التعيين',
  'The connection was lost, but this candidate has a salary now. Generate it again to see the break-up.':
    'انقطع الاتصال، لكن هذا المرشح له راتب الآن. أنشئه مرة أخرى لعرض تفصيله.',
  'The connection was lost, but the appointment letter has been created. Print it again to open it.':
    'انقطع الاتصال، لكن المرشح لديه خطاب تعيين. اطبعه مرة أخرى لقراءته.',

  'Appointment Letter is not configured for the selected attribute combination(Set from Master Configuration':
    'خطاب التعيين غير معدّ لهذه التركيبة من الخصائص (يُضبط في الإعدادات الرئيسية)',
  'No profile configuration has been set': 'لم يُعدّ نموذج الملف بعد',
  'Please fill all mandatory fields from all the sections to generate the Joining Kit':
    'يرجى تعبئة الحقول الإلزامية في كل الأقسام لإنشاء ملف الانضمام',
  'Joining kit is not configured! ': 'ملف الانضمام غير معدّ!',
  Saving: 'توفير',
  Current: 'جارٍ',

  'Please upload all the documents and click submit for verification.':
    'يرجى رفع كل المستندات ثم الضغط على "إرسال" للتحقق منها.',
  'File size should be less than 10 MB': 'يجب أن يقل حجم الملف عن 10 ميغابايت',
  'Valid extensions for Document Uploads(.JPG, .JPEG, .PNG, .GIF, .DOC, .DOCX, .PDF)':
    'الامتدادات المقبولة: JPG وJPEG وPNG وGIF وDOC وDOCX وPDF',
  'The filename should not contain any special character': 'يجب ألا يحتوي اسم الملف على رموز خاصة',
  'File upload Failed': 'تعذّر رفع الملف',
  'Please upload file first then submit': 'يرجى رفع الملف أولًا ثم الإرسال',
  'No remarks exists for this document': 'لا توجد ملاحظات على هذا المستند',
  'Could not find the file url': 'تعذّر العثور على رابط الملف',

  'Enter CTC Amount': 'التكلفة السنوية الإجمالية',
  'Generate & Submit': 'إنشاء وحفظ',
  'Salary breakup': 'تفصيل الراتب',
  Particulars: 'البند',
  Monthly: 'شهريًا',
  Annually: 'سنويًا',
  'It appears here once it has been generated.': 'يظهر هنا بعد إنشائه.',
  'Failed to generate and save salary breakup!': 'تعذّر إنشاء تفصيل الراتب وحفظه!',
};
