/*
 * Shows a sheet with up to three ways to begin a project: from a shape, from an uploaded floor
 * plan or from a scan. Each way is drawn by `Way`, and its press goes through `opener`, which
 * replaces the sheet with the chosen screen. The scan isn't opened directly but as the initial
 * route of `plannerContext`, in edit mode.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { BottomOrDialog, Icon, type IconName, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import { Style, useThemedColors } from '@/theme'

/**
 * Read once at load; on devices that can't scan, the third way is left out rather than shown
 * disabled.
 */
const canScan = RoomPlanConfigurationService.isRoomPlanAvailable()

/** The ways to begin a project. */
export function CreateProjectFrom({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  // This screen closes first, so that Back leads from the next one to the screen below.
  const opener = (open: () => void) => () => {
    // In the reverse order, `goBack` could take away the screen just opened instead of this sheet.
    navigation.goBack()
    open()
  }
  // `useThemedColors` is a hook although it is called among the props, so no conditional return
  // may be put before this one.
  return (
    <BottomOrDialog
      title={translate('project.create.drawer.startProject')}
      goBack={() => navigation.goBack()}
      colors={useThemedColors()}
      content={
        <View style={styles.ways}>
          <Way
            id="createFromShape"
            icon="floorPlan"
            title={translate('project.create.drawer.createBasic')}
            description={translate('project.create.drawer.createBasic2')}
            onPress={opener(() => navigation.navigate('createRoom'))}
          />
          <Way
            id="createFromFloorplan"
            icon="upload"
            title={translate('project.create.drawer.uploadPlan')}
            description={translate('project.create.drawer.uploadPlan2')}
            onPress={opener(() => navigation.navigate('uploadFloorPlan'))}
          />
          {canScan && (
            <Way
              id="createFromScan"
              icon="scanRoom"
              title={translate('project.create.drawer.scanLidar')}
              description={translate('project.create.drawer.scanLidar2')}
              onPress={opener(() =>
                navigation.navigate('plannerContext', { initialRouteName: 'roomScanFlow', mode: 'edit' }),
              )}
            />
          )}
        </View>
      }
    />
  )
}

/**
 * `title` and `description` come already translated; `id` serves only as the test id.
 */
interface WayProps {
  id: string
  icon: IconName
  title: string
  description: string
  onPress: () => void
}

/**
 * One pressable card: icon tile, two lines of text and a chevron. It knows nothing of navigation,
 * so closing the sheet first is up to the `onPress` it is given.
 */
function Way({ id, icon, title, description, onPress }: WayProps) {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp(id)}
      onPress={onPress}
      style={[styles.way, { backgroundColor: colors.backgroundSelector, borderColor: colors.border }]}
    >
      <View style={[styles.tile, { backgroundColor: colors.primaryLight, borderColor: colors.grey100 }]}>
        <Icon name={icon} size={30} color={colors.textInToggleButtonGroup} />
      </View>
      <View style={styles.texts}>
        <TText category="h3" color={colors.text} style={styles.title}>
          {title}
        </TText>
        <TText category="normal" color={colors.text} style={styles.description}>
          {description}
        </TText>
      </View>
      <Icon name="chevronRight" size={16} color={colors.text} />
    </PPressable>
  )
}

/**
 * Taken out once, as the gaps and paddings below all come from the small spacing scale.
 */
const { small } = Style.spacing
/**
 * The tile has a fixed size, so the texts of all ways start at the same place. `flex: 1` on the
 * texts takes up the remaining width, which keeps the chevron at the right edge and makes long
 * descriptions wrap instead of pushing it out.
 */
const styles = StyleSheet.create({
  ways: { width: '100%', gap: small.x4 },
  way: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x6,
    padding: small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x1,
  },
  tile: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x1,
  },
  texts: { flex: 1, gap: small.x2 },
  title: { fontWeight: '700' },
  description: { fontSize: 14 },
})
