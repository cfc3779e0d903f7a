import { useEffect, useState } from 'react'

const STEP_MS = 3000
const PRODUCTS_MS = 1000
const BAR_MS = 6000

/** The present step of an example whose steps repeat, and whether its products and its bar have appeared. */
export function useDemonstration(steps: number) {
  const [step, setStep] = useState(0)
  const [hasProducts, setProducts] = useState(false)
  const [hasBar, setBar] = useState(false)
  useEffect(() => {
    const next = setInterval(() => setStep(before => (before + 1) % steps), STEP_MS)
    const products = setTimeout(() => setProducts(true), PRODUCTS_MS)
    const bar = setTimeout(() => setBar(true), BAR_MS)
    return () => {
      clearInterval(next)
      clearTimeout(products)
      clearTimeout(bar)
    }
  }, [steps])
  return { step, hasProducts, hasBar }
}
