import { build, type BuildOptions } from 'esbuild'
import { zipSync } from 'fflate'
import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { mkdir, readFile, rename, stat, writeFile } from 'node:fs/promises'
import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'

export interface PlannerBuild {
  /** Letters and digits; the same content has the same id. */
  id: string
  zip: Uint8Array
}

const root = fileURLToPath(new URL('../', import.meta.url))
const script = fileURLToPath(new URL('page/main.ts', import.meta.url))
const style = fileURLToPath(new URL('page/page.css', import.meta.url))
/** Runs beside the page, so that painting a texture never holds up a finger. */
const painter = fileURLToPath(new URL('furniture/textures/painterWorker.ts', import.meta.url))
/** Lights a product as in its portrait, beside the page. */
const lighting = fileURLToPath(new URL('apps/viewer/lightingWorker.ts', import.meta.url))
/** Furnishes rooms like others, beside the page. */
const furnisher = fileURLToPath(new URL('furnish/worker.ts', import.meta.url))
/** Bakes the light of a home once the view of it rests, beside the page. */
const light = fileURLToPath(new URL('lightmaps/lightmapWorker.ts', import.meta.url))
/** Loaded only when a floor plan comes as a PDF. */
const pdf = fileURLToPath(new URL('commands/pdf.ts', import.meta.url))
/** Takes the PDF apart, beside the page. */
const pdfReader = 'pdfjs-dist/legacy/build/pdf.worker.mjs'
/** Reads the 3D files that people bring, beside the page. */
const modelReader = fileURLToPath(new URL('apps/geometry/bringWorker.ts', import.meta.url))
const page = fileURLToPath(new URL('page/index.html', import.meta.url))
const modules = fileURLToPath(new URL('../node_modules/', import.meta.url))
/** The libraries load each of these by its name, and only for a file that is compressed so. */
const decoders = [
  'pdfjs-dist/wasm/openjpeg.wasm',
  'pdfjs-dist/wasm/jbig2.wasm',
  'three/examples/jsm/libs/draco/gltf/draco_decoder.wasm',
  'three/examples/jsm/libs/draco/gltf/draco_wasm_wrapper.js',
  'three/examples/jsm/libs/basis/basis_transcoder.wasm',
  'three/examples/jsm/libs/basis/basis_transcoder.js',
].map(name => modules + name)
const cache = fileURLToPath(new URL('../node_modules/.cache/planner/', import.meta.url))

interface Held {
  id: string
  settings: string
  /** The source files of the build, with the time of their last change. */
  files: Record<string, number>
}

/** Bundles the planner page as the app downloads it. Nothing is done again while no file has changed. */
export async function buildPlanner(): Promise<PlannerBuild> {
  const held = await lastBuild()
  if (held) return held
  const began = Date.now()
  const bundles = await Promise.all([
    bundle(
      [
        { in: script, out: 'MobileApp' },
        { in: style, out: 'MobileApp' },
        { in: painter, out: 'Painter' },
        { in: lighting, out: 'Lighting' },
        { in: furnisher, out: 'Furnisher' },
        { in: pdfReader, out: 'PdfReader' },
      ],
      'iife',
    ),
    bundle([{ in: pdf, out: 'Pdf' }], 'esm'),
    bundle([{ in: light, out: 'Light' }], 'iife', withoutRenderer),
    bundle([{ in: modelReader, out: 'ModelReader' }], 'esm', withoutRenderer),
  ])
  const files = Object.fromEntries(
    bundles.flatMap(({ outputFiles }) => outputFiles).map(({ path, contents }) => [basename(path), contents]),
  )
  const plain = await Promise.all(
    [page, ...decoders].map(async path => [basename(path), new Uint8Array(await readFile(path))] as const),
  )
  const contents = { ...Object.fromEntries(plain), ...files }
  const hash = createHash('sha256')
  for (const [name, bytes] of Object.entries(contents)) hash.update(name).update(bytes)
  const id = hash.digest('hex').slice(0, 16)
  // A fixed date: the same content is the same file.
  const zip = zipSync({ MobileApp: contents }, { mtime: new Date(2020, 0, 1) })
  const sources = new Set(
    bundles.flatMap(({ metafile }) => Object.keys(metafile.inputs)).filter(name => !name.startsWith('<')),
  )
  const inputs = [fileURLToPath(import.meta.url), page, ...decoders, ...[...sources].map(name => root + name)]
  const times = await changeTimes(inputs)
  // A file that was saved during the build may be in it in its older form: the build is not kept then.
  if (Object.values(times).every(time => time < began)) {
    await keep('build.zip', zip)
    await keep('build.json', JSON.stringify({ id, settings: JSON.stringify(settings()), files: times } satisfies Held))
  }
  return { id, zip }
}

/**
 * Written under another name first: another process may be reading the file. It reaches the disk before it gets its name:
 * a power cut would leave an empty one otherwise.
 */
async function keep(name: string, content: string | Uint8Array) {
  await mkdir(cache, { recursive: true })
  await writeFile(`${cache}${name}.${process.pid}`, content, { flush: true })
  await rename(`${cache}${name}.${process.pid}`, cache + name)
}

/** How the scripts of a page are bundled. */
export const forPages = {
  bundle: true,
  write: false,
  minify: true,
  loader: { '.woff2': 'dataurl', '.wasm': 'binary' },
  // Where Node.js does something in another way than a page, the page's own file is taken.
  resolveExtensions: ['.web.ts', '.ts', '.mjs', '.js', '.json'],
  logLevel: 'warning',
} satisfies BuildOptions

/** Workers compute with the library's shapes, and draw nothing. */
const withoutRenderer = { 'three/addons': 'three/addons', three: 'three/src/Three.Core.js' }

const bundle = (entryPoints: { in: string; out: string }[], format: 'iife' | 'esm', alias?: Record<string, string>) =>
  build({
    ...forPages,
    entryPoints,
    alias,
    absWorkingDir: root,
    outdir: 'MobileApp',
    metafile: true,
    format,
    target: ['es2022', 'safari16'],
    define: { ...settings(), 'process.env': '{}' },
  })

async function lastBuild(): Promise<PlannerBuild | undefined> {
  if (!existsSync(`${cache}build.json`)) return undefined
  const { id, settings: former, files } = JSON.parse(await readFile(`${cache}build.json`, 'utf8')) as Held
  // Another checkout that shares node_modules may have made this build.
  if (!(page in files)) return undefined
  const now = await changeTimes(Object.keys(files)).catch(() => undefined)
  if (!now || former !== JSON.stringify(settings()) || Object.entries(files).some(([path, time]) => now[path] !== time))
    return undefined
  return { id, zip: new Uint8Array(await readFile(`${cache}build.zip`)) }
}

const changeTimes = async (paths: string[]) =>
  Object.fromEntries(await Promise.all(paths.map(async path => [path, (await stat(path)).mtimeMs] as const)))

/** The build's addresses, from the same variables as the app's. */
const settings = () =>
  Object.fromEntries(
    Object.entries(process.env)
      .filter(([key]) => key.startsWith('EXPO_PUBLIC_'))
      .toSorted(([a], [b]) => a.localeCompare(b))
      .map(([key, value]) => [`process.env.${key}`, JSON.stringify(value)]),
  )
