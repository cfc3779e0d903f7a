/*
 * Serves the built planner page over HTTP and answers what the page asks for. A script put into
 * the page's head plays the app, while the request handler deals with plans, products and room
 * pictures. The plan lives in memory within one call of servePlanner, so a save outlasts a reload
 * of the page but not a restart. Product ids become ProductInfo first, from the flat's catalog or
 * from a kind of furniture, and record then turns them into the platform's form.
 */
import { unzipSync } from 'fflate'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'

import { watchScript } from './watchScript'
import { buildPlanner } from '../build'
import { flat, flatCatalog } from '../fixtures/flat'
import { covering } from '../fixtures/products'
import { kinds } from '../furniture/kinds'
import { cutOut } from '../plan/cut'
import type { ProductInfo } from '../plan/products'

const types: Record<string, string> = { html: 'text/html', js: 'text/javascript', css: 'text/css' }
/** Plays the app: signs the page in and answers its requests. */
const app = `
  window.messages = []
  const given = Object.fromEntries([...new URLSearchParams(location.search)].map(([key, value]) => { try { return [key, JSON.parse(value)] } catch { return [key, value] } }))
  const start = { projectID: 1, editionMode: true, isAuthenticated: true, language: 'en-GB', viewMode: 0, assetQualitySetting: 3, ...given }
  window.ReactNativeWebView = { postMessage(text) {
    const message = JSON.parse(text)
    window.messages.push(message)
    const answer = value => setTimeout(() => window.onRequestAnswer(message.requestID, true, value))
    if (message.event === 'AuthenticationAndAppParamsRequired') {
      window.runAndWait(0, 'authenticate', { token: 'dev', distributionID: 'dev' }, location.origin + '/', start.language)
      answer(start)
    }
    if (message.event === 'ShouldOpenBackup') answer({ shouldOpenBackup: Boolean(given.opensBackup) })
    if (message.event === 'TokenExpired') answer('renewed')
  } }`

/**
 * The planner page by itself, with a furnished home or another plan. This server answers what the app and the platform
 * would.
 */
export async function servePlanner(port: number, doc: unknown = flat): Promise<Server> {
  // Empty until the page itself is asked for, so a script requested before that gets a 404. All
  // requests to this server share it.
  let files: Record<string, Uint8Array | undefined> = {}
  let stored = { revision: 1, date: new Date().toISOString(), doc }
  const answer = async (request: IncomingMessage, response: ServerResponse) => {
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost')
    const send = (body: string | Uint8Array, type = 'application/json') =>
      response.writeHead(200, { 'Content-Type': type, 'Cache-Control': 'no-store' }).end(body)
    // The project's number is not looked at: projects 1 and 7 read and write the same plan.
    if (/^\/api\/3\/projects\/\d+\/plan$/.test(pathname)) {
      if (request.method === 'PUT') {
        let text = ''
        for await (const chunk of request) text += String(chunk)
        const { revision, doc } = JSON.parse(text) as typeof stored
        // A save must name the revision it started from. With revision 1 stored, the first save
        // naming 1 stores 2, and a second one still naming 1 gets a 409 and changes nothing. No
        // await stands between this check and the store, so two saves can't both pass.
        if (revision !== stored.revision) return response.writeHead(409).end()
        stored = { revision: revision + 1, date: new Date().toISOString(), doc }
        return send(JSON.stringify({ revision: stored.revision }))
      }
      return send(JSON.stringify(stored))
    }
    if (pathname === '/3/products/') {
      // A product of the catalog wins over a kind with the same id. An id that neither knows drops
      // out, so the answer can be shorter than the question.
      const found = searchParams
        .getAll('ids[]')
        .flatMap(dbId => flatCatalog.find({ dbId, type: 'productFurniture' }) ?? generic(dbId) ?? [])
      return send(JSON.stringify(found.map(record)))
    }
    // A picture of each room, with the room's id.
    const picture = /^\/api\/3\/media\/(\w+)\/room$/.exec(pathname)
    if (picture) {
      const room = cutOut(flat.levels[0], picture[1])
      return room ? send(JSON.stringify(room)) : response.writeHead(404).end()
    }
    // Has to stay below the plan and room routes, whose addresses begin with /api/ too.
    if (pathname.startsWith('/api/')) return send('[]')
    const isPage = pathname === '/'
    // All files of a page are from the build with which it began.
    if (isPage) files = unzipSync((await buildPlanner()).zip)
    const name = isPage ? '/index.html' : pathname
    // The pathname brings its own slash: "/" becomes "MobileApp/index.html".
    const file = files[`MobileApp${name}`]
    if (!file) return response.writeHead(404).end()
    const type = types[name.split('.').pop() ?? ''] ?? 'application/octet-stream'
    if (!isPage) return send(file, type)
    const scripts = `<head><script>${await watchScript()}</script><script>${app}</script>`
    // The scripts go in through a function because a replacement string would have patterns such
    // as $& in them expanded. Standing first in the head, they run before the page's own scripts.
    return send(
      new TextDecoder().decode(file).replace('<head>', () => scripts),
      type,
    )
  }
  // A failed build or malformed JSON ends here as a 500 with the error's text, instead of an
  // unhandled rejection.
  const server = createServer(
    (request, response) =>
      void answer(request, response).catch((error: unknown) => response.writeHead(500).end(String(error))),
  )
  // Callers may pass port 0 and read the port the system chose, which exists only once the server
  // listens.
  await new Promise<void>(resolve => server.listen(port, resolve))
  return server
}

