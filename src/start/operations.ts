// The functions that lower layers run by name, because they cannot import them. They are loaded during the login.
import '../service/chat/incoming';
import { App } from '../app/app';
import { withScreen } from '../app/template-loader';
import { connectChatSocket } from '../service/chat/connect';
import { showChatWndowFromNotification } from '../service/chat/peer';

const loadMyProfileConfig = (callBack = () => {}) =>
  withScreen('myprofile', async () => {
    const { openConfigured } = await import('../kit/configuration');
    await openConfigured(callBack);
  });

Object.assign(App.controller, { connectChatSocket, showChatWndowFromNotification, loadMyProfileConfig });
