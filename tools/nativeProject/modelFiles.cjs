/**
 * The 3D files that the app imports, as the systems name them: Android by a type, iPhones by an identifier, which some
 * of these have by themselves.
 */
const FORMATS = [
  { extension: 'glb', types: ['model/gltf-binary'], identifier: 'org.khronos.glb' },
  { extension: 'gltf', types: ['model/gltf+json'], identifier: 'org.khronos.gltf' },
  { extension: 'fbx', types: [], identifier: 'com.autodesk.fbx' },
  // Older Androids take .obj for a drawing of another program.
  { extension: 'obj', types: ['model/obj', 'application/x-tgif'], identifier: 'public.geometry-definition-format' },
  {
    extension: 'stl',
    types: ['model/stl', 'application/sla', 'application/vnd.ms-pki.stl'],
    identifier: 'public.standard-tesselated-geometry-format',
  },
  {
    extension: 'usdz',
    types: ['model/vnd.usdz+zip'],
    identifier: 'com.pixar.universal-scene-description-mobile',
    isKnown: true,
  },
  { extension: 'usda', types: ['model/vnd.usda'], identifier: 'com.pixar.universal-scene-description', isKnown: true },
  { extension: 'usdc', types: [], identifier: 'com.pixar.universal-scene-description', isKnown: true },
  // Models with textures in separate files come as archives.
  { extension: 'zip', types: ['application/zip'], identifier: 'public.zip-archive', isKnown: true },
]

/**
 * Many 3D files have no type on Android, and their address often holds no name, so the app is offered for files of
 * unknown type, too. The import says when it can't read one.
 */
const types = [...FORMATS.flatMap(format => format.types), 'application/octet-stream']

/** Both systems offer the app for a 3D file: to open it, and among those that it can be shared with. */
module.exports = config => {
  const { android, ios } = config
  return {
    ...config,
    android: {
      ...android,
      intentFilters: [
        ...(android?.intentFilters ?? []),
        { action: 'VIEW', category: 'DEFAULT', data: types.map(mimeType => ({ scheme: 'content', mimeType })) },
        // A shared file has no address; HandedFilesPackage.kt gives it one.
        { action: 'SEND', category: 'DEFAULT', data: types.map(mimeType => ({ mimeType })) },
      ],
    },
    ios: {
      ...ios,
      infoPlist: {
        ...ios?.infoPlist,
        CFBundleDocumentTypes: [
          {
            CFBundleTypeName: '3D model',
            CFBundleTypeRole: 'Viewer',
            LSHandlerRank: 'Alternate',
            LSItemContentTypes: [...new Set(FORMATS.map(({ identifier }) => identifier))],
          },
        ],
        UTImportedTypeDeclarations: FORMATS.filter(({ isKnown }) => !isKnown).map(
          ({ extension, types: [type], identifier }) => ({
            UTTypeIdentifier: identifier,
            UTTypeConformsTo: ['public.data', 'public.3d-content'],
            UTTypeTagSpecification: {
              'public.filename-extension': [extension],
              ...(type && { 'public.mime-type': [type] }),
            },
          }),
        ),
        // The app gets a copy of the file, not the file itself.
        LSSupportsOpeningDocumentsInPlace: false,
      },
    },
  }
}
