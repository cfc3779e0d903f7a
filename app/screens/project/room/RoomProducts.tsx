/*
 * Lists a room's furniture or materials as a horizontal row of product cards, or renders nothing
 * if there are none. The type prop picks the source, the title and the test ID, and is passed on
 * to the full list that "show more" opens.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { DefaultProductCardSize, RVLHorizontalList } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { Room } from '@/models/projects/plan'
import { isTablet } from '@/navigation/orientation'
import type { ProductKind, ProjectPageRoutes } from '@/navigation/projectRoutes'
import { ProjectProductCard } from '@/screens/project/products/ProjectProductCard'
import { Analytics } from '@/services/analytics/Analytics'
import { Style } from '@/theme'

interface Props {
  project: ProjectV2
  room: Room
  levelIndex: number
  type: ProductKind
}

/** The furniture, or the materials, of a room. */
export const RoomProducts = observer(function RoomProducts({ project, room, levelIndex, type }: Props) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const isFurniture = type === 'furnitures'
  // The room holds the furnitures and materials; the project turns them into the products for the
  // cards.
  const products = isFurniture
    ? project.furnituresFromFurnituresDesc(room.furnitures)
    : project.materialsFromFurnituresDesc(room.materials)
  // Comes after the hook, which must run at each render. The title disappears along with the list.
  if (!products.length) return null
  return (
    <RVLHorizontalList
      testID={isFurniture ? 'projectRoomFurnituresCaroussel' : 'projectRoomMaterialsCaroussel'}
      title={translate(isFurniture ? 'catalog.products' : 'catalog.materials')}
      data={products}
      paddingHorizontal={MARGIN}
      style={styles.list}
      renderItem={({ item, index }) => (
        <ProjectProductCard
          product={item}
          index={index}
          analyticsSource="application_project_product"
          style={styles.card}
        />
      )}
      onShowMore={() => {
        // The event says 'products' for furniture, while the route below gets the type as
        // 'furnitures'.
        const shown = isFurniture ? 'products' : 'materials'
        Analytics()?.track('show_more', { screen_name: 'room_details_project_page', type: shown })
        navigation.navigate('projectRoomProducts', { projectID: project.id, roomID: room.id, levelIndex, type })
      }}
    />
  )
})

/** The margin of the screen. On a phone the cards scroll to its very edge. */
const MARGIN = isTablet ? 0 : Style.spacing.medium.x8
/**
 * The negative margin cancels the screen's margin and paddingHorizontal restores it inside the
 * list, so the first card still lines up with the content. On a tablet both are 0.
 */
const styles = StyleSheet.create({
  list: { marginHorizontal: -MARGIN },
  card: { minWidth: DefaultProductCardSize, maxWidth: DefaultProductCardSize },
})
