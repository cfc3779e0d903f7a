/**
 * Holds the English texts of the home, welcome, sign-in, account, privacy and update screens as
 * nested objects without logic. A text is named by its path of keys, such as `myAccount.help.faq`,
 * so renaming or moving a key breaks whatever asks for the old path, while the wording can change
 * freely. Line breaks are part of the texts. In this first group a title can have a `desc` and a
 * `Discover` text beside it, but the shopping list and the boards have no `Discover`, and
 * `i18nTextshoplistdesc` can't be derived from `shoppinglist`.
 */
export const homeScreen = {
  header: 'Rovelle',
  welcome: 'Welcome to Rovelle',
  createproject: 'Create a project',
  story: 'Stories',
  i18nTextstorydesc: 'See how others designed their home, from the first wall to the last cushion.',
  i18nTextstoryDiscover: 'Read the stories',
  medias: 'Inspiration',
  i18nTextmediasdesc: 'Browse pictures of rooms designed by our community.',
  i18nTextmediasDiscover: 'Browse pictures',
  shoppinglist: 'Shopping list',
  i18nTextshoplistdesc: 'Every product of your projects in one list.',
  board: 'Mood boards',
  i18nTextboarddesc: 'Gather the ideas that you like and find them again when you furnish.',
}

/**
 * The first three slides have a title and a text. The fourth has `routes` instead of a text, the
 * labels of three ways into the app, so code that walks the slides can't count on `text` being
 * there.
 */
export const onBoardingScreen = {
  slide1: {
    title: 'Imagine your future home!',
    text: 'With Rovelle, visualise your future home before settling in.',
  },
  slide2: {
    title: 'Get design inspiration',
    text: 'Find the latest trends through our users’ images to decorate your own home.',
  },
  slide3: {
    title: 'Your projects always at your fingertips',
    text: 'Access the details of your projects anytime, anywhere.',
  },
  slide4: {
    title: 'Welcome to Rovelle',
    routes: {
      inspiration: 'Get inspired',
      project: 'Start a project',
      login: 'Find your projects',
    },
  },
  alreadyMember: 'Already a member?',
}

/**
 * There are two invitations to log in, a general one and one for the tab of shared projects. The
 * retrieval has two failures as well: the network one tells people that their project is kept
 * locally and that they should wait, so it fits only where the local copy still exists.
 */
export const welcomeScreen = {
  title: 'Welcome to Rovelle',
  createProject: 'Create a project',
  or: 'OR',
  wouldYouLike: 'What would you like to do?',
  shouldSignin: 'Log in to find your projects on all your devices.',
  shouldSigninSharedProjectsTab: 'Log in to see the projects that others share with you.',
  noProject: "You don't have any project yet.",
  retrievePopin: {
    title: 'Retrieve project',
    action: 'Uploading current local projects',
    messageError: 'An error occurred while retrieving the local project.',
    messageNetworkError:
      'Your project has been saved locally.\nWait until you are reconnected to retrieve the local project.',
  },
}

/**
 * A failed login has a title and a message, which blames the username or password. A blocked
 * sign-in window has its own text, because the remedy lies in the browser and not in what was
 * typed.
 */
export const loginscreen = {
  welcome: 'Welcome back',
  logout: 'Sign out',
  signin: 'Log in with your Nimo account',
  signup: 'New to Rovelle? Sign up',
  userID: 'Username or email',
  pwd: 'Password',
  forgotpwd: 'Forgot your password?',
  connectwith: 'Or continue with',
  signinfailed: 'Log in failed',
  signinfailedmsg: 'Check your username and password.',
  pageBlocked: 'Your browser has blocked the sign-in page. Allow this site to open windows, then try again.',
  inProgress: 'Loading…',
}

/**
 * The body is called `msg` here but `description` in the two groups below, so a dialog can't read
 * them all by the same key.
 */
export const refreshToken = {
  title: 'You have been disconnected',
  msg: 'Your user session has expired.\nYou must log in again to recover your projects as well as your collections.',
}

/**
 * The text sends people to their inbox and asks them to return to this screen, so it suits a
 * screen that is still there when they come back.
 */
export const emailVerif = {
  title: 'Your email should be verified',
  description:
    'A verification email has been sent to your inbox.\n\nFollow the validation procedure then return to this screen.',
}

export const missingConfig = {
  title: 'Keyfold connection error',
  description: 'Keyfold config seems to be wrong',
}

/**
 * Most groups carry their heading as `category`, but `latestNews` has a `title` and `licenses` has
 * no heading. A choice may have an explanation under the same key with `_desc` or `Desc` added:
 * the three notification levels do, while of the themes just `system` does. In `delete`, the
 * reasons for leaving, from `duplicate_account` to `other`, lie flat among the warnings, so
 * listing the keys of that group wouldn't give the reasons alone. Its warnings promise that
 * deletion is final and say what is unlinked, so they must change with that behaviour.
 */
