import { imageStyle } from '@/theme/sheets'

import { IImage, type IImageProps } from '../IImage'

interface ImageProps extends Omit<IImageProps, 'resizeMode'> {
  image?: { resizeMode?: IImageProps['resizeMode'] }
}

export function Image({ source, image, style, ...rest }: ImageProps) {
  return source ? (
    <IImage resizeMode={image?.resizeMode} {...rest} source={source} style={[imageStyle.corImage_module, style]} />
  ) : null
}
