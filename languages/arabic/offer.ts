// The Arabic texts of the offer: its details, the joining date with its training, the acceptance by signature and video.

export const arabicOffer: Record<string, string> = {
  // details
  compensation: 'الراتب',
  'Annual Amount': 'المبلغ السنوي',
  'Loading your salary…': 'جارٍ البحث عن راتبك…',
  'Your salary could not be loaded.': 'تعذّر تحميل راتبك.',
  Grade: 'الدرجة',
  'Job Role': 'الدور الوظيفي',
  'Offered Location': 'مكان العمل المعروض',
  'Please give the allow storage permissions.': 'يرجى السماح بالوصول إلى التخزين.',
  'Download offer letter': 'تنزيل خطاب العرض',
  'Download appointment letter': 'تنزيل خطاب التعيين',
  Total: 'المجموع',
  Basic: 'الراتب الأساسي',
  'House Rent Allowance': 'بدل السكن',
  'Travel Allowance': 'بدل التنقل',
  'Special Allowance': 'بدل خاص',
  'Provident Fund': 'صندوق الادخار',

  // joining date and training
  Discuss: 'مناقشة',
  'Your present job': 'عملك الحالي',
  'Or type your name': 'أو اكتب اسمك',
  'Your resignation': 'استقالتك',
  'Currently Working': 'أعمل حاليًا',
  'Not Working': 'لا أعمل',
  Resigned: 'استقلت',
  'Not Resigned': 'لم أستقل',
  'Select Date': 'اختر التاريخ',
  'Please fill below details.': 'يرجى تعبئة التفاصيل أدناه.',
  'Please submit your formal resignation in your current organisation and update.':
    'يرجى تقديم استقالتك الرسمية في جهة عملك الحالية ثم تحديث بياناتك هنا.',
  'Resignation date': 'تاريخ الاستقالة',
  'Notice period (in days)': 'فترة الإشعار (بالأيام)',
  'Tentative joining date': 'تاريخ الانضمام المبدئي',
  'Training date': 'تاريخ التدريب',
  'Select training date': 'اختر تاريخ التدريب',
  'Loading the training dates…': 'جارٍ البحث عن مواعيد التدريب…',
  'The training dates could not be loaded.': 'تعذّر تحميل مواعيد التدريب.',
  'There is no training in that period. You can continue without one.':
    'لا يبدأ أي تدريب في تلك الفترة. يمكنك المتابعة بدونه.',
  'Your programme has no training after that date.': 'لا يبدأ أي تدريب في برنامجك بعد ذلك التاريخ.',
  'Please select training date !': 'يرجى اختيار تاريخ التدريب!',
  'Please select joining date !': 'يرجى اختيار تاريخ الانضمام!',
  'Please enter notice period': 'يرجى إدخال فترة الإشعار',
  'Please enter resignation date': 'يرجى إدخال تاريخ الاستقالة',
  'Please enter remarks': 'يرجى إدخال الملاحظات',
  'Offer Updation': 'تحديث العرض',
  'Please update tentative date of joining': 'يرجى تحديث تاريخ الانضمام المبدئي',
  'Please update tentative joining date to proceed.': 'يرجى تحديث تاريخ الانضمام المبدئي للمتابعة.',
  'Your answer may not have been saved. Please send it again.':
    'ليس من المؤكد أن ردك قد حُفظ. يرجى إرساله مرة أخرى.',
  'You have successfully updated your tentative date of joining.': 'تم تحديث تاريخ انضمامك المبدئي بنجاح.',
  'The training start date will be your Joining date with the bank.':
    'تاريخ بدء التدريب هو تاريخ انضمامك إلى البنك.',
  'Your Training Batch Status is :': 'حالة دفعة تدريبك:',
  'And Your Training Batch Status is :': 'وحالة دفعة تدريبك:',
  'for the training program :': 'لبرنامج التدريب:',
  'which is scheduled to start at :': 'الذي يبدأ في:',
  'HR L & D would be in touch with you with regards to the waitlisted booking.':
    'سيتواصل معك قسم التعلّم والتطوير بشأن الحجز في قائمة الانتظار.',
  'Note: Hope you have not selected your joining date as Sunday or public holiday as per your state':
    'ملاحظة: نرجو ألا يكون تاريخ الانضمام الذي اخترته يوم أحد أو عطلة رسمية في ولايتك',

  // acceptance
  'Your joining date has been set since you began to fill in this form. Do you want to replace it?':
    'حُدد تاريخ انضمامك منذ أن بدأت تعبئة هذا النموذج. هل تريد استبداله؟',
  'You are accepting this offer': 'أنت تقبل هذا العرض',
  Company: 'الشركة',
  'Place of work': 'مكان العمل',
  'Accept by': 'آخر موعد للقبول',
  'You only accept with the last step. You can leave at any time before, and continue later.':
    'لا يُقبل شيء قبل الخطوة الأخيرة. يمكنك المغادرة في أي وقت والمتابعة لاحقًا.',
  'Read the offer letter': 'قراءة خطاب العرض',
  'With "Yes" you accept this offer:': 'باختيار "نعم" تقبل هذا العرض:',
  'The next steps could not be loaded.': 'تعذّر تحميل الخطوات التالية.',
  'To accept your offer, open it first and choose "Accept".': 'يبدأ القبول من عرضك: افتحه واختر "قبول".',
  Confirmation: 'تأكيد',
  'Something went wrong, Please try after sometime': 'حدث خطأ ما، يرجى المحاولة بعد قليل',
  'E-Signature Pad': 'التوقيع الإلكتروني',
  'E-Sign into the below panel for Acceptance the Offer. Tap "Preview" to Verify and "Clear" to E-Sign again and Proceed.':
    'وقّع في الحقل أدناه لقبول العرض. اضغط "معاينة" للتحقق، أو "مسح" للتوقيع من جديد.',
  'Sign here': 'وقّع هنا',
  'Please sign in the field first.': 'يرجى التوقيع في الحقل أولًا.',
  'Loading the signature pad…': 'جارٍ تحميل لوحة التوقيع…',
  'The signature pad could not be loaded.': 'تعذّر تحميل لوحة التوقيع.',
  Clear: 'مسح',
  Preview: 'معاينة',
  'Your signature': 'توقيعك',
  'Your signature has been saved': 'تم حفظ توقيعك',
  Retake: 'إعادة',
  'Save and Go next': 'حفظ ومتابعة',
  'File uploaded successfully.': 'تم رفع الملف بنجاح.',
  'Are you sure, you want to accept the offer now ?': 'هل تريد بالتأكيد قبول العرض الآن؟',
  'Submit the required documents to process your appointment letter':
    'قدّم المستندات المطلوبة لإعداد خطاب تعيينك',
  'Are you sure that you want to reset this signature ?': 'هل تريد بالتأكيد إعادة هذا التوقيع؟',
  'Video Acceptance': 'القبول بالفيديو',
  Instructions: 'التعليمات',
  'Part I is an interactive session where you need to answer verbally(Interactive Session).':
    'الجزء الأول جلسة تفاعلية تجيب فيها شفهيًا.',
  'Part II has multiple choice questions.': 'الجزء الثاني أسئلة اختيار من متعدد.',
  'For interactive session you can only submit your answer after 30 seconds from start of the that question.':
    'في الجلسة التفاعلية يمكنك إرسال إجابتك بعد 30 ثانية من بداية السؤال.',
  'You can also submit your answer within the time duration of 5 minutes, otherwise it will automatically get submitted.':
    'يمكنك إرسال إجابتك خلال 5 دقائق، وإلا تُرسل تلقائيًا.',
  'Please find a quiet, private place, free from possible interruptions.':
    'يرجى اختيار مكان هادئ وخاص لا يقاطعك فيه أحد.',
  'Ensure your internet connection is stable.': 'تأكد من استقرار اتصالك بالإنترنت.',
  'Once you are ready click on start for interactive session.':
    'عندما تكون مستعدًا اضغط "بدء" للجلسة التفاعلية.',
  Start: 'بدء',
  Timer: 'الوقت',
  Next: 'التالي',
  Finish: 'إنهاء',
  Skip: 'تخطٍّ',
  'Skip all questions': 'تخطّي جميع الأسئلة',
  'Date on file:': 'التاريخ المسجّل:',
  'Your camera': 'الكاميرا',
  'Your video': 'الفيديو الخاص بك',
  'Your browser does not support video': 'متصفحك لا يدعم الفيديو',
  'No questions present as of now.': 'لا توجد أسئلة حاليًا.',
  'This last step accepts the offer.': 'بهذه الخطوة الأخيرة تقبل العرض.',
  'Please sign first.': 'يرجى التوقيع أولًا.',
  'Video recording is in progress.': 'تسجيل الفيديو جارٍ.',
  'Video recording timeout.': 'انتهى وقت التسجيل.',
  'The recording was interrupted. Please record it again.': 'انقطع التسجيل. يرجى إعادة التسجيل.',
  'All existing data will be deleted, are you sure that you want to retake this video verification?':
    'ستُحذف كل البيانات الحالية. هل تريد بالتأكيد إعادة تسجيل الفيديو؟',
  'This action will upload the video and submit the application hence you will not be able to retake the video, are you sure you want to submit ?':
    'سيُرفع الفيديو ويُرسل قبولك، ولن تتمكن بعدها من إعادة التسجيل. هل تريد الإرسال بالتأكيد؟',
  'Sending your video…': 'الفيديو في طريقه…',
  'You have not accepted your offer yet. Your video is kept: choose "Accept" again to send it.':
    'لم تقبل عرضك بعد. الفيديو محفوظ: اختر "قبول" مرة أخرى لإرساله.',
  'Your face cannot be compared, because the photo that HR has of you could not be loaded. Please try again later, or contact HR.':
    'لا يمكن مقارنة وجهك لأن صورتك لدى قسم الموارد البشرية تعذّر تحميلها. يرجى المحاولة لاحقًا أو التواصل مع قسم الموارد البشرية.',
  'Face did not match, please retake the video again.': 'الوجه غير مطابق، يرجى إعادة تسجيل الفيديو.',
  'Face not recognized, please retake the video once again': 'لم يُتعرّف على الوجه، يرجى إعادة تسجيل الفيديو',
  'Verificaton done successfully.': 'تم التحقق بنجاح.',
};
