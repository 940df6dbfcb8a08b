// The functions that lower layers run by name, because they cannot import them. They are loaded during the login.
import '../service/chat/incoming';
import { App } from '../app/app';
import { withScreen } from '../app/template-loader';
import { connectChatSocket } from '../service/chat/connect';
import { showChatWndowFromNotification } from '../service/chat/peer';

type Configuration = typeof import('../kit/configuration');

const loadMyProfileConfig = (callBack?: Parameters<Configuration['loadMyProfileConfig']>[0]) =>
  withScreen('myprofile', async () => {
    const configuration = await import('../kit/configuration');
    await configuration.loadMyProfileConfig(callBack);
  });

Object.assign(App.controller, { connectChatSocket, showChatWndowFromNotification, loadMyProfileConfig });
