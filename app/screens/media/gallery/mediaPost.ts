import { translate } from '@/i18n/translate'
import { MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import type { PostToWrite } from '@/navigation/projectRoutes'
import { webPages } from '@/services/webPages'

/** What a post about a picture or film begins with. */
export function mediaPost(projectID: string | number, media: ProjectMedia): PostToWrite {
  const page = media.typeMediaID === MediaType.ThreeSixty ? webPages.panorama : webPages.media
  return {
    linkURL: page(projectID, media.id),
    // A film shows its still.
    mediaURL: (media.metadata?.preview ? media.thumbnail : media.url) ?? '',
    title: media.name || 'Media',
    description: translate('tavio.projectDesc'),
    type: 'media',
  }
}
