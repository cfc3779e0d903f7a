/*
 * Compares hashSha256 with fixed digests, for plain ASCII and for a letter that UTF-8 writes in
 * several bytes.
 */
import { expect, test } from 'vitest'

import { hashSha256 } from './hashSha256'

test('digests are those that the web service works out', () => {
  expect(hashSha256('abc')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad')
  expect(hashSha256('é')).toBe('4a99557e4033c3539de2eb65472017cad5f9557f7a0625a09f1c3f6e2ba69c4c')
})
