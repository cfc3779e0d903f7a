/*
 * Shows the level's 2D plans as a row of cards, a shimmering row while they load, or nothing if
 * there are none. One set of list props serves both rows, and useOpenMedia supplies the handlers
 * for a tapped card and for "show more".
 */
import { observer } from 'mobx-react-lite'

import { FloorplanDefaultCardSizes, ProjectFlooplansCard, RVLHorizontalList } from '@/components'
import { translate } from '@/i18n/translate'
import { MediaType } from '@/models/projects/ProjectMedia'
import { mediaTypeTitle } from '@/screens/project/mediaTexts'

import { ComingCards } from './ComingCards'
import { SECTION_INSET, type SectionProps } from './section'
import { useOpenMedia } from './useOpenMedia'

/** Drawings of the level. */
export const ProjectLevelFloorplansList = observer(function ProjectLevelFloorplansList({
  project,
  levelIndex,
  isComing,
}: SectionProps) {
  const { open, showAll } = useOpenMedia(project, levelIndex, 'plan2D')
  const plans = project.plans2DFromLevelIndex(levelIndex)
  const list = {
    testID: 'projectfloorplansCaroussel',
    title: translate('project.roomPage.plans2D'),
    onShowMore: showAll,
  }
  // Checked before the length, because a level whose plans are still loading may have an empty
  // list and its section would otherwise vanish.
  if (isComing) return <ComingCards {...list} size={FloorplanDefaultCardSizes} />
  if (!plans.length) return null
  return (
    <RVLHorizontalList
      {...list}
      paddingHorizontal={SECTION_INSET}
      data={plans}
      renderItem={({ item, index }) => (
        <ProjectFlooplansCard
          testID={`floorplan${index}BT`}
          accessibilityLabel={mediaTypeTitle(MediaType.TwoDPlan)}
          ID={String(item.id)}
          thumbnail={item.thumbnail ?? ''}
          onMediaPress={() => open(item)}
        />
      )}
    />
  )
})
