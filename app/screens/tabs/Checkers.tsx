import { PrivacyChecker } from '../privacy/PrivacyChecker'
import { AppRatingChecker } from '../rating/AppRatingChecker'
import { VersionChecker } from '../versions/VersionChecker'

/** What the app has to ask by itself: about tracking, a rating, a new version. They show nothing until then. */
export const Checkers = () => (
  <>
    <AppRatingChecker />
    <PrivacyChecker />
    <VersionChecker />
  </>
)
