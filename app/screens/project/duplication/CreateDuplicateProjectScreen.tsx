/*
 * Shows a form with one field, the name of the copy, between a title bar and a bar with the button
 * that starts the copying. The name, the busy state and the copying itself live in useDuplication;
 * the screen adds the check whether this user may copy the project. If not, an error is shown
 * whose button leads back.
 */
import { type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import {
  NimoAppIconButton,
  NimoButton,
  Row,
  SafeContainer,
  ScrollableScreenContainer,
  testProp,
  TextInput,
  TText,
} from '@/components'
import { translate } from '@/i18n/translate'
import { LONGEST_PROJECT_NAME } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { replacedText } from '@/platform/replacedText'
import { handleError } from '@/services/api/handleError'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { useOpenedProject } from '../useOpenedProject'
import { useDuplication } from './useDuplication'

/** Makes a copy of a project, under a name that the user chooses, and opens it. */
export const CreateDuplicateProjectScreen = observer(function CreateDuplicateProjectScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'createDuplicateProject'>
}) {
  const { goBack } = useNavigation()
  const colors = useThemedColors()
  // While the project is null, the field is empty and the button is disabled.
  const { project, role } = useOpenedProject(params.projectId)
  // Until the user types, the name is derived from the project's, so it appears by itself once the
  // project is there.
  const { name, setName, isBusy, duplicate } = useDuplication(project)

  // A private project is closed to everyone but its owner. Without a project this is false, so no
  // error appears during loading.
  const isProtected = project !== null && project.private && role !== 'owner'
  // As an effect with these dependencies, the error is raised once when the protection becomes
  // known, and not again with each letter typed into the field.
  useEffect(() => {
    if (isProtected)
      handleError({
        title: translate('projectScreen.private.title'),
        message: translate('projectScreen.private.msg'),
        onPress: goBack,
      })
  }, [isProtected, goBack])

  // Shared by the bars at the top and the bottom, so they keep the same colour and shadow.
  const bar = [styles.bar, { backgroundColor: colors.backgroundSelector }]
  // The button and the keyboard's submit key both call duplicate, which returns at once while an
  // earlier call is running, so a double press makes one copy.
  return (
    <ScrollableScreenContainer
      name="duplicateProjectScreen"
      navBar={
        <SafeContainer edges={top} style={bar}>
          <Row gap={Style.spacing.small.x4}>
            <NimoAppIconButton
              {...testProp('closeDuplicateBT', translate('common.close'))}
              icon="close"
              colors={colors}
              onPress={goBack}
            />
            <TText category="h3" accessibilityRole="header" color={colors.text} style={GlobalStyles.flex}>
              {translate('duplicateProject.title')}
            </TText>
          </Row>
        </SafeContainer>
      }
      bottomBar={
        <SafeContainer edges={bottom} style={bar}>
          <NimoButton
            {...testProp('validateDuplicateBT', translate('button.validate'))}
            title={translate('button.validate')}
            disabled={!project || isProtected}
            isLoading={isBusy}
            colors={colors}
            onPress={() => void duplicate()}
          />
        </SafeContainer>
      }
      centerContent={false}
      contentStyle={styles.content}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View>
        <TextInput
          testID="duplicateNameInput"
          title={translate('common.name')}
          placeholder={translate('catalog.communityContent.editProduct.namePlaceholder')}
          value={name}
          onChangeText={setName}
          maxLength={LONGEST_PROJECT_NAME}
          {...replacedText}
          autoCapitalize="sentences"
          textContentType="name"
          returnKeyType="next"
          onSubmitEditing={() => void duplicate()}
        />
      </View>
    </ScrollableScreenContainer>
  )
})

/**
 * Each bar keeps clear of its own end of the screen and of both sides, where a display held
 * sideways can have insets. The arrays stand outside the component so that they stay the same
 * between renders.
 */
const top = ['top', 'left', 'right'] as const
const bottom = ['left', 'bottom', 'right'] as const
/**
 * The zIndex lifts the bars over the content, which would otherwise be drawn over the shadow of
 * the upper one.
 */
const styles = StyleSheet.create({
  bar: { padding: Style.spacing.small.x4, boxShadow: '0 0 6px rgba(0, 0, 0, 0.15)', zIndex: 1 },
  content: { paddingTop: Style.spacing.medium.x8 },
})
