/*
 * Spacers that keep content clear of floating bars: an empty view takes its size from the theme's
 * sheet, and the composed versions nest it in the safe-area container of their edge.
 */
import { View, type ViewProps } from 'react-native'

import { useStyle } from '@/theme'
import { securityStyle } from '@/theme/sheets'

import { ContainerSafeBottom, ContainerSafeTop } from './AnimatedSafeAreaView'

/** These take up the space of a header or a bar that floats over the content. */
export const ContainerSecurityHeader = ({ style, ...view }: ViewProps) => (
  <View {...view} style={[useStyle(securityStyle).containerSecurityHeader_conteneur, style]} />
)
export const ContainerSecurityNavBar = ({ style, ...view }: ViewProps) => (
  <View {...view} style={[useStyle(securityStyle).containerSecurityNavBar_conteneur, style]} />
)

export const ContainerComposeHeader = () => (
  <ContainerSafeTop>
    <ContainerSecurityHeader />
  </ContainerSafeTop>
)
/**
 * The props go to the inner spacer and not to the wrapper around it.
 */
export const ContainerComposeFooter = (view: ViewProps) => (
  <ContainerSafeBottom>
    <ContainerSecurityNavBar {...view} />
  </ContainerSafeBottom>
)
