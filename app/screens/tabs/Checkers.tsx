import { PrivacyChecker } from '../privacy/PrivacyChecker'
import { AppRatingChecker } from '../rating/AppRatingChecker'
import { VersionChecker } from '../versions/VersionChecker'

/**
 * The questions and news that the app shows by itself: about tracking, a rating, a new version. They draw nothing until
 * then.
 */
export const Checkers = () => (
  <>
    <AppRatingChecker />
    <PrivacyChecker />
    <VersionChecker />
  </>
)
