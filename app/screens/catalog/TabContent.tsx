/*
 * Shows two lists of community products, the user's own above the public ones, inside a search and
 * with a button for creating content. Both lists come from one family in the catalog store, and
 * nothing but a placeholder or an error is drawn until it exists. Whether the user is signed in
 * and whether the planner is open decide what stands in the first place. The user's products are
 * also updated whenever the tab gets the focus.
 */
import { useFocusEffect } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { Column, NimoButton, PagePlaceholder, ScreenContainer, testProp, TText, useRefresher } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { CommunityContentProductsList } from './CommunityContentProductsList'
import { CommunitySearch } from './CommunitySearch'
import { CreateContentButton } from './CreateContentButton'
import { StillToCome } from './StillToCome'
import { useNeededOfCatalog } from './useNeededOfCatalog'
import { useSignInForContent } from './useSignInForContent'

/** What users made: first the user's own products, then everybody's. */
export const TabContent = observer(function TabContent({
  route: { params },
}: {
  /**
   * Both the parameters and the flag may be missing, which means that the tab is not in the
   * planner.
   */
  route: { params?: { plannerMode?: boolean } }
}) {
  const plannerMode = params?.plannerMode ?? false
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const { isAuthenticated } = useLoginCore()
  // An unknown connection counts as none here, so the family isn't requested before the connection
  // is confirmed.
  const isConnected = useIsConnected() === true
  const family = catalog.communityContentFamily
  const needed = useNeededOfCatalog(
    ({ needCommunityContentCount }) => isConnected && needCommunityContentCount,
    store => store.fetchCommunityContentFamily(),
  )
  // The list that can be pulled is drawn only when there is a family, so the optional call just
  // satisfies the types.
  const { refreshControl } = useRefresher(() => family?.refresh())
  // Loaded again, as products may have been made or edited elsewhere meanwhile.
  useFocusEffect(
    useCallback(() => {
      // Products without a count yet are skipped, as there is nothing loaded to update. The
      // callback is memoized because a new one at each drawing would run the effect again each
      // time; as it is, it runs on focus and when the sign-in or the family changes.
      if (isAuthenticated && family?.userProducts.nbHits !== undefined) void family.userProducts.actualize()
    }, [isAuthenticated, family]),
  )

  if (!family)
    return (
      <StillToCome {...needed}>
        <PagePlaceholder />
      </StillToCome>
    )
  // For a signed-in user, only a count of exactly 0 hides the own products: an undefined count
  // still draws their list. A signed-out user gets the sign-in block, but not in the planner,
  // where the public products then come first.
  return (
    <ScreenContainer name="catalogCommunityContentTab" style={{ backgroundColor: colors.backgroundPaperPanel }}>
      <CommunitySearch plannerMode={plannerMode}>
        <ScrollView
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          refreshControl={refreshControl}
          contentContainerStyle={styles.rows}
        >
          {isAuthenticated
            ? family.userProducts.nbHits !== 0 && (
                <CommunityContentProductsList category={family.userProducts} plannerMode={plannerMode} />
              )
            : !plannerMode && <SignInBlock />}
          <CommunityContentProductsList category={family.publicProducts} plannerMode={plannerMode} />
        </ScrollView>
      </CommunitySearch>
      <CreateContentButton plannerMode={plannerMode} />
    </ScreenContainer>
  )
})

/**
 * A component of its own, so that its sign-in hook runs only where the block is shown.
 */
function SignInBlock() {
  const colors = useThemedColors()
  const signIn = useSignInForContent()
  return (
    <Column gap={Style.spacing.small.x6} style={styles.signIn}>
      <NimoButton
        {...testProp('signInBT', translate('errors.notConnected.button'))}
        title={translate('errors.notConnected.button')}
        colors={colors}
        onPress={signIn}
        style={GlobalStyles.fullWidth}
      />
      <TText category="desc" textAlign="center" color={colors.text}>
        {translate('catalog.communityContent.needsLogin')}
      </TText>
    </Column>
  )
}

const styles = StyleSheet.create({
  rows: { gap: Style.spacing.small.x6, paddingBottom: 25 },
  signIn: { width: '100%', maxWidth: 500, alignSelf: 'center', padding: 15 },
})
