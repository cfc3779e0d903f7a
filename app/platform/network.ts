import * as NetInfo from '@react-native-community/netinfo'

export type ReachabilityTest = {
  address: string
  requestTimeout: number
  /** Time to the next test after a good and after a bad answer. */
  whileReachable: number
  whileUnreachable: number
  judge: (response: { status: number }) => Promise<boolean>
}
/** null: not known yet. */
export type Reachable = boolean | null

/** Resolves the callers of `refresh` that wait for the test under way. */
let waiting: (() => void)[] = []
const verdict = () => {
  const callers = waiting
  waiting = []
  callers.forEach(resolve => resolve())
}

export const network = {
  /** Once, before anything else here: the test runs by itself from then on, on every kind of connection. */
  configure({ address, requestTimeout, whileReachable, whileUnreachable, judge }: ReachabilityTest): void {
    NetInfo.configure({
      reachabilityUrl: address,
      reachabilityMethod: 'HEAD',
      reachabilityRequestTimeout: requestTimeout,
      reachabilityLongTimeout: whileReachable,
      reachabilityShortTimeout: whileUnreachable,
      reachabilityShouldRun: () => true,
      useNativeReachability: false,
      reachabilityTest: async response => {
        const reachable = await judge(response)
        // The service takes the answer over right after this function: callers read it then.
        setTimeout(verdict)
        return reachable
      },
    })
    NetInfo.addEventListener(({ isInternetReachable }) => {
      if (isInternetReachable === false) verdict()
    })
  },
  /** Calls with the present answer, then on every change. */
  subscribe: (listener: (reachable: Reachable) => void): (() => void) =>
    NetInfo.addEventListener(state => listener(state.isInternetReachable ?? null)),
  /** Runs the test now and answers with what it found. */
  async refresh(): Promise<Reachable> {
    const tested = new Promise<void>(resolve => waiting.push(resolve))
    const { isConnected } = await NetInfo.refresh()
    if (isConnected) await tested
    return (await NetInfo.fetch()).isInternetReachable ?? null
  },
}
