import type { BrandModel } from '@/models/catalog/BrandModel'

/** The text without accents and capitals, as people search without them. */
export const folded = (text: string): string => text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '')

/** The brands whose names begin like the text, those without products left out; without a text, all. */
export function brandsNamed<Brand extends Pick<BrandModel, 'name' | 'nbHits'>>(
  brands: readonly Brand[],
  text: string,
): readonly Brand[] {
  const beginning = folded(text)
  return beginning ? brands.filter(({ name, nbHits }) => nbHits > 0 && folded(name).startsWith(beginning)) : brands
}
