// The languages that people can select as spoken, with their ids in the service.

const names =
  'Hindi 2, Arabic 25, Assames 23, Avadhi 43, Bangla 41, Bengali 5, Bhojpuri 26, Brij 38, Bundelkhandi 33, ' +
  'Chinese 20, Dogri 37, English 1, French 13, German 40, Gharwali 28, Gujarati 6, Haryanvi 35, Jain 29, ' +
  'Jaipuri 44, Kannada 11, Kashmiri 17, Konkani 12, Kutchi 21, Magahi 42, Maithili 36, Malayalam 4, Malvani 18, ' +
  'Malwi 34, Manipuri 24, Marathi 3, Marwari 32, nepali 27, Oriya 7, Persian 30, Portuguese 39, Punjabi 8, ' +
  'Rajasthani 22, Russian 19, Sanskrit 15, Sindhi 14, Sourastra 31, Tamil 45, Telugu 10, Tulu 16, Urdu 9';

/**
 * An entry is split at its space, so a name has to be one word: "Hindi 2" becomes `{ value: '2',
 * text: 'Hindi' }`. With two words, the second would end up as the id. Ids stay strings.
 */
export const spokenLanguages = names.split(', ').map((entry) => {
  const [text = '', value = ''] = entry.split(' ');
  return { value, text };
});
