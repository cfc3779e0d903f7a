/*
 * Sends the browser's transfers through xhr, after turning form fields and file addresses into
 * bodies that it can send.
 */
import { contentAt } from './contentAt.web'
import { formOf } from './formOf'
import type { transfer as phone } from './transfer'
import { xhr } from './xhr'

export const transfer: typeof phone = {
  download: xhr.download,
  sendForm: async (address, headers, fields, upload) =>
    xhr.send('POST', address, headers, await formOf(fields), { ...upload, withCookies: true }),
  // Goes without cookies, as xhr.send leaves them out unless asked.
  putFile: async (address, headers, file, upload) => xhr.send('PUT', address, headers, await contentAt(file), upload),
}
