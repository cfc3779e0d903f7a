/** Screens that a user reaches after the first tab has shown. */
export { NotFoundScreen } from '@/screens/NotFoundScreen'
