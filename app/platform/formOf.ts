import { files } from './files'
import type { FormField } from './xhr'

/** Builds a form with the files' contents, for devices that don't read the files themselves. */
export async function formOf(fields: FormField[]): Promise<FormData> {
  const form = new FormData()
  for (const field of fields) {
    if ('filename' in field) {
      const content = await files.readBytes(field.data)
      if (!content) throw new Error(`No such file: ${field.data}`)
      form.append(field.name, new Blob([content as Uint8Array<ArrayBuffer>], { type: field.type }), field.filename)
    } else {
      form.append(field.name, field.data)
    }
  }
  return form
}
