/*
 * Checks how initials are formed, which name they come from, and what an update and a reset leave
 * in a profile. The profiles are created straight from snapshots, so no store or service is
 * needed.
 */
import { expect, test } from 'vitest'

import { initialsOf, UserProfileModel } from './UserProfile'

test('initials are letters of any script, two at most', () => {
  // The digit of '3rd' is passed over in favour of its first letter, and 'ß' becomes two letters
  // when capitalised, which fills the badge by itself.
  for (const [name, initials] of [
    ['jean-pierre dupont', 'JD'],
    ['Anne Marie Claire', 'AM'],
    ['  alice', 'A'],
    ['3rd avenue studio', 'RA'],
    ['élodie', 'É'],
    ['李小龍', '李'],
    ['ßen', 'SS'],
    ['', ''],
    [null, ''],
  ] as const)
    expect(initialsOf(name)).toBe(initials)
})

test('a display name counts even when it is empty', () => {
  expect(UserProfileModel.create({ userName: 'bob smith' })).toMatchObject({ initials: 'BS', userFirstLetter: 'B' })
  expect(UserProfileModel.create({ displayName: '', userName: 'bob smith' })).toMatchObject({
    initials: '',
    userFirstLetter: '',
  })
})

test('changes take only what is there, and a sign-out keeps the unit', () => {
  const profile = UserProfileModel.create({
    displayName: 'Ada',
    email: 'ada@rovelle.test',
    subjectId: 's',
    createdAt: '2024',
  })
  profile.updateProfile({ displayName: null, measureUnit: 'ft' })
  expect(profile).toMatchObject({ displayName: null, email: 'ada@rovelle.test', isImperial: true })
  // The cast only gets 'yard' past the compiler; the enumeration rejects it at run time.
  expect(() => profile.setMeasureUnit('yard' as 'm')).toThrow()
  profile.reset()
  expect(profile).toMatchObject({ email: null, subjectId: '', isImperial: true, createdAt: '2024' })
})
