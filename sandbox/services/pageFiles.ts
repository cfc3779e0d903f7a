import { Hono } from 'hono'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const { resolve } = createRequire(import.meta.url)

/** The app's typeface for the pages of a service: browsers load fonts only from the page's own address. */
export const pageFiles = new Hono().get('/pages/:file{latin(-ext)?\\.woff2}', c => {
  const file = `inter-${c.req.param('file').replace('.woff2', '-wght-normal.woff2')}`
  return c.body(new Uint8Array(readFileSync(resolve(`@fontsource-variable/inter/files/${file}`))), 200, {
    'content-type': 'font/woff2',
    'cache-control': 'public, max-age=86400',
  })
})
