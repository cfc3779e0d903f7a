/*
 * Draws a picture through `IImage` with the resize mode of the nested `image` object, or draws
 * nothing when there is no source.
 */
import { IImage, type IImageProps } from '@/components/pictures/IImage'
import { imageStyle } from '@/theme/sheets'

interface ImageProps extends Omit<IImageProps, 'resizeMode'> {
  image?: { resizeMode?: IImageProps['resizeMode'] }
}

export function Image({ source, image, style, ...rest }: ImageProps) {
  return source ? (
    <IImage resizeMode={image?.resizeMode} {...rest} source={source} style={[imageStyle.corImage_module, style]} />
  ) : null
}
