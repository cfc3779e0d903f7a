/*
 * Checks that the toolbar's explanation is offered again until its banner reports that it was
 * shown. The steps share module state, so their order matters.
 */
import { expect, it, vi } from 'vitest'

import type { BannerMessage } from '@/components/banners/MessageHelper'

import { displayToolbarHelperIfNeeded } from './toolbarHelper'

it('the toolbar is explained until somebody has seen that, and never again', async () => {
  const notify = vi.fn<(banner: BannerMessage) => void>()
  const select = () => displayToolbarHelperIfNeeded(notify, new AbortController().signal)
  for (const _ of ['gone before the banner came', 'read']) await select()
  expect(notify).toHaveBeenCalledTimes(2)
  // Plays the banner's part: onShown marks the explanation as known at once, before saving has
  // finished, so the next call stays silent.
  notify.mock.lastCall?.[0].onShown?.()
  await select()
  expect(notify).toHaveBeenCalledTimes(2)
})
