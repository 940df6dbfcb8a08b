// Request options that keep the popup and the typed answers when a request fails.
import { showAlert } from '../../app/notices';
import { ajaxErrorCall } from '../../service/wire/errors';

export const keepPopup = { keepPopup: true };

export const keepPopupOnFailure = {
  offline: () => void showAlert('networkError', keepPopup),
  failed: (error: { status: number }) => ajaxErrorCall(error, keepPopup),
};
