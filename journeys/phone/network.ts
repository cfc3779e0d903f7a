import { type IncomingHttpHeaders, request } from 'node:http'

export type Answer = { url: string; status: number; headers: IncomingHttpHeaders; body: Buffer }
type Headers = [name: string, value: string][]

/** Asks a local service under the address that the app knows, though it listens `shift` ports higher. */
function send(shift: number, method: string, url: string, headers: Headers, body?: Buffer): Promise<Answer> {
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
      answer.on('data', part => parts.push(part))
      answer.on('error', reject)
      answer.on('end', () =>
        resolve({ url, status: answer.statusCode ?? 0, headers: answer.headers, body: Buffer.concat(parts) }),
      )
    })
    question.end(body)
  })
}

/** Goes where the service sends on to, as a phone does. */
export async function follow(...[shift, method, url, headers, body]: Parameters<typeof send>): Promise<Answer> {
  const answer = await send(shift, method, url, headers, body)
  const { location } = answer.headers
  return location ? follow(shift, 'GET', new URL(location, url).href, headers) : answer
}

/**
 * The account server's page in the phone's browser: a tap on a person whom it lists. Answers with the address that the
 * browser hands to the system in the end.
 */
export async function signIn(shift: number, page: string, person: string): Promise<string> {
  const cookies = new Map<string, string>()
  let address = page
  let form: string | undefined
  while (address.startsWith('http')) {
    const headers: Headers = [['cookie', [...cookies].map(pair => pair.join('=')).join('; ')]]
    if (form) headers.push(['content-type', 'application/x-www-form-urlencoded'])
    const answer = await send(shift, form ? 'POST' : 'GET', address, headers, form ? Buffer.from(form) : undefined)
    for (const cookie of answer.headers['set-cookie'] ?? []) {
      const [, name = '', value = ''] = /^([^=]+)=([^;]*)/.exec(cookie) ?? []
      cookies.set(name, value)
    }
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
