import { ReasonChips } from '@/components/fields/ReasonChips'
import { translate } from '@/i18n/translate'

export type Improvement = 'detection_quality' | 'retrieval_quality'

interface Props {
  /** The last chosen first. */
  chosen: readonly Improvement[]
  onChange: (chosen: readonly Improvement[]) => void
}

/** What could be better about the search by picture. */
export const ImprovementChips = (choice: Props) => (
  <ReasonChips
    {...choice}
    reasons={{
      detection_quality: translate('furnituredetectionRating.answers.detection_quality'),
      retrieval_quality: translate('furnituredetectionRating.answers.retrieval_quality'),
    }}
  />
)
