/*
 * Holds the wording shown about a 3D file in five languages and hands out one whole set for a
 * language tag. Each set has the same shape: under `unusable` one message for each reason why a
 * file is turned down, then the message for a failed save and three short labels. The reasons are
 * plain keys, and `load` and `readFBX` throw `Unusable` with two of them, `incomplete` and
 * `tooOld`. Limits such as 100 MB or one million triangles are written out as words in every
 * language, so a changed limit has to be changed in all five sets by hand.
 */
import { languageOf } from '../../planner/texts'

/** The texts that the page itself shows about a 3D file. */
const sentences = {
  en: {
    unusable: {
      unreadable: 'This file can’t be read as a 3D model. GLB, glTF, FBX, OBJ, STL and USDZ files can.',
      incomplete:
        'This model needs further files that lie beside it. Pack its whole folder as a ZIP file and open that.',
      tooOld: 'This file was made by an old program. Open it in a newer one and save it again.',
      tooLarge: 'This file is too large: a 3D model may have up to 100 MB.',
      tooMuchPacked: 'This archive holds too much to be unpacked.',
      tooFine: 'This model is too detailed: it may have up to one million triangles and 1,000 materials.',
      tooSlow: 'This model takes too long to be read. Save it with fewer details and try again.',
      empty:
        'There is nothing to see in this 3D model: no surface in it can be drawn. Save its shape as a mesh and try again.',
    },
    refused: 'The model could not be saved. Please try again later.',
    tip: 'Tip over',
    turn: 'Turn',
    unit: 'Size: change the unit',
  },
  fr: {
    unusable: {
      unreadable:
        'Ce fichier ne peut pas être lu comme un modèle 3D. Les fichiers GLB, glTF, FBX, OBJ, STL et USDZ le peuvent.',
      incomplete:
        'Ce modèle a besoin d’autres fichiers placés à côté de lui. Compressez tout son dossier en un fichier ZIP et ouvrez celui-ci.',
      tooOld:
        'Ce fichier vient d’un ancien programme. Ouvrez-le dans un programme plus récent et enregistrez-le à nouveau.',
      tooLarge: 'Ce fichier est trop volumineux : un modèle 3D peut faire jusqu’à 100 Mo.',
      tooMuchPacked: 'Cette archive est trop volumineuse pour être décompressée.',
      tooFine: 'Ce modèle est trop détaillé : il peut avoir jusqu’à un million de triangles et 1 000 matériaux.',
      tooSlow: 'La lecture de ce modèle prend trop de temps. Enregistrez-le avec moins de détails et réessayez.',
      empty:
        'Il n’y a rien à voir dans ce modèle 3D : aucune de ses surfaces ne peut être dessinée. Enregistrez sa forme comme maillage et réessayez.',
    },
    refused: 'Le modèle n’a pas pu être enregistré. Réessayez plus tard.',
    tip: 'Basculer',
    turn: 'Tourner',
    unit: 'Taille : changer l’unité',
  },
  es: {
    unusable: {
      unreadable: 'Este archivo no se puede leer como modelo 3D. Los archivos GLB, glTF, FBX, OBJ, STL y USDZ sí.',
      incomplete:
        'Este modelo necesita otros archivos que están junto a él. Comprime toda su carpeta en un archivo ZIP y abre ese.',
      tooOld: 'Este archivo es de un programa antiguo. Ábrelo en uno más nuevo y guárdalo de nuevo.',
      tooLarge: 'Este archivo es demasiado grande: un modelo 3D puede tener hasta 100 MB.',
      tooMuchPacked: 'Este archivo comprimido contiene demasiado para descomprimirlo.',
      tooFine: 'Este modelo es demasiado detallado: puede tener hasta un millón de triángulos y 1000 materiales.',
      tooSlow: 'Este modelo tarda demasiado en leerse. Guárdalo con menos detalles e inténtalo de nuevo.',
      empty:
        'No hay nada que ver en este modelo 3D: ninguna de sus superficies se puede dibujar. Guarda su forma como malla e inténtalo de nuevo.',
    },
    refused: 'No se ha podido guardar el modelo. Inténtalo más tarde.',
    tip: 'Volcar',
    turn: 'Girar',
    unit: 'Tamaño: cambiar la unidad',
  },
  de: {
    unusable: {
      unreadable: 'Diese Datei lässt sich nicht als 3D-Modell lesen. Möglich sind GLB, glTF, FBX, OBJ, STL und USDZ.',
      incomplete:
        'Dieses Modell braucht weitere Dateien, die neben ihm liegen. Packe den ganzen Ordner als ZIP-Datei und öffne diese.',
      tooOld: 'Diese Datei stammt aus einem alten Programm. Öffne sie in einem neueren und speichere sie noch einmal.',
      tooLarge: 'Diese Datei ist zu groß: Ein 3D-Modell darf bis zu 100 MB haben.',
      tooMuchPacked: 'Dieses Archiv enthält zu viel, um entpackt zu werden.',
      tooFine: 'Dieses Modell ist zu fein: Es darf bis zu eine Million Dreiecke und 1000 Materialien haben.',
      tooSlow: 'Dieses Modell zu lesen dauert zu lange. Speichere es mit weniger Details und versuche es noch einmal.',
      empty:
        'In diesem 3D-Modell gibt es nichts zu sehen: Keine seiner Flächen lässt sich zeichnen. Speichere seine Form als Netz und versuche es noch einmal.',
    },
    refused: 'Das Modell konnte nicht gespeichert werden. Bitte später noch einmal versuchen.',
    tip: 'Kippen',
    turn: 'Drehen',
    unit: 'Größe: Einheit ändern',
  },
  pt: {
    unusable: {
      unreadable: 'Este arquivo não pode ser lido como modelo 3D. Arquivos GLB, glTF, FBX, OBJ, STL e USDZ podem.',
      incomplete:
        'Este modelo precisa de outros arquivos que estão junto dele. Compacte a pasta inteira em um arquivo ZIP e abra esse.',
      tooOld: 'Este arquivo é de um programa antigo. Abra-o em um mais recente e salve-o de novo.',
      tooLarge: 'Este arquivo é grande demais: um modelo 3D pode ter até 100 MB.',
      tooMuchPacked: 'Este arquivo ZIP contém coisas demais para ser descompactado.',
      tooFine: 'Este modelo é detalhado demais: pode ter até um milhão de triângulos e 1000 materiais.',
      tooSlow: 'Este modelo demora demais para ser lido. Salve-o com menos detalhes e tente de novo.',
      empty:
        'Não há nada para ver neste modelo 3D: nenhuma das suas superfícies pode ser desenhada. Salve a sua forma como malha e tente de novo.',
    },
    refused: 'Não foi possível salvar o modelo. Tente mais tarde.',
    tip: 'Tombar',
    turn: 'Girar',
    unit: 'Tamanho: mudar a unidade',
  },
}

/**
 * The English set decides the shape. The table isn't `as const`, so its values count as any string
 * and translations fit. A key that is missing elsewhere shows up in `sentencesIn`: without `tip`
 * in `pt`, the set found there would no longer match this type and the code wouldn't compile. The
 * reverse goes unnoticed: a key that only another language has is accepted, but can't be reached
 * through this type. New texts therefore start in `en`.
 */
export type Sentences = (typeof sentences)['en']

/**
 * The choice lies wholly with `languageOf`: there is no fallback here, so whatever it returns must
 * be a key of the table, and a language added there needs its set here. An FBX file of version
 * 6100, for example, is below the 7000 that `readFBX` asks for and ends with the reason `tooOld`;
 * where `languageOf` gives `de`, `sentencesIn(tag).unusable.tooOld` is the German sentence for it.
 * The result is the table's own object and not a copy, so a caller that changed it would change it
 * for all.
 */
export const sentencesIn = (tag: string): Sentences => sentences[languageOf(tag)]
