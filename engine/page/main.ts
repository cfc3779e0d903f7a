/*
 * Starts the page: it asks the app how to begin, then runs one of the separate apps or sets up the
 * planner and opens a plan in it. The bridge carries both the app's commands and the page's
 * reports, and an error while starting goes back over it as a lifecycle message.
 */
import { runApp } from '../apps/runApp'
import { features } from '../commands/features'
import { openPlan } from '../commands/openPlan'
import { hirePainter } from '../furniture/textures/TexturePainter'
import { Bridge } from '../planner/Bridge'
import { Planner } from '../planner/Planner'
import { Platform } from '../planner/Platform'
import { Arrange } from '../tools/Arrange'

const bridge = new Bridge()
const platform = new Platform(() => bridge.request('TokenExpired', undefined))

// Reads `planner` only when called, so clearing the cache before there is a planner does nothing.
window.clearCache = () => planner?.freeMemory()
let planner: Planner | undefined

// Has to be served before `begin` waits for its answer, as the app signs in during that wait.
bridge.serve({
  authenticate({ token }, base, language) {
    platform.authenticate(token, base, language)
    document.documentElement.lang = language
  },
})

begin().catch((error: unknown) =>
  bridge.lifecycle({ errorMessage: error instanceof Error ? error.message : String(error) }),
)

async function begin() {
  bridge.lifecycle('init')
  hirePainter()
  // The app first signs the page in, and may have to ask the user something: there is no time limit.
  const start = await bridge.request('AuthenticationAndAppParamsRequired', undefined, 0)
  if (!start) return
  const root = document.getElementById('planner')
  if (!root) throw new Error('The page has no place for the plan')
  if (start.appName) return runApp({ bridge, platform, root }, start)
  planner = new Planner(bridge, platform, root, planner => new Arrange(planner))
  window.plannerWatch?.opened(planner)
  // Commands are served before the plan opens, so they can be answered while it loads.
  for (const feature of features) bridge.serve(feature(planner))
  await openPlan(planner, start)
}
