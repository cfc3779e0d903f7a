/** Pages of the panel of filters. */
export type FilterRoutes = { filters: undefined; filterShowAllStyles: undefined; filterShowAllBrands: undefined }
