/*
 * Shows brand, name and a favourite button beside an open pin, with a small triangle towards the
 * dot. It draws itself twice: first unseen, to learn the size of its content, then moved to its
 * place. The pressed point and the window's width decide the side, and that side sets both the
 * offsets and the triangle.
 */
import { useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { Text } from '@/components/legacy/Text'
import { Icon } from '@/components/pictures/Icon'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { Spinner } from '@/components/pictures/Spinner'
import { testProp } from '@/components/testProp'
import { translate } from '@/i18n/translate'
import { BlackColor, globalStyle, type TokenColors, TransparentColor, useStyle, useThemedColors } from '@/theme'

import type { PinProduct } from './pins'
import { getTileSide, getTileX, getTileY, getTriangleClass } from './tilePlace'

export interface TileProps {
  index: number
  pinProduct: PinProduct
  /** Width of the window. */
  screenWidth: number
  /** Where the window was pressed to open the pin. */
  pinPageX: number
  /**
   * Opens the product's details. It works for a deleted product too, while `onProductFavorite`
   * can't be called then, as the heart is left out.
   */
  onPinProductDetails?: (dbId: string) => void
  onProductFavorite?: (dbId: string) => void
}

/** What an open pin says of its product: a press opens it, the heart keeps it. */
export function Tile({ index, pinProduct, screenWidth, pinPageX, onPinProductDetails, onProductFavorite }: TileProps) {
  const { dbId, name, brandName, brandImageURL, isDeleted } = pinProduct
  const sheet = useStyle(tileStyle)
  const { text, primaryMain } = useThemedColors()
  // Zeros mean "not measured yet" and keep the tile unseen.
  const [[width, height], setSize] = useState([0, 0])
  const setTextSize = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // Only the first layout counts. The pin mounts a new tile whenever it opens, so each opening
    // measures again. Moving the frame by a transform doesn't alter the layout.
    if (!width && !height) setSize([layout.width, layout.height])
  }
  const side = getTileSide(pinPageX, screenWidth, pinProduct)
  // The tile takes half the window at most. In a window of 400 that is 200, of which 61 are kept
  // for the heart and 139 remain for logo and texts.
  const mostWidth = screenWidth / 2
  return (
    // The tile's place depends on its size. It stays hidden until that is known, or one would see it jump.
    <View style={[styles.whole, !(width && height) && styles.unseen]}>
      <View
        style={[
          styles.frame,
          {
            width: mostWidth,
            transform: [{ translateX: getTileX(side, width) }, { translateY: getTileY(side, height) }],
          },
        ]}
      >
        <View onLayout={setTextSize} style={[sheet.tile, { maxWidth: mostWidth }]}>
          <PPressable
            {...testProp(`pin${index}Info`)}
            activeOpacity={1}
            onPress={() => onPinProductDetails?.(dbId)}
            style={[styles.info, isDeleted && styles.withdrawn, { maxWidth: mostWidth - FAVORITE }]}
          >
            <View style={styles.logo}>
              <NetworkImage
                testID={`pin${index}BrandImage`}
                uri={brandImageURL}
                resizeMode="contain"
                backgroundColor={TransparentColor}
                placeholder={<Spinner size="small" color={BlackColor} style={StyleSheet.absoluteFill} />}
                style={StyleSheet.absoluteFill}
              />
            </View>
            <View style={styles.texts}>
              <Text
                category="p2"
                numberOfLines={1}
                ellipsizeMode="tail"
                style={[globalStyle.fontRegular, { color: primaryMain }]}
              >
                {brandName}
              </Text>
              {name !== '' && (
                <Text category="value" numberOfLines={1} ellipsizeMode="tail">
                  {name}
                </Text>
              )}
            </View>
          </PPressable>
          {!isDeleted && (
            <>
              <View style={styles.separator} />
              <PPressable
                {...testProp(`pin${index}AddToFavoriteBT`, translate('addProductToFavorites.title'))}
                onPress={() => onProductFavorite?.(dbId)}
                style={styles.favorite}
              >
                <Icon name="favorite" size={24} color={text} />
              </PPressable>
            </>
          )}
        </View>
      </View>
      <View style={[styles.pointer, getTriangleClass(side, pointers)]}>
        <View style={sheet.triangle} />
      </View>
    </View>
  )
}

/**
 * The logo's square has a fixed size and the picture fills it absolutely, so a picture that
 * arrives late can't change the size measured before.
 */
const LOGO = 40
/** Width of the heart with the space around it. */
const FAVORITE = 61
/**
 * The triangle is a box without size, made of borders: 12 on the left and right, 10 below, which
 * gives a tip that points up. Its wrapper has the same 24 by 10, so that it turns about its own
 * centre. Turned by 90 degrees at left -8 and top 15, it covers -1 to 9 across and 8 to 32 down.
 */
const POINTER = { width: 24, height: 10 }

/**
 * The styles that depend on the theme. Tile and triangle must use the same colour, or the triangle
 * would no longer look like a part of the tile.
 */
const tileStyle = (colors: TokenColors) =>
  StyleSheet.create({
    tile: {
      flexDirection: 'row',
      borderRadius: 5,
      backgroundColor: colors['color-input-background'],
      shadowColor: 'black',
      shadowOffset: { width: 0, height: 3 },
      shadowRadius: 6,
      shadowOpacity: 0.2,
      elevation: 4,
    },
    triangle: {
      width: 0,
      height: 0,
      borderLeftWidth: POINTER.width / 2,
      borderRightWidth: POINTER.width / 2,
      borderBottomWidth: POINTER.height,
      borderLeftColor: 'transparent',
      borderRightColor: 'transparent',
      borderBottomColor: colors['color-input-background'],
    },
  })
/**
 * The frame is as wide as the tile may become, and `flex-start` lets the tile shrink to its
 * content, so that the measured width is the real one. `box-none` lets touches on the empty rest
 * of the frame reach what lies below. `unseen` works by opacity because the tile must be laid out
 * to be measured.
 */
const styles = StyleSheet.create({
  whole: { position: 'absolute', left: 0, top: 0, pointerEvents: 'box-none' },
  unseen: { opacity: 0 },
  frame: { position: 'absolute', left: 0, top: 0, alignItems: 'flex-start', pointerEvents: 'box-none' },
  info: { flexDirection: 'row', alignItems: 'center', padding: 5, flexShrink: 1 },
  withdrawn: { paddingHorizontal: 10 },
  logo: {
    width: LOGO,
    height: LOGO,
    marginRight: 5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
  texts: { flexShrink: 1 },
  separator: { width: 1, backgroundColor: 'rgb(230,230,230)' },
  favorite: { width: FAVORITE - 1, alignItems: 'center', justifyContent: 'center' },
  pointer: { position: 'absolute', ...POINTER },
})
/** Little triangles, each with its base on the tile and its tip at the pin's dot. */
const pointers = StyleSheet.create({
  top: { left: 8, top: 0, transform: [{ rotate: '180deg' }] },
  bottom: { left: 8, top: 30 },
  left: { left: -8, top: 15, transform: [{ rotate: '90deg' }] },
  right: { left: 24, top: 15, transform: [{ rotate: '-90deg' }] },
})
