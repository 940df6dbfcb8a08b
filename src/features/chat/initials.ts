/** A picture for people whose photo is not known. */
export function initialsPicture(name: string): string {
  // A word that does not begin with a letter adds nothing, and only letters reach the markup
  // below.
  const letters = name.split(/\s+/).flatMap((word) => word.match(/^\p{L}/u) ?? []);
  if (!letters.length) return 'img/no-user.svg';
  // Keeps the first and last letter: "Anna Maria Silva" gives AS, a single word just one.
  const initials = letters.filter((_, index) => index === 0 || index === letters.length - 1).join('');
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><rect width="48" height="48" fill="#d5e8f3"/>
    <text x="24" y="31" text-anchor="middle" font-family="system-ui, sans-serif" font-size="19" font-weight="600"
      fill="#134d6b">${initials}</text></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(picture)}`;
}
