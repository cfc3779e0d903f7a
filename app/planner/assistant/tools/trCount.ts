import { translateWithVars, type TextKey } from '@/i18n/translate'

/** Texts that have a form for one and another for several. */
type Counted<Key> = Key extends `${infer Text}_other` ? Text : never

export const trCount = (key: Counted<TextKey>, count: number, values: Record<string, string | number> = {}): string =>
  translateWithVars(`${key}_${count > 1 ? 'other' : 'one'}` as TextKey, { ...values, count })
