import type { KeyfoldService } from '@/services/account/KeyfoldService'

export interface CommunityEntry {
  /** The address of a community. */
  uri?: string
  /** The address of a post. */
  content?: string
  /** The address in a push message. */
  url?: string
}

/** The address of the community's page for a link, a push message or the tab. */
export function communityAddress(keyfold: KeyfoldService, { uri, content, url }: CommunityEntry = {}): string {
  const parameters = keyfold.getTavioNimoParams()
  const community = keyfold.getTavioURL()
  if (url) return `${community}?${parameters}&${url}`
  const page = uri ? `${community}/community/${uri}` : content ? community : keyfold.getRVLTavioCommunityURL()
  return content ? `${page}?content=${content}&${parameters}` : `${page}?${parameters}`
}
