import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { FurnitureDetectionImagePickerScreen } from './FurnitureDetectionImagePickerScreen'
import { FurnitureDetectionStack } from './FurnitureDetectionStack'
import { FurnituredetectionRating } from './FurnituredetectionRating'

export const detectionScreens = {
  app: {
    furnitureDetection: FurnitureDetectionStack,
    furnitureDetectionImagePicker: FurnitureDetectionImagePickerScreen,
    furnituredetectionRating: FurnituredetectionRating,
  },
  // Over the planner the catalog can't reach what lies above the tabs.
  catalog: {
    furnitureDetection: { component: FurnitureDetectionStack },
    furnitureDetectionImagePicker: { component: FurnitureDetectionImagePickerScreen },
    furnituredetectionRating: { component: FurnituredetectionRating },
  },
} satisfies FeatureScreens
