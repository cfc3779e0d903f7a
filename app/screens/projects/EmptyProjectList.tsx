/*
 * Fills the place of an empty project list with a picture, a phrase and, if the caller can create
 * a project, a button. The picture takes the height that is left over, up to a limit worked out
 * from the window's width. A press is recorded and then handed to the caller with its entry point;
 * nothing is created here.
 */
import { ScrollView, type ScrollViewProps, StyleSheet, useWindowDimensions } from 'react-native'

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
}: ScrollViewProps & { onCreateProject?: (entryPoint: string) => void }) {
  const colors = useThemedColors()
  const { width } = useWindowDimensions()
  // In a low window the picture is smaller, so that the button is in sight.
  const maxHeight = PICTURE * Math.min(TABLET_MAX_WIDTH, width - 2 * PADDING)
  const title = translate('project.create.firstProject.createFirst')
  return (
    <ScrollView
      {...frame}
      style={[{ backgroundColor: colors.backgroundPaperPanel }, style]}
      contentContainerStyle={styles.content}
    >
      <VStack fullWidth gap={PADDING} style={styles.column}>
        <IImage source={images.createProject.src} style={[styles.picture, { maxHeight }]} />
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
              // Without an analytics service the event is skipped, and the caller is still told of
              // the press.
              Analytics()?.track('project_creation', { origin: 'projects_list' })
              onCreateProject(ProjectCreateEntryPointValues.MyProjectsEmpty)
            }}
          />
        )}
      </VStack>
    </ScrollView>
  )
}

/**
 * This stands on both sides of the column, so maxHeight takes it off the window's width twice; the
 * two must change together.
 */
const PADDING = Style.spacing.medium.x8
/** Height of the whole picture, by the width of the column. */
const PICTURE = 0.7 / 0.77

/**
 * The picture starts from a height of 70 and grows up to maxHeight. In a column 330 wide it is 231
 * wide and at most 330 * 0.7 / 0.77 = 300 high, which keeps its ratio of 0.77.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: PADDING, alignItems: 'center' },
  column: { flexGrow: 1, justifyContent: 'center', maxWidth: TABLET_MAX_WIDTH },
  picture: { width: '70%', flexGrow: 1, flexBasis: 70, borderRadius: Style.borderRadius.x4 },
  button: { alignSelf: 'stretch' },
})
