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
}

export const errors = {
  invalidEmail: 'Invalid email address.',
  noNetwork: {
    title: 'No Internet connection',
    desc: 'Looks like you have no Internet connection.',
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
