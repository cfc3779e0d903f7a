/*
 * Shows the properties gathered in the shared model, where tags can still be removed and privacy
 * switched before the upload. The upload button only navigates to the progress screen, and stays
 * disabled until completeUploadModel has a value. The left button goes back one step at first, but
 * leaves the whole import once the user has been away from this screen.
 */
import { type NavigationProp, useFocusEffect } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IImage, NimoButton, testProp, TText } from '@/components'
import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { translate } from '@/i18n/translate'
import { onAttention } from '@/platform/attention'
import type { Tag } from '@/services/api/types'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { ClosedTagChip } from './ClosedTagChip'
import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'
import { StepButtons } from './PropertyStep'
import type { ImportRoutes } from './importRoutes'

interface Props {
  navigation: NavigationProp<ImportRoutes>
}

/** All that was said about the model, before it is uploaded. */
export const GeometryEditorPropertiesReview = observer(function GeometryEditorPropertiesReview({ navigation }: Props) {
  const colors = useThemedColors()
  const { top } = useSafeAreaInsets()
  const model = useGeometryEditorModel()
  const hasLeft = useHasLeft(navigation)
  // Runs on each focus, so also on a return from the upload progress, and puts the model back into
  // this state. The stable callback matters: a new function on each render would make the effect
  // run again every time.
  useFocusEffect(useCallback(() => model.setState('screenshotting'), [model]))
  // Read during render inside the observer, so a tag removed by a chip or a changed name redraws
  // the screen.
  const { preview, name, description, selectedType, selectedColors, selectedMaterials } = model

  // An empty description is turned into false before the check. The bare empty string would
  // otherwise be left as a child of the content, outside a text element.
  return (
    <View
      {...testProp('geometryEditorReviewScreen')}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + Style.spacing.medium.x8 }]}>
        <IImage source={preview} size={200} style={styles.preview} />
        <TText category="h2" textAlign="center" color={colors.text}>
          {name}
        </TText>
        {Boolean(description) && (
          <TText category="h3" textAlign="center" color={colors.grey500}>
            {description}
          </TText>
        )}
        <TText category="h3" color={colors.text}>{`(${selectedType?.name ?? ''})`}</TText>
        <View {...testProp('selectedTags')} style={styles.chips}>
          <Chips tags={selectedColors} toggle={model.toggleColor} onLast={() => navigation.goBack()} />
          <Chips tags={selectedMaterials} toggle={model.toggleMaterial} onLast={() => navigation.goBack()} />
        </View>
        <SettingToggleItem
          testTextProp="confidentialityToggle"
          text={translate('catalog.communityContent.editProduct.privateContent')}
          secondaryText={translate('catalog.communityContent.editProduct.privateContentDescription')}
          value={model.isPrivate}
          toggle={model.toggleIsPrivate}
        />
      </ScrollView>
      <StepButtons>
        <NimoButton
          {...testProp(hasLeft ? 'cancelBT' : 'backBT')}
          title={translate(hasLeft ? 'common.cancel' : 'common.back')}
          headIcon={hasLeft ? undefined : 'chevronLeft'}
          variant="outlined"
          colors={colors}
          onPress={() => (hasLeft ? navigation.getParent()?.goBack() : navigation.goBack())}
        />
        <NimoButton
          {...testProp('importBT')}
          title={translate('geometryEditor.upload')}
          flex
          disabled={!model.completeUploadModel}
          colors={colors}
          onPress={() => navigation.navigate('geometryEditorUploadProgress')}
        />
      </StepButtons>
    </View>
  )
})

interface ChipsProps {
  /**
   * Tags of a single kind. Colours and materials are passed to separate instances, so one of each
   * has to stay.
   */
  tags: readonly Tag[]
  toggle: (tag: Tag) => void
  /** Called instead when only one tag of the kind is left, as one must stay. */
  onLast: () => void
}
/**
 * With two colours, the first press removes one. The remaining chip then has tags.length of 1, and
 * its press calls onLast, which here goes back to the previous screen and leaves the tag selected.
 */
const Chips = ({ tags, toggle, onLast }: ChipsProps) =>
  tags.map(tag => (
    <ClosedTagChip key={tag.id} closedTag={tag} variant="remove" onToggle={tags.length > 1 ? toggle : onLast} />
  ))

/** Whether the user has been on another screen meanwhile: then they are offered to leave the import. */
function useHasLeft(navigation: Props['navigation']): boolean {
  // Never set back to false, so the offer to leave remains for as long as this screen stays
  // mounted.
  const [hasLeft, setHasLeft] = useState(false)
  useEffect(() => {
    const leave = () => setHasLeft(true)
    // Two sources are needed: blur reports another screen gaining focus within the app, for
    // instance the upload progress, while onAttention reports the app going to the background,
    // during which the screen keeps its navigation focus.
    const ends = [
      navigation.addListener('blur', leave),
      onAttention(attention => attention === 'background' && leave()),
    ]
    // Both registrations return a function that ends them, so one loop removes both when the
    // screen unmounts or navigation changes.
    return () => ends.forEach(end => end())
  }, [navigation])
  return hasLeft
}

/**
 * With flexGrow, content shorter than the screen fills it and is centred, while longer content
 * grows past it and scrolls.
 */
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: Style.spacing.medium.x8,
    padding: Style.spacing.medium.x8,
  },
  preview: { borderRadius: 8, overflow: 'hidden' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
})
