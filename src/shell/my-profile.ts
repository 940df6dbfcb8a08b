// The way to My Profile: the kit draws its sections from the company's configuration, which is read afresh first.
import { App } from '../app/app';
import { navigate } from '../app/router';
import { settings } from '../config/settings';

export function openMyProfile(): void {
  const open = () => navigate('myprofile');
  const { loadMyProfileConfig } = App.controller;
  if (settings.isDynamicProfileEnabled && loadMyProfileConfig) loadMyProfileConfig(open);
  else open();
}
