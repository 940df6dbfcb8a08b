// The Arabic of the notices that any screen may show, and of what the login says beside its fields.
export const arabicNotices: Record<string, string> = {
  // titles
  'information saved successfully': 'تم حفظ المعلومات بنجاح',
  'Login fail': 'فشل تسجيل الدخول',
  Offline: 'لا يوجد اتصال',
  Fail: 'لم يتم',
  'Bad Request': 'طلب غير صالح',
  'Enter Remark': 'أدخل ملاحظة',
  'The document is ready.': 'المستند جاهز.',
  'Want To Exit': 'هل تريد الخروج؟',

  // login
  'The subscription Id is required': 'رمز الاشتراك مطلوب',
  'The subscription Id can only consist alphabets': 'يتكون رمز الاشتراك من أحرف فقط',
  'The applicantid Id is required': 'رقم المتقدم مطلوب',
  'The applicantid Id must be more than 1 and less than 7 characters long':
    'يجب أن يتكون رقم المتقدم من حرفين إلى ستة أحرف',
  'The applicantid Id can only consist alphanumeric values': 'يتكون رقم المتقدم من أحرف وأرقام فقط',
  'The username must be more than 6 and less than 10 characters long':
    'يجب أن يتكون اسم المستخدم من سبعة إلى تسعة أحرف',
  'Company Code is required': 'رمز الشركة مطلوب',
  'The Company Code must be 3 characters long': 'يتكون رمز الشركة من ثلاثة أحرف على الأقل',
  'Employee Code is required': 'رمز الموظف مطلوب',
  'The Employee Code must be 3 characters long': 'يتكون رمز الموظف من ثلاثة أحرف على الأقل',
  'Password is required': 'كلمة المرور مطلوبة',
  'The password must be 3 characters long': 'تتكون كلمة المرور من ثلاثة أحرف على الأقل',
  "Company code can't be blank": 'يرجى إدخال رمز الشركة',
  "Employee code can't be blank": 'يرجى إدخال رمز الموظف',
  "Password can't be blank": 'يرجى إدخال كلمة المرور',
  'Company code should be less then 30 characters.': 'يجب أن يقل رمز الشركة عن 30 حرفًا.',
  'Employee Code should be less then 25 characters.': 'يجب أن يقل رمز الموظف عن 25 حرفًا.',
  'Password should be less then 30 characters.': 'يجب أن تقل كلمة المرور عن 30 حرفًا.',
  'Please check your login details and try again.': 'يرجى التحقق من بيانات الدخول والمحاولة مرة أخرى.',
  'Please enter the credentials completely': 'يرجى إدخال بيانات الدخول كاملة',
  'The entered credentials does not match, Please check and try again':
    'بيانات الدخول غير صحيحة. يرجى التحقق منها والمحاولة مرة أخرى',
  'The credential does not match, please try again': 'بيانات الدخول غير صحيحة، يرجى المحاولة مرة أخرى',
  'Please enter the subscription code.': 'يرجى إدخال رمز الاشتراك.',
  'Please enter the Subscription ID': 'يرجى إدخال رمز الاشتراك',
  'Please enter the Applicant ID': 'يرجى إدخال رقم المتقدم',
  'Please check the Subscription ID': 'يرجى التحقق من رمز الاشتراك',
  'Please check the Applicant ID and make sure that your mobile number is registered with this Applicant ID':
    'يرجى التحقق من رقم المتقدم ومن أن رقم هاتفك مسجّل به',
  'Please enter a quick pin to login': 'يرجى إدخال الرمز السريع لتسجيل الدخول',
  'Login failed': 'فشل تسجيل الدخول',
  'OTP has been sent to registered mobile no': 'تم إرسال رمز التحقق إلى رقم الهاتف المسجّل',
  'You have tried generating OTP more than 3 times. Please try again after 1 minute':
    'طلبت رمز التحقق أكثر من 3 مرات. يرجى المحاولة بعد دقيقة',
  'Failed to generate OTP, Please try after sometime': 'تعذر إنشاء رمز التحقق، يرجى المحاولة بعد قليل',
  'Generate OTP error, please try after sometime.': 'تعذر إنشاء رمز التحقق، يرجى المحاولة بعد قليل.',
  'Incomplete details. Please ask your HR to update your details on VelkHr Portal':
    'بياناتك غير مكتملة. يرجى الطلب من قسم الموارد البشرية تحديثها في بوابة VelkHR',
  'Your login has been deactivated, Please contact company HR for more information':
    'تم إيقاف حسابك. يرجى التواصل مع قسم الموارد البشرية لمزيد من المعلومات',
  'You are not allowed to login before pre-checklist stage':
    'لا يمكنك تسجيل الدخول قبل مرحلة قائمة المستندات',
  'Session has been expired, please try login again': 'انتهت الجلسة، يرجى تسجيل الدخول مرة أخرى',
  'Sorry, it looks like we don’t support your browser at the moment. We support Chrome, Safari and IE browsers':
    'عذرًا، متصفحك غير مدعوم حاليًا. المتصفحات المدعومة هي Chrome وSafari وIE',
  'Device is offline.': 'الجهاز غير متصل بالإنترنت.',
  'It seems your QR code is not valid, please try again later.':
    'يبدو أن رمز الاستجابة السريعة غير صالح، يرجى المحاولة لاحقًا.',

  // the way to the servers
  'Please check your internet connection!': 'يرجى التحقق من اتصالك بالإنترنت!',
  'Unable to generate token. Please Try again': 'تعذّر تجديد الجلسة. يرجى المحاولة مرة أخرى',
  'Token Service not found, please contact to you HR.':
    'خدمة تجديد الجلسة غير متاحة، يرجى التواصل مع الموارد البشرية.',
  'Request time out. Please check network connection': 'انتهت مهلة الطلب. يرجى التحقق من الاتصال بالشبكة',
  'Internal Server Error. We will fix it soon': 'حدث خطأ في الخادم. سنصلحه قريبًا',
  'Something went wrong, please try again': 'حدث خطأ ما، يرجى المحاولة مرة أخرى',
  'Your last change may not have been saved. Please check before you send it again.':
    'ربما لم يُحفظ تعديلك الأخير. يرجى التحقق قبل إرساله مرة أخرى.',
  'Request failed. Please try again or contact <a href="mailto:#">#</a>':
    'فشل الطلب. يرجى المحاولة مرة أخرى أو التواصل مع <a href="mailto:#">#</a>',
  'No Records found': 'لا توجد سجلات',

  // the offer
  'Please accept the offer, for further access': 'يرجى قبول العرض أولًا للمتابعة',
  'Please update your tentative joining date for further access':
    'يرجى تحديث تاريخ الانضمام المبدئي أولًا للمتابعة',
  'Offer accepted successfully': 'تم قبول العرض بنجاح',
  'Thank you for accepting the offer, please update your tentative date of joining.':
    'شكرًا لقبول العرض. يرجى تحديث تاريخ الانضمام المبدئي.',
  'Your reject concern has been submitted': 'تم إرسال رفضك',
  'Request sent for extension successfully': 'تم إرسال طلب التمديد بنجاح',
  'Request sent for extension failed, please try after sometime':
    'تعذر إرسال طلب التمديد، يرجى المحاولة بعد قليل',
  'Offer letter is either not generated or does not exist, please contact your HR':
    'لم يتم إعداد خطاب العرض بعد. يرجى التواصل مع قسم الموارد البشرية',
  'Tentative Date of Joining should be atleast Five days from today. Please contact your HR SPOC in case of any queries':
    'يجب أن يكون تاريخ الانضمام المبدئي بعد خمسة أيام من اليوم على الأقل. للاستفسار يرجى التواصل مع قسم الموارد البشرية',
  'Date cannot be before joining date': 'لا يمكن أن يسبق التاريخ تاريخ الانضمام',

  // documents
  'Document Upload is not available for you': 'رفع المستندات غير متاح لك',
  'You are not allowed to submit remarks for documents as you didn’t yet accept the offer':
    'لا يمكنك إرسال ملاحظات على المستندات قبل قبول العرض',
  'File uploaded failed. Check file name or internet connection or file type':
    'فشل رفع الملف. يرجى التحقق من اسم الملف ونوعه ومن الاتصال بالإنترنت',
  'Error while uploading file': 'حدث خطأ أثناء رفع الملف',
  'Not supported file type, allowed extensions are: ': 'نوع الملف غير مدعوم. الامتدادات المقبولة: ',
  'Please upload a valid file like pdf, doc and docx.': 'يرجى رفع ملف من نوع pdf أو doc أو docx.',
  'Error while scanning the document, this might not capture data. Do you still want to upload document anyway?':
    'تعذرت قراءة المستند، وقد لا تُلتقط بياناته. هل تريد رفعه مع ذلك؟',
  'Could not fetch the scanned data, would you like to continue the document upload ?':
    'تعذر الحصول على بيانات المستند. هل تريد متابعة رفعه؟',
  'Your name does not match, are you sure you want to proceed?':
    'الاسم غير مطابق. هل تريد المتابعة بالتأكيد؟',
  'Image view': 'عرض الصورة',

  // the joining kit
  'Nothing has been entered here yet.': 'لم يُدخل شيء هنا بعد.',
  'Information is not saved successfully': 'لم يتم حفظ المعلومات',
  'Failed to save information, please try again!': 'تعذر حفظ المعلومات، يرجى المحاولة مرة أخرى!',
  'Please fill data and try again': 'يرجى تعبئة البيانات والمحاولة مرة أخرى',
  'If you have worked with this Organization earlier please check the Re-Employed checkbox':
    'إذا سبق لك العمل في هذه المؤسسة فيرجى تحديد خانة إعادة التوظيف',
  'Old Emp Code cannot be blank!': 'يرجى إدخال رمز الموظف السابق!',
  'Date of separation cannot be blank!': 'يرجى إدخال تاريخ ترك العمل!',
  'Refferal Code cannot be empty!': 'يرجى إدخال رمز المُرشِّح!',
  'Refferal Name cannot be empty!': 'يرجى إدخال اسم المُرشِّح!',
  'Please enter a valid alternate email ID !': 'يرجى إدخال بريد إلكتروني بديل صحيح!',
  'Enter a valid Twitter ID': 'يرجى إدخال حساب Twitter صحيح',
  'Enter a valid Facebook ID': 'يرجى إدخال حساب Facebook صحيح',
  'Enter a Valid LinkedIn ID': 'يرجى إدخال حساب LinkedIn صحيح',
  'Record Date Of Birth cannot be less than 18 Years!': 'يجب ألا يقل العمر عن 18 سنة!',
  'Please Select Salutation': 'يرجى اختيار اللقب',
  'Please Select Gender': 'يرجى اختيار الجنس',
  'Please Select Marital Status': 'يرجى اختيار الحالة الاجتماعية',
  'Profile picture is mandatory': 'الصورة الشخصية مطلوبة',
  "Joining date can't be greater than confirmation date": 'لا يمكن أن يلي تاريخ الانضمام تاريخ التثبيت',
  "Joining date can't be greater than expiry date": 'لا يمكن أن يلي تاريخ الانضمام تاريخ الانتهاء',
  "Confirmation date can't be greater than expiry date": 'لا يمكن أن يلي تاريخ التثبيت تاريخ الانتهاء',
  'Date of marriage cannot be less than DOB': 'لا يمكن أن يسبق تاريخ الزواج تاريخ الميلاد',
  'ESIC Previous No': 'رقم ESIC السابق',
  'ESIC Employer Code': 'رمز صاحب العمل لدى ESIC',

  // places kept for later
  'There is nothing here yet.': 'لا يوجد شيء هنا بعد.',
  'Select an option of your choice': 'اختر ما يناسبك',

  // a new release while the page is open
  'A new version is available': 'يتوفر إصدار جديد',
  Reload: 'إعادة التحميل',
  'Please reload the page to continue. What you have typed will be kept.':
    'يرجى إعادة تحميل الصفحة للمتابعة. ما كتبته محفوظ.',
  'Please reload the page and log in again to continue. What you have typed will be kept.':
    'يرجى إعادة تحميل الصفحة وتسجيل الدخول من جديد للمتابعة. ما كتبته محفوظ.',

  // a screen's file that could not be loaded
  'Do you want to reload the application? You may have to log in again, but what you have typed will be kept.':
    'هل تريد إعادة تحميل التطبيق؟ قد تحتاج إلى تسجيل الدخول من جديد، لكن ما كتبته محفوظ.',
};
