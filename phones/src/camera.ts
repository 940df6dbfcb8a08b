// Takes pictures with the camera or picks them from the gallery.
import { App } from '@capacitor/app';
import { Camera, CameraDirection, CameraResultType, CameraSource } from '@capacitor/camera';
import { constants } from '../../src/config/constants';
import type { CameraOptions } from '../../src/device/device';

const { sourceType, destinationType, direction } = constants.camera;

const positive = (value: unknown) => (typeof value === 'number' && value > 0 ? value : undefined);

let lost: string | undefined;
void App.addListener('appRestoredResult', ({ pluginId, success, data }) => {
  if (pluginId === 'Camera' && success) lost = data?.base64String;
});

export const lostPicture = () => lost;

/** Returns the picture as Base64, or a URL from which the page can load it. */
export async function takePicture(options: CameraOptions): Promise<string> {
  // The plugin's newer functions lose the picture if Android closes the application while the camera is open.
  const picture = await Camera.getPhoto({
    source: options.sourceType === sourceType.CAMERA ? CameraSource.Camera : CameraSource.Photos,
    resultType:
      options.destinationType === destinationType.DATA_URL ? CameraResultType.Base64 : CameraResultType.Uri,
    direction: options.cameraDirection === direction.FRONT ? CameraDirection.Front : CameraDirection.Rear,
    quality: positive(options.quality),
    width: positive(options.targetWidth),
    height: positive(options.targetHeight),
    allowEditing: !!options.allowEdit,
    saveToGallery: !!options.saveToPhotoAlbum,
    correctOrientation: true,
  });
  const taken = picture.base64String ?? picture.webPath;
  if (!taken) throw new Error('The camera took no picture');
  return taken;
}
