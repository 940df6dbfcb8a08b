// Lets the user pick a picture or files, and prepares them for upload.
import { showAlert } from '../app/notices';
import { showLoader, showPopup } from '../app/popups';
import { translateText } from '../app/translation';
import { constants } from '../config/constants';
import { device, isPhone } from '../device/device';
import { base64ToBytes } from '../lib/base64';
import { explainDenial, explainIfDenied, isPermitted } from '../service/phone/permissions';
import { clearCameraNote, noteCameraOpened, recoveredPicture } from '../service/session/camera-note';
import type { PictureSource, UploadChoice } from '../shell/popups/file-upload-options';
import { pickFiles } from './pick-files';
import { type FileRules, type PictureOptions, prepareFile, preparePicture } from './prepare';

export interface CameraOptions extends PictureOptions {
  /** Uses the front camera. */
  front?: boolean;
  /** Identifies the picture for `lostPicture`, in case the phone closes the page while its camera is open. */
  place?: string;
}

/** On phones, first asks for the source. In browsers, the file picker does that. */
export async function choosePicture(options: CameraOptions = {}): Promise<File | undefined> {
  return isPhone() ? takePicture(await askSource(), options) : pickPicture(options);
}

export function askSource(popup = 'fileUploadOptionsView'): Promise<PictureSource> {
  return new Promise((chosen) => {
    showPopup(popup, { chosen } satisfies UploadChoice);
  });
}

/** Does not ask for the source. */
export async function takePicture(
  source: PictureSource,
  options: CameraOptions = {},
): Promise<File | undefined> {
  if (!device.camera) return pickPicture(options, source);
  if (!(await isPermitted(source === 'CAMERA' ? 'CAMERA' : 'WRITE_EXTERNAL_STORAGE'))) return explainDenial();
  const { maxSide = 2400, quality = 0.7, front, place = '' } = options;
  const { sourceType, destinationType, encodingType, direction } = constants.camera;
  noteCameraOpened(place);
  const base64 = await explainIfDenied(
    device.camera({
      sourceType: sourceType[source],
      destinationType: destinationType.DATA_URL,
      encodingType: encodingType.JPEG,
      quality: quality * 100,
      targetWidth: maxSide,
      targetHeight: maxSide,
      correctOrientation: true,
      allowEdit: false,
      saveToPhotoAlbum: false,
      cameraDirection: front ? direction.FRONT : direction.BACK,
    }),
  );
  clearCameraNote();
  return base64 ? pictureFile(base64) : undefined;
}

function pictureFile(base64: string): File {
  const bytes = base64ToBytes(base64.replace(/^data:[^,]*,/, ''));
  return new File([bytes], `picture_${Date.now()}.jpg`, { type: 'image/jpeg' });
}

/** Returns a picture that was taken for this place before the phone closed the page. Works only once. */
export function lostPicture(place: string): File | undefined {
  const recovered = recoveredPicture();
  if (recovered?.place !== place) return undefined;
  clearCameraNote();
  return pictureFile(recovered.picture);
}

async function pickPicture(options: CameraOptions, source?: PictureSource): Promise<File | undefined> {
  const facing = options.front ? 'user' : 'environment';
  const [picked] = await pickFiles({
    accept: 'image/*',
    capture: source === 'CAMERA' ? facing : undefined,
  });
  if (!picked) return undefined;
  const loader = showLoader();
  const ready = await preparePicture(picked, options);
  loader.close();
  if (!ready) showAlert('validFile', {}, 'error');
  return ready;
}

/** Returns the files that can be uploaded. An alert lists the others, each with the reason. */
export async function chooseFiles(rules: FileRules & { multiple?: boolean }): Promise<File[]> {
  const pictures = rules.pictures === false ? [] : ['image/*'];
  const accept = [...pictures, ...rules.accepts.map((extension) => `.${extension}`)].join();
  const picked = await pickFiles({ accept, multiple: rules.multiple });
  const ready: File[] = [];
  const rejected: string[] = [];
  if (!picked.length) return ready;
  // Reading a photo takes seconds on a slow phone.
  const loader = showLoader();
  for (const file of picked) {
    const { file: accepted, fault } = await prepareFile(file, rules);
    if (accepted) ready.push(accepted);
    else rejected.push(`${file.name}: ${translateText(fault)}`);
  }
  loader.close();
  if (rejected.length) showAlert({ text: rejected.join('\n') }, {}, 'error');
  return ready;
}
