/**
 * Lists the screens of the flow and the parameters each takes.
 */
export type FlowRoutes = {
  unavailableYet: undefined
  onBoardingAutoFurnish: undefined
  mediasSelector: undefined
  computeResults: undefined
  autofurnishNoResult: { failure?: string } | undefined
}
