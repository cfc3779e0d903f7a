import { useNavigation } from '@react-navigation/core'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { NimoSearchBar, type NimoSearchBarProps } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { onBack } from '@/platform/back'
import { GlobalStyles, TABLET_MAX_WIDTH, TransparentColor } from '@/theme'

import { SearchDimming } from './SearchDimming'

interface Props {
  field: NimoSearchBarProps
  /** Drawn below the field while the user searches. It calls `close` when something was chosen. */
  panel: ((close: () => void) => ReactNode) | false
  /** The page below the field. */
  children: ReactNode
}

/** A search field over a page, which is dimmed while the user searches. */
export function SearchOverPage({ field, panel, children }: Props) {
  const { input, isOpen, open, close } = useOpenField()
  const hasPanel = isOpen && panel !== false
  return (
    <View style={GlobalStyles.flex}>
      <View style={styles.bar}>
        <View>
          <NimoSearchBar
            {...field}
            searchInputRef={input}
            onFocus={open}
            onSubmitEditing={event => {
              close()
              field.onSubmitEditing?.(event)
            }}
            focusedStyle={{ borderColor: TransparentColor }}
            style={hasPanel && styles.joined}
          />
          {hasPanel && panel(close)}
          <KeptClear />
        </View>
      </View>
      <View style={GlobalStyles.flex}>
        {/* Whoever leaves the field with the Tab key goes on in the page. */}
        <View onFocus={close} style={GlobalStyles.flex}>
          {children}
        </View>
        <SearchDimming isOn={isOpen} onPress={close} />
      </View>
    </View>
  )
}

/**
 * Whether the user is searching. That differs from the field's focus, which a browser removes when a suggestion is
 * pressed, and a phone when the suggestions are scrolled.
 */
function useOpenField() {
  const navigation = useNavigation()
  const input = useRef<TextInput>(null)
  const [isOpen, setOpen] = useState(false)
  const close = () => {
    input.current?.blur()
    setOpen(false)
  }
  useEffect(() => navigation.addListener('blur', () => setOpen(false)), [navigation])
  useEffect(() => {
    if (!isOpen) return
    return onBack(() => {
      close()
      return true
    })
  }, [isOpen])
  return { input, isOpen, open: () => setOpen(true), close }
}

const styles = StyleSheet.create({
  // Drawn above the dimmed page.
  bar: {
    zIndex: 1,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH + 30,
    alignSelf: 'center',
    paddingHorizontal: 15,
    marginVertical: 12,
  },
  joined: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
})
