import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, NetworkImage, type NetworkImageProps } from '@/components'
import { GlobalStyles, type ThemeColors } from '@/theme'

import { Shimmer } from './Shimmer'

interface ProjectImageProps extends Omit<NetworkImageProps, 'placeholder' | 'fallback' | 'backgroundColor'> {
  colors: ThemeColors
  /** Heights at the edges that are covered: a drawing in place of a cover keeps clear of them. */
  covered?: { top: number; bottom: number }
}

/** The cover of a project, or a drawing in its place. */
export function ProjectImage({ colors, covered, ...image }: ProjectImageProps) {
  return (
    <NetworkImage
      {...image}
      backgroundColor={colors.card}
      placeholder={<Shimmer style={StyleSheet.absoluteFill} />}
      fallback={
        <View
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: colors.backgroundSelector, paddingTop: covered?.top, paddingBottom: covered?.bottom },
          ]}
        >
          <IImage
            source={images.projectPlaceHolderLight.src}
            resizeMode="contain"
            tintColor={colors.text}
            style={[GlobalStyles.full, styles.placeholder]}
          />
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({ placeholder: { opacity: 0.35 } })
