/**
 * Maps the screens of an import to the params they are opened with, where undefined means none. A
 * type alias fits React Navigation's param lists, as an interface has no implicit index signature.
 */
export type ImportRoutes = {
  geometryEditorScanner: undefined
  geometryEditorViewer: { fileURL: string }
  /** Width divided by height of the cover picture. */
  geometryEditorProperties: { aspectRatio?: number } | undefined
  geometryEditorCategoryProperty: undefined
  geometryEditorColorsProperty: undefined
  geometryEditorMaterialsProperty: undefined
  geometryEditorPropertiesReview: undefined
  geometryEditorUploadProgress: undefined
  geometryEditorUploadSuccess: { productID: string }
  geometryEditorUploadError: { errorMessage?: string }
}
