import { type ThingInSight, thingsInSight } from './thingsInSight'
import type { Viewpoint } from '../plan/types'
import type { Fault, Way } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'

/** A message to or from the page. Tokens are left out. */
interface LogEntry {
  at: number
  way: Way
  name: string
  data?: unknown
}

declare global {
  interface Window {
    plannerLog: LogEntry[]
    /** Faults by the name of the command. They are read each time a command arrives. */
    plannerFaults: Record<string, Fault | undefined>
    /** The things that can be touched, and where, once the view stands still. */
    thingsInSight: () => Promise<ThingInSight[]>
    viewpoint: () => Viewpoint | undefined
    openedPlanner: Planner
  }
}

const kept = 1000
let planner: Planner | undefined

window.plannerLog = []
window.plannerFaults = {}
window.thingsInSight = async () => {
  const frame = () => new Promise(requestAnimationFrame)
  const look = () => JSON.stringify(window.viewpoint())
  for (let [before, now] = ['', look()]; now !== before; [before, now] = [now, look()]) {
    await frame()
    await frame()
  }
  return planner ? thingsInSight(planner) : []
}
window.viewpoint = () => planner?.view.viewpoint()
window.plannerWatch = {
  opened(open) {
    planner = window.openedPlanner = open
  },
  passed(way, name, data) {
    window.plannerLog.push({ at: Date.now(), way, name, data: withoutTokens(name, data) })
    if (window.plannerLog.length > kept) window.plannerLog.splice(0, kept / 10)
  },
  faultOf: command => window.plannerFaults[command],
}

const secretFields = new Set(['token'])

/** A copy as text and back: the log must not change when the plan does, and must not hold tokens. */
function withoutTokens(name: string, data: unknown): unknown {
  if (data === undefined) return undefined
  if (name === 'createAndSaveProject' && Array.isArray(data)) return data.toSpliced(3, 1, '…')
  if (typeof data === 'string') return data.split('.').length === 3 && data.length > 60 ? '…' : data
  const text = JSON.stringify(data, (key, value: unknown) =>
    secretFields.has(key) ? '…' : typeof value === 'string' && value.length > 2000 ? `${value.slice(0, 60)}…` : value,
  )
  return text === undefined ? undefined : (JSON.parse(text) as unknown)
}
