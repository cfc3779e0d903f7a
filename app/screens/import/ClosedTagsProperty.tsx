/*
 * Renders one step of the import for either colours or materials, depending on kind. The chosen
 * tags come from the caller and the full lists from useClosedTags, and the two groups of chips are
 * worked out from both on each render. A press only calls toggle; the tag moves to the other group
 * when the caller passes a changed selection.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'

import { ListError, NimoButton, Spinner, testProp, TText } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import type { Tag } from '@/services/api/types'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { ClosedTagChip } from './ClosedTagChip'
import { PropertyStep } from './PropertyStep'
import { useClosedTags } from './useClosedTags'

interface Props {
  name: string
  step: number
  title: TextKey
  /** Title above the chosen tags. */
  heading: TextKey
  /**
   * Picks the list within the loaded tags, so it has to fit the tags in selected and the action in
   * toggle.
   */
  kind: 'colors' | 'materials'
  selected: readonly Tag[]
  toggle: (tag: Tag) => void
  onBack: () => void
  /**
   * Reachable only with a tag selected: the last one can be removed here, but the button is then
   * disabled until another is chosen.
   */
  onContinue: () => void
}

/** Asks for colours or materials, of which at least one must stay chosen. */
export const ClosedTagsProperty = observer(function ClosedTagsProperty(props: Props) {
  const { name, step, title, heading, kind, selected, toggle, onBack, onContinue } = props
  const colors = useThemedColors()
  // A failure replaces both groups of chips with the retry view, while the step's buttons stay
  // usable.
  const { tags, hasFailed, retry } = useClosedTags()
  // Tags are matched by id, so the selected ones needn't be the same objects as the loaded ones.
  // The filter makes a new array, which keeps the sort from reordering the loaded list. Names are
  // compared by character code, so 'Z' comes before 'a'. Until the tags arrive the result is empty
  // and the spinner shows.
  const others = (tags?.[kind] ?? [])
    .filter(({ id }) => !selected.some(tag => tag.id === id))
    .sort((a, b) => (a.name < b.name ? -1 : a.name > b.name ? 1 : 0))
  return (
    <PropertyStep
      name={name}
      step={step}
      title={title}
      buttons={
        <>
          <NimoButton
            {...testProp('backBT')}
            title={translate('common.back')}
            variant="outlined"
            headIcon="chevronLeft"
            colors={colors}
            onPress={onBack}
          />
          <NimoButton
            {...testProp('continueBT')}
            title={translate('common.continue')}
            tailIcon="chevronRight"
            flex
            disabled={!selected.length}
            colors={colors}
            onPress={onContinue}
          />
        </>
      }
    >
      {hasFailed ? (
        <ListError retry={retry} />
      ) : (
        <ScrollView contentContainerStyle={styles.content}>
          <TText category="h2" color={colors.text}>
            {translate(heading)}
          </TText>
          <View {...testProp('selectedTags')} style={styles.chips}>
            {selected.map(tag => (
              <ClosedTagChip key={tag.id} closedTag={tag} variant="remove" onToggle={toggle} />
            ))}
          </View>
          <TText category="h2" color={colors.text}>
            {translate('catalog.othersKey')}
          </TText>
          {!tags && <Spinner />}
          <View {...testProp('otherTags')} style={styles.chips}>
            {others.map(tag => (
              <ClosedTagChip key={tag.id} closedTag={tag} variant="add" onToggle={toggle} />
            ))}
          </View>
        </ScrollView>
      )}
    </PropertyStep>
  )
})

const styles = StyleSheet.create({
  content: {
    gap: Style.spacing.medium.x8,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    padding: Style.spacing.medium.x8,
  },
  chips: { ...GlobalStyles.fullWidth, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
