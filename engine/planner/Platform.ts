/**
 * The platform's services, with the token that the app gave. An expired one is renewed by the app, once for all who
 * wait.
 */
export class Platform {
  private token: string | undefined
  private base = ''
  private renewal: Promise<string> | undefined
  language = 'en-GB'

  constructor(private readonly askForToken: () => Promise<string>) {}

  authenticate(token: string, base: string, language: string) {
    this.token = token
    this.base = base.endsWith('/') ? base : `${base}/`
    this.language = language
  }

  /** The user signed in meanwhile: requests go out in their name from now on. */
  useToken(token: string) {
    this.token = token
  }

  async renewToken(): Promise<void> {
    this.renewal ??= this.askForToken().finally(() => (this.renewal = undefined))
    this.token = await this.renewal
  }

  get<T>(path: string, query?: Query): Promise<T> {
    return this.send<T>('GET', path, undefined, query)
  }

  /** `body`: a record, or a form with files. */
  send<T>(method: string, path: string, body?: object, query?: Query): Promise<T> {
    return this.ask<T>(method, path, body, { query })
  }

  /**
   * Sends a request about a project. "Deleted" and "closed to the user" are answered in the words that the app knows.
   */
  async ofProject<T>(projectID: number, method: string, path: string, body?: object): Promise<T> {
    try {
      return await this.send<T>(method, `api/3/projects/${projectID}/${path}`, body)
    } catch (error) {
      if (error instanceof StatusError && error.status === 404)
        throw new Error('Project does not exist', { cause: error })
      return sayClosed(error)
    }
  }

  /** Sends a form with large files. It tells how much of it has left, from 0 to 1, and stops when the signal says so. */
  upload<T>(path: string, form: FormData, watch: UploadWatch): Promise<T> {
    return this.ask<T>('POST', path, form, watch)
  }

  private async ask<T>(method: string, path: string, body?: object, watch?: Watch): Promise<T> {
    const answer = await this.request(method, path, body, watch)
    if (answer.status !== 401) return answerOf<T>(answer)
    await this.renewToken()
    return answerOf<T>(await this.request(method, path, body, watch))
  }

  /** `fetch` doesn't tell how far it is: a slow line would look like a dead one. */
  private request(method: string, path: string, body?: object, watch: Watch = {}): Promise<Answer> {
    const { query = {}, progress, signal } = watch
    const url = new URL(path, this.base)
    for (const [key, value] of Object.entries(query))
      for (const one of [value].flat()) url.searchParams.append(key, String(one))
    const isForm = body instanceof FormData
    const headers = {
      timestamp: timestamp(),
      ...(this.token && { token: this.token }),
      ...(body && !isForm && { 'Content-Type': 'application/json' }),
    }
    const request = new XMLHttpRequest()
    request.open(method, url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    return new Promise((resolve, reject) => {
      // The app tells a missing network by this word.
      const fail = () => reject(new Error('NetworkError'))
      let silence: ReturnType<typeof setTimeout>
      const heard = () => {
        clearTimeout(silence)
        silence = setTimeout(() => request.abort(), body ? UPLOAD_PATIENCE_MS : PATIENCE_MS)
      }
      const stop = () => {
        reject(signal?.reason as Error)
        request.abort()
      }
      if (signal?.aborted) return stop()
      signal?.addEventListener('abort', stop)
      request.onprogress = heard
      request.upload.onprogress = ({ loaded, total }) => {
        heard()
        progress?.(loaded / total)
      }
      request.onload = () => resolve({ status: request.status, text: request.responseText })
      request.onerror = request.onabort = fail
      request.onloadend = () => {
        clearTimeout(silence)
        signal?.removeEventListener('abort', stop)
      }
      heard()
      request.send(isForm ? body : body && JSON.stringify(body))
    })
  }
}

/** How long a service may show no sign of life. */
const PATIENCE_MS = 30_000
/** A slow line is silent while it sends what the device has already handed over. */
const UPLOAD_PATIENCE_MS = 120_000

interface Answer {
  status: number
  text: string
}
interface Watch extends Partial<UploadWatch> {
  query?: Query
}
interface UploadWatch {
  progress: (part: number) => void
  signal: AbortSignal
}

type Query = Record<string, string | number | (string | number)[]>

export class StatusError extends Error {
  constructor(
    readonly status: number,
    readonly body: string,
  ) {
    super(reasonIn(body, status))
  }
}

/** Passes a failure on. "Closed to the user" is said in the words that the app knows. */
export function sayClosed(error: unknown): never {
  if (error instanceof StatusError && error.status === 403) throw new Error('Project is closed', { cause: error })
  throw error
}

/** The code by which the app knows a refusal, if the service has sent one. Words of a service are for developers. */
function reasonIn(body: string, status: number): string {
  const answer = `The server answered ${status}`
  try {
    const { error, message } = JSON.parse(body) as { error?: { id?: unknown }; message?: unknown }
    if (typeof error?.id === 'string') return error.id
    return typeof message === 'string' ? `${answer}: ${message}` : answer
  } catch {
    return answer
  }
}

function answerOf<T>({ status, text }: Answer): T {
  if (status < 200 || status >= 300) throw new StatusError(status, text)
  return (text ? JSON.parse(text) : undefined) as T
}

/** yyyymmddThhmmssZ */
const timestamp = () => `${new Date().toISOString().replace(/[-:]/g, '').slice(0, 15)}Z`
