// The login screen, which is part of the first download.
import { app } from '../../app/app';
import './login.css';
import { LoginLayout } from './login-layout';
import { LoginView } from './login-view';

app.pages.userLogin = LoginLayout;
app.views.userLogin = LoginView;
