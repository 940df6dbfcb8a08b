// A popup that shows a picture.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';
import logo from '../logo.svg';
import { card } from './card';

/**
 * Reads no options: the picture is the same each time, and the card receives the view that it has
 * to close.
 */
export class ShowImageView extends View {
  override template(): Markup {
    return card({ title: translateText('Image view'), closes: this }, html`<img src=${logo} alt="VelkHR" />`);
  }
}

app.views.showImage = ShowImageView;
