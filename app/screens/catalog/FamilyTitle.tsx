/*
 * Draws one heading row: the family's name and, beside it, the number of its products in
 * parentheses. The number is left out unless `nbHits` is above 0. `index` only builds the test
 * identifiers: index 0 gives `family0Title` and `family0Details`.
 */
import { Row, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { FamilyModel } from '@/models/catalog/FamilyModel'
import { useThemedColors } from '@/theme'

import { nameOfFamily } from './familyNames'

/** A family's name and, once it was counted, how many products it has. */
export function FamilyTitle({ family, index }: { family: FamilyModel; index: number }) {
  const colors = useThemedColors()
  return (
    <Row gap={8} style={{ marginBottom: 8 }}>
      <TText {...testProp(`family${index}Title`)} category="h2" color={colors.text} style={{ fontSize: 18 }}>
        {nameOfFamily(family)}
      </TText>
      {family.nbHits > 0 && (
        <TText
          {...testProp(`family${index}Details`)}
          category="desc"
          color={colors.grey500}
          style={{ fontWeight: '400' }}
        >
          {`(${family.nbHits} ${translate('catalog.productsKey')})`}
        </TText>
      )}
    </Row>
  )
}
