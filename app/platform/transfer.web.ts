import { formOf } from './formOf'
import type { transfer as phone } from './transfer'
import { xhr } from './xhr'

export const transfer: typeof phone = {
  download: xhr.download,
  sendForm: async (address, headers, fields, progress) => xhr.post(address, headers, await formOf(fields), progress),
}
