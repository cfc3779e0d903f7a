/*
 * Shows the level's medias as a row of square thumbnails, with shimmering cards while they load
 * and nothing if there are none. Taps and "show more" both go through useOpenMedia.
 */
import { observer } from 'mobx-react-lite'

import { MediaDefaultCardSize, RVLHorizontalList } from '@/components'
import { translate } from '@/i18n/translate'
import { MediaCard } from '@/screens/project/MediaCard'

import { ComingCards } from './ComingCards'
import { SECTION_INSET, type SectionProps } from './section'
import { useOpenMedia } from './useOpenMedia'

/** Pictures and films of the level. */
export const ProjectLevelMediasList = observer(function ProjectLevelMediasList({
  project,
  levelIndex,
  isComing,
}: SectionProps) {
  const { open, showAll } = useOpenMedia(project, levelIndex, 'media')
  const medias = project.mediasFromLevelIndex(levelIndex)
  // Shared by both rows, so the title and the "show more" action are there during loading as well.
  const list = { testID: 'projectMediasCaroussel', title: translate('project.medias'), onShowMore: showAll }
  if (isComing) return <ComingCards {...list} size={MediaDefaultCardSize} />
  // Hides the section with its title once loading is over.
  if (!medias.length) return null
  return (
    <RVLHorizontalList
      {...list}
      paddingHorizontal={SECTION_INSET}
      data={medias}
      renderItem={({ item, index }) => (
        <MediaCard testID={`media${index}BT`} media={item} thumbnail={item.squareThumbnail} open={open} />
      )}
    />
  )
})
