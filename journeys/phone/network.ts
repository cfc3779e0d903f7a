import { type IncomingHttpHeaders, request } from 'node:http'

export type Answer = {
  url: string
  status: number
  headers: IncomingHttpHeaders
  body: Buffer
  /** The connection broke before the whole answer had come. */
  isBroken: boolean
}
type Headers = [name: string, value: string][]

/** The cookies of a device, or of its browser. All local services have the same host, so they share them. */
export class Cookies {
  private readonly kept = new Map<string, string>()

  get all(): [name: string, value: string][] {
    return [...this.kept]
  }
  get header(): Headers {
    return this.kept.size ? [['cookie', this.all.map(pair => pair.join('=')).join('; ')]] : []
  }
  take(headers: IncomingHttpHeaders): void {
    for (const cookie of headers['set-cookie'] ?? []) {
      const [, name = '', value = ''] = /^([^=]+)=([^;]*)/.exec(cookie) ?? []
      if (value) this.kept.set(name, value)
      else this.kept.delete(name)
    }
  }
  clear(): void {
    this.kept.clear()
  }
}

/** Sends a request to a local service. The app knows its usual port; the service listens `shift` ports higher. */
async function send(shift: number, method: string, url: string, headers: Headers, body?: Buffer): Promise<Answer> {
  const { host, port, pathname, search } = new URL(url)
  const length = body && { 'content-length': body.length }
  return new Promise((resolve, reject) => {
    const question = request({
      method,
      host: '127.0.0.1',
      port: Number(port || 80) + shift,
      path: pathname + search,
      headers: { ...Object.fromEntries(headers), host, ...length },
    })
    question.on('error', reject)
    question.on('response', answer => {
      const parts: Buffer[] = []
      const end = (isBroken: boolean) =>
        resolve({ url, status: answer.statusCode ?? 0, headers: answer.headers, body: Buffer.concat(parts), isBroken })
      answer.on('data', part => parts.push(part))
      answer.on('error', () => end(true))
      answer.on('end', () => end(false))
    })
    question.end(body)
  })
}

/** Sends a request and follows redirects, as a phone does. Leave out `cookies` to send none. */
export async function follow(
  shift: number,
  cookies: Cookies | undefined,
  ...[method, url, headers, body]: [string, string, Headers, Buffer?]
): Promise<Answer> {
  const answer = await send(shift, method, url, [...headers, ...(cookies?.header ?? [])], body)
  cookies?.take(answer.headers)
  const { location } = answer.headers
  return location ? follow(shift, cookies, 'GET', new URL(location, url).href, headers) : answer
}

/**
 * Signs in on the account server's page in the phone's browser, by a tap on one of the people that it lists. Returns
 * the address that the browser hands to the system in the end.
 */
export async function signIn(shift: number, page: string, person: string): Promise<string> {
  const cookies = new Cookies()
  let address = page
  let form: string | undefined
  while (address.startsWith('http')) {
    const headers = cookies.header
    if (form) headers.push(['content-type', 'application/x-www-form-urlencoded'])
    const answer = await send(shift, form ? 'POST' : 'GET', address, headers, form ? Buffer.from(form) : undefined)
    cookies.take(answer.headers)
    const html = String(answer.body)
    const listed = `data-email="([^"]+)" data-password="([^"]+)">(?:(?!</li>).)*<strong>${person}<`
    const [, email, password] = new RegExp(listed, 's').exec(html) ?? []
    form = email && password ? String(new URLSearchParams({ email, password })) : undefined
    const next = answer.headers.location ?? /action="([^"]+sign-in)"/.exec(html)?.[1]
    if (!next) throw new Error(`The sign-in page leads nowhere: ${answer.status} ${html.slice(0, 300)}`)
    address = new URL(next, address).href
  }
  return address
}
