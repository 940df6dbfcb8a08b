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
};
