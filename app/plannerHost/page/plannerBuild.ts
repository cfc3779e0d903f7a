import { device } from '@/platform/device'
import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { ask } from '@/platform/patience'
import { transfer } from '@/platform/transfer'
import { unpack } from '@/platform/unpack'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { Logger } from '@/services/Logger'
import { checkInternetConnection } from '@/services/reachability'
import { settings } from '@/services/settings'
import { isStorageFull, loadString, remove, saveString } from '@/services/storage'

import type { LoadingPhase } from './loading'

const BUILD_ID_KEY = 'nimoapiBuildID'
const DOUBT_KEY = 'nimoapiBuildDoubt'
/**
 * Each build has a folder of its own. The stored id names the one in use, so that a new build takes over in one step.
 */
const BUILDS = `${SERVED_FOLDER}/www`
const ENTRY = 'MobileApp/index.html'
const PARTS = [ENTRY, 'MobileApp/MobileApp.js', 'MobileApp/MobileApp.css']
/** The size of a build in bytes, for a download that doesn't tell its own. */
const LIKELY_SIZE = 6_569_025

export type Report = (phase: LoadingPhase, fraction: number) => void

/**
 * Brings the newest build onto the device, and answers with its id. The present build stays until a new one is
 * complete.
 */
export async function refreshBuild(report: Report, mayReplace = true): Promise<{ id: string; isNew: boolean }> {
  report('prepare', 0.33)
  const storedId = (await loadString(BUILD_ID_KEY)) ?? ''
  const present = { id: storedId, isNew: false }
  const isCached = await isThere(storedId)
  if (isCached && !mayReplace) return present
  const latestId = await getLatestMobileApp()
  report('prepare', 0.66)
  const id = latestId ?? (isCached ? storedId : undefined)
  if (id === undefined) throw new Error('The planner has no build for this version of the app')

  const isWanted = !isCached || id !== storedId || (await loadString(DOUBT_KEY)) === id
  try {
    if (isWanted) await install(id, report)
  } catch (error) {
    // A build that is only in doubt may still work, and the one before goes on where a newer one has no space.
    const mayGoOn = id === storedId || isStorageFull(error)
    if (!mayGoOn || !(await isThere(storedId))) throw error
    return present
  }
  report('update', 1)
  return { id, isNew: isWanted }
}

const isThere = async (id: string) => isBuildId(id) && (await files.kind(`${BUILDS}/${id}/${ENTRY}`)) === 'file'

/** The build never got ready. In case it is damaged on the device, it comes anew as soon as no page needs its files. */
export async function distrustBuild(): Promise<void> {
  const id = await loadString(BUILD_ID_KEY)
  if (id && (await checkInternetConnection()) === true) await saveString(DOUBT_KEY, id)
}

/** The id becomes part of an address and of a folder's name. */
const isBuildId = (id: string) => /^\w[\w.-]*$/.test(id)

export const pathOfBuild = (id: string) => `/www/${id}/MobileApp`

/**
 * The id of the build for this version of the app; undefined when the answer can't be read. Throws without a
 * connection.
 */
export async function getLatestMobileApp(): Promise<string | undefined> {
  try {
    const response = await ask(`${plannerCdn()}/planner.json`, {
      headers: { pragma: 'no-cache', 'cache-control': 'no-cache' },
    })
    if (!response.ok) throw new Error(`The list of planner builds was answered with ${response.status}`)
    const builds = (await response.json()) as Record<string, unknown>
    const id = builds[device.appVersion] ?? builds.latest
    if (typeof id !== 'string' || !isBuildId(id)) throw new Error('The list of planner builds names no build')
    Logger.devLog(`[Planner::Resources] Build version ${id}`)
    return id
  } catch (error) {
    Logger.captureException('getLatestMobileApp', error)
    if ((await checkInternetConnection()) !== true) throw new Error(NETWORK_REQUEST_FAILED, { cause: error })
    return undefined
  }
}

/** On a train, a download of some seconds may well break off: as long as there is a connection, it begins again. */
async function download(id: string, report: Report): Promise<Uint8Array> {
  for (let tries = 1; ; tries++) {
    report('update', 0)
    try {
      return await transfer.download(`${plannerCdn()}/builds/${id}.zip`, (done, total) =>
        report('update', done / (total > 0 ? total : LIKELY_SIZE)),
      )
    } catch (error) {
      const isBrokenOff = error instanceof Error && error.message === NETWORK_REQUEST_FAILED
      if (!isBrokenOff || tries === MOST_TRIES || (await checkInternetConnection()) !== true) throw error
    }
  }
}
const MOST_TRIES = 3

async function install(id: string, report: Report) {
  const archive = await download(id, report)
  // A build that is replaced by itself must not count as complete if the app ends in between.
  if ((await loadString(BUILD_ID_KEY)) === id) await remove(BUILD_ID_KEY)
  const folder = `${BUILDS}/${id}`
  await files.remove(folder)
  try {
    await unpack(archive, folder)
    const kinds = await Promise.all(PARTS.map(part => files.kind(`${folder}/${part}`)))
    if (kinds.some(kind => kind !== 'file')) throw new Error(`The planner build ${id} is not complete`)
  } catch (error) {
    await files.remove(folder).catch(() => {})
    throw error
  }
  await saveString(BUILD_ID_KEY, id)
  await remove(DOUBT_KEY)
  Logger.devLog('[Planner::Resources] MobileApp has been cached')
  await removeAllBut(id).catch(error => Logger.captureException('plannerBuild.removeAllBut', error))
}

async function removeAllBut(id: string) {
  const old = (await files.list(BUILDS)).filter(name => name !== id)
  await Promise.all(old.map(name => files.remove(`${BUILDS}/${name}`)))
}

/** The build runs with the user's token, so it must come over a safe connection, or from this very machine. */
function plannerCdn(): string {
  const { protocol, hostname } = new URL(settings.appCdnURL)
  if (protocol !== 'https:' && !['localhost', '127.0.0.1'].includes(hostname))
    throw new Error('The planner needs a safe connection')
  return `${settings.appCdnURL}/planner`
}
