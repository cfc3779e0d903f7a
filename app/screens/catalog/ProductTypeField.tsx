/*
 * A text field that suggests product types whose names begin with the typed text, and reports the
 * pressed one to the parent. The selected type belongs to the parent; only the text being typed is
 * kept here. Focus starts a search with the selected name, typing continues it, and blur drops the
 * text, so that the field shows the selected name again. Text that was typed but not chosen is
 * thus lost.
 */
import { useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'

import { PPressable, testProp, TextInput, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ClosedTagModel } from '@/models/catalog/catalogRecords'
import { Style, useThemedColors } from '@/theme'

import { folded } from './brandsNamed'

interface Props {
  /**
   * Suggestions keep this order, so when there are too many matches, the earlier types win.
   */
  types: readonly ClosedTagModel[]
  selected: ClosedTagModel | undefined
  onSelect: (type: ClosedTagModel) => void
  /** Called when suggestions appear or go, as they need the space below. */
  onSearch: (isSearching: boolean) => void
}
/**
 * With 20 matches, the first five are shown and the user has to type on to reach the others.
 */
const MOST_SHOWN = 5

/** Finds a type of product by the beginning of its name. Only suggested types can be chosen. */
export function ProductTypeField({ types, selected, onSelect, onSearch }: Props) {
  const colors = useThemedColors()
  /** The typed text; undefined while nobody types. */
  const [text, setText] = useState<string>()
  // Undefined while nobody types, and empty for an empty field; both hide the suggestions. Names
  // are folded in the same way before they are compared.
  const beginning = text && folded(text.trim())
  // Without this check, an empty beginning would match each type, as every string starts with the
  // empty one.
  const found = beginning ? types.filter(({ name }) => folded(name).startsWith(beginning)).slice(0, MOST_SHOWN) : []

  // Changes the text and tells the parent in one step, so the two don't drift apart. A call
  // without an argument ends the search. Text made of blanks counts as no search.
  const search = (next?: string) => {
    setText(next)
    onSearch(Boolean(next?.trim()))
  }
  return (
    <View>
      <TextInput
        {...testProp('productCategoryInput', translate('search.filters.category'))}
        title={translate('search.filters.category')}
        placeholder={translate('catalog.communityContent.editProduct.categoryFieldPlaceholder')}
        value={text ?? selected?.name ?? ''}
        onFocus={() => search(selected?.name ?? '')}
        onChangeText={search}
        onBlur={() => search()}
      />
      {beginning && (
        <View
          // In a browser, the press would take the focus from the field, and remove the suggestion before it is chosen.
          {...{ onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault() }}
          style={[styles.found, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }]}
        >
          {found.map((type, index) => (
            <PPressable
              key={type.id}
              {...testProp(`categoryResult${index}BT`, type.name)}
              activeOpacity={0.6}
              scaleTo={1}
              onPress={() => {
                // The selection is reported before the keyboard goes: dismissing it takes the
                // focus from the field, whose blur then clears the text and ends the search.
                onSelect(type)
                Keyboard.dismiss()
              }}
              style={[styles.row, type.id === selected?.id && { backgroundColor: colors.paper }]}
            >
              <TText category="normal" color={colors.text}>
                <TText category="normal" color={colors.text} style={styles.match}>
                  {type.name.slice(0, beginning.length)}
                </TText>
                {type.name.slice(beginning.length)}
              </TText>
            </PPressable>
          ))}
          {!found.length && (
            <TText category="normal" color={colors.text} style={styles.row}>
              {translate('search.nomatch')}
            </TText>
          )}
        </View>
      )}
    </View>
  )
}

/**
 * Five rows at their minimum height of 44 take 220, which fits into the `maxHeight` of 250.
 */
const styles = StyleSheet.create({
  found: {
    maxHeight: 250,
    marginTop: Style.spacing.small.x2,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
    overflow: 'hidden',
  },
  row: { minHeight: 44, paddingHorizontal: 12, paddingVertical: 12 },
  match: { fontWeight: '700' },
})
