import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'

/** Serves the exported browser build. Addresses without a file get the app's page, which finds the screen for them. */
export const appSite = (root: string) =>
  new Hono()
    .use(async (c, next) => {
      await next()
      // Files whose names hold a digest never change, so browsers keep them; the others are asked for again at every
      // start.
      const isNamedByContent = c.res.ok && /^\/(_expo|assets)\//.test(c.req.path)
      c.header('cache-control', isNamedByContent ? 'public, max-age=31536000, immutable' : 'no-cache')
    })
    .use(serveStatic({ root, precompressed: true }))
    .get('/:file{.+\\.\\w+}', c => c.notFound())
    .get('*', serveStatic({ root, path: 'index.html', precompressed: true }))
