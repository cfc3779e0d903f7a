/*
 * Downloads and uploads over Node's fetch, in the shape of the phone's object. Both kinds of
 * upload become one body in memory, which send streams in parts so that it can count them. An HTTP
 * error makes a download throw, but an upload returns it as the status of its result.
 */
import { readFile } from 'node:fs/promises'

import { formOf } from './formOf'
import type { transfer as phone } from './transfer'
import { formResult, type FormResult, type Upload } from './xhr'

export const transfer: typeof phone = {
  async download(address, progress) {
    const answer = await fetch(address)
    if (!answer.ok) throw new Error(`Download failed (${answer.status})`)
    const content = new Uint8Array(await answer.arrayBuffer())
    progress?.(content.length, content.length)
    return content
  },
  sendForm: async (address, headers, fields, upload) => send('POST', address, headers, await formOf(fields), upload),
  putFile: async (address, headers, file, upload) =>
    send('PUT', address, headers, await readFile(new URL(file)), upload),
}

const PART = 64 * 1024

async function send(
  method: string,
  address: string,
  headers: Record<string, string>,
  body: BodyInit,
  { progress, signal }: Upload = {},
): Promise<FormResult> {
  // Gives the content type of the form, with the boundary between its fields.
  const whole = new Response(body)
  // Null for the bytes of a file, so there the caller's headers alone name the type.
  const type = whole.headers.get('content-type')
  const content = new Uint8Array(await whole.arrayBuffer())
  let sent = 0
  const stream = new ReadableStream<Uint8Array>({
    // Progress counts bytes handed to the stream: a body of 150 KB reports 0, 64, 128 and 150 KB,
    // then closes. An empty one reports 0 of 0 and closes.
    pull(controller) {
      progress?.(sent, content.length)
      if (sent === content.length) return controller.close()
      controller.enqueue(content.subarray(sent, sent + PART))
      sent = Math.min(sent + PART, content.length)
    },
  })
  // Node's fetch refuses a stream as the body unless duplex is set.
  const answer = await fetch(address, {
    method,
    headers: { ...(type && { 'content-type': type }), ...headers },
    body: stream,
    duplex: 'half',
    signal,
  } as RequestInit)
  return formResult(answer.status, await answer.text())
}
