import type { KeyfoldService } from '@/services/account/KeyfoldService'

export interface CommunityEntry {
  /** Of a community. */
  uri?: string
  /** Of a post. */
  content?: string
  /** Named by a push message. */
  url?: string
}

/** The page of the community that a link, a push or the tab asks for. */
export function communityAddress(keyfold: KeyfoldService, { uri, content, url }: CommunityEntry = {}): string {
  const parameters = keyfold.getTavioNimoParams()
  const community = keyfold.getTavioURL()
  if (url) return `${community}?${parameters}&${url}`
  const page = uri ? `${community}/community/${uri}` : content ? community : keyfold.getRVLTavioCommunityURL()
  return content ? `${page}?content=${content}&${parameters}` : `${page}?${parameters}`
}
