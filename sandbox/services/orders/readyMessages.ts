import { type Language, preferredLanguage } from '../../pages/language'
import type { World } from '../World'
import { projectOf } from '../projects/mediaRecords'
import { mayChange } from '../projects/rights'

const FILM = 7
const titles: Record<Language, { picture: string; film: string }> = {
  en: { picture: 'Your image is ready', film: 'Your video is ready' },
  fr: { picture: 'Votre image est prête', film: 'Votre vidéo est prête' },
  es: { picture: 'Tu imagen está lista', film: 'Tu vídeo está listo' },
  de: { picture: 'Dein Bild ist fertig', film: 'Dein Video ist fertig' },
  pt: { picture: 'Sua imagem está pronta', film: 'Seu vídeo está pronto' },
}

/**
 * The messages "your picture is ready" that are still to be sent, with their users. Each order is reported once; those
 * that failed are not.
 */
export function takeReadyMessages(world: World) {
  const ended = world.data.medias.filter(({ orderedBy, order }) => orderedBy && !order)
  if (!ended.length) return []
  const messages = ended.flatMap(media => {
    const { orderedBy, status, id, projectID, typeMediaID } = media
    delete media.orderedBy
    const project = projectOf(world, media)
    // A copy of the project lists the same orders, but its owner may be somebody else.
    if (!orderedBy || status !== 'success' || !mayChange(project, orderedBy.userId)) return []
    const title = titles[preferredLanguage(orderedBy.languages)][typeMediaID === FILM ? 'film' : 'picture']
    const data = { type: 'renderReadyNotification', projectId: String(projectID), mediaId: String(id) }
    const message = { notification: { title, body: project.projectName }, data }
    return [{ userId: orderedBy.userId, message }]
  })
  void world.save()
  return messages
}
