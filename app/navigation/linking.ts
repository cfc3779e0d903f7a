import { getStateFromPath, type InitialState } from '@react-navigation/core'
import type { LinkingOptions } from '@react-navigation/native'

import { consumeAppClipHandoff } from '@/platform/clipHandoff'
import { clipboard } from '@/platform/clipboard'
import { links } from '@/platform/links'
import { push } from '@/platform/push'
import { Logger } from '@/services/Logger'
import { recogniseTabs } from '@/services/linkGuard'
import { getUrlFromNotification } from '@/services/push/pushAddress'
import { APP_UPDATE_STATE_KEY } from '@/services/release/appUpdateState'
import { settings } from '@/services/settings'
import { loadString } from '@/services/storage'

import { deepLinkOverrider } from './rewriteLink'
import type { RootRoutes } from './routes'

const prefixes = ['rvl://', settings.webSiteURL, settings.webSitePreprodURL]

type Paths = { initialRouteName?: string; screens: { [route: string]: string | Paths } }

/** Paths after the language. Each navigator on the way gets its first screen, so that Back leads there. */
const paths: Paths = {
  initialRouteName: 'mainTabsStack',
  screens: {
    mainTabsStack: {
      initialRouteName: 'main',
      screens: {
        main: {
          screens: {
            Inspiration: 'inspirations',
            Products: {
              initialRouteName: 'catalogContainer',
              screens: {
                catalogContainer: {
                  initialRouteName: 'searchInput',
                  screens: { searchInput: 'catalog', catalogCommunityContent: 'communitycontent' },
                },
                brandContainer: 'brand/:brandId',
              },
            },
            Projects: {
              initialRouteName: 'userProjectsList',
              screens: { userProjectsList: 'projects/:create?', userSharedProjects: 'shared-projects' },
            },
            Collections: {
              initialRouteName: 'myCollections',
              screens: { myCollections: 'collections', collectionDetails: 'collections/:id' },
            },
            Profile: { initialRouteName: 'myAccount', screens: { myAccount: 'profile', latestNews: 'latestNews' } },
          },
        },
        tavio_community: { screens: { tavioCommunity: 'community/:uri', tavioCommunityNotif: 'community-notif/:url' } },
      },
    },
    projectDetails: projectPage('project/:projectIDorUUID'),
    projectSharedDetails: projectPage('project/:projectIDorUUID/:shareMode/shared'),
    projectDetailsFromDeeplink: projectPage('project/:userAlias/:projectAlias'),
    projectSharedDetailsFromDeeplink: projectPage('project/:userAlias/:projectAlias/:shareMode/shared'),
    mediaDetails: 'media/:mediaWebParams',
    productInfo: 'product/product-sheet/:productID',
    userProductInfo: 'user-product/product-sheet/:productID',
    mediaPreviewFromDeeplinkOLD: 'project/:projectID/media/:mediaID',
    mediaPreviewFromDeeplink: 'project/:userAlias/:projectAlias/:mediaID',
    plannerContextForVisit: 'project/:projectID/visit/:levelIndex?',
    projectDetailsFor3D: 'project/:projectIDorUUID/3d/:levelIndex?',
    projectDetailsFor3DFromDeeplink: 'project/:userAlias/:projectAlias/3d/:levelIndex?',
    projectNotifRenderMedia: 'project-notifs/:projectID/media/:mediaID',
    tavioDM: 'tavioDM/:dm_uri',
    openFile: 'open-file/:fileURL',
  },
}

/** The library's type knows no routes that take parameters beside their inner screens. */
const config = paths as LinkingOptions<RootRoutes>['config']

function projectPage(path: string): Paths {
  return { initialRouteName: 'projectDetailsInner', screens: { projectDetailsInner: path } }
}

/**
 * Finds the screen for a path. What stands before the known part, mostly the language, is skipped. A path that no
 * screen has leads to the not-found screen.
 */
export function stateOfPath(path: string): InitialState {
  const [, route = '', query = ''] = /^\/*([^?]*)(.*)$/.exec(path) ?? []
  const parts = route.split('/').filter(Boolean)
  // The start page in a language.
  if (/^\/*[a-z]{2}\/?$/.test(route)) return { routes: [{ name: 'mainTabsStack' }] }
  for (let skipped = 1; skipped < parts.length; skipped++) {
    const known = parts.slice(skipped)
    // Only the community takes a query from outside: elsewhere it could set any parameter of a screen, and pass a page
    // off as an invitation that was never checked.
    const more = known[0] === 'community' ? query : ''
    const state = getStateFromPath(known.join('/') + more, config)
    if (state) return state
  }
  return notFound(path)
}

const notFound = (path: string): InitialState => ({
  routes: [{ name: 'mainTabsStack' }, { name: 'linkNotFound', path: /^\/*([^?]*)/.exec(path)?.[1] }],
})

export const MainNavLinking: LinkingOptions<RootRoutes> = {
  prefixes,
  config,
  getStateFromPath: stateOfPath,
  async getInitialURL() {
    for (const source of [launchingPush, links.first, leftForFirstRun]) {
      // The app waits for this before it draws: if the address can't be read, it starts without one.
      const url = await source().catch(error => void Logger.captureException('navigationLinking.getInitialURL', error))
      if (url) return deepLinkOverrider(url)
    }
    return undefined
  },
  subscribe(listener) {
    recogniseTabs(leadsToTab)
    return links.subscribe(url => {
      const address = deepLinkOverrider(url)
      if (address) listener(address)
    })
  },
}

function leadsToTab(url: string): boolean {
  const prefix = prefixes.find(start => url.startsWith(start))
  return prefix !== undefined && stateOfPath(url.slice(prefix.length)).routes.at(-1)?.name === 'mainTabsStack'
}

async function launchingPush(): Promise<string | undefined> {
  const message = (await push.isAvailable()) ? await push.launchingMessage() : undefined
  return message && getUrlFromNotification(message)
}

/**
 * Somebody who installs the app to open a link finds it opened: on the first runs the link may still be on the
 * clipboard.
 */
async function leftForFirstRun(): Promise<string | undefined> {
  if ((await loadString(APP_UPDATE_STATE_KEY)) !== null) return undefined
  return (await consumeAppClipHandoff()) ?? readClipboardDeeplink()
}

async function readClipboardDeeplink(): Promise<string | undefined> {
  const text = await clipboard.read()
  if (!prefixes.some(prefix => text.startsWith(prefix))) return undefined
  await clipboard.write('')
  return text
}
