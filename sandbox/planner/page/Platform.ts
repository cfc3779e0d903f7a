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

  private async ask(method: string, path: string, body?: object, query: Query = {}): Promise<Response> {
    const url = new URL(path, this.base)
    for (const [key, value] of Object.entries(query))
      for (const one of [value].flat()) url.searchParams.append(key, String(one))
    const isForm = body instanceof FormData
    try {
      return await fetch(url, {
        method,
        body: isForm ? body : body && JSON.stringify(body),
        headers: {
          timestamp: timestamp(),
          ...(this.token && { token: this.token }),
          ...(body && !isForm && { 'Content-Type': 'application/json' }),
        },
      })
    } catch (error) {
      // The app tells a missing network by this word.
      throw new Error('NetworkError', { cause: error })
    }
  }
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
