// The Arabic texts of what applicants answer and hand in, and of every checklist of documents.

export const arabicApplicants: Record<string, string> = {
  'Save & Go Next': 'حفظ ومتابعة',
  'Sending…': 'جارٍ الإرسال…',
  'Loading...': 'جارٍ التحميل...',

  // questions
  'Video Resume': 'السيرة بالفيديو',
  Quiz: 'الأسئلة',
  Prev: 'السابق',
  'Click on start to answer the multiple choice questions.': 'اضغط "بدء" للإجابة عن أسئلة الاختيار من متعدد.',
  'You can go previous and next to reanswer the quesiton before submission.':
    'يمكنك الرجوع والتقدم لتغيير إجاباتك قبل الإرسال.',
  'Answers can be submitted only once.': 'يمكن إرسال الإجابات مرة واحدة فقط.',
  'The questions could not be loaded.': 'تعذّر تحميل الأسئلة.',
  'Your answers have been sent.': 'تم إرسال إجاباتك.',
  'The recording has stopped. Your answer is saved: go on, or give it again.':
    'توقف التسجيل. إجابتك محفوظة: تابع أو أجب من جديد.',
  'The recording has stopped. Please answer this question again; what came before is saved.':
    'توقف التسجيل. يرجى الإجابة عن هذا السؤال من جديد؛ ما سبقه محفوظ.',
  'The recording has stopped. Please answer this question again.':
    'توقف التسجيل. يرجى الإجابة عن هذا السؤال من جديد.',
  'Answer again': 'الإجابة من جديد',
  'Answer this question': 'الإجابة عن هذا السؤال',
  'Previous action for video interview questions is not allowed.':
    'لا يمكن الرجوع إلى أسئلة المقابلة بالفيديو.',
  'Quiz time out!!': 'انتهى وقت السؤال!',
  'Please select an option as this question is mandatory': 'يرجى اختيار إجابة، فهذا السؤال إلزامي',
  'Quiz submitted successfully': 'تم إرسال الإجابات بنجاح',
  'Quiz submission failure, press ok to move to next segment': 'تعذّر إرسال الإجابات، اضغط "موافق" للمتابعة',
  'Please give the audio & video permissions.': 'يرجى السماح باستخدام الكاميرا والميكروفون.',

  // photo and resume
  'Resume & Details': 'السيرة والصورة',
  'File size should be less than 10 MB.': 'يجب أن يكون حجم الملف أقل من 10 ميغابايت.',
  'The filename should not contain any special character.': 'يجب ألا يحتوي اسم الملف على رموز خاصة.',
  'For preview of uploaded Document / Image tap on it.': 'اضغط على المستند أو الصورة لمعاينتهما.',
  "For Applicant's photo .png, .jpeg and .jpg are only valid formats.":
    'صيغ الصورة الشخصية المقبولة: png وjpeg وjpg.',
  "For Applicant's resume as a Document .doc, .pdf and .docx are only valid formats.":
    'صيغ السيرة الذاتية كمستند: doc وpdf وdocx.',
  "For Applicant's resume as an Image .png, .jpeg and .jpg are only valid formats.":
    'صيغ السيرة الذاتية كصور: png وjpeg وjpg.',
  'Your photo and resume could not be loaded.': 'تعذّر تحميل صورتك وسيرتك الذاتية.',
  "Applicant's photo": 'صورة المتقدم',
  "Applicant's resume": 'السيرة الذاتية للمتقدم',
  'View the photo': 'عرض الصورة',
  'Remove the photo': 'إزالة الصورة',
  'View the resume': 'عرض السيرة الذاتية',
  'Remove the resume': 'إزالة السيرة الذاتية',
  'Please upload all the files': 'يرجى رفع جميع الملفات',
  Document: 'مستند',
  OR: 'أو',
  Image: 'صور',
  'Image Resume': 'سيرة ذاتية من صور',
  'Add a picture of each page of your resume. They will be combined into one document.':
    'أضف صورة لكل صفحة من سيرتك الذاتية، وستصبح مستندًا واحدًا.',
  Camera: 'الكاميرا',
  Gallery: 'المعرض',
  'Page #': 'الصفحة #',
  'Move page # forward': 'تقديم الصفحة #',
  'Remove page #': 'إزالة الصفحة #',
  'Please select a different file because this file already exists.':
    'يرجى اختيار ملف آخر، فهذا الملف موجود.',
  'Please upload some images then select submit.': 'يرجى إضافة صور ثم الضغط على "إرسال".',

  // documents
  'No documents configured, please contact HR.': 'لا توجد مستندات محددة، يرجى التواصل مع الموارد البشرية.',
  'File size should be less than 10MB.': 'يجب أن يكون حجم الملف أقل من 10 ميغابايت.',
  'Valid extensions for doucment upload are JPG, JPEG, PNG, GIF, DOC, DOCX, PDF':
    'الصيغ المقبولة للمستندات: JPG وJPEG وPNG وGIF وDOC وDOCX وPDF',
  Uploaded: 'تم رفعها',
  Files: 'ملفات',
  View: 'عرض',
  Waiting: 'في الانتظار',
  'Send # file': 'إرسال ملف واحد (#)',
  'Send # files': 'إرسال الملفات (#)',
  'Send all': 'إرسال الكل',
  'Could not be uploaded. You can try again on the screen where you added it.':
    'تعذّر الإرسال. يمكنك إعادة الإرسال من المكان الذي أضفتها فيه.',
  Remove: 'سحب',
  'Still missing:': 'ما زال ناقصًا:',
  'Some documents have not been sent yet.': 'لم تُرسل بعض المستندات بعد.',
  'This file has been deleted.': 'حُذف هذا الملف.',
  'Sent for verification': 'أُرسلت للتحقق',
  'All documents have been added. Submit them for verification.': 'كل شيء موجود. أرسله للتحقق.',
  'All documents are verified': 'تم التحقق من كل شيء',
  'Rejected documents can be sent again here': 'يمكن إرسال ما رُفض مرة أخرى هنا',
  'Add and send the required documents. Then you can accept your offer.':
    'أضف المستندات المطلوبة وأرسلها، ثم يمكنك قبول عرضك.',
  'All documents have been added. Go back to accept your offer.': 'أُضيفت جميع المستندات. ارجع لقبول عرضك.',
  'This step is not open yet. Added documents are kept, and you can submit them for verification as soon as it opens.':
    'لم تُفتح هذه الخطوة بعد. ما تضيفه يبقى محفوظًا، ويمكنك إرساله للتحقق فور فتحها.',
  'Documents cannot be submitted at this stage': 'لا تُقدَّم المستندات في هذه المرحلة',
  Upload: 'رفع',
  'Remarks submitted': 'تم إرسال الملاحظات',
  'File has been uploaded successfully': 'تم رفع الملف بنجاح',
  'Please upload a valid file': 'يرجى رفع ملف صالح',
  'File size cannot be greater than 10MB': 'لا يمكن أن يزيد حجم الملف على 10 ميغابايت',
  'Please upload the documents first': 'يرجى رفع المستندات أولًا',
  'Please enter remarks first then submit': 'يرجى كتابة الملاحظات أولًا',
  'Are you sure that you want to delete this document ?': 'هل تريد بالتأكيد حذف هذا المستند؟',
  'Error while deleting the document': 'تعذّر حذف المستند',
  'Failed to upload documents, please try again after sometime': 'تعذّر رفع المستندات، يرجى المحاولة بعد قليل',
  'Your documents have been submitted for verification': 'تم إرسال مستنداتك للتحقق',
  'Non Document section': 'أسئلة بلا مستندات',
  'Take Photo': 'التقاط صورة',
  'Add files': 'إضافة ملفات',
  'Document Remarks': 'ملاحظات المستند',
  'Status:': 'الحالة:',
  'Remark :': 'الملاحظة:',
  'Remarked by:': 'كتبها:',
  'Time:': 'الوقت:',
  'Write a remark': 'كتابة ملاحظة',
  'Please enter remarks here..': 'يرجى كتابة الملاحظات هنا..',
  'Ready to be sent': 'جاهز للإرسال',
  'Send again': 'إرسال من جديد',
  'Choose another file': 'اختيار ملف آخر',
  'Please answer the question about this file.': 'يرجى الإجابة عن السؤال الخاص بهذا الملف.',
  'HR has already verified this document, so nothing was sent.':
    'سبق أن تحقق قسم الموارد البشرية من هذا المستند، لذلك لم يُرسل شيء.',
  'This document is no longer on the list, so nothing was sent.':
    'لم يعد هذا المستند في القائمة، لذلك لم يُرسل شيء.',
  'This file is empty': 'هذا الملف فارغ',
  'Please upload all the mandatory documents/ non - documents first':
    'يرجى تقديم جميع المستندات والإجابات الإلزامية أولًا',
  'Please provide permission to access device storage and camera.':
    'يرجى السماح بالوصول إلى ملفات الجهاز والكاميرا.',
  'You can allow it in your phone’s settings, under this app’s permissions.':
    'يمكنك السماح بذلك في إعدادات هاتفك ضمن أذونات هذا التطبيق.',
};
