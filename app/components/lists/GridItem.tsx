import type { ReactNode } from 'react'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import type { IImageProps } from '@/components/pictures/IImage'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { Placeholder } from '@/components/pictures/Placeholder'
import type { ThemeColors } from '@/theme'

/** Look of a pressed tile. */
export const pressedStyle = { opacity: 0.9, transform: [{ scale: 0.98 }] }

export interface GridItemProps extends Omit<PPressableProps, 'children'> {
  /** What screen readers say, as the tile shows no text. */
  accessibilityLabel: string | undefined
  source?: { uri?: string } | null
  resizeMode?: IImageProps['resizeMode']
  imgStyle?: StyleProp<ViewStyle>
  /** Drawn over the picture. */
  component?: ReactNode
  colors: ThemeColors
}

/** A tile of a picture grid. It shimmers until its picture is there. */
export function GridItem({ source, resizeMode, imgStyle, component, colors, ...pressable }: GridItemProps) {
  return (
    <PPressable disabled={source === null} {...pressable}>
      <NetworkImage
        uri={source?.uri ?? null}
        resizeMode={resizeMode}
        style={[styles.fill, imgStyle]}
        fallback={
          <Placeholder
            colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]}
            reverse
            style={styles.fill}
          />
        }
      />
      {component}
    </PPressable>
  )
}

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } })
