import { deviceServer, SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'

import { pathOfBuild, refreshBuild, type Report } from './plannerBuild'

/** The planner's build as the pages load it. */
export interface ServedBuild {
  /** Address of the folder that pages can read. */
  serverURL: string
  pageURL: string
  /** A script that runs before the page's own. */
  script: string
}

/**
 * The number of screens that show a page of the build, such as the planner or a product's 3D view over it. All share
 * one server.
 */
let holders = 0
/** Starts run one after the other: two at once would download the same build twice. */
let last: Promise<unknown> = Promise.resolve()

/** Starts the server and answers with the newest build. Each caller must release it, also after a failure. */
export function holdBuild(report: Report): Promise<ServedBuild> {
  holders++
  const start = last.then(() => serve(report))
  last = start.catch(() => {})
  return start
}

export function releaseBuild(): void {
  holders--
  last = last
    .then(async () => {
      if (holders > 0) return
      await deviceServer.stop()
      Logger.devLog('[WebServer] has been stopped')
    })
    .catch(error => Logger.captureException('releaseBuild', error))
}

async function serve(report: Report): Promise<ServedBuild> {
  // While a page runs, its files must stay.
  const { id, isNew } = await refreshBuild(report, holders === 1)
  // It starts last: in a browser it may need a connection too, but doesn't name a missing one as the build does.
  const serverURL = await deviceServer.start()
  Logger.devLog('[WebServer] has been started at', serverURL)
  const fresh = isNew ? `?v=${Date.now()}` : ''
  const folder = `${serverURL}${pathOfBuild(id)}`
  const globals = {
    LOCAL_SERVER_URL: serverURL,
    INDEX_JS_URL: `${folder}/MobileApp.js${fresh}`,
    CSS_URL: `${folder}/MobileApp.css${fresh}`,
  }
  const script = Object.entries(globals)
    .map(([name, value]) => `window.${name} = ${JSON.stringify(value)};`)
    .join('\n')
  await writeEntry(id, script)
  return { serverURL, pageURL: `${folder}/${ENTRY}${fresh}`, script }
}

const ENTRY = 'start.html'

/** The script is written into the page itself, as Android may otherwise run it after the page's first one. */
async function writeEntry(id: string, script: string): Promise<void> {
  const folder = `${SERVED_FOLDER}${pathOfBuild(id)}`
  const page = (await files.read(`${folder}/index.html`)) ?? ''
  const entry = page.replace(/<head[^>]*>/i, head => `${head}<script>${script}</script>`)
  // On a full device nothing can be written, but homes still open.
  if ((await files.read(`${folder}/${ENTRY}`)) !== entry) await files.write(`${folder}/${ENTRY}`, entry)
}
