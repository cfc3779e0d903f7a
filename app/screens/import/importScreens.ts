/*
 * Registers one stack under two app routes; the stack tells them apart by name.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { GeometryEditorStack } from './GeometryEditorStack'

export const importScreens = {
  app: { openFile: GeometryEditorStack, scanObject: GeometryEditorStack },
} satisfies FeatureScreens
