/*
 * Shows the level's furniture or materials as a row of product cards. While isComing is set it
 * draws cards without a product, and afterwards the real ones or nothing. The shared list props
 * keep title, padding and "show more" the same in both states; tracking of displayed products is
 * attached to the real row alone.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { DefaultProductCardSize, RVLHorizontalList } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { ProjectProductCard } from '@/screens/project/products/ProjectProductCard'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'

import { COMING } from './ComingCards'
import { SECTION_INSET, type SectionProps } from './section'

const screen_name = 'project_page'
const analyticsSource = 'application_project_product'

/** The furniture or the materials of the level. */
export const ProjectLevelProductList = observer(function ProjectLevelProductList({
  project,
  levelIndex,
  type,
  isComing,
}: SectionProps & { type: 'furnitures' | 'materials' }) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  // Hooks must run at each render, so this one precedes the early returns even though the loading
  // row doesn't use its props.
  const { catalogTrackingProps } = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1)
  const isFurniture = type === 'furnitures'
  const products = isFurniture
    ? project.furnituresFromLevelIndex(levelIndex)
    : project.materialsFromLevelIndex(levelIndex)

  const list = {
    testID: 'projectFurnituresCaroussel',
    title: translate(isFurniture ? 'catalog.products' : 'catalog.materials'),
    paddingHorizontal: SECTION_INSET,
    // Opens the products of the project: no levelIndex goes into the params, unlike in
    // RoomProducts.
    onShowMore() {
      Analytics()?.track('show_more', { screen_name, type })
      navigation.navigate('projectProducts', { projectID: project.id, type })
    },
  }
  // The key differs from that of the real list, so React mounts a new list when loading ends
  // instead of reusing this one with its state.
  if (isComing)
    return (
      <RVLHorizontalList
        key="coming"
        {...list}
        data={COMING}
        renderItem={({ index }) => (
          <ProjectProductCard index={index} analyticsSource={analyticsSource} style={styles.card} />
        )}
      />
    )
  if (!products.length) return null
  return (
    <RVLHorizontalList
      {...list}
      {...catalogTrackingProps}
      data={products}
      renderItem={({ item, index }) => (
        <ProjectProductCard
          product={item}
          index={index}
          analyticsSource={analyticsSource}
          onOpen={() => Analytics()?.track('open', { screen_name, type: isFurniture ? 'product' : 'material' })}
          style={styles.card}
        />
      )}
    />
  )
})

const styles = StyleSheet.create({ card: { minWidth: DefaultProductCardSize, maxWidth: DefaultProductCardSize } })
