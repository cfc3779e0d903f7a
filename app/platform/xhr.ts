import { PATIENCE_MS, Silence, UPLOAD_PATIENCE_MS } from './patience'

/** Bytes done and bytes in all. */
export type Progress = (done: number, total: number) => void
/** An upload reports its progress, and ends with an "AbortError" when its signal is aborted. */
export type Upload = { progress?: Progress; signal?: AbortSignal }
export type FormField = { name: string; data: string } | { name: string; filename: string; type: string; data: string }
/** `json`: the body read as JSON, undefined when it isn't. */
export type FormResult = { status: number; text: string; json: unknown }

/** Message of the error when a request never reached a server, the same on every device. */
export const NETWORK_REQUEST_FAILED = 'Network request failed'

/** XMLHttpRequest, as it is the only kind of request that reports its progress on all devices. */
export const xhr = {
  download: (address: string, progress?: Progress): Promise<Uint8Array<ArrayBuffer>> =>
    new Promise((resolve, reject) => {
      const request = new XMLHttpRequest()
      request.open('GET', address)
      request.responseType = 'arraybuffer'
      const silence = new Silence(() => request.abort(), PATIENCE_MS)
      request.onprogress = ({ loaded, total }) => {
        silence.heard()
        progress?.(loaded, total)
      }
      request.onload = () =>
        isSuccess(request.status)
          ? resolve(new Uint8Array(request.response as ArrayBuffer))
          : reject(new Error(`Download failed (${request.status})`))
      request.onerror = request.onabort = () => reject(new Error(NETWORK_REQUEST_FAILED))
      request.onloadend = silence.end
      request.send()
    }),
  send: (
    method: 'POST' | 'PUT',
    address: string,
    headers: Record<string, string>,
    body: XMLHttpRequestBodyInit,
    { progress, signal, withCookies = false }: Upload & { withCookies?: boolean } = {},
  ): Promise<FormResult> =>
    new Promise((resolve, reject) => {
      if (signal?.aborted) return reject(cancelled())
      const request = new XMLHttpRequest()
      const silence = new Silence(() => request.abort(), UPLOAD_PATIENCE_MS)
      const cancel = () => {
        reject(cancelled())
        request.abort()
      }
      signal?.addEventListener('abort', cancel)
      request.open(method, address)
      request.withCredentials = withCookies
      for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
      // With a listener for the progress, a browser first sends a preflight request, which some storage servers refuse.
      if (progress)
        request.upload.onprogress = ({ loaded, total }) => {
          silence.heard()
          progress(loaded, total)
        }
      request.onload = () => resolve(formResult(request.status, request.responseText))
      request.onerror = request.onabort = () => reject(new Error(NETWORK_REQUEST_FAILED))
      request.onloadend = () => {
        silence.end()
        signal?.removeEventListener('abort', cancel)
      }
      request.send(body)
    }),
}

const cancelled = () => Object.assign(new Error('The upload was cancelled'), { name: 'AbortError' })

const isSuccess = (status: number) => status >= 200 && status < 300

export function formResult(status: number, text: string): FormResult {
  try {
    return { status, text, json: JSON.parse(text) as unknown }
  } catch {
    return { status, text, json: undefined }
  }
}
