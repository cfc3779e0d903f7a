import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/core'
import type { ReactNode } from 'react'
import { KeyboardAvoidingView, ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { AppInfo, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { canOpen, type RootRoutes } from '@/navigation/routes'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { EditProductParameters } from '../controls/EditProductParameters'
import type { EditRoutes } from '../editRoutes'
import { ParameterControl } from './ParameterControl'
import { ProductHeader } from './ProductHeader'
import { sectionsOf } from './sections'
import { useFurnitureEditing } from './useFurnitureEditing'

/** Everything that can be set of the selected piece of furniture. */
export function EditFurnitureParameters() {
  const { selection } = useRoute<RouteProp<EditRoutes, 'editFurnitureParameters'>>().params
  const { parameters, variations, product } = useFurnitureEditing(selection)
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  const userStore = useUserStore()
  const isMetric = useObserved(() => userStore.isMetric)
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const shown = product ? { ...product, id: product.productID, isUserProduct: selection.isUserProduct } : selection
  return (
    <KeyboardAvoidingView behavior="padding" style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + Style.spacing.medium.x10 }]}
      >
        <ProductHeader
          selection={shown}
          colors={colors}
          navigate={canOpen('productInfo') ? (sheet, of) => navigation.navigate(sheet, of) : undefined}
        />
        {variations.length > 0 && (
          <Section title={translate('catalog.productSheet.variations')}>
            {variations.map(parameter => (
              <EditProductParameters key={parameter.id} parameter={parameter} />
            ))}
          </Section>
        )}
        {sectionsOf(parameters).map(({ title, data }) => (
          <Section key={title} title={translate(title)}>
            {data.map(parameter => (
              <ParameterControl key={parameter.id} parameter={parameter} parameters={parameters} isMetric={isMetric} />
            ))}
          </Section>
        ))}
      </ScrollView>
    </KeyboardAvoidingView>
  )
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  const colors = useThemedColors()
  return (
    <AppInfo>
      <TText category="h3" color={colors.text} accessibilityRole="header" style={styles.title}>
        {title}
      </TText>
      {children}
    </AppInfo>
  )
}

const styles = StyleSheet.create({ content: { gap: Style.spacing.medium.x8 }, title: { fontWeight: '700' } })
