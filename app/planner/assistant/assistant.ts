import type { PlannerFeature } from '../PlannerFeature'
import { AssistantLayer } from './AssistantLayer'

/** Changes the plan as the user says it. */
export const assistant: PlannerFeature = { UpperLayer: AssistantLayer }
