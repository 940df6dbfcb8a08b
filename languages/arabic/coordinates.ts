// The Arabic texts of the coordinates: what the demonstration company asks, the lines that help, and the alerts.

export const arabicCoordinates: Record<string, string> = {
  Present: 'الحالي',
  Permanent: 'الدائم',
  Emergency: 'الطوارئ',
  Postal: 'البريدي',
  Residential: 'السكن',
  'Same as my permanent address': 'مطابق لعنواني الدائم',
  'Same as my present address': 'مطابق لعنواني الحالي',
  District: 'المنطقة',
  'Pin Code': 'الرمز البريدي',
  'Landline Number': 'رقم الهاتف الأرضي',
  'A landline or a second mobile number': 'هاتف أرضي أو رقم جوال آخر',
  'That address has not been saved yet.': 'لم يُحفظ ذلك العنوان بعد.',
  'Please enter a valid mobile no': 'يرجى إدخال رقم جوال صحيح',
  'Please enter a valid contact no': 'يرجى إدخال رقم هاتف صحيح',
  'Please enter a valid pin code': 'يرجى إدخال رمز بريدي صحيح',
};
