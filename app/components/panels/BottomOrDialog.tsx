import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { device } from '@/platform/device'

import { Dialog, type DialogProps } from './Dialog'
import { NimoBottomSheet } from './NimoBottomSheet'

export interface BottomOrDialogProps extends Omit<DialogProps, 'children'> {
  content: ReactNode
  /** Accepted like any control's, but both panels keep their own look. */
  style?: StyleProp<ViewStyle>
}

/** A dialog on tablets, a bottom sheet on phones. */
export function BottomOrDialog({ title, content, goBack, colors }: BottomOrDialogProps) {
  if (device.isTablet)
    return (
      <Dialog title={title} goBack={goBack} colors={colors}>
        {content}
      </Dialog>
    )
  return (
    <NimoBottomSheet variant="sheet" colors={colors} close={goBack} headerProps={{ variant: 'header', title }}>
      {content}
    </NimoBottomSheet>
  )
}
