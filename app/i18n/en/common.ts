/**
 * Collects the English text that isn't tied to one feature: basic words, error dialogs,
 * suggestions, button labels, result messages, relative dates and last-resort errors. Everything
 * is constant data, and the caller chooses the key and fills the {{…}} placeholders. The index of
 * this folder re-exports these constants by name, so names as general as errors, input or date
 * become part of its exports and must not clash with another module re-exported there. The limit
 * texts of the first constant carry no unit: limit "20 cm" gives "At least 20 cm", while a bare 20
 * gives "At least 20".
 */
export const common = {
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  description: 'Description',
  name: 'Name',
  no: 'No',
  ok: 'Ok',
  selectAll: 'Select all',
  type: 'Type',
  unSelectAll: 'Deselect all',
  yes: 'Yes',
  continue: 'Continue',
  preferences: 'Settings',
  reframe: 'Reframe',
  change: 'Change',
  reset: 'Reset',
  accept: 'Accept',
  warning: 'Warning',
  reject: 'Reject',
  open: 'Open',
  left: 'Left',
  right: 'Right',
  copyLink: 'Copy link',
  linkCopied: 'Link copied',
  atLeast: 'At least {{limit}}',
  atMost: 'At most {{limit}}',
  limitedTo: 'Limited to {{limit}}',
  raisedTo: 'Raised to {{limit}}',
}

/**
 * Most entries are a title with a desc, but notConnected has one title and button for three
 * descriptions, chosen by what the user still has to do: log in, save the project, or both. The
 * text of connectionLost says that the project has been saved locally, so it is true only after a
 * local save has succeeded. In permission.desc, action has to be a verb phrase that fits after
 * "to": with permission "Photos" and action "import media" it reads "Photos access authorization
 * is required to import media." The camera and library entries are names that fit the permission
 * placeholder.
 */
export const errors = {
  invalidEmail: 'Invalid email address.',
  noNetwork: {
    title: 'No Internet connection',
    desc: 'Looks like you have no Internet connection.',
  },
  storageFull: {
    title: 'Storage full',
    desc: 'Your device has no space left. Free some space, or your latest changes may be gone after a restart.',
  },
  offline: {
    title: "You don't have an internet connection",
    desc: 'Check your connection to perform this action',
  },
  notConnected: {
    title: "You aren't authenticated",
    desc: 'Please log in to access this feature',
    saveDesc: 'Please save your project to access this feature',
    saveAndLoginDesc: 'Please log in and save your project to access this feature',
    button: 'Login / Sign up',
  },
  connectionLost: {
    title: 'Internet connection lost',
    desc: 'Your project has been saved locally.\n\nWait to be reconnected or come back later with the internet connection to retrieve your current modifications.',
  },
  unavailability: {
    title: 'App under renovation',
    desc: 'Rovelle is undergoing maintenance to improve your experience and will be available again soon.',
  },
  permission: {
    desc: '{{permission}} access authorization is required to {{action}}.\nPlease authorize Rovelle in the settings',
    button: 'Authorize access',
    camera: 'Camera',
    library: 'Photos',
  },
  timeout: {
    desc: 'Please check your internet connection and try again.',
  },
}

/**
 * Each entry is a title and desc pair that suggests a next step, and the wording assumes a state
 * of the project. The needlayout text suits a project that has no room yet, while furnish says
 * that the walls are up and so fits only once they are. The keys are all lower case,
 * addcollaborator included, and a lookup with other capitals finds nothing.
 */
export const notifications = {
  discover: {
    title: 'Find inspiration',
    desc: 'Browse thousands of pictures of homes and save the ones you love.',
  },
  addcollaborator: {
    title: 'Collaborate',
    desc: 'Invite your family, friends or a professional to work on your project with you.',
  },
  furnish: {
    title: 'Furnish your rooms',
    desc: 'Your walls are up. Time to choose the furniture that goes between them.',
  },
  needlayout: {
    title: 'Draw your rooms',
    desc: 'Start with the walls: your project comes to life as soon as it has a room.',
  },
  signin: {
    title: 'Synchronize your project',
    desc: 'Log in to find your project on all your devices.',
  },
}

/**
 * A key doesn't always match its label, so check the text before reusing one: start reads "See my
 * project", trytorestore reads "Try again" and goToProfile names a tab. Labels such as cancel and
 * edit also exist in other constants as separate strings, so a change here doesn't reach those.
 */
