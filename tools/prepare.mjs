// What every command needs before its own work. This file uses only Node.js's own modules, because nothing may be
// installed yet.
import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'

const STAMPS = 'node_modules/.cache/rovelle'
export const expo = 'node_modules/expo/bin/cli'
export const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', SENTRYCLI_SKIP_DOWNLOAD: '1' }

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

// Who ends npm ends only the shell that it has started this program with.
if (process.env.npm_lifecycle_event) {
  const shell = process.ppid
  setInterval(() => process.ppid === shell || process.kill(process.pid), 1000).unref()
}

/** Ends the command with a sentence that says what to do, without a stack trace. */
export function stop(sentence) {
  console.error(sentence)
  process.exit(1)
}

export function needsNode() {
  const [long, least] = JSON.parse(readFileSync('package.json', 'utf8')).engines.node.match(/[\d.]+/g)
  const isFrom = version => process.versions.node.localeCompare(version, 'en', { numeric: true }) >= 0
  // npm leaves out what the versions between them can't run, and doesn't fetch it later.
  if (!isFrom(least) && !(isFrom(long) && parseInt(process.versions.node) === parseInt(long)))
    stop(`Rovelle needs Node.js ${long}, or ${least} or newer; this is ${process.version}.`)
}

export async function packages() {
  await once('packages', ['package.json', 'package-lock.json'], 'node_modules/expo', async () => {
    console.log('Installing packages …')
    // Running programs may be using the installed packages, so only a new checkout is installed from scratch.
    const { code, output } = await run('npm', [
      existsSync('node_modules') ? 'install' : 'ci',
      '--no-audit',
      '--no-fund',
    ])
    if (code && /ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ETIMEDOUT|ENETUNREACH|network/i.test(output))
      stop('The packages could not be fetched: there is no connection to the npm registry.')
    if (code) stop(`The packages could not be installed:\n${output}`)
  })
}

/**
 * Finds a browser for tests and measurements: the one that CHROMIUM names, Debian's lightest, or the machine's own. From
 * then on TypeScript files can be imported.
 */
export async function browser() {
  const { register } = await import('tsx/esm/api')
  register()
  const { chromiumPath, LIGHTEST } = await import('./chromiumPath.ts')
  const found = () => {
    try {
      return chromiumPath()
    } catch {
      return undefined
    }
  }
  if (process.env.CHROMIUM || found()?.endsWith(LIGHTEST)) return
  console.log('Installing Chromium …')
  const problem = await install(LIGHTEST)
  if (problem === undefined) return
  if (found()) return console.log(`It could not be installed: ${found()} takes its place.`)
  stop(`No browser was found, and Chromium could not be installed. Install it, or name one in CHROMIUM.\n${problem}`)
}

/** Installs the engine of Safari for the journey that runs in it, or says why that can't be. */
export async function webKit() {
  const { hasWebKit, WEBKIT } = await import('./webKit.ts')
  if (hasWebKit()) return undefined
  console.log('Installing WebKit …')
  return install(...Object.keys(WEBKIT))
}

/** Installs packages of Debian, or says why that can't be. */
async function install(...names) {
  const root = process.getuid?.() === 0 ? [] : ['sudo', '-n']
  for (const words of [
    ['apt-get', 'update'],
    ['apt-get', 'install', '-y', '--no-install-recommends', ...names],
  ]) {
    const [command, ...args] = [...root, ...words]
    const { code, output } = await run(command, args, { DEBIAN_FRONTEND: 'noninteractive' })
    if (code) return output.slice(-500)
  }
  return undefined
}

/** The files from which every build of the app is made. */
export const appSources = [
  'app',
  'public',
  'app.json',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'tsconfig.json',
  'tools/directImports.cjs',
]

