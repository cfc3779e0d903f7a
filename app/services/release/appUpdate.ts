/*
 * Decides whether the app should open a screen about a required update, a possible update or the
 * news of the installed version. Callers pass the versions from fetchAppUpdateInfos to
 * getAppUpdateRoute, which compares them with the installed one and with a stored state. That
 * state serves two purposes: it counts down the checks until a declined update is offered again,
 * and it remembers the version last seen, so that news appear once. It is read from storage once
 * and then kept in memory.
 */
import { currentRVLLanguage } from '@/i18n/language'
import { device } from '@/platform/device'
import { isObjectCaptureAvailable } from '@/platform/objectCapture'
import { ask } from '@/platform/patience'
import { Logger } from '@/services/Logger'
import { settings } from '@/services/settings'
import { load, save } from '@/services/storage'

import { APP_UPDATE_STATE_KEY } from './appUpdateState'

export const STORE_URL = settings.storeURL

/** Number of checks without a question after the user has declined an update. */
const TIMES_BEFORE_ASKING_AGAIN = 5

export interface AppUpdateInfos {
  minVersion: string
  latestVersion: string
}
export interface News {
  title: string
  desc: string
  imgURL?: string
}
export interface ReleaseNote {
  preview: string
  subjects: { title: string; desc: string; tutorial?: { title: string; url?: string } }[]
}
/** Notes by version, in the order of the file. */
export type ReleaseNotes = Record<string, { date: string; news: News[]; releaseNote: ReleaseNote }>
/**
 * Without a route there is nothing to open. The notes come only with 'whatsNew'.
 */
export interface AppUpdateRoute {
  route?: 'appUpdateNeeded' | 'appUpdateAvailable' | 'whatsNew'
  releaseNotes?: ReleaseNotes
}

interface State extends AppUpdateInfos {
  /** The installed version for which this state was stored. */
  version: string
  /**
   * Undefined until a countdown starts; 0 means that the next check asks.
   */
  timesBeforeAskingAgain?: number
}

/** Compares two versions: -1 when `a` is older, 1 when it is newer. 1.9.2 comes before 1.10.0, and 2.0 before 2.0.0. */
export const compareV1ToV2 = (a: string, b: string): -1 | 0 | 1 =>
  Math.sign(a.localeCompare(b, undefined, { numeric: true, sensitivity: 'base' })) as -1 | 0 | 1

/** Undefined if the file can't be loaded: an answer without versions would look like a required update. */
export async function fetchAppUpdateInfos(): Promise<AppUpdateInfos | undefined> {
  try {
    const { minVersion, latestVersion } = await fetchJson<Partial<AppUpdateInfos>>('android.json')
    if (typeof minVersion !== 'string' || typeof latestVersion !== 'string')
      throw new Error('The update file names no versions')
    return { minVersion, latestVersion }
  } catch (error) {
    // The error ends here and the function answers undefined, so callers must handle a missing
    // result.
    Logger.captureException('fetchAppUpdateInfos', error)
  }
}

type Conditional = News & { condition?: string }
type ReleaseFile = Record<
  string,
  { date: string } & Partial<Record<string, { news?: Conditional[]; releaseNote: ReleaseNote }>>
>

/** Notes in the user's language about all versions up to this one. */
export async function fetchReleaseNotes(version: string): Promise<ReleaseNotes> {
  const file = await fetchJson<ReleaseFile>('RVL_mobile_releases.json')
  const language = currentRVLLanguage()
  const notes: ReleaseNotes = {}
  for (const [key, release] of Object.entries(file)) {
    const told = release[language]
    // Skips versions without notes in this language and those newer than the requested one.
    if (!told || typeof told !== 'object' || compareV1ToV2(key, version) === 1) continue
    const news = (told.news ?? []).filter(concernsThisDevice).map(({ condition: _, ...item }) => item)
    notes[key] = { date: release.date, news, releaseNote: told.releaseNote }
  }
  return notes
}

const OWN_SYSTEM = device.platform === 'ios' ? 'IOS' : 'ANDROID'
/**
 * A condition that isn't known here hides the item.
 */
