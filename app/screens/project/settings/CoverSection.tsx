/*
 * Shows the project's cover as one pressable picture with a label across it. `canSelectCover`
 * decides the label, the test id and the action together: either the selection screen opens at
 * once, or a new cover is prepared after a check of the connection. The picture comes from the
 * caller, while everything else is read from the observed project.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { PPressable, testProp, TText } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { ProjectImage } from '@/screens/projects/ProjectImage'
import { Analytics } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'
import { GlobalStyles, MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

import { openCoverGeneration } from '../cover/openCoverGeneration'

const screen_name = 'parameters_project_page'

/** The cover. A press opens the pictures that can replace it or, if there are none, draws a new one. */
export const CoverSection = observer(function CoverSection({
  project,
  cover,
}: {
  project: ProjectV2
  /**
   * Given by the settings hook, which prefers `thumbnailActiveCoverURL` to `thumbnailURL`.
   */
  cover: string | null
}) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const notif = useNotif()
  const colors = useThemedColors()
  const { canSelectCover } = project

  const choose = () => {
    Analytics()?.track('change_cover', { screen_name })
    navigation.navigate('projectParametersCoverSelection', { projectID: project.id })
  }
  const draw = async () => {
    // Any answer but true counts as offline. The user is then notified, and neither the event nor
    // the generation starts.
    if ((await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
    Analytics()?.track('generate_cover', { screen_name })
    // What `openCoverGeneration` hands to the callback becomes the parameters of the next route
    // unchanged.
    await openCoverGeneration(project, thumbnail => navigation.navigate('projectGenerateThumbnail', thumbnail))
  }
  const label = translate(
    canSelectCover ? 'project.parameters.edit.changeCover' : 'project.parameters.edit.updateCover',
  )
  // While the project is fetching, the press is disabled for both actions.
  return (
    <View style={styles.section}>
      <TText category="h3" color={colors.text}>
        {translate('project.parameters.edit.coverImage')}
      </TText>
      <PPressable
        {...testProp(canSelectCover ? 'changeCoverBT' : 'generateThumbnailBT', label)}
        disabled={project.isFetching}
        onPress={canSelectCover ? choose : () => void draw()}
        style={[styles.cover, { borderColor: colors.border }]}
      >
        <ProjectImage uri={cover} colors={colors} style={GlobalStyles.full} />
        <View style={styles.band}>
          <TText category="desc" textAlign="center" color={WhiteColor} style={styles.label}>
            {label}
          </TText>
        </View>
      </PPressable>
    </View>
  )
})

/**
 * The height follows from the width: 360 wide gives 120 high. The band has no offsets of its own,
 * so the centring of `cover` places it. It is about 198 wide on a cover of 300 and stops growing
 * at 250, which a cover of about 380 reaches. `overflow` cuts the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  section: { gap: Style.spacing.small.x4 },
  cover: {
    width: '100%',
    aspectRatio: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
    overflow: 'hidden',
  },
  band: {
    position: 'absolute',
    width: '66%',
    maxWidth: 250,
    padding: 10,
    borderRadius: Style.borderRadius.x2,
    backgroundColor: MainColor,
  },
  label: { fontWeight: '500' },
})
