/** Screens that a user reaches after the first tab has shown. */
export { NotFoundScreen } from '@/screens/NotFoundScreen'
export { ProfileStack } from '@/screens/profile/ProfileStack'
export { PlannerStack, PlannerVisit } from '@/planner/PlannerStack'
