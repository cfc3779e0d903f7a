import { useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { NavigationBar, NimoIconButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useThemedColors } from '@/theme'

interface Props {
  /** The content of the selected tab is the same in all regions. */
  isWorldwide: boolean
  close?: () => void
}

/** Shows the region, and leads to the choice of another one. */
export const CatalogBar = observer(function CatalogBar({ isWorldwide, close }: Props) {
  const navigation = useNavigation()
  const colors = useThemedColors()
  const { selectedCatalog } = useCatalogStore()
  return (
    <NavigationBar
      title={translate(`catalog.${isWorldwide ? 'ALL' : selectedCatalog}Title`)}
      close={close}
      rightComponent={
        !isWorldwide && (
          <NimoIconButton
            {...testProp('catalogSelectorBT', translate('catalog.selector.title'))}
            icon="regionalCatalog"
            variant="text"
            color="standard"
            colors={colors}
            onPress={() => navigation.navigate('catalogSelector')}
          />
        )
      }
    />
  )
})
