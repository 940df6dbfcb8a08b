// The entry point of all three builds. The start page's `data-build` attribute says which one it is.
import './screen/browser-translation';
import './styles/tokens.css';
import './styles/base.css';
import './styles/buttons.css';
import './styles/forms.css';
import './styles/surfaces.css';
import './styles/forced-colors.css';
import './shell';
import './features/login';
import type { Build } from './device/phone-bridge';
import { start } from './start/start';

start((document.documentElement.dataset.build ?? 'browser') as Build);
