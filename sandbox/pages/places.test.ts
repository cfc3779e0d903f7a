import { expect, test } from 'vitest'

import type { Language } from './language'
import { placePage } from './places'

test.each<[string, Language, string | undefined]>([
  ['/help/container/show/application-mobile', 'fr', 'Aide de l’application mobile'],
  ['/help/form', 'es', 'Contactar con el soporte'],
  ['/en/help', 'en', 'What is new, step by step'],
  ['/tutorials/collaboration', 'pt', 'Como colaborar com outras pessoas em um projeto 3D no Rovelle?'],
  ['/es/politica-privacidad/', 'es', 'Política de privacidad'],
  ['/store/apps/details', 'de', 'Rovelle im App-Store'],
  ['/en/project/helpful-house', 'en', undefined],
])('%s in %s leads to: %s', async (path, language, title) => {
  const page = await placePage(language, path, { picture: '/p.jpg', app: 'http://app.test' })
  expect(page && /<title>(.*) – Rovelle/.exec(String(page))?.[1]).toBe(title)
})
