/*
 * Runs the 3D page of a product and lets the user try again after a failure. The outer component
 * remembers failure and attempts, the inner one lives for a single attempt.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { ListError, PagePlaceholder } from '@/components'
import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { GlobalStyles } from '@/theme'

import { type ViewedProduct, useProductViewer } from './useProductViewer'

/** A page of the planner's build that shows one product, to be turned with a finger. */
export function ProductViewer(product: ViewedProduct) {
  const [attempt, setAttempt] = useState(0)
  const [hasFailed, setFailed] = useState(false)
  const retry = () => {
    setAttempt(attempt + 1)
    setFailed(false)
  }
  if (hasFailed) return <ListError retry={retry} />
  // Another product or attempt changes the key, as from "7 0" to "7 1", so the page and its hook
  // start afresh.
  return <ViewerPage key={`${product.productDBID} ${attempt}`} product={product} onFail={() => setFailed(true)} />
}

function ViewerPage({ product, onFail }: { product: ViewedProduct; onFail: () => void }) {
  // The placeholder lies over the page until it has loaded.
  const { plannerProps, isLoaded } = useProductViewer(product, onFail)
  return (
    <View style={GlobalStyles.full}>
      {plannerProps && <PlannerPage {...plannerProps} />}
      {!isLoaded && <PagePlaceholder style={StyleSheet.absoluteFill} />}
    </View>
  )
}
