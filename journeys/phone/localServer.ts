import { createServer } from 'node:http'
import { extname } from 'node:path'

import { olderBrowser } from './olderBrowser'

const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.wasm': 'application/wasm',
}

/** The phone's own server, on whose address its pages lie. `read` gives a file's bytes as text. */
export function serve(read: (path: string) => string | undefined) {
  const server = createServer(({ url = '/' }, answer) => {
    const { pathname } = new URL(url, 'http://phone')
    const content = read(pathname)
    if (content === undefined) return void answer.writeHead(404).end()
    const ending = extname(pathname)
    answer.setHeader('content-type', TYPES[ending] ?? 'application/octet-stream')
    // Playwright can't run a script in a worker before the worker's own.
    if (ending === '.js') answer.write(olderBrowser)
    answer.end(Buffer.from(content, 'latin1'))
  })
  return {
    listen: (port: number): Promise<void> =>
      new Promise((resolve, reject) => {
        if (server.listening) return resolve()
        server.once('error', reject)
        server.listen(port, '127.0.0.1', resolve)
      }),
    close: (): Promise<void> =>
      new Promise(resolve => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
