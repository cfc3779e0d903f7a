/*
 * Lists rooms or drafts as cards, grouped under the name of their level, and reports a pressed
 * card with its id and level. When a planner mode applies, it also asks the user to choose a room
 * and explains what for. The mode comes from the caller's task or from an open planner, and is
 * passed down to the levels, where it can disable cards.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import {
  AppInfo,
  NavigationBar,
  ProjectRoomCard,
  ScrollableScreenContainer,
  testProp,
  TText,
  useColumnsLayoutV2,
} from '@/components'
import { getLevelNameFromNumber } from '@/i18n/levels'
import { translate } from '@/i18n/translate'
import { KITCHEN } from '@/models/catalog/roomTypes'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import { Style, useThemedColors } from '@/theme'

/**
 * Used for the column calculation and for the gap in the styles. The two must agree, or the
 * computed card widths no longer fill the row as planned.
 */
const GAP = 4

interface RoomsProps {
  /**
   * The id is a room's id, or a draft's designIntentUUID if isRoomIntent is set. The caller has to
   * know which list it asked for.
   */
  onRoomPress: (id: string, levelIndex: number) => void
  /** Shows the user's and the collaborators' drafts in place of the rooms. */
  isRoomIntent?: boolean
}
interface ProjectRoomsScreenDetailsProps extends RoomsProps {
  title: string
  /**
   * While this is null, the title and any question are shown, with no levels beneath them.
   */
  currentProject: ProjectV2 | null
  goBack: () => void
  /** Only this level. */
  levelIndex?: number
  /** What the room is chosen for, if it isn't what the planner was opened for. */
  task?: PlannerMode
}

/** The rooms of a project by level. The planner also uses it to ask for a room. */
export const ProjectRoomsScreenDetails = observer(function ProjectRoomsScreenDetails({
  title,
  currentProject,
  goBack,
  levelIndex,
  task,
  ...rooms
}: ProjectRoomsScreenDetailsProps) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  const planner = usePlannerIfOpen()
  // Stays undefined outside the planner. Unless a task is given, the screen is then a plain list
  // without a question.
  const plannerMode = useObserved(() => planner?.plannerState.record.mode)
  const mode = task ?? plannerMode
  // Levels are carried as indices so that filtering doesn't renumber them. For three levels this
  // is [0, 1, 2], and a levelIndex of 1 leaves [1], which is still the right index for the
  // project's methods. The filter compares with undefined, so that level 0 can be asked for as
  // well.
  const levels = currentProject?.levels.map((_, index) => index) ?? []
  return (
    <ScrollableScreenContainer
      name="roomsListScreen"
      navBar={<NavigationBar title={title} goBack={goBack} transparent removeAccessoryMinSpaces />}
      maxWidth={900}
      contentMarginBottom={bottom + GAP}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View style={styles.levels}>
        {mode && (
          <View style={styles.question}>
            <TText category="h2" textAlign="center" color={colors.text}>
              {translate('roomSelector.title')}
            </TText>
            <TText category="normal" textAlign="center" color={colors.text}>
              {translate(mode === 'autofurnish' ? 'autoFurnish.roomSelector.title' : 'addProductToRoom.subtitle')}
            </TText>
          </View>
        )}
        {mode === 'autofurnish' && (
          <AppInfo>
            <TText category="normal" color={colors.text}>
              {translate('autoFurnish.notAvailable.info')}
            </TText>
          </AppInfo>
        )}
        {currentProject &&
          levels
            .filter(index => levelIndex === undefined || index === levelIndex)
            .map(index => <Level key={index} {...rooms} project={currentProject} index={index} mode={mode} />)}
      </View>
    </ScrollableScreenContainer>
  )
})

/**
 * A level without rooms still shows its heading. In 'autofurnish' mode kitchens stay visible but
 * can't be pressed; typeID is a string, hence the conversion of KITCHEN before the comparison.
 */
const Level = observer(function Level({
  project,
  index,
  onRoomPress,
  isRoomIntent = false,
  mode,
}: RoomsProps & { project: ProjectV2; index: number; mode: PlannerMode | undefined }) {
  const colors = useThemedColors()
  const user = useUserStore()
  const { cardStyle, onLayout } = useColumnsLayoutV2({
    key: 'roomsGrid',
    columnGap: GAP,
    numColumnsPerTarget: { tabletLandscape: 5, tabletPortrait: 3, portrait: 2, landscape: 2 },
  })
  // Gives both sources one shape, with `key` as the card's id and so as the id that onRoomPress
  // receives. A spread copies own enumerable properties only, so name, typeID and displayAreaFloor
  // must be such properties on both kinds. displayAreaFloor is later called as a plain function
  // and can't rely on `this`.
  const rooms = isRoomIntent
    ? project.getRoomIntentsFromIndex(index).map(intent => ({ ...intent, key: intent.designIntentUUID }))
    : project.getRealRoomsFromIndex(index).map(room => ({ ...room, key: room.id }))
  return (
    <View style={styles.level}>
      <TText category="h3" accessibilityRole="header" color={colors.text}>
        {getLevelNameFromNumber(project.signedLevelIndexFromIndex(index) ?? 0)}
      </TText>
      <View onLayout={onLayout} style={styles.rooms}>
        {rooms.map(({ key, name, typeID, displayAreaFloor }, place) => (
          <ProjectRoomCard
            {...testProp(`projectRoom${place}BT`, name)}
            key={key}
            id={key}
            levelIndex={index}
            name={name}
            typeID={typeID}
            surfaceText={displayAreaFloor(user.isMetric)}
            onRoomPress={onRoomPress}
            disabled={mode === 'autofurnish' && typeID === String(KITCHEN)}
            colors={colors}
            style={cardStyle}
          />
        ))}
      </View>
    </View>
  )
})

/**
 * Spacing between the blocks grows outwards: small steps within a question or a level, a medium
 * one between levels.
 */
const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  levels: { gap: medium.x16 },
  question: { gap: small.x4 },
  level: { gap: small.x6 },
  rooms: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
})