/** Any kind of furniture can be added by its id: `addProducts(['sofa'])`. */
function generic(kind: string): ProductInfo | undefined {
  const own = kinds[kind]
  if (!own) return undefined
  // Falls back to 600 only where the kind has no such parameter or no default for it; a default of
  // 0 stays 0.
  const size = (id: string) => Number(own.parameters.find(p => p.id === id)?.default ?? 600)
  return {
    ref: { dbId: kind, type: 'productFurniture' },
    name: own.name.en,
    brand: { id: 15, name: 'GENERIQUE' },
    image: '',
    typeID: Object.keys(kinds).indexOf(kind) + 1,
    category: own.place === 'opening' ? 'opening' : 'furniture',
    size: { x: size('width'), y: size('depth'), z: size('height') },
    shape: { kind, values: {} },
    coverings: Object.fromEntries(
      own.parameters.flatMap(({ id, type, default: finish }) => {
        // Looked up for each parameter, numbers included; the type check below keeps only
        // materials that were found.
        const { material } = covering(String(finish))
        return type === 'material' && material ? [[id, material]] : []
      }),
    ),
    editable: new Set(own.parameters.map(p => p.id)),
  }
}

const categories = { other: 0, furniture: 1, opening: 2, material: 3, stair: 4, moulding: 5 }

/** As the platform sends it. */
const record = ({ ref, name, brand, category, size, shape, coverings, editable, typeID }: ProductInfo) => ({
  productID: ref.dbId,
  nk3UUID: ref.dbId,
  categoryID: categories[category],
  definition: {
    id: ref.dbId,
    typeID: typeID ?? null,
    brandID: brand.id,
    brandName: brand.name,
    translations: [{ name, languageCode: 'en-GB' }],
  },
  presentation: {},
  shape,
  parameters: {
    definition: Object.fromEntries(
      [...new Set(['width', 'depth', 'height', ...editable])].map(id => [
        id,
        {
          typeID: coverings?.[id] ? 6 : 1,
          defaultValue: { width: size.x, depth: size.y, height: size.z }[id] ?? coverings?.[id]?.dbId ?? null,
          editable: editable.has(id) ? 'RW' : 'R',
        },
      ]),
    ),
  },
})
