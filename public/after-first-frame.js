// The login screen is painted first; then the application, which is on its way already, takes it over.
const takeOver = () => import(document.querySelector('link[rel="modulepreload"]').href);

// It finds here what was tapped meanwhile, and when the last key was typed. "Enter" in a field taps the form's button.
const login = document.querySelector('.login');
login.addEventListener('input', () => {
  login.dataset.typed = performance.now();
});
login.addEventListener('click', ({ target }) => {
  login.dataset.tapped = [...login.querySelectorAll('input, button')].indexOf(target.closest('button'));
});

if (document.hidden) takeOver();
else requestAnimationFrame(() => setTimeout(takeOver));
