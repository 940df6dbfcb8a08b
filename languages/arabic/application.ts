// The Arabic texts of a job and of the application for it.

export const arabicApplication: Record<string, string> = {
  'Employement Type': 'نوع الدوام',
  Department: 'القسم',
  'Roles and responsibilities': 'المهام والمسؤوليات',
  Apply: 'التقديم',
  'No job description here': 'لا توجد وظيفة هنا',
  "Please open the job's link again, or scan its QR code on the login screen.":
    'يرجى فتح رابط الوظيفة من جديد أو مسح رمزها في شاشة تسجيل الدخول.',
  'Job description not found.': 'لم يتم العثور على الوظيفة.',

  // the contact
  'How can we reach you?': 'كيف نتواصل معك؟',
  'Enter your mobile number or your email. We will send you a one-time password.':
    'أدخل رقم هاتفك أو بريدك الإلكتروني، وسنرسل إليك رمز تحقق لمرة واحدة.',
  'Your session has ended. Enter the same contact to continue where you left off.':
    'انتهت جلستك. بوسيلة التواصل نفسها تتابع من حيث توقفت.',
  or: 'أو',
  'Country Code': 'رمز الدولة',
  Email: 'البريد الإلكتروني',
  'Your application is not complete yet': 'طلبك قيد الإعداد',
  'Your application may not have been received yet': 'ربما لم يصل طلبك بعد',
  'Your application may not have been received. Please submit it again.':
    'ربما لم يصل طلبك. يرجى إرساله مرة أخرى.',
  'You have applied': 'لقد قدّمت طلبك',
  'Have you already applied for this job?': 'هل سبق أن تقدّمت لهذه الوظيفة؟',
  'If so, you can see the status of your application.': 'إذا كان الأمر كذلك، يمكنك معرفة حالة طلبك.',
  'Your login': 'بيانات دخولك',
  'You can log in with these IDs to see the status of your application. Please note them down.':
    'لمعرفة حالة طلبك لاحقًا، سجّل الدخول بهذين الرمزين. يرجى تدوينهما.',
  'Please log in to see the status of your application.': 'يرجى تسجيل الدخول لمعرفة حالة طلبك.',
  'Go on': 'متابعة',
  'Or apply with another contact': 'أو قدّم بوسيلة تواصل أخرى',
  'Please enter any of the details to proceed.': 'يرجى إدخال رقم الهاتف أو البريد الإلكتروني للمتابعة.',
  'Please enter the country code.': 'يرجى إدخال رمز الدولة.',
  'Please Enter a valid Mobile Number': 'يرجى إدخال رقم هاتف صحيح',
  'Please enter a valid email ID !': 'يرجى إدخال بريد إلكتروني صحيح!',
  'Attributes not found for this job description.': 'لم يتم العثور على بيانات هذه الوظيفة.',

  // the tabs
  'Step # of #': 'الخطوة # من #',
  'Candidate Attributes': 'تفضيلاتك',
  'Basic Details': 'بياناتك',
  Acknowledgement: 'الإقرار',
  'Save And Go Next': 'حفظ ومتابعة',
  'Information saved successfully': 'تم حفظ المعلومات بنجاح',
  'Please enter a valid IBAN number.': 'يرجى إدخال رقم IBAN صحيح.',
  'is mandatory': 'حقل إلزامي',
  'Please enter only alphabets into the': 'يرجى إدخال أحرف فقط في',
  'Actual Date of Birth (Hijri)': 'تاريخ الميلاد (هجري)',
  'National ID Expiry Date (Hijri)': 'تاريخ انتهاء الهوية الوطنية (هجري)',
  'Choose from the Hijri calendar': 'الاختيار من التقويم الهجري',
  Earlier: 'السابق',
  Later: 'التالي',
  'This submits your application. You cannot change it afterwards.':
    'بهذا تُرسل طلبك، ولا يمكنك تعديله بعد ذلك.',
  'The text could not be loaded.': 'تعذر تحميل النص.',
  'Your last changes are not saved yet. Please save your details.':
    'لم تُحفظ تعديلاتك الأخيرة بعد. يرجى حفظ بياناتك.',
  'Do you want to submit your application without your last changes?':
    'هل تريد إرسال طلبك دون تعديلاتك الأخيرة؟',
  'I Agree': 'أوافق',
  'Submit basic information & proceed': 'إرسال الطلب',
  'Acknowledgement accepted successfully': 'تم قبول الإقرار بنجاح',

  // how it stands
  Application: 'الطلب',
  Interview: 'المقابلة',
  Selection: 'الاختيار',
  Applied: 'تم التقديم',
  Experience: 'الخبرة',
  Logout: 'تسجيل الخروج',
  'Still to come': 'لم يحن بعد',
  'This could not be loaded.': 'تعذر تحميل هذه الصفحة.',
};
