import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { hashMd5 } from '@/services/hashMd5'
import { invitations } from '@/services/invitations'
import { defaultStoragePath } from '@/services/storage'

const DAY_MS = 86_400_000
const INVITATION_DAYS = 30
const FILE = /^(file|content):\/\//
/** An address without a screen, which leads to the not-found screen. */
const UNKNOWN = 'rvl://en/open-file'

/**
 * Every address passes here before a screen is looked up: links of the web site become addresses of the app,
 * invitations are checked, and opened files lead to the import. Undefined when the address was refused, which the user
 * has been told.
 */
export function deepLinkOverrider(url: string): string | undefined {
  if (FILE.test(url)) return isHanded(url) ? `rvl://en/open-file/${encodeURIComponent(url)}` : UNKNOWN
  const path = segments(url)
  if (path.includes('open-file')) return isHanded(decode(path[path.indexOf('open-file') + 1] ?? '')) ? url : UNKNOWN
  const project = path.indexOf('project')
  const rest = project < 0 ? [] : path.slice(project + 1)
  // After its owner comes a project's name, which may be one of the words below.
  const words = rest.slice(/^[\d-]+$/.test(rest[0] ?? '') ? 1 : 2)

  if (words.some(part => part === 'media' || part === 'medias')) return projectMedia(url)
  if (project >= 0 && /[?&]open_planner=true/.test(url)) return openPlanner(url)
  if (rest.length > 2 && rest.at(-1) === 'shared') return refuse('incorrect', url, 'Incorrect Share&Collab URL')
  if (words.some((part, i) => isMode(part) && words[i + 1])) return invitation(url)
  // Without the project's name it can't be read; only a key looks like this.
  if (rest.some((part, i) => isMode(part) && /^\w+-\d+$/.test(rest[i + 1] ?? ''))) return invitation(url)
  return url
}

const isMode = (part: string) => part === 'edit' || part === 'view'

/** Another app may only name files that were handed over to this one, never those that it keeps about its users. */
function isHanded(file: string): boolean {
  // A device may have several paths for the same folder, so only their ends are compared.
  const kept = files.uri(defaultStoragePath).split('/').slice(-3).join('/')
  const path = decode(file) || file
  return FILE.test(file) && !path.includes('/../') && !path.includes(kept)
}

function projectMedia(url: string): string | undefined {
  const found = [...url.matchAll(/\/project\/([\d-]+)\/media(?:\/(\d+))?/g)].at(-1)
  if (!found) return refuse('incorrect', url, 'Incorrect media URL')
  const [, projectID, mediaID] = found
  return mediaID ? `rvl://en/media/${projectID}-${mediaID}-shared` : url
}

/** Turns the parameter into a path. If another parameter follows, its "&" becomes the "?" of the query. */
const openPlanner = (url: string) => url.replace(/\?open_planner=true(&?)/, (_, more) => (more ? '/3d?' : '/3d'))

function invitation(url: string): string | undefined {
  const found =
    /\/project\/([0-9a-f]+)\/([a-z0-9-]+)\/(edit|view)\/(\w+)-(\d+)/.exec(url) ??
    /\/project\/(\d+)()\/(edit|view)\/(\w+)-(\d+)/.exec(url)
  if (!found) return refuse('incorrect', url, 'Incorrect Share&Collab URL')
  const [, owner = '', name = '', mode = '', check, timestamp = ''] = found
  const signed = [owner, name, mode, timestamp].filter(Boolean)
  if (check !== hashMd5(signed.join('-'))) return refuse('incorrect')
  if (Math.round(Math.abs(Date.now() - Number(timestamp)) / DAY_MS) > INVITATION_DAYS) return refuse('expired')
  invitations.follow([owner, name].filter(Boolean).join('/'), `${check}-${timestamp}`)
  return `rvl://en/project/${[owner, name, mode].filter(Boolean).join('/')}/shared`
}

function refuse(reason: 'incorrect' | 'expired', url?: string, report?: string): undefined {
  if (report) Logger.captureException(`navigationLinking.deepLinkOverrider: ${report}`, new Error(url))
  alert(
    translate('projectScreen.error.title'),
    translate(`projectScreen.shareAndCollab.inviteError.${reason}`),
    [{ text: translate('common.ok') }],
    { cancelable: true },
  )
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return ''
  }
}

function segments(url: string): string[] {
  return (url.split(/[?#]/)[0] ?? '').split('/').filter(Boolean)
}
