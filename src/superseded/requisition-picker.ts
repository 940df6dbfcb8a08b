// The drop-down list of requisitions, as it was before the choice box: opened by its button, filtered by its field.
import { find, findAll, inputValue, setVisible } from '../screen/dom';

/** Opens or closes the list, once there is one. */
export function myFunction(): void {
  if (find('.get_selected_item_h')) showList((open) => !open);
}

export function filterFunction(): void {
  showList(() => true);
  const wanted = inputValue('#myInput').toUpperCase();
  for (const link of findAll('#myDropdown a')) {
    link.hidden = !link.textContent?.toUpperCase().includes(wanted);
  }
}

function showList(next: (open: boolean) => boolean): void {
  const list = find('#myDropdown');
  const open = next(!!list?.classList.contains('show'));
  list?.classList.toggle('show', open);
  document.body.classList.toggle('body_fixed', open);
  setVisible('#autocomplete_mask, .autocomplete_mask', open);
}