export const myAccount = {
  title: 'Profile',
  needToComplete: 'Please complete your profile',
  appSettings: {
    category: 'Application settings',
    unit: 'Unit system',
    metric: 'Metric (m)',
    imperial: 'Imperial (ft)',
    theme: 'Appearance',
    light: 'Light',
    dark: 'Dark',
    system: 'System',
    systemDesc: "We will adjust your appearance based on your device's system settings.",
    settings: 'Settings',
    licenses: 'Open source licenses',
    notifs: 'Notifications',
    notif_all: 'All notifications',
    notif_all_desc:
      'Get service notification (new images, messages...) and marketing notification (new features, catalog adds and discounts).',
    notif_user: 'Service notifications',
    notif_user_desc: 'Get only service notification (new images, new messages...)',
    notif_none: 'No notification',
    notif_none_desc: 'Do not receive any news from Rovelle',
    notif_settings: 'Manage notifications settings',
    notif_settings_desc: 'This action requires to go to the Rovelle app settings',
    notif_settings_button: 'Go to settings',
  },
  privacy: {
    category: 'Privacy',
    manageCookies: 'Manage shared analytics',
  },
  help: {
    category: 'Help',
    faq: 'FAQ',
    plannerTutorial: 'Planner tutorial',
    contact: 'Contact support',
    rating: 'Rate the app',
  },
  delete: {
    category: 'Delete my account',
    warning:
      'Deleting your account is final: it cannot be restored afterwards.\n\nYour projects, realistic images, 360° images and comments will no longer be linked to your account.\n\nContent that search engines have indexed may stay visible online for some time, without your identity.',
    tellUs: "Tell us why you're closing your account",
    feedbacks: 'Your feedback matters. Is there anything else you would like us to know?',
    duplicate_account: 'I have a duplicate account',
    many_emails: "I'm getting too many emails",
    any_value: "I'm not getting any value from my membership",
    privacy_concern: 'I have a privacy concern',
    other: 'Other',
    actionIrreversible: 'Please note that this action is irreversible.',
    haveRead: 'I have read and accept that my account will be erased and there will be no way to restore it.',
  },
  latestNews: {
    title: "What's new in the app",
    currentVersion: 'Current version',
    empty:
      'Nothing to see here at the moment... Check back later for the latest news about the application and tutorials on our new features!',
  },
  account: {
    category: 'Account',
  },
  licenses: {
    license: 'License',
    author: 'Author',
    notFound: 'No license information for this library.',
    noLicenseText: 'No license text available.',
    noMetadata: 'No metadata available',
  },
}

/**
 * `rejectAll` exists twice with different wording, once here and once inside `modal`, so the path
 * decides which one shows. `modal.link.url` is no text to display but a path without a host, and
 * it carries the language, so it belongs with the English texts.
 */
export const trackingPreferences = {
  header: 'If you want to have the best Rovelle experience, you can accept to share anonymous data below',
  tracking: {
    title: 'Audience measurement and content improvement',
    description:
      'Anonymous data collected are used to gauge the user base of our application and to enhance content and services for all users.',
  },
  mandatory: {
    title: 'Application health analytics',
    description:
      'Those anonymous data are necessary for the operation of our sites and applications. They allow you to navigate our digital spaces and to use their functionalities in an optimal and secure way.',
  },
  validate: 'Confirm my choices',
  rejectAll: 'Decline all',
  acceptAll: 'Accept all',
  choose: 'Manage options',
  modal: {
    link: {
      text: 'View the Rovelle Privacy Policy',
      url: '/en/privacy-policy/',
    },
    rejectAll: 'Reject additional analytics',
    title: 'ENJOY AN ENHANCED ROVELLE EXPERIENCE!',
    description:
      'Welcome to Rovelle! We use analytics to improve your experience on our application and fix bugs. We use those data to operate our application, measure audience and improve our content.',
  },
}

/**
 * The two cases differ in force: `needed` says that the app can't go on without the update,
 * `available` merely recommends it, and they share one button. `{{latestVersion}}` is filled in by
 * name, so with 4.2.0 the text reads "version 4.2.0 is now required"; a translation must keep the
 * placeholder as it is spelled. Singular and plural titles are separate keys, so the caller picks
 * by the number of features. The label repeats the title of `myAccount`, and the two should be
 * renamed together.
 */
export const versionCheck = {
  needed: {
    title: 'Update required',
    desc: 'Rovelle version {{latestVersion}} is now required for the proper functioning of the application. Please update it to continue using it.',
  },
  available: {
    title: 'Update Rovelle?',
    desc: 'Rovelle version {{latestVersion}} is now available. We recommend installing it to get the latest features and fixes.',
  },
  button: 'Update now',
  whatsNew: {
    titleSingular: 'New feature !',
    titlePlural: 'New features !',
    label: 'To be found in Profile',
  },
}
