/*
 * Puts a themed screen container and a transparent navigation bar with a back button around
 * whatever list it is given. The kind picks only the title: `furnitures` gives the products title,
 * and the other kind gives the materials title. Loading and empty states are left to the children.
 */
import { useNavigation } from '@react-navigation/core'
import type { ReactNode } from 'react'

import { NavigationBar, ScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProductKind } from '@/navigation/projectRoutes'
import { useThemedColors } from '@/theme'

/** The frame for lists of products or materials. */
export function ProductsFrame({ type, children }: { type: ProductKind; children: ReactNode }) {
  const navigation = useNavigation()
  const colors = useThemedColors()
  return (
    <ScreenContainer
      name="roomDetailsScreen"
      navBar={
        <NavigationBar
          title={translate(type === 'furnitures' ? 'catalog.products' : 'catalog.materials')}
          goBack={navigation.goBack}
          transparent
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {children}
    </ScreenContainer>
  )
}
