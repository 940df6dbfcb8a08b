// Header, side menu and footer: created once, they stay for the whole run.
import { App, app } from '../app/app';

const showForGood = (name: 'header' | 'menu' | 'footer') => (): void => {
  const Layout = app.pages[name];
  if (!Layout) return;
  const layout = new Layout();
  App.pages[name] = layout;
  App.regions[name]?.show(layout);
};

export const showHeader = showForGood('header');
export const showMenu = showForGood('menu');
export const showFooter = showForGood('footer');
