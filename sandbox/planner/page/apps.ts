/** The other programs of this build. Without a name it is the planner. */
export interface AppStart {
  appName?: 'ProductViewerApp' | 'GenerateThumbnailApp' | 'PushProjectIntentApp' | 'GeometryEditorApp'
}
