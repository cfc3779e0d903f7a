import { rmSync } from 'node:fs'
import type { Server } from 'node:http'
import { join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'

import { firstGround } from './data/seed'
import { recallWork } from './data/workedOut'
import { World } from './services/World'
import { accountServer, createProvider } from './services/accounts/accountServer'
import { keyfold } from './services/accounts/keyfold'
import type { Origins, ServiceName } from './services/addresses'
import { defaultOrigins, serviceNames } from './services/addresses'
import { ai } from './services/ai/ai'
import { appSite } from './services/app'
import { appCdn } from './services/appCdn'
import { collector } from './services/collector'
import { Darkroom } from './services/orders/Darkroom'
import { findFinishedOrders } from './services/orders/orderRecords'
import type { takeInProcess } from './services/orders/takeInProcess'
import { platform } from './services/platform'
import { findLaterPlans } from './services/projects/projectRecords'
import { push } from './services/push'
import type { Service } from './services/service'
import { listen } from './services/service'
import { projectCdn, storage } from './services/storage'
import { tavio } from './services/tavio'
import { tokenGateway } from './services/tokenGateway'
import { webService } from './services/webService'
import { webSite } from './services/webSite'

interface Options {
  /** Deletes what users did and begins with the first data. */
  fresh?: boolean
  /**
   * Adds this to every port while the addresses stay the same: a browser that maps them there has services of its own.
   */
  shift?: number
  dataFolder?: string
  /** Makes ordered pictures very small, within a second or two, for tests. */
  drafts?: boolean
  /** Takes ordered pictures in place of the processes that do. */
  take?: typeof takeInProcess
  /** The folder of the exported browser build; without it something else serves the app's address. */
  appFolder?: string
}

type Services = Record<ServiceName, Pick<Service, 'fetch' | 'routes'>>

/** Starts everything that the app talks to. Rejects with one readable sentence when a port is taken. */
export async function startServices({
  fresh,
  shift = 0,
  dataFolder = fileURLToPath(new URL('../.data', import.meta.url)),
  drafts = false,
  take,
  appFolder,
}: Options = {}) {
  const origins: Origins = defaultOrigins

  // The ports are taken first: if another Rovelle holds them, it is using the stored data.
  let build: (services: Services) => void = () => {}
  const built = new Promise<Services>(resolve => {
    build = resolve
  })
  const servers = await listenAll(
    origins,
    serviceNames.filter(name => name !== 'app' || appFolder),
    shift,
    built,
  )

  const world = await openWorld(origins, dataFolder, fresh)
    .then(opened => {
      build(createServices(opened, appFolder))
      return opened
    })
    .catch(async error => {
      await closeAll(servers)
      throw error
    })
  const darkroom = new Darkroom(world, drafts, take)

  return {
    origins,
    async close() {
      await Promise.all([closeAll(servers), darkroom.close()])
      await world.save()
    },
  }
}

export async function openWorld(origins: Origins, folder: string, fresh = false) {
  // Deletes only these files, since other tools keep things of their own in this folder.
  if (fresh)
    for (const name of ['data.json', 'lastId', 'secret', 'uploads', 'resized'])
      rmSync(join(folder, name), { recursive: true, force: true })
  const keepWork = recallWork()
  const world = new World(origins, folder, firstGround)
  keepWork()
  findLaterPlans(world)
  findFinishedOrders(world)
  await world.save()
  return world
}

export function createServices(world: World, appFolder = ''): Services {
  const provider = createProvider(world)
  return {
    platform: platform(world, provider),
    webService: webService(world, provider),
    tokenGateway: tokenGateway(world),
    accountServer: accountServer(world, provider),
    ai: ai(world, provider),
    storage: storage(world),
    tavio: tavio(world, provider),
    projectCdn: projectCdn(world),
    appCdn: appCdn(world),
    webSite: webSite(world, provider),
    collector: collector(world),
    keyfold: keyfold(world, provider),
    push: push(world),
    app: appSite(appFolder),
  }
}

async function listenAll(origins: Origins, names: ServiceName[], shift: number, built: Promise<Services>) {
  const servers: Server[] = []
  try {
    for (const name of names) {
      servers.push(
        await listen(
          async (request, environment) => (await built)[name].fetch(request, environment),
          Number(new URL(origins[name]).port) + shift,
        ),
      )
    }
  } catch (error) {
    await closeAll(servers)
    throw error
  }
  return servers
}

const closeAll = (servers: Server[]) =>
  Promise.all(
    servers.map(
      server =>
        new Promise(resolve => {
          server.close(resolve)
          server.closeAllConnections()
        }),
    ),
  )

// Started by itself: npx tsx sandbox/start.ts [--fresh] [--data=folder] [--app=dist] [--shift=100] [--drafts]
if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const value = (name: string) => process.argv.find(argument => argument.startsWith(`--${name}=`))?.split('=')[1]
  try {
    const { close } = await startServices({
      fresh: process.argv.includes('--fresh'),
      drafts: process.argv.includes('--drafts'),
      dataFolder: value('data'),
      appFolder: value('app'),
      shift: Number(value('shift') ?? 0),
    })
    for (const signal of ['SIGINT', 'SIGTERM'] as const)
      process.once(signal, () => void close().then(() => process.exit()))
    console.log('The services are running.')
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    process.exitCode = 1
  }
}
