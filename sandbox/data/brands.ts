export interface Brand {
  id: number
  name: string
  /** The brand's name in web addresses; a brand without one has no shop. */
  slug: string | null
  /** Partners have signed offer 7: searches name them first, and they are shown as tiles. */
  partner: boolean
  /** A picture for the tile. */
  hasPicture: boolean
  /** The catalogs that list its products. */
  regions: ('EU' | 'US')[]
  /** Countries where its shop sells; null means everywhere. */
  geoCodes: string[] | null
  /** Brands with offer 15 have a shop: their products can be bought from the product sheet. */
  hasShop: boolean
}

type Details = Partial<Omit<Brand, 'id' | 'name'>>
const brand = (id: number, name: string, details: Details = {}): Brand => ({
  id,
  name,
  slug: name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-'),
  partner: false,
  hasPicture: false,
  regions: ['EU', 'US'],
  geoCodes: null,
  hasShop: false,
  ...details,
})
const partner = (id: number, name: string, details: Details = {}) =>
  brand(id, name, { partner: true, hasPicture: true, hasShop: true, ...details })

export const brands: Brand[] = [
  brand(15, 'GENERIQUE', { slug: null }),
  partner(170, 'Norvessa'),
  partner(425, 'Brévanne', { regions: ['EU'], geoCodes: ['FR', 'BE', 'CH'] }),
  partner(164, 'Ostrana'),
  partner(149, 'Kuvara'),
  partner(163, 'Haldremoor', { geoCodes: ['GB', 'IE', 'US'] }),
  partner(167, 'Tindrel'),
  partner(435, 'Vaskor', { hasShop: false }),
  partner(255, 'Mirelo'),
  partner(99, 'Quillon', { regions: ['US'] }),
  partner(16, 'Dunmarra', { hasPicture: false }),
  brand(419, 'Fjellby', { hasShop: true }),
  brand(23, 'Lanthorne'),
  brand(24, 'Rovanti', { regions: ['EU'], hasShop: true, geoCodes: ['IT', 'FR', 'DE'] }),
  brand(25, 'Serrabel'),
  brand(300, 'Ebbert & Wyn', { hasShop: true }),
  brand(351, 'Orvane'),
  brand(295, 'Calluno'),
  brand(213, 'Pellaro', { hasShop: true }),
  brand(245, 'Zefiran'),
  brand(66, 'Wickmoor'),
  brand(501, 'Tarnholt'),
  brand(502, 'Bellamarre', { regions: ['US'], geoCodes: ['US', 'CA'], hasShop: true }),
  brand(503, 'Grevika', { regions: ['EU'] }),
  brand(504, 'Luntree'),
  brand(505, 'Marzenko', { regions: ['US'] }),
  brand(506, 'Sudarra'),
  brand(507, 'Velloria'),
  brand(508, 'Pennaroth', { slug: null }),
  brand(509, 'Oakenfell'),
  /** This brand has signed, and has no products yet. */
  brand(510, 'Yttermark'),
]
