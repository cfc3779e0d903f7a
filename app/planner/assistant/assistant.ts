import type { PlannerFeature } from '../PlannerFeature'
import { AssistantLayer } from './AssistantLayer'

/** The assistant, which changes the plan on request. */
export const assistant: PlannerFeature = { UpperLayer: AssistantLayer }
