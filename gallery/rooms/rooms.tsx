/*
 * Describes the photograph demos as entries of one gallery family, each of which renders a lazily
 * loaded screen. A screen's module is fetched at its first render, and the Suspense around it
 * shows a full-screen loader until then.
 */
import { lazy, Suspense } from 'react'

import { FullScreenLoaderActivity } from '@/components'

import type { Family } from '../families'

// Loaded only when opened: furnishing all rooms takes a moment, and no other page needs them.
const RoomsDemo = lazy(() => import('./RoomsDemo'))
const ComparedDemo = lazy(() => import('./ComparedDemo'))
const PinsDemo = lazy(() => import('./PinsDemo'))

export const rooms: Family = {
  title: 'Photographs',
  entries: [
    {
      name: 'Rooms',
      // The boundary sits inside the entry, so a wait replaces this demo alone.
      Demo: () => (
        <Suspense fallback={<FullScreenLoaderActivity />}>
          <RoomsDemo />
        </Suspense>
      ),
    },
    {
      name: 'One room three times',
      Demo: () => (
        <Suspense fallback={<FullScreenLoaderActivity />}>
          <ComparedDemo />
        </Suspense>
      ),
    },
    {
      name: 'Product pins',
      Demo: () => (
        <Suspense fallback={<FullScreenLoaderActivity />}>
          <PinsDemo />
        </Suspense>
      ),
    },
  ],
}
