import { getDocumentAsync } from 'expo-document-picker'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerAsset,
} from 'expo-image-picker'

export interface PickedPicture {
  /** Address of the file on the device. */
  path: string
  width: number
  height: number
}
export interface PickedFile {
  uri: string
  name: string
  /** Type of its content, such as "application/pdf". */
  type?: string
  /** Bytes. */
  size?: number
}
interface Wanted {
  /** Lets the user cut out a part. */
  cropping: boolean
  /** Larger pictures are scaled down to this, in pixels. */
  maxWidth?: number
  maxHeight?: number
  /** From 0 to 1, for a JPEG. If absent, a picture that is small enough stays as it is. */
  quality?: number
}

/** The user has refused the use of the camera or the photographs. */
export class PermissionMissing extends Error {}
/** The picture is broken, or of a kind that the device can't show, as HEIC is in most browsers. */
export class PictureUnreadable extends Error {}

/** The device's camera, photographs and files. Each answers with null when the user chose nothing. */
export const picker = {
  async picture(from: 'camera' | 'gallery', { cropping, ...wanted }: Wanted): Promise<PickedPicture | null> {
    if (from === 'camera' && !(await requestCameraPermissionsAsync()).granted) throw new PermissionMissing()
    const launch = from === 'camera' ? launchCameraAsync : launchImageLibraryAsync
    const { assets } = await launch({ mediaTypes: ['images'], allowsEditing: cropping, quality: 1 }).catch(cause => {
      // A gallery also offers files that the device doesn't know, such as HEIC in a browser.
      throw from === 'gallery' ? new PictureUnreadable('', { cause }) : cause
    })
    const picture = assets?.[0]
    return picture ? scaled(picture, wanted) : null
  },
  async file(types: string[]): Promise<PickedFile | null> {
    const { assets } = await getDocumentAsync({ type: types, copyToCacheDirectory: true, base64: false })
    const file = assets?.[0]
    return file ? { uri: file.uri, name: file.name, type: file.mimeType, size: file.size } : null
  },
}

/** Kinds of pictures that can be transparent. As a JPEG they would get a black ground on phones and in browsers. */
const CLEAR = /png|webp|gif|avif/

async function scaled(
  { uri, width, height, mimeType = '' }: ImagePickerAsset,
  { maxWidth = width, maxHeight = height, quality }: Omit<Wanted, 'cropping'>,
): Promise<PickedPicture> {
  if (!width || !height) throw new PictureUnreadable()
  const isClear = CLEAR.test(mimeType)
  const by = Math.min(1, maxWidth / width, maxHeight / height)
  if (by === 1 && (isClear || quality === undefined)) return { path: uri, width, height }
  const size = { width: Math.round(width * by), height: Math.round(height * by) }
  const picture = await ImageManipulator.manipulate(uri).resize(size).renderAsync()
  const format = isClear ? SaveFormat.PNG : SaveFormat.JPEG
  const saved = await picture.saveAsync({ format, compress: quality ?? 0.9 })
  return { path: saved.uri, ...size }
}
