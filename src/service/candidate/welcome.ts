// The greeting that home and dashboard share, filled from the user record into whichever of them shows.
import { currentUser } from '../../app/user';
import { find } from '../../screen/dom';
import { showMarkup } from '../markup';

const nobody = 'img/no-user-home.svg';

const element = <E extends HTMLElement>(name: string) => find<E>(`#${name}, .${name}`);

export function fillWelcome(): void {
  const user = currentUser();
  const { candidateFirstName, welcomeMessage, applicantPhoto } = user?.attributes ?? {};
  const name = element('name');
  if (name && candidateFirstName) name.textContent = candidateFirstName;
  const message = element('welcomemsg');
  if (message && welcomeMessage) void showMarkup(message, welcomeMessage);
  const photo = element<HTMLImageElement>('userimg');
  if (photo) photo.src = applicantPhoto || nobody;
}
