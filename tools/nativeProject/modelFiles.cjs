/**
 * The 3D files that the import takes, as the systems know them: Android by a type, iPhones by an identifier, which they
 * have for some of these themselves.
 */
const FORMATS = [
  { extension: 'glb', types: ['model/gltf-binary'], identifier: 'org.khronos.glb' },
  { extension: 'gltf', types: ['model/gltf+json'], identifier: 'org.khronos.gltf' },
  { extension: 'fbx', types: [], identifier: 'com.autodesk.fbx' },
  // Older Androids take it for a drawing of another program.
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
  // Models with their textures beside them come packed.
  { extension: 'zip', types: ['application/zip'], identifier: 'public.zip-archive', isKnown: true },
]

/**
 * Many of them have no type on Android, and the address by which they are handed over often holds no name: to it they are
 * bytes like others. The import says what it can't read.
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
        // What is shared has no address of its own: HandedFilesPackage.kt gives it one.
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
        // The app gets a copy of its own.
        LSSupportsOpeningDocumentsInPlace: false,
      },
    },
  }
}
