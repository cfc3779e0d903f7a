/*
 * Starts the page: it connects to the app, asks what to run and then opens either the planner or
 * one of the other programs. The order matters, because the app signs the page in before it
 * answers the request for start parameters, so authenticate has to be served before begin runs.
 */
import { Bridge } from './Bridge'
import { Planner } from './Planner'
import { Platform } from './Platform'
import { openPlan, type StartParameters } from './Start'
import { runApp, type AppStart } from './apps'
import { laterCommands } from '../commands/later'
import { materialCommands } from '../commands/materials'
import { planCommands } from '../commands/plan'
import { productCommands } from '../commands/products'
import { reviewCommands } from '../commands/review'
import { saveCommands } from '../commands/save'
import { selectionCommands } from '../commands/selection'
import { studioCommands } from '../commands/studio'
import { viewCommands } from '../commands/view'

const bridge = new Bridge()
const platform = new Platform(() => bridge.request<string>('TokenExpired'))

// Reads the variable when called, not now; until a planner exists, and in the other programs, it
// does nothing.
window.clearCache = () => planner?.freeMemory()
let planner: Planner | undefined

bridge.serve({
  ...laterCommands,
  authenticate: ({ token }: { token: string }, base: string, language: string) =>
    platform.authenticate(token, base, language),
})

// Whatever fails during the start, up to the opening of the plan, reaches the app as a message.
begin().catch((error: unknown) =>
  bridge.lifecycle({ errorMessage: error instanceof Error ? error.message : String(error) }),
)

async function begin() {
  bridge.lifecycle('init')
  // The app first signs the page in, and may have to show an alert before: it takes the time it takes.
  const start = await bridge.request<StartParameters | Exclude<AppStart, { appName?: undefined }> | undefined>(
    'AuthenticationAndAppParamsRequired',
    undefined,
    0,
  )
  // An empty answer ends the start quietly, without an error to the app.
  if (!start) return
  const root = document.getElementById('planner')
  if (!root) throw new Error('The page has no place for the plan')
  if (start.appName) return runApp(bridge, platform, root, start)
  planner = new Planner(bridge, platform, root)
  // Served before the plan is opened, so that the app's commands find their handlers while
  // openPlan is still at work.
  bridge.serve({
    ...viewCommands(planner),
    ...selectionCommands(planner),
    ...productCommands(planner),
    ...planCommands(planner),
    ...saveCommands(planner),
    ...reviewCommands(planner),
    ...materialCommands(planner),
    ...studioCommands(planner),
  })
  await openPlan(planner, start)
}
