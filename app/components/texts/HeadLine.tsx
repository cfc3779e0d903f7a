import { ContainerSafeHorizontal, type AnimatedSafeAreaViewProps } from '@/components/frames/AnimatedSafeAreaView'
import { useStyle } from '@/theme'
import { headLineStyle } from '@/theme/sheets'

/** The row of a section's heading. */
export const HeadLine = ({ style, ...container }: AnimatedSafeAreaViewProps) => (
  <ContainerSafeHorizontal {...container} style={[useStyle(headLineStyle).orgHeadLine_module, style]} />
)
