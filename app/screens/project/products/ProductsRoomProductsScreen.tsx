/*
 * Finds the opened project, then the room within it, and shows either the room's furniture or its
 * materials in a grid. The outer component waits for the project behind a shimmer. The inner one
 * can therefore call hooks that need a loaded project.
 */
import type { RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useFreshPlan } from '@/screens/project/useFreshPlan'
import { useLevelIndex } from '@/screens/project/useLevelIndex'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'

import { ProductsFrame } from './ProductsFrame'
import { ProjectProductsGrid } from './ProjectProductsGrid'

type Params = ProjectPageRoutes['projectRoomProducts']

/** All products, or all materials, of a room. */
export const ProductsRoomProductsScreen = observer(function ProductsRoomProductsScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectRoomProducts'>
}) {
  const { project } = useOpenedProject(params.projectID)
  return (
    <ProductsFrame type={params.type}>
      {project ? <Products project={project} {...params} /> : <Shimmer />}
    </ProductsFrame>
  )
})

/**
 * `params` keeps what is left of the route params, of which only `levelIndex` is read here.
 */
const Products = observer(function Products({ project, roomID, type, ...params }: Params & { project: ProjectV2 }) {
  const tracking = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1)
  useFreshPlan(project)
  const levelIndex = useLevelIndex(project, params.levelIndex)
  // The room is first looked up on its level. If it isn't there, the same ID is tried as a room
  // intent, so a proposed room can be shown by this screen too.
  const room = project.getRoom(levelIndex, roomID) ?? project.getRoomIntentFromUUID(roomID)
  // An unknown room gives an empty list, which the grid turns into its text for no products.
  // Otherwise the room's descriptions are resolved to products through the project.
  const products = !room
    ? []
    : type === 'furnitures'
      ? project.furnituresFromFurnituresDesc(room.furnitures)
      : project.materialsFromFurnituresDesc(room.materials)
  return (
    <ProjectProductsGrid products={products} tracking={tracking} analyticsSource="application_project_room_product" />
  )
})
