import { onConnectionChange } from './connectionChanges'

export type ReachabilityTest = {
  address: string
  requestTimeout: number
  /** Milliseconds until the next test after a good and after a bad answer. */
  whileReachable: number
  whileUnreachable: number
  judge: (response: { status: number }) => Promise<boolean>
}
/** null: not known yet. */
export type Reachable = boolean | null

let test: ReachabilityTest | undefined
let reachable: Reachable = null
const listeners = new Set<(reachable: Reachable) => void>()
let next: ReturnType<typeof setTimeout> | undefined
/** Cancels the present test. A newer test replaces it, and answers its callers too. */
let abort = new AbortController()
let newest: Promise<Reachable> = Promise.resolve(null)
/**
 * The library reports one change several times, and requests fail together: within this time (ms), only the last of
 * them starts a test.
 */
const SAME_MOMENT_MS = 10

/**
 * Whether the platform can be reached. The library only reports changed connections: on Android its own test gives way
 * to the system's, which fails in networks that may well reach our servers.
 */
export const network = {
  /** Called once, before anything else here: from then on the test repeats by itself, on every kind of connection. */
  configure(wanted: ReachabilityTest): void {
    test = wanted
    onConnectionChange(() => void network.refresh())
  },
  /** Calls with the present state, then after every change. */
  subscribe(listener: (reachable: Reachable) => void): () => void {
    listeners.add(listener)
    listener(reachable)
    return () => {
      listeners.delete(listener)
    }
  },
  /** Runs the test now, and answers with its result. */
  refresh(): Promise<Reachable> {
    clearTimeout(next)
    abort.abort()
    newest = test ? run(test, (abort = new AbortController())) : Promise.resolve(null)
    return newest
  },
}

async function run(test: ReachabilityTest, own: AbortController): Promise<Reachable> {
  await new Promise(resolve => setTimeout(resolve, SAME_MOMENT_MS))
  if (own !== abort) return newest
  const answer = await ask(test, own)
  if (own !== abort) return newest
  next = setTimeout(network.refresh, answer ? test.whileReachable : test.whileUnreachable)
  if (answer !== reachable) {
    reachable = answer
    listeners.forEach(listener => listener(answer))
  }
  return answer
}

async function ask({ address, requestTimeout, judge }: ReachabilityTest, own: AbortController): Promise<boolean> {
  const timeout = setTimeout(() => own.abort(), requestTimeout)
  try {
    return await judge(await fetch(address, { method: 'HEAD', cache: 'no-cache', signal: own.signal }))
  } catch {
    return false
  } finally {
    clearTimeout(timeout)
  }
}
