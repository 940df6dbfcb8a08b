// The Arabic texts of the screens on which HR adds somebody new.

export const arabicNewCandidates: Record<string, string> = {
  'Aadhaar video eKYC': 'التحقق بالفيديو عبر آدهار',
  'Identify the person by camera, with a document': 'تقرأ الكاميرا مستندًا وتنظر إلى الشخص',
  Manual: 'يدويًا',
  'Type in the details yourself': 'تكتب البيانات بنفسك',
  'Failed to collect data.': 'تعذّر جمع البيانات.',
  'Could not connect to the server. Please check your internet connection':
    'تعذّر الاتصال بالخادم. يرجى التحقق من اتصالك بالإنترنت',

  'Getting the form ready …': 'جارٍ إعداد النموذج …',
  Mobile: 'رقم الجوال',
  'Date of birth': 'تاريخ الميلاد',
  'Year of birth: #': 'سنة الميلاد: #',
  'Mr.': 'السيد',
  'Ms.': 'الآنسة',
  'Doctorate (Mr.)': 'دكتور',
  'Doctorate (Ms.)': 'دكتورة',
  'The photo from Aadhaar is not stored. Choose one to keep.':
    'من آدهار، وتُعرض هنا فقط: اختر صورة للاحتفاظ بها.',
  'Salutation cannot be blank!': 'يرجى اختيار اللقب!',
  'First Name cannot be empty!': 'يرجى إدخال الاسم الأول!',
  'Last Name cannot be empty!': 'يرجى إدخال اسم العائلة!',
  "Mobile Number can't be blank": 'يرجى إدخال رقم الجوال',
  'Date of Birth cannot be blank!': 'يرجى إدخال تاريخ الميلاد!',
  'Numbers not allowed in name field !': 'لا يُسمح بالأرقام في الاسم!',
  'Please enter a valid 10 digit mobile no': 'يرجى إدخال رقم جوال صحيح من 10 أرقام',
  'The candidate has been added.': 'تمت إضافة المرشح.',
  'The candidate has been added, but the photo could not be sent.':
    'تمت إضافة المرشح، لكن تعذّر إرسال الصورة.',
  'Would you like to send it again?': 'هل تريد إرسالها مرة أخرى؟',
  'Are you sure you want to cancel adding a candidate? ': 'هل تريد بالتأكيد إلغاء إضافة المرشح؟',
  'Are you sure you want to cancel the registration?': 'هل تريد بالتأكيد إلغاء التسجيل؟',
  'Are you sure you want to cancel the information you have entered': 'هل تريد بالتأكيد إلغاء ما أدخلته؟',
  'You have unsaved changes on current page. Do you want to discard your changes and navigate?':
    'لديك تغييرات غير محفوظة في هذه الصفحة. هل تريد تجاهلها والانتقال؟',
  'Choose a requisition in the list of candidates first, then add the candidate from there.':
    'اختر أولًا وظيفة في قائمة المرشحين، ثم أضف مرشحًا من هناك.',

  'Scan QR': 'مسح الرمز',
  'Please enter the Aadhaar number below': 'يرجى إدخال رقم آدهار أدناه',
  'Aadhaar ID': 'رقم آدهار',
  'Generate OTP': 'إرسال رمز التحقق',
  'Scan the QR code': 'امسح رمز الاستجابة السريعة',
  'You will find it on the Aadhaar letter and on the card.': 'تجده على خطاب آدهار وعلى البطاقة.',
  'Scan Aadhaar': 'مسح رمز آدهار',
  'You can allow it in your browser, next to the address of this page.':
    'يمكنك السماح بذلك بجانب عنوان هذه الصفحة.',
  'Place a barcode inside the scan area': 'ضع الرمز داخل منطقة المسح',
  'Point the camera at the code, so that it fills most of the picture.': 'قرّب الرمز حتى يملأ معظم الصورة.',
  'Failed to scan QR Code, Please try again !': 'تعذّر مسح الرمز، يرجى المحاولة مرة أخرى!',
  'Please allow this page to open another window, and try again.':
    'يرجى السماح لهذه الصفحة بفتح نافذة أخرى ثم المحاولة مرة أخرى.',
  'Please enter valid OTP': 'يرجى إدخال رمز تحقق صحيح',
  'Invalid OTP or Pincode, Please verify and try again!':
    'رمز التحقق أو الرمز البريدي غير صحيح، يرجى التحقق والمحاولة مرة أخرى!',
  'Unable to fetch eKYC from Aadhaar. Please check the OTP and Pincode and try again !':
    'تعذّر جلب البيانات من آدهار. يرجى التحقق من رمز التحقق والرمز البريدي والمحاولة مرة أخرى!',
};
