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

  /** From now on in the name of somebody who signed in meanwhile. */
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
  async send<T>(method: string, path: string, body?: object, query?: Query): Promise<T> {
    const response = await this.ask(method, path, body, query)
    if (response.status !== 401) return answerOf<T>(response)
    await this.renewToken()
    return answerOf<T>(await this.ask(method, path, body, query))
  }

  /** What lies in a project. For one that was deleted meanwhile, or is closed to the user, the app knows these words. */
  async ofProject<T>(projectID: number, method: string, path: string, body?: object): Promise<T> {
    try {
      return await this.send<T>(method, `api/3/projects/${projectID}/${path}`, body)
    } catch (error) {
      if (error instanceof StatusError && error.status === 404)
        throw new Error('Project does not exist', { cause: error })
      if (error instanceof StatusError && error.status === 403) throw new Error('Project is closed', { cause: error })
      throw error
    }
  }

  /** Sends a form with large files. It tells how much of it has left, from 0 to 1, and stops when the signal says so. */
  async upload<T>(path: string, form: FormData, watch: UploadWatch): Promise<T> {
    const response = await this.put(path, form, watch)
    if (response.status !== 401) return answerOf<T>(response)
    await this.renewToken()
    return answerOf<T>(await this.put(path, form, watch))
  }

  /** `fetch` doesn't tell how far it is. */
  private put(path: string, form: FormData, { progress, signal }: UploadWatch): Promise<Response> {
    const request = new XMLHttpRequest()
    request.open('POST', new URL(path, this.base))
    for (const [name, value] of Object.entries(this.headers())) request.setRequestHeader(name, value)
    return new Promise((resolve, reject) => {
      const stop = () => request.abort()
      signal.addEventListener('abort', stop)
      request.onloadend = () => signal.removeEventListener('abort', stop)
      request.upload.onprogress = ({ loaded, total }) => progress(loaded / total)
      request.onload = () => resolve(new Response(request.response as string, { status: request.status }))
      request.onerror = () => reject(new Error('NetworkError'))
      request.onabort = () => reject(signal.reason as Error)
      if (signal.aborted) return reject(signal.reason as Error)
      request.send(form)
    })
  }

  private headers = () => ({ timestamp: timestamp(), ...(this.token && { token: this.token }) })

  private async ask(method: string, path: string, body?: object, query: Query = {}): Promise<Response> {
    const url = new URL(path, this.base)
    for (const [key, value] of Object.entries(query))
      for (const one of [value].flat()) url.searchParams.append(key, String(one))
    const isForm = body instanceof FormData
    try {
      return await fetch(url, {
        method,
        body: isForm ? body : body && JSON.stringify(body),
        headers: { ...this.headers(), ...(body && !isForm && { 'Content-Type': 'application/json' }) },
      })
    } catch (error) {
      // The app tells a missing network by this word.
      throw new Error('NetworkError', { cause: error })
    }
  }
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
    super(`The server answered ${status}`)
  }
}

async function answerOf<T>(response: Response): Promise<T> {
  const text = await response.text()
  if (!response.ok) throw new StatusError(response.status, text)
  return (text ? JSON.parse(text) : undefined) as T
}

/** yyyymmddThhmmssZ */
const timestamp = () => `${new Date().toISOString().replace(/[-:]/g, '').slice(0, 15)}Z`
