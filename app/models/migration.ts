import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import {
  defaultStoragePath,
  dirExists,
  fileExists,
  keyToFilePath,
  listDirNames,
  load,
  loadString,
  readFile,
  remove,
  save,
  saveString,
  saveWithLocation,
  unlinkItem,
} from '@/services/storage'

import {
  CURRENT_MODEL_VERSION,
  MODEL_VERSION_KEY,
  ROOT_FIRST_TIME_LAUNCH_KEY,
  SEARCH_STORE_STORAGE_KEY,
} from './storageKeys'

/** The oldest record of the user, and what step 1 makes of it: the user store reads that flat form. */
type OldUser = { userStatus?: string; favorites?: { id: string | number }[]; numberOfProject?: number }
type FlatUser = { projectsOfflineUUIDs: string[]; [entry: string]: unknown }

/** Brings what earlier versions of the app stored into the shape of this one. Runs before anything else reads it. */
export async function doMigrationIfNeeded(): Promise<void> {
  let version: string | null = null
  try {
    version = await loadString(MODEL_VERSION_KEY)
    if (version === CURRENT_MODEL_VERSION) return
    const firstLaunch = await loadString(ROOT_FIRST_TIME_LAUNCH_KEY)
    if (firstLaunch !== null && firstLaunch !== '1') await migration(version)
    await saveString(MODEL_VERSION_KEY, CURRENT_MODEL_VERSION)
  } catch (error) {
    // The version isn't raised, so the next start tries again.
    Logger.captureException(`[${version}] -> [${CURRENT_MODEL_VERSION}] Migration failed`, error)
  }
}

export async function migration(fromVersion: string | null): Promise<void> {
  if (fromVersion === null) await gatherUserRecord()
  if (fromVersion === null || fromVersion === '1') await dropServerProjects()
  if (fromVersion === '2') await dropCatalogAndSearches()
}

async function gatherUserRecord() {
  const record: FlatUser = { projectsOfflineUUIDs: [] }
  const old = await load<OldUser>('UserDataState')
  if (old && old.userStatus !== 'loggedout') {
    const { favorites, numberOfProject, ...rest } = old
    Object.assign(record, rest)
    if (favorites) {
      await Promise.all(favorites.map(list => saveWithLocation(`favoritesLists/${list.id}`, String(list.id), list)))
      record.favoritesListsOfflineIDs = favorites.map(({ id }) => String(id))
      record.favoritesListsOnlineCount = favorites.length
    }
    if (numberOfProject !== undefined) record.projectsOnlineCount = numberOfProject
    record.projectsOfflineUUIDs.push(...(await markProjects('projects', { isMine: true })))
  }
  record.projectsOfflineUUIDs.push(...(await markProjects('projectsLocal', { isMine: true, isLocal: true })))
  await remove('AnonyDataState')
  // If a former run was cut off after this point, the new record exists already: an empty one must not replace it.
  if (old || !(await fileExists(keyToFilePath('UserStoreData')))) await save('UserStoreData', record)
  await remove('UserDataState')
  done('1')
}

/** Marks each project file of a folder and answers with their ids. */
async function markProjects(folder: string, marks: object): Promise<string[]> {
  const path = `${defaultStoragePath}/${folder}`
  if (!(await dirExists(path))) return []
  const ids = await listDirNames(path)
  for (const id of ids) {
    const project: object = JSON.parse(await readFile(`${path}/${id}/${id}`))
    await saveWithLocation(`${folder}/${id}`, id, { ...project, ...marks }).catch(error =>
      Logger.captureException(`migration case ${folder} :  `, error),
    )
  }
  return ids
}

async function dropServerProjects() {
  await unlinkItem(`${defaultStoragePath}/projects`)
  await remove('CatalogueState')
  done('2')
}

async function dropCatalogAndSearches() {
  await remove('CatalogueState')
  await remove(SEARCH_STORE_STORAGE_KEY)
  done('3')
}

function done(step: string) {
  Logger.devLog(`Migration ${step} has been done`)
  Analytics()?.track('application_planner', { action: 'application_dataModel_migration', category: 'all', label: step })
}

type OldIntent = {
  productsCandidate?: string[]
  materialsCandidate?: unknown
  layout?: string
  furnitures?: { id: string }[]
}

/** Takes the products that were only considered out of a room intent of the older shape. */
export function removeProductCandidatFromDesignIntent<Intent extends OldIntent>(intent: Intent) {
  const { productsCandidate, materialsCandidate: _, ...newIntentData } = intent
  if (!productsCandidate) return { needMigration: false, needToBeDelete: false, newIntentData }
  const furnitures = intent.furnitures?.filter(({ id }) => !productsCandidate.includes(id))
  return { needMigration: true, needToBeDelete: intent.layout === '', newIntentData: { ...newIntentData, furnitures } }
}
