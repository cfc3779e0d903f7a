/** The catalog's product that stands for each kind of thing that the scanner recognises. */
const products = {
  furnitures: {
    bathtub: '8379729',
    bed: { simple: '5504159', double: '8267869' },
    chair: { dining: '2685786', stool: '4620165', swivel: '8291210', other: '2685786' },
    dishwasher: '8797413',
    fireplace: '6487649',
    oven: { floor: '9493365', builtin: '6702787' },
    refrigerator: { simple: '9451182', americain: '3925380' },
    television: '5980827',
    sink: { bathroom: '7725746', kitchen: '7119994' },
    sofa: {
      straight: { small: '6266036', medium: '7176255', large: '6879457' },
      corner: '2871252',
      singleSeat: '3740814',
    },
    stairs: '5332485',
    storage: { floor: '2878842', wall: { simple: '4238330', double: '6797865' } },
    stove: '7471452',
    table: {
      coffee: { rectangular: '8175638', circular: '9024672' },
      dining: { rectangular: '5775127', circular: '2738862' },
      default: { rectangular: '5775127', lShaped: '5775127' },
    },
    toilet: '8991335',
    washerDryer: '2390232',
    default: '8376085',
  },
  bays: {
    opening: '1094937',
    window: {
      patio: { simple: '9117978', double: '9117978', sliding: '5364614' },
      builtin: { simple: 'generique_ouvrant_fen_04_03', double: '9655560', sliding: '6745155' },
    },
    door: { simple: 'generique_ouvrant_por_int_09_04', double: '1314714' },
  },
}

/**
 * Serialised once when the module loads, since RoomScan hands the map to ScanRoomView as a single
 * string. The nesting and the key names are part of that text, so renaming a key changes what the
 * scanner's view receives. Products sit at different depths, such as furnitures.stove against
 * furnitures.sofa.straight.small, and several keys may share one: chair.dining and chair.other
 * both give 2685786.
 */
export const RoomPlanProductsMap = JSON.stringify(products)
