import { languageOf } from '../../planner/texts'

/** The texts that the page itself shows about a 3D file. */
const sentences = {
  en: {
    unreadable: 'This file can’t be read as a 3D model.',
    tooLarge: 'This file is too large: a 3D model may have up to 100 MB.',
    tooMuchPacked: 'This archive holds too much to be unpacked.',
    tooFine: 'This model is too detailed: it may have up to one million triangles.',
    refused: 'The model could not be saved. Please try again later.',
    empty: 'There is nothing to see in this 3D model.',
    tip: 'Tip over',
    turn: 'Turn',
    unit: 'Size: change the unit',
  },
  fr: {
    unreadable: 'Ce fichier ne peut pas être lu comme un modèle 3D.',
    tooLarge: 'Ce fichier est trop volumineux : un modèle 3D peut faire jusqu’à 100 Mo.',
    tooMuchPacked: 'Cette archive est trop volumineuse pour être décompressée.',
    tooFine: 'Ce modèle est trop détaillé : il peut avoir jusqu’à un million de triangles.',
    refused: 'Le modèle n’a pas pu être enregistré. Réessayez plus tard.',
    empty: 'Il n’y a rien à voir dans ce modèle 3D.',
    tip: 'Basculer',
    turn: 'Tourner',
    unit: 'Taille : changer l’unité',
  },
  es: {
    unreadable: 'Este archivo no se puede leer como modelo 3D.',
    tooLarge: 'Este archivo es demasiado grande: un modelo 3D puede tener hasta 100 MB.',
    tooMuchPacked: 'Este archivo comprimido contiene demasiado para descomprimirlo.',
    tooFine: 'Este modelo es demasiado detallado: puede tener hasta un millón de triángulos.',
    refused: 'No se ha podido guardar el modelo. Inténtalo más tarde.',
    empty: 'No hay nada que ver en este modelo 3D.',
    tip: 'Volcar',
    turn: 'Girar',
    unit: 'Tamaño: cambiar la unidad',
  },
  de: {
    unreadable: 'Diese Datei lässt sich nicht als 3D-Modell lesen.',
    tooLarge: 'Diese Datei ist zu groß: Ein 3D-Modell darf bis zu 100 MB haben.',
    tooMuchPacked: 'Dieses Archiv enthält zu viel, um entpackt zu werden.',
    tooFine: 'Dieses Modell ist zu fein: Es darf bis zu eine Million Dreiecke haben.',
    refused: 'Das Modell konnte nicht gespeichert werden. Bitte später noch einmal versuchen.',
    empty: 'In diesem 3D-Modell gibt es nichts zu sehen.',
    tip: 'Kippen',
    turn: 'Drehen',
    unit: 'Größe: Einheit ändern',
  },
  pt: {
    unreadable: 'Este ficheiro não pode ser lido como modelo 3D.',
    tooLarge: 'Este ficheiro é demasiado grande: um modelo 3D pode ter até 100 MB.',
    tooMuchPacked: 'Este arquivo contém demasiado para ser descomprimido.',
    tooFine: 'Este modelo é demasiado detalhado: pode ter até um milhão de triângulos.',
    refused: 'Não foi possível guardar o modelo. Tente mais tarde.',
    empty: 'Não há nada para ver neste modelo 3D.',
    tip: 'Tombar',
    turn: 'Rodar',
    unit: 'Tamanho: mudar a unidade',
  },
}

export type Sentences = (typeof sentences)['en']

export const sentencesIn = (tag: string): Sentences => sentences[languageOf(tag)]
