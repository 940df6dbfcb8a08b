// The login screen is painted first; then the application, which is on its way already, takes it over.
const takeOver = () => import(document.querySelector('link[rel="modulepreload"]').href);

if (document.hidden) takeOver();
else requestAnimationFrame(() => setTimeout(takeOver));