export const button = {
  login: 'Log in',
  logout: 'Sign out',
  logInOrSignUp: 'Log in / Sign up',
  signup: 'Sign up',
  discover: 'Discover',
  skip: 'Skip',
  prev: 'Prev',
  next: 'Next',
  done: 'Done',
  start: 'See my project',
  validate: 'Validate',
  cancel: 'Cancel',
  edit: 'Edit',
  apply: 'Apply',
  delete: 'Delete',
  duplicate: 'Duplicate',
  remove: 'Remove',
  trytorestore: 'Try again',
  furnish: 'Furnish the room',
  add: 'Add',
  explore: 'Explore catalog',
  exploreImages: 'Explore images',
  getStarted: 'Get started',
  goToProfile: 'Go to profile tab',
  showMore: 'Find out more',
}

/**
 * Longer notices are split into title, message and link text under keys with a common beginning,
 * for example projectShared, projectSharedMessage and projectSharedMessageLink. The endings aren't
 * uniform, since the link for projectChanges is projectChangesLink, so name the keys in full
 * instead of building them from a suffix. projectChangesMessage needs both username and
 * projectName, the accepted and declined messages just projectName. The two furnitures notices
 * offer a choice, and their button labels are the separate keys furnituresAutoMoveRollback
 * ("Undo") and furnituresApplySimilarParameters ("Apply").
 */
export const message = {
  titleComplete: 'Complete',
  roomAdded: 'Your room has been added to your project.',
  roomModified: 'Your room has been modified.',
  roomDeleted: 'Your room has been deleted.',
  wallNotEditable: 'You can furnish but not touch the floorplan',
  moreInfo: 'more info',
  bayAdded: 'Bay has been succesfully added to your room',
  furnituresAutoMove: 'Some objects were moved along with your selection. You can undo this extra move if you want.',
  furnituresAutoMoveRollback: 'Undo',
  furnituresSimilarParametersDetected: 'Some furniture are similar and the options you just modified can be applied.',
  furnituresApplySimilarParameters: 'Apply',
  outOfBoundsValue: 'The dimensions were automatically adjusted to the allowed values.',
  furnitureOnly: 'Materials must be added directly from the project',
  projectShared: 'New project shared',
  projectSharedMessage: '{{username}} just shared a project with you.',
  projectSharedMessageLink: 'Click here to edit the project.',
  projectChanges: 'New modifications to your project',
  projectChangesMessage: '{{username}} shared changes in your project {{projectName}}.',
  projectChangesLink: 'Click here to see changes.',
  projectChangesAccepted: 'Changes approuved',
  projectChangesAcceptedMessage: 'Your changes to project {{projectName}} have been approuved.',
  projectChangesDenied: 'Changes declined',
  projectChangesDeniedMessage: 'Your changes to project {{projectName}} have been declined.',
  projectChangesDeniedMessageLink: "Click here to see the project owner's response.",
  showProject: 'Click here to see the project.',
  signInSuccessTitle: 'Congratulations!',
  signInSuccessMessage: 'You are logged in.',
  tutorialStoppedTitle: 'Stopped tutorial',
  tutorialFinishedTitle: 'Finished tutorial',
  tutorialReminderMessage: 'You can access the tutorial at any time via the Help button.',
  saveGallerySuccess: 'Your media has been succesfully saved in your gallery',
}

/**
 * The hint gives no minimum length, so it stays true if the required number of characters changes.
 */
export const input = {
  minCharacters: 'Enter more characters',
}

/**
 * The caller picks both the unit and the singular or plural form, as these keys don't use plural
 * suffixes. Each plural has a placeholder named after its unit: three hours need hoursAgo with
 * hours 3, giving "3 hours ago", and passing the number under another name would leave the
 * placeholder unfilled. One hour takes hourAgo, which has no placeholder. There is no entry for
 * weeks, so ten days read "10 days ago", and anything under a minute is covered by secondsAgo
 * without a number.
 */
export const date = {
  updated: 'Updated',
  yearAgo: 'a year ago',
  yearsAgo: '{{years}} years ago',
  monthAgo: 'a month ago',
  monthsAgo: '{{months}} months ago',
  dayAgo: 'a day ago',
  daysAgo: '{{days}} days ago',
  hourAgo: 'an hour ago',
  hoursAgo: '{{hours}} hours ago',
  minuteAgo: 'a minute ago',
  minutesAgo: '{{minutes}} minutes ago',
  secondsAgo: 'a few seconds ago',
}

/**
 * Takes no placeholder and names no cause, so it can be shown for an error about which nothing is
 * known.
 */
export const fallbackErrorJS = {
  title: 'Sorry',
  subtitle: 'An error occurred.',
}

/**
 * The description puts the failure down to this version of the application, so it suits a link
 * that the app can't handle, not a lost connection, for which the errors constant has its own
 * texts.
 */
export const deeplinkFallback = {
  title: 'Sorry, something went wrong',
  description: 'We cannot open this link in this version of the application.',
  button: 'Open on website',
}
