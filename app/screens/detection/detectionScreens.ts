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
  // The catalog has these too, as over the planner it can't reach the screens above the tabs.
  catalog: {
    furnitureDetection: { component: FurnitureDetectionStack },
    furnitureDetectionImagePicker: { component: FurnitureDetectionImagePickerScreen },
    furnituredetectionRating: { component: FurnituredetectionRating },
  },
} satisfies FeatureScreens
