import { files } from './files'
import { xhr, type FormField, type FormResult, type Progress, type Upload } from './xhr'

/** Downloads and uploads that report their progress. */
export const transfer = {
  /** Fails when the server answers with anything but the file. */
  download: (address: string, progress?: Progress): Promise<Uint8Array> => xhr.download(address, progress),
  /**
   * Posts a multipart form, its fields in their order. A field with a file name sends the file at the path in `data`.
   */
  async sendForm(
    address: string,
    headers: Record<string, string>,
    fields: FormField[],
    upload?: Upload,
  ): Promise<FormResult> {
    const form = new FormData()
    for (const field of fields) {
      // With this name, the device reads the file itself.
      if ('filename' in field)
        form.append(field.name, {
          uri: files.uri(field.data),
          name: field.filename,
          type: field.type,
        } as unknown as Blob)
      else form.append(field.name, field.data)
    }
    return xhr.send('POST', address, headers, form, { ...upload, withCookies: true })
  },
  /** Uploads a file of the device, unchanged, to an address. The headers name its type. */
  putFile: (address: string, headers: { 'Content-Type': string }, file: string, upload?: Upload): Promise<FormResult> =>
    xhr.send('PUT', address, headers, { uri: file } as unknown as Blob, upload),
}