const concernsThisDevice = ({ condition }: Conditional) =>
  condition === undefined || condition === OWN_SYSTEM || (condition === 'IOSPRO' && isObjectCaptureAvailable())

async function fetchJson<T>(name: string): Promise<T> {
  const response = await ask(`${settings.appCdnURL}/${name}`, {
    headers: { pragma: 'no-cache', 'cache-control': 'no-cache' },
  })
  if (!response.ok) throw new Error(`${name} was answered with ${response.status}`)
  const record: unknown = await response.json()
  // JSON may also be null or a bare value, on which reading a field would fail or find nothing.
  if (typeof record !== 'object' || record === null) throw new Error(`${name} holds no record`)
  return record as T
}

/** The screen to open: for a required or possible update, or for the news after one. */
export async function getAppUpdateRoute(
  version: string,
  minVersion: string,
  latestVersion: string,
): Promise<AppUpdateRoute> {
  const given: State = { version, minVersion, latestVersion }
  // minVersion matters only when the installed version is behind latestVersion.
  if (compareV1ToV2(version, latestVersion) === -1) {
    if (compareV1ToV2(version, minVersion) === -1) return { route: 'appUpdateNeeded' }
    return (await isTimeToAsk(given)) ? { route: 'appUpdateAvailable' } : {}
  }
  if (!(await isFirstRunOfLatest(given))) return {}
  // If this fails, the error goes to the caller and the state stays as it was, so the news are
  // still due at the next check.
  const releaseNotes = await fetchReleaseNotes(version)
  const news = releaseNotes[version]?.news.filter(({ title, desc }) => title && desc) ?? []
  if (!news.length) return {}
  releaseNotes[version] = { ...releaseNotes[version], news }
  // Stored only once there is something to show. Without readable news the function has returned
  // above, and a later check tries again.
  void saveState(given)
  return { route: 'whatsNew', releaseNotes }
}

/**
 * Asks at once if nothing is stored or if any of the three versions has changed, so an old
 * countdown never delays a newer update.
 */
async function isTimeToAsk({ version, minVersion, latestVersion }: State): Promise<boolean> {
  const held = await loadState()
  if (!held || held.version !== version || held.minVersion !== minVersion || held.latestVersion !== latestVersion)
    return true
  const { timesBeforeAskingAgain: left } = held
  if (left === 0) return true
  await saveState({ ...held, timesBeforeAskingAgain: left === undefined ? TIMES_BEFORE_ASKING_AGAIN : left - 1 })
  return false
}

async function isFirstRunOfLatest({ version, minVersion, latestVersion }: State): Promise<boolean> {
  const held = await loadState()
  if (!held) {
    // An installed version ahead of the published one is stored as the published one. With 1.13.0
    // installed and 1.12.0 published, 1.12.0 is kept, so the news of 1.13.0 can still appear once
    // that is published.
    await saveState({
      version: compareV1ToV2(latestVersion, version) === -1 ? latestVersion : version,
      minVersion,
      latestVersion,
    })
    return false
  }
  // Declining also stores the installed version: 1.11.0 held, then 1.12.0 installed and published,
  // gives true.
  return compareV1ToV2(held.version, latestVersion) === -1 && version === latestVersion
}

/** Called when the user has declined an update. */
export const saveAskUpdate = (version: string, minVersion: string, latestVersion: string): void =>
  void saveState({ version, minVersion, latestVersion, timesBeforeAskingAgain: TIMES_BEFORE_ASKING_AGAIN })

/** Called when the user has gone to the store. */
export function resetAskUpdate(): void {
  // Does nothing if no check has loaded or stored a state in this run.
  if (!state) return
  const { version, minVersion, latestVersion } = state
  void saveState({ version, minVersion, latestVersion })
}

/**
 * Undefined means not read yet, null that storage holds nothing.
 */
let state: State | null | undefined
async function loadState(): Promise<State | null> {
  if (state === undefined) state = await load<State>(APP_UPDATE_STATE_KEY)
  return state
}
async function saveState(next: State): Promise<void> {
  // Set before the write, so that later checks in this run see the new state even if storing
  // fails.
  state = next
  await save(APP_UPDATE_STATE_KEY, next).catch(error => Logger.captureException('appUpdate.saveState', error))
}
