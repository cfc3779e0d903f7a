/**
 * Provides the English text for browsing inspiration: the home header, the discovery feed, the
 * galleries of images and products, and the detail view of one media item. It holds no logic; the
 * caller reads a key and, for ages of a publication, passes the number that the text needs.
 */
export const inspirationHome = {
  header: 'Inspiration',
}

/**
 * Two texts cover an empty result. noresultFiltered blames the chosen filters, so it fits only
 * when some are set, and clearFilter is the matching way out; noresult is for a search without
 * filters. The line break in topRoomInspiration is part of the layout. Keys are matched by exact
 * spelling, startPRoject included.
 */
export const discoverScreen = {
  highlightedResults: 'Highlights',
  othersResults: 'More results',
  similarResults: 'You may also like',
  title1: 'Discover',
  title2: 'Get inspired',
  more: 'See more',
  otherRoom: 'Other rooms',
  similarRoom: 'Similar rooms',
  startPRoject: 'Start a project',
  topRoomInspiration: 'Discover top\nusers creations',
  all: 'All',
  findByRoom: 'Search by room',
  inSearch: 'in',
  share: 'Share',
  image: 'Image',
  moreBrands: 'More brands',
  noresult: "We don't have any results to display.",
  noresultFiltered: "We don't have any results to display according to the filters you have chosen",
  retry: 'Retry',
  clearFilter: 'Clear filters',
}

/**
 * The keys mix capitals: TwoDPlan, Thumbnails and Videos start with an upper-case letter, the
 * others with a lower-case one. A key derived from a media type has to match exactly.
 */
export const mediasGallery = {
  header: 'Inspiration',
  all: 'All',
  realisticImg: 'Realistic images',
  img360: '360° images',
  snapshotImg: 'Snapshot',
  TwoDPlan: '2D Plan',
  Thumbnails: 'Thumbnail',
  Videos: 'Videos',
  computing: 'Generation in progress...',
}

/**
 * nbOfViews is just the word "views", so the caller puts the number beside it, whereas the
 * nbOfElapsed texts contain their number. An age of one hour or one day has its own key without a
 * placeholder: one hour gives "Published an hour ago", and five hours use nbOfElapsedHours with
 * nbOfHours 5, giving "Published 5 hours ago".
 */
export const mediaDetail = {
  subscribed: 'Subscribed',
  info: {
    screenOrientationLocked: 'Unlocked screen orientation for viewing image in landscape.',
  },
  fillMediaError: {
    title: 'Cannot find media content',
    message: 'The media was probably deleted by its creator',
  },
  emptyProducts: "The media doesn't contain any products",
  productsInImage: 'Products in this image',
  inspirationFeedTitle: 'You will also like',
  nbOfViews: 'views',
  oneHourAgo: 'Published an hour ago',
  oneDayAgo: 'Published a day ago',
  nbOfElapsedMinutes: 'Published {{nbOfMinutes}} minutes ago',
  nbOfElapsedHours: 'Published {{nbOfHours}} hours ago',
  nbOfElapsedDays: 'Published {{nbOfDays}} days ago',
}

export const productsGallery = {
  allProd: 'All',
}

export const pinProducts = {
  display: 'Display products',
}
