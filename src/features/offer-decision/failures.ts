// Whatever goes wrong, the popup stays with what was typed.
import { showAlert } from '../../app/notices';
import { ajaxErrorCall } from '../../service/wire/errors';

export const keepPopup = { keepPopup: true };

export const keepingPopup = {
  offline: () => void showAlert('networkError', keepPopup),
  failed: (error: { status: number }) => ajaxErrorCall(error, keepPopup),
};
