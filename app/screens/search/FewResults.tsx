/*
 * Draws the two messages for a search that found little or nothing. `FewResults` always offers to
 * search the community, while `NoResult` does so only if it is given a callback and also has a
 * retry button. Neither searches by itself: the presses go straight to the caller's functions.
 */
import { StyleSheet } from 'react-native'

import { NimoButton, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/** Shown below a short list of results. */
export function FewResults({ searchCommunity }: { searchCommunity: () => void }) {
  const colors = useThemedColors()
  return (
    <VStack gap={Style.spacing.medium.x8} fullWidth style={styles.footer}>
      <TText category="normal" textAlign="center" color={colors.text}>
        {translate('search.fewResultsSuggestCommunity')}
      </TText>
      <NimoButton
        {...testProp('searchRetryBT', translate('search.searchFromCommunity'))}
        title={translate('search.searchFromCommunity')}
        colors={colors}
        onPress={searchCommunity}
        style={styles.button}
      />
    </VStack>
  )
}

interface NoResultProps {
  /** Searches for the same among users' products; false where there can be none. */
  searchCommunity: (() => void) | false
  /**
   * Called by the button with the retry title. What is searched next is up to the caller, as
   * nothing is repeated here.
   */
  editSearch: () => void
}
/**
 * When `searchCommunity` is false, its text and its button disappear together and the retry button
 * is the only one left.
 */
export function NoResult({ searchCommunity, editSearch }: NoResultProps) {
  const colors = useThemedColors()
  // Takes `flex`, unlike `FewResults`, because it stands in for the list instead of following it.
  return (
    <VStack flex gap={Style.spacing.medium.x8} fullWidth style={styles.nothing}>
      <TText category="h2" textAlign="center" color={colors.text}>
        {translate('search.noResult')}
      </TText>
      {searchCommunity && (
        <>
          <TText category="normal" textAlign="center" color={colors.text}>
            {translate('search.noResultSuggestCommunity')}
          </TText>
          <NimoButton
            {...testProp('searchFromCommunityBT', translate('search.searchFromCommunity'))}
            title={translate('search.searchFromCommunity')}
            colors={colors}
            onPress={searchCommunity}
            style={styles.button}
          />
        </>
      )}
      <NimoButton
        {...testProp('searchRetryBT', translate('search.retry'))}
        title={translate('search.retry')}
        variant="outlined"
        colors={colors}
        onPress={editSearch}
        style={styles.button}
      />
    </VStack>
  )
}

/**
 * The maximum width with `alignSelf` keeps the block a centred column on wide windows; the buttons
 * fill that column, not the window.
 */
const styles = StyleSheet.create({
  footer: { alignSelf: 'center', maxWidth: TABLET_MAX_WIDTH, padding: 24 },
  nothing: { alignSelf: 'center', maxWidth: TABLET_MAX_WIDTH, padding: 24 },
  button: { width: '100%' },
})
