import { useNavigation } from '@react-navigation/core'
import type { ReactNode } from 'react'
import { View } from 'react-native'

import { NimoBottomSheet } from '@/components'
import { translate } from '@/i18n/translate'
import { GlobalStyles, useThemedColors } from '@/theme'

interface EditSheetProps {
  title: string
  /** A stack of screens without headers. */
  children: ReactNode
}

/** The sheet in which what is selected is edited. The plan gets the changes when it closes. */
export function EditSheet({ title, children }: EditSheetProps) {
  const colors = useThemedColors()
  const navigation = useNavigation()
  const close = () => navigation.goBack()
  return (
    <NimoBottomSheet
      colors={colors}
      close={close}
      showHandle={false}
      headerProps={{
        variant: 'full',
        title,
        rightBTs: [{ key: 'close', title: translate('common.close'), icon: 'close', onPress: close }],
      }}
    >
      <View style={GlobalStyles.full}>{children}</View>
    </NimoBottomSheet>
  )
}
