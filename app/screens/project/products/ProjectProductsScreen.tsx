/*
 * Shows a project's furniture or materials, with a tab for the whole project and one for each room
 * that has any products. The project is opened first, then `WhenLoaded` stands between it and the
 * tabs. The inner component builds the tabs and shares one tracking object among their grids.
 */
import type { RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { NimoTabView, useChosenTab } from '@/components'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProductKind, ProjectPageRoutes } from '@/navigation/projectRoutes'
import { WhenLoaded } from '@/screens/project/WhenLoaded'
import { useFreshPlan } from '@/screens/project/useFreshPlan'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { GlobalStyles } from '@/theme'

import { ProductsFrame } from './ProductsFrame'
import { ProjectProductsGrid } from './ProjectProductsGrid'
import { productTabs } from './productTabs'

/** All products, or all materials, of a project. */
export const ProjectProductsScreen = observer(function ProjectProductsScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectProducts'>
}) {
  const { project } = useOpenedProject(params.projectID)
  return (
    <ProductsFrame type={params.type}>
      {project ? (
        <WhenLoaded project={project} contents="products">
          <Products project={project} type={params.type} />
        </WhenLoaded>
      ) : (
        <Shimmer />
      )}
    </ProductsFrame>
  )
})

const Products = observer(function Products({ project, type }: { project: ProjectV2; type: ProductKind }) {
  useFreshPlan(project)
  // Worked out again on each render, so the tabs follow the project as it changes. `useChosenTab`
  // gets the same array that is passed on as `routes`.
  const tabs = productTabs(project)
  const chosen = useChosenTab(tabs)
  // Created above the tabs and not in `renderScene`, because a separate tracking for each grid
  // would report a product again in every tab that shows it.
  const tracking = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1)
  // `type` is also the name of the list in a tab. A room with 3 pieces of furniture and no
  // materials keeps its tab on the materials page, where the grid shows its text for no products.
  return (
    <NimoTabView
      routes={tabs}
      {...chosen}
      lazy
      renderLazyPlaceholder={() => <Shimmer />}
      horizontalMargin={16}
      renderScene={({ route }) => (
        <ProjectProductsGrid products={route[type]} tracking={tracking} analyticsSource="application_project_product" />
      )}
      style={GlobalStyles.flex}
    />
  )
})
