/*
 * Presets a Column with the theme's paper colour, a border, padding and a gap. Props of the caller
 * replace these presets, while its style is merged after the border's and changes just what it
 * names.
 */
import { memo, type ComponentProps } from 'react'

import { Style, useThemedColors } from '@/theme'

import { Column } from './stacks'

/** A bordered card for a block of information. */
export const AppInfo = memo(function AppInfo({ style, ...column }: ComponentProps<typeof Column>) {
  const colors = useThemedColors()
  return (
    <Column
      hAlignment="left"
      backgroundColor={colors.paper}
      padding={Style.spacing.medium.x10}
      gap={Style.spacing.medium.x10}
      {...column}
      style={[
        { borderRadius: Style.borderRadius.x3, borderWidth: Style.border.standard, borderColor: colors.grey100 },
        style,
      ]}
    />
  )
})
