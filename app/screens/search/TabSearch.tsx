/*
 * Puts the catalog's search field over the newest products. useSearchField supplies the field's
 * properties and the data for the completion panel, and SearchOverPage gets both. The panel is
 * passed as a function, through which a choice can close it, or as false when there is nothing to
 * complete.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'

import { testProp } from '@/components'
import type { SearchInput } from '@/navigation/catalogRoutes'
import { FurnitureDetectionButton } from '@/screens/detection/FurnitureDetectionButton'
import { GlobalStyles, useThemedColors } from '@/theme'

import { AutoCompleteComponent } from './AutoCompleteComponent'
import { LatestProducts } from './LatestProducts'
import { SearchOverPage } from './SearchOverPage'
import { useSearchField } from './useSearchField'

/** A search field over the newest products. */
export const TabSearch = observer(function TabSearch(search: SearchInput) {
  const colors = useThemedColors()
  // The second argument marks the field of the tab: submitting then opens searchResults with the
  // type 'all', not the route for build or decorate.
  const { field, completion, hasCompletion } = useSearchField(search, true)
  return (
    <View
      {...testProp('catalogSearchInputScreen')}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <SearchOverPage
        field={{ ...field, accessoryItem: <FurnitureDetectionButton /> }}
        panel={hasCompletion && (close => <AutoCompleteComponent {...completion} onChoice={close} />)}
      >
        <LatestProducts plannerMode={search.plannerMode} isReplace={search.isReplace} />
      </SearchOverPage>
    </View>
  )
})
