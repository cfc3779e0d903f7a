/*
 * Shows product categories to choose from, in one of two shapes. If the route brings `categories`,
 * they form a single block; otherwise the families from useCategoryChooser are drawn, each with a
 * title over its own categories. The same params decide the frame: the navigation bar, its buttons
 * and the floating search button depend on where the chooser is opened. Choices and searches go to
 * handlers from useCategoryChooser.
 */
import { useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { FloatingActionButton, NavigationBar, ScreenContainer, testProp } from '@/components'
import { FLOATING_BUTTON_SPACE } from '@/components/buttons/FloatingActionButton'
import { translate } from '@/i18n/translate'
import type { Categories } from '@/navigation/catalogRoutes'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { useIsConnected } from '@/services/reachability'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { FamilyTitle } from './FamilyTitle'
import { PlannerFamilyCategories } from './PlannerFamilyCategories'
import { StillToCome } from './StillToCome'
import { useCategoryChooser } from './useCategoryChooser'

/** Building parts, decoration or materials by their families: in a tab, over the planner, or one level down. */
export const CategoryChooser = observer(function CategoryChooser({
  route: { params = {} },
}: {
  /**
   * The route may come without params. They then default to an empty object, all flags are
   * undefined, and the page behaves as one in the browser: isInBrowser is true.
   */
  route: { params?: Categories }
}) {
  const { productType, categories, title, embedded, inTab, isReplace, plannerMode } = params
  const colors = useThemedColors()
  const navigation = useNavigation()
  // May give nothing, hence the optional access below; the bar then gets no close function.
  const planner = usePlannerIfOpen()
  const { bottom } = useSafeAreaInsets()
  const isConnected = useIsConnected()
  const { families, needed, openCategory, openSearch } = useCategoryChooser(params)
  // Neither in a tab nor over the planner. Such a page has a back button at all times, while one
  // over the planner has it only when it is embedded.
  const isInBrowser = !inTab && !plannerMode
  // Decoration loses the button when a product is being replaced, material when the planner is
  // open. So decoration over the planner has it as long as isReplace is not set, and material over
  // the planner never does.
  const hasSearchButton = (productType === 'decoration' && !isReplace) || (productType === 'material' && !plannerMode)

  // An empty `categories` array is truthy and gives an empty page, whereas an empty list of
  // families gives StillToCome. The bottom padding adds FLOATING_BUTTON_SPACE to the inset, also
  // when there is no button, so that the last categories can be scrolled clear of it.
  return (
    <ScreenContainer
      name={isInBrowser ? 'catalogFamilyScreen' : 'bayCategoryChooserScreen'}
      navBar={
        !inTab && (
          <NavigationBar
            title={title}
            goBack={embedded || isInBrowser ? navigation.goBack : undefined}
            close={planner?.backToPlanner}
            accessoryIcon="search"
            accessoryFunc={plannerMode && !isReplace && !categories ? openSearch : undefined}
          />
        )
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {categories || families.length ? (
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: bottom + FLOATING_BUTTON_SPACE }]}
        >
          {categories ? (
            <PlannerFamilyCategories categories={categories} onCategory={openCategory} isConnected={isConnected} />
          ) : (
            families.map((family, index) => (
              <View key={family.name}>
                <FamilyTitle family={family} index={index} />
                <PlannerFamilyCategories
                  categories={family.categories.map(({ snapshot }) => snapshot)}
                  familyIndex={index}
                  onCategory={openCategory}
                  isConnected={isConnected}
                />
              </View>
            ))
          )}
        </ScrollView>
      ) : (
        <StillToCome {...needed} />
      )}
      {hasSearchButton && (
        <FloatingActionButton
          {...testProp('openSearchBT', translate('catalog.search'))}
          icon="search"
          onPress={openSearch}
          style={plannerMode && { marginBottom: bottom }}
        />
      )}
    </ScreenContainer>
  )
})

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    gap: 30,
    padding: Style.spacing.medium.x8,
  },
})
