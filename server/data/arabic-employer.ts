// The Arabic texts of HR's numbers and of the lists behind them.

export const arabicEmployer: Record<string, string> = {
  'Total Active Candidates': 'إجمالي المرشحين النشطين',
  'Offer Generation Pending': 'بانتظار إعداد العرض',
  'OnBoard Candidates': 'مرشحون قيد الانضمام',
  'Job Offer Accepted': 'قبلوا عرض العمل',
  'Job Offer Rejected': 'رفضوا عرض العمل',
  'Pending Submission': 'بانتظار تسليم المستندات',
  'Pending Verification': 'بانتظار التحقق',
  'Documents Submitted': 'مستندات مُسلّمة',
  'Documents Verified': 'مستندات تم التحقق منها',
  'Aadhaar eKYC Verified': 'تم التحقق عبر آدهار',
  'Candidates by stage': 'المرشحون حسب المرحلة',
  'The numbers could not be loaded.': 'تعذّر تحميل الأرقام.',

  All: 'الكل',
  'Write to #': 'مراسلة #',
  'Push Notification': 'إشعار',
  'Type your message...': 'اكتب رسالتك...',
  'Please type your message !': 'يرجى كتابة رسالتك!',
  'It cannot reach # of them.': 'لن تصل إلى # منهم.',
  'This way, the message reaches nobody.': 'لن تصل الرسالة بهذه الطريقة إلى أحد.',
  'Message sent successfully': 'أُرسلت الرسالة بنجاح',
  'The SMS has been sent, but not every phone may have got the notification. Send again to repeat only that.':
    'أُرسلت الرسالة النصية، لكن ربما لم يصل الإشعار إلى كل الهواتف. أعد الإرسال لتكرار الإشعار وحده.',
  'The notification has been sent, but perhaps not the SMS. Send again to repeat only the SMS.':
    'أُرسل الإشعار، لكن ربما لم تُرسل الرسالة النصية. أعد الإرسال لتكرار الرسالة النصية وحدها.',
  'The message may not have been sent. Please check your network connection and try again.':
    'ربما لم تُرسل الرسالة. يرجى التحقق من اتصالك بالشبكة ثم المحاولة مرة أخرى.',

  'Aadhaar: ': 'آدهار: ',
  'Candidate ID - ': 'رقم المرشح - ',
  'List of documents submitted and their status': 'قائمة المستندات المُسلّمة وحالتها',
  'The documents could not be loaded.': 'تعذّر تحميل المستندات.',
  'Goes out with your decision:': 'سيُرسل مع قرارك:',
  Remark: 'ملاحظة',
  'Add Remark...': 'أضف ملاحظة...',
  'No Remarks, Please add': 'لا ملاحظات بعد، يرجى الإضافة',
  Smaller: 'تصغير',
  Larger: 'تكبير',
  'Previous document': 'المستند السابق',
  'Next document': 'المستند التالي',
  'Document section': 'المستندات',
  Submitted: 'مُسلّم',
  'Not Submitted': 'لم يُسلّم',
  Open: 'فتح',
};