/** Leaves unused code of the packages out: the first load is an eighth smaller, and the build takes a minute longer. */
const SHAKEN = { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1' }

/**
 * Makes the browser build of the app, or of another page in its place, and returns its folder. `isRelease` makes it as
 * small as users get it.
 */
export async function browserBuild(page = '', isRelease = false) {
  const folder = ['dist', isRelease && 'release', page.replaceAll('/', '-')].filter(Boolean).join('-')
  const sources = [...appSources, ...(page ? [page] : []), ...(page === 'gallery' ? ['engine', 'sandbox'] : [])]
  await once(folder, sources, `${folder}/index.html`, async () => {
    console.log(page ? `Building the ${page} …` : 'Building the app …')
    await bundle('web', folder, { page, more: isRelease ? SHAKEN : {} })
    // Only the app has app/services/later.ts, which loads the shared code when it is needed.
    if (!page) postponeShared(folder)
    compress(folder)
  })
  return folder
}

/**
 * Takes the code that only later parts of the app share out of the first load: app/services/later.ts loads it with the
 * first of them.
 */
function postponeShared(folder) {
  const page = join(folder, 'index.html')
  const later = readFileSync(page, 'utf8').replace(
    /<script (src="[^"]*\/__common-[^"]*") defer>/,
    '<script type="later" $1>',
  )
  writeFileSync(page, later)
}

/** Builds into a temporary folder first, so that a failed build never replaces a good one. */
export async function bundle(platform, folder, { page = '', options = [], more = {} } = {}) {
  const fresh = `${folder}.new`
  rmSync(fresh, { recursive: true, force: true })
  const words = [expo, 'export', '--platform', platform, '--output-dir', fresh, ...options]
  const { code, output } = await run('node', words, { CI: '1', ...(page && { ROVELLE_PAGE: page }), ...more })
  if (code)
    stop(
      `${output.trim()}\n\nThe ${platform} build failed: ${/^\w*Error: (.+)/m.exec(output)?.[1] ?? 'the reason stands above.'}`,
    )
  rmSync(folder, { recursive: true, force: true })
  renameSync(fresh, folder)
}

/** Writes a compressed copy beside each text file, which browsers are served. */
function compress(folder) {
  for (const name of readdirSync(folder, { recursive: true })) {
    const path = join(folder, name)
    if (/\.(html|js|css|json|ttf|svg)$/.test(name)) writeFileSync(`${path}.gz`, gzipSync(readFileSync(path)))
  }
}

/** On Windows, npm's programs can only be started as what they are: scripts of Node.js. */
export function start(command, args, options) {
  const npm = process.env.npm_execpath
  const words = { npm: [npm], npx: [npm, 'exec', '--'] }[npm && command]
  return words ? spawn('node', [...words, ...args], options) : spawn(command, args, options)
}

export function run(command, args, more = {}) {
  return new Promise(resolve => {
    const child = start(command, args, { env: { ...env, ...more } })
    let output = ''
    child.stdout.on('data', data => {
      output += data
    })
    child.stderr.on('data', data => {
      output += data
    })
    child.on('error', error => resolve({ code: 1, output: String(error) }))
    child.on('close', (code, signal) => {
      // What the system has ended, as it does when the memory runs out, has no code, and its work is half done.
      if (signal) output += `\nIt was ended by ${signal}: perhaps the memory has run out.`
      resolve({ code: code ?? 1, output })
    })
  })
}

/** Does a piece of work unless its result exists and was made from the same files and settings. */
export async function once(name, sources, result, work) {
  const wanted = digest(sources)
  const stamp = join(STAMPS, name)
  if (existsSync(result) && existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return
  await work()
  mkdirSync(STAMPS, { recursive: true })
  writeFileSync(stamp, wanted)
}

function digest(paths) {
  const hash = createHash('sha1')
  const add = path => {
    if (!existsSync(path)) return
    if (statSync(path).isDirectory())
      readdirSync(path)
        .sort()
        .forEach(name => add(join(path, name)))
    else if (!/\.test\.tsx?$/.test(path)) hash.update(path).update(readFileSync(path))
  }
  paths.forEach(add)
  for (const [name, value] of Object.entries(process.env).sort())
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${value}`)
  return hash.digest('hex')
}
