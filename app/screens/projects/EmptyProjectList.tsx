import { StyleSheet, View, type ViewProps } from 'react-native'

import { images } from '@/assets/images'
import { IImage, NimoButton, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { Analytics } from '@/services/analytics/Analytics'
import { ProjectCreateEntryPointValues } from '@/services/analytics/analyticsEvents'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/** Invites the user to create their first project. Without an action it has no button. */
export function EmptyProjectList({
  onCreateProject,
  style,
  ...frame
}: ViewProps & { onCreateProject?: (entryPoint: string) => void }) {
  const colors = useThemedColors()
  const title = translate('project.create.firstProject.createFirst')
  return (
    <View {...frame} style={[styles.frame, { backgroundColor: colors.backgroundPaperPanel }, style]}>
      <VStack fullWidth gap={Style.spacing.medium.x8} style={styles.column}>
        <IImage source={images.createProject.src} style={styles.picture} />
        <TText category="h2" textAlign="center" color={colors.text}>
          {translate('project.create.firstProject.catchPhrase')}
        </TText>
        {onCreateProject && (
          <NimoButton
            {...testProp('createFirstProjectBT', title)}
            title={title}
            colors={colors}
            style={styles.button}
            onPress={() => {
              Analytics()?.track('project_creation', { origin: 'projects_list' })
              onCreateProject(ProjectCreateEntryPointValues.MyProjectsEmpty)
            }}
          />
        )}
      </VStack>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, padding: Style.spacing.medium.x8, alignItems: 'center', justifyContent: 'center' },
  column: { maxWidth: TABLET_MAX_WIDTH },
  picture: { width: '70%', aspectRatio: 0.77, flexShrink: 1, borderRadius: Style.borderRadius.x4 },
  button: { alignSelf: 'stretch' },
})
