import { formOf } from './formOf'
import type { transfer as phone } from './transfer'
import { formResult } from './xhr'

export const transfer: typeof phone = {
  async download(address, progress) {
    const answer = await fetch(address)
    if (!answer.ok) throw new Error(`Download failed (${answer.status})`)
    const content = new Uint8Array(await answer.arrayBuffer())
    progress?.(content.length, content.length)
    return content
  },
  async sendForm(address, headers, fields) {
    const answer = await fetch(address, { method: 'POST', headers, body: await formOf(fields) })
    return formResult(answer.status, await answer.text())
  },
}
