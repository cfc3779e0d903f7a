/*
 * Shows a bar with one button while somebody else's room is open. Pressing it takes the picture's
 * id, thumbnail and room type from the planner's inputs and restarts the planner with them, unless
 * the room is a kitchen. The button is blocked while a save is pending.
 */
import { ContentBottomBar, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { KITCHEN } from '@/models/catalog/roomTypes'
import { entryToFurnishLike, sayNoKitchens } from '@/plannerHost/furnishLike'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { useShadow, useThemedColors } from '@/theme'

import { studioVisitOf } from '../studio/StudioVisit'

/** Shown over somebody else's room, opened from a picture: offers to furnish a room of the user's own like it. */
export function RoomImageToolbar() {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  const planner = usePlannerServices()
  const { isReady, mode, savePending } = usePlannerState()
  // During a studio visit the mode is another one, so the mode before the visit decides and the
  // bar stays; isReady counts only in 'roomImage' itself.
  const isVisit = mode === 'roomImage' ? isReady : studioVisitOf(planner).modeBefore === 'roomImage'
  if (!isVisit) return null

  function furnishLikeThis() {
    const { roomType, autoFurnishMediaID, autoFurnishMediaThumbnail } = planner.plannerInputs
    // Kitchens are turned away before the restart, so the room on view stays open.
    if (roomType === KITCHEN) return sayNoKitchens()
    const picture = { autoFurnishMediaID, autoFurnishMediaThumbnail }
    planner.restartPlannerWithParams(entryToFurnishLike(picture, roomType))
  }
  return (
    <ContentBottomBar
      absolute={false}
      leftComponent={
        <NimoButton
          {...testProp('useAsTemplateBT', translate('userRoom.startWith'))}
          title={translate('userRoom.startWith')}
          disabled={savePending}
          isLoading={savePending}
          colors={colors}
          onPress={furnishLikeThis}
        />
      }
      style={[shadow, { backgroundColor: colors.backgroundSelector }]}
    />
  )
}
