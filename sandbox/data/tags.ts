/**
 * The tags by which the catalog sorts products. Their ids are those that the app knows; names are in the languages of
 * the service.
 */
export interface TagNames {
  /**
   * Must be unique across the room, colour, style, material and type tags together, since all of
   * them end up in one map. The room types use this shape too, but count in a series of their own:
   * 12 is the kitchen as a room type and wardrobes as a tag.
   */
  id: number
  /**
   * Keyed by the service's language numbers, not by codes such as `en`. The German name of a tag
   * is therefore `names[4]`.
   */
  names: Names
}
/**
 * Read-only because the maps below hold the very objects of the tables: a change made through one
 * of them would show in the other. The record asks for a name in each language of `languages`, so
 * a language added there makes `table` fail to compile until its rows are read with one more
 * column.
 */
type Names = Readonly<Record<LanguageId, string>>
/**
 * Derived from the keys of `languages`, which makes it the union of the numbers 1, 2, 3, 4 and 26.
 * The numbers are not consecutive, so they cannot serve as positions in an array or be counted
 * through.
 */
export type LanguageId = keyof typeof languages

/** The service's numbers for its languages. */
export const languages = { 2: 'en-GB', 1: 'fr-FR', 3: 'es-ES', 4: 'de-DE', 26: 'pt-PT' } as const

/**
 * Turns a block of text into tags, one for each line. The outer `trim` drops the line breaks next
 * to the backticks, which would otherwise become two more rows. A blank line in the middle is not
 * dropped: it would give a tag with the id 0 and no names. As a constant, this function must stand
 * above the tables, because they call it while the module loads.
 */
const table = (text: string): TagNames[] =>
  text
    .trim()
    .split('\n')
    .map(line => {
      // The columns are id, English, French, Spanish, German and Portuguese. They are told apart
      // by position alone, so a bar within a name would push the later names into the wrong
      // languages, and a missing column leaves the last name undefined, which the compiler does
      // not notice. Spaces around a name do no harm, since each part is trimmed.
      const [id, en, fr, es, de, pt] = line.split('|').map(part => part.trim())
      // Here the columns get their language numbers: English comes first in the text but has the
      // number 2, and French, the second column, has 1. The row `71|Living room|Salon|…` becomes
      // the id 71 with `Living room` under 2 and `Salon` under 1. The id must be a number and not
      // text, because the maps and the lists of kinds compare without conversion.
      return { id: Number(id), names: { 2: en, 1: fr, 3: es, 4: de, 26: pt } }
    })

/**
 * The kinds of rooms that people look for, fewer than the types of rooms in plans. `tagOfRoomType`
 * leads from those to these, and each tag it gives is a row of this table, so a row that is
 * removed here must go from there as well. Several types can share a tag: bedroom 4 and guest room
 * 10 both lead to 16. Garden 46 and toilets 81 are reached from no room type.
 */
export const roomTags = table(`
1|Attic|Combles|Desván|Dachboden|Sótão
6|Basement|Sous-sol|Sótano|Untergeschoss|Subsolo
11|Bathroom|Salle de bain|Baño|Badezimmer|Banheiro
16|Bedroom|Chambre|Dormitorio|Schlafzimmer|Quarto
21|Cellar|Cave|Bodega|Keller|Adega
26|Dining room|Salle à manger|Comedor|Esszimmer|Sala de jantar
31|Entertainment room|Salle de jeux|Sala de juegos|Hobbyraum|Sala de jogos
36|Entrance|Entrée|Entrada|Eingang|Entrada
41|Garage|Garage|Garaje|Garage|Garagem
46|Garden|Jardin|Jardín|Garten|Jardim
51|Entryway|Vestibule|Recibidor|Flur|Hall de entrada
56|Baby & Kids|Bébé et enfant|Bebés y niños|Baby & Kinder|Bebês e crianças
61|Kitchen|Cuisine|Cocina|Küche|Cozinha
66|Laundry room|Buanderie|Lavadero|Waschküche|Lavanderia
71|Living room|Salon|Salón|Wohnzimmer|Sala de estar
75|Office|Bureau|Despacho|Arbeitszimmer|Escritório
78|Outdoors|Extérieur|Exterior|Außenbereich|Área externa
81|Toilets|Toilettes|Aseo|Gäste-WC|Lavabo
`)

/** The types of rooms in plans. Their numbers are no tags. */
const roomTypes = table(`
0|Other|Autre|Otro|Anderes|Outro
1|Attic|Combles|Desván|Dachboden|Sótão
2|Basement|Sous-sol|Sótano|Keller|Subsolo
3|Bathroom|Salle de bain|Baño|Badezimmer|Banheiro
4|Bedroom|Chambre|Dormitorio|Schlafzimmer|Quarto
5|Boiler room|Chaufferie|Sala de calderas|Heizungsraum|Sala de caldeiras
6|Breakfast room|Coin repas|Rincón de desayuno|Frühstücksraum|Copa
7|Dining room|Salle à manger|Comedor|Esszimmer|Sala de jantar
8|Entertainment room|Salle de jeux|Sala de juegos|Hobbyraum|Sala de jogos
9|Garage|Garage|Garaje|Garage|Garagem
10|Guest room|Chambre d’amis|Dormitorio de invitados|Gästezimmer|Quarto de hóspedes
11|Hallway|Couloir|Pasillo|Flur|Corredor
12|Kitchen|Cuisine|Cocina|Küche|Cozinha
13|Laundry room|Buanderie|Lavadero|Waschküche|Lavanderia
14|Library|Bibliothèque|Biblioteca|Bibliothek|Biblioteca
15|Living room|Salon|Salón|Wohnzimmer|Sala de estar
16|Mud room|Vestiaire|Zaguán|Garderobe|Vestiário
17|Kid's room|Chambre d’enfant|Dormitorio infantil|Kinderzimmer|Quarto infantil
18|Office|Bureau|Despacho|Arbeitszimmer|Escritório
19|Pantry|Cellier|Despensa|Speisekammer|Despensa
20|Wine cellar|Cave à vin|Bodega|Weinkeller|Adega
30|Garden|Jardin|Jardín|Garten|Jardim
31|Patio|Terrasse|Patio|Terrasse|Pátio
32|Driveway|Allée|Entrada de vehículos|Einfahrt|Entrada de veículos
`)

/**
 * Colours have the multiples of five from 5 to 70, and the other tag tables keep clear of these.
 * Transparent and custom are rows like the others, so code that goes through this list meets two
 * entries that stand for no single colour. The numbers do clash with those of the room types,
 * where 5 is the boiler room and not beige, which is why the two are looked up in different maps.
 */
export const colorTags = table(`
5|Beige|Beige|Beis|Beige|Bege
10|Black|Noir|Negro|Schwarz|Preto
15|Blue|Bleu|Azul|Blau|Azul
20|Brown|Marron|Marrón|Braun|Marrom
25|Green|Vert|Verde|Grün|Verde
30|Grey|Gris|Gris|Grau|Cinza
35|Orange|Orange|Naranja|Orange|Laranja
40|Pink|Rose|Rosa|Rosa|Rosa
45|Red|Rouge|Rojo|Rot|Vermelho
50|White|Blanc|Blanco|Weiß|Branco
55|Yellow|Jaune|Amarillo|Gelb|Amarelo
60|Purple|Violet|Morado|Lila|Roxo
65|Transparent|Transparent|Transparente|Transparent|Transparente
70|Custom|Personnalisé|Personalizado|Individuell|Personalizado
`)

/**
 * Not exported: styles are reached by id, through `namesOf` and `nameIn`. The order of the rows
 * therefore has no effect outside, unlike that of the exported tables, whose arrays importers see
 * as they are written. The ids come from two stretches, 4 to 74 and 578 to 592. The second lies
 * between type tags 576 and 610, so a new type tag must not take a number that is used here.
 */
const styleTags = table(`
592|Art Deco|Art déco|Art déco|Art déco|Art déco
578|Bohemian|Bohème|Bohemio|Bohemian|Boêmio
582|Boho Chic|Bohème chic|Boho chic|Boho-Chic|Boho chique
579|Coastal|Bord de mer|Costero|Küstenstil|Litorâneo
19|Contemporary|Contemporain|Contemporáneo|Zeitgenössisch|Contemporâneo
581|Ethnic|Ethnique|Étnico|Ethno|Étnico
583|Hollywood Regency|Hollywood glamour|Glamur de Hollywood|Hollywood Regency|Hollywood Regency
34|Industrial|Industriel|Industrial|Industrial|Industrial
39|Mediterranean|Méditerranéen|Mediterráneo|Mediterran|Mediterrâneo
584|Mid-Century Modern|Moderne du milieu du siècle|Moderno de mediados de siglo|Mid-Century|Moderno de meados do século
44|Modern|Moderne|Moderno|Modern|Moderno
590|Minimalist|Minimaliste|Minimalista|Minimalistisch|Minimalista
580|Modern Farmhouse|Campagne moderne|Campestre moderno|Moderner Landhausstil|Campestre moderno
74|Scandinavian|Scandinave|Escandinavo|Skandinavisch|Escandinavo
64|Traditional|Traditionnel|Tradicional|Traditionell|Tradicional
588|Tropical|Tropical|Tropical|Tropisch|Tropical
4|Antique|Ancien|Antiguo|Antik|Antigo
9|Asian|Asiatique|Asiático|Asiatisch|Asiático
14|Casual|Décontracté|Informal|Leger|Casual
24|Country|Campagne|Campestre|Landhaus|Campestre
29|Eclectic|Éclectique|Ecléctico|Eklektisch|Eclético
49|Retro|Rétro|Retro|Retro|Retrô
54|Romantic|Romantique|Romántico|Romantisch|Romântico
59|Rustic|Rustique|Rústico|Rustikal|Rústico
69|Vintage|Vintage|Vintage|Vintage|Vintage
`)

/**
 * What a product is made of, which is something else than its type. Some words are in both tables
 * under different ids: marble is 709 here and 368 among the types, where it is a covering to be
 * laid. Only the second is known to `productKindOf`; given 709, it would answer 1, furniture.
 * Compare tags by id, then, and not by name.
 */
export const materialTags = table(`
701|Wood|Bois|Madera|Holz|Madeira
702|Metal|Métal|Metal|Metall|Metal
703|Glass|Verre|Vidrio|Glas|Vidro
704|Fabric|Tissu|Tela|Stoff|Tecido
705|Leather|Cuir|Piel|Leder|Couro
706|Velvet|Velours|Terciopelo|Samt|Veludo
707|Linen|Lin|Lino|Leinen|Linho
708|Wool|Laine|Lana|Wolle|Lã
709|Marble|Marbre|Mármol|Marmor|Mármore
710|Stone|Pierre|Piedra|Stein|Pedra
711|Ceramic|Céramique|Cerámica|Keramik|Cerâmica
712|Concrete|Béton|Hormigón|Beton|Concreto
713|Rattan|Rotin|Ratán|Rattan|Rattan
714|Plastic|Plastique|Plástico|Kunststoff|Plástico
715|Paper|Papier|Papel|Papier|Papel
716|Cork|Liège|Corcho|Kork|Cortiça
717|Paint|Peinture|Pintura|Farbe|Tinta
`)

/**
 * The type tag of a product also decides its kind: `productKindOf` looks the id up in the lists
 * below. A row added here for a door, a floor or a staircase needs its id in the matching list
 * too, or the product counts as furniture. Gaps in the numbers, such as 258, have no name, and
 * `nameIn` gives an empty string for them. A new id must be free in the four other tag tables as
 * well, because this table comes last in the shared map and would replace their names.
 */
export const typeTags = table(`
2|Air conditioners|Climatiseurs|Aires acondicionados|Klimaanlagen|Ar condicionado
7|Armchairs|Fauteuils|Sillones|Sessel|Poltronas
12|Wardrobes|Armoires|Armarios|Kleiderschränke|Guarda-roupas
17|Bars|Bars|Barras|Bartheken|Bares
22|Base cabinets|Meubles bas|Muebles bajos|Unterschränke|Móveis inferiores
27|Accessories|Accessoires|Accesorios|Accessoires|Acessórios
32|Mirrors|Miroirs de salle de bain|Espejos de baño|Badspiegel|Espelhos de banheiro
37|Single sinks|Éviers un bac|Fregaderos de un seno|Einzelspülen|Cubas de cozinha de uma cuba
42|Double sinks|Éviers deux bacs|Fregaderos de dos senos|Doppelspülen|Cubas de cozinha de duas cubas
47|Sinks|Éviers|Fregaderos|Spülen|Cubas de cozinha
52|Storage|Rangements|Almacenaje|Aufbewahrung|Armazenamento
57|Bathtubs|Baignoires|Bañeras|Badewannen|Banheiras
62|Blinds|Stores|Estores|Rollos|Persianas
67|Bookcases|Bibliothèques|Librerías|Bücherregale|Estantes
72|Sideboards|Buffets|Aparadores|Sideboards|Aparadores
76|Bunk beds|Lits superposés|Literas|Etagenbetten|Beliches
79|Ceiling lights|Plafonniers|Lámparas de techo|Deckenleuchten|Luminárias de teto
82|Children’s beds|Lits enfant|Camas infantiles|Kinderbetten|Camas de criança
84|Fireplace tools|Accessoires de cheminée|Utensilios de chimenea|Kaminbestecke|Utensílios de lareira
88|Clothes organizers|Rangements pour vêtements|Organizadores de ropa|Kleiderordner|Organizadores de roupa
90|Shoe organizers|Meubles à chaussures|Zapateros|Schuhschränke|Sapateiras
92|Coffee tables|Tables basses|Mesas de centro|Couchtische|Mesas de centro
94|Cooktops|Plaques de cuisson|Placas de cocina|Kochfelder|Cooktops
96|Curtains|Rideaux|Cortinas|Vorhänge|Cortinas
98|Decorative accessories|Accessoires déco|Accesorios decorativos|Deko-Accessoires|Acessórios decorativos
100|Desks|Bureaux|Escritorios|Schreibtische|Escrivaninhas
102|Chairs|Chaises|Sillas|Stühle|Cadeiras
104|Tables|Tables|Mesas|Tische|Mesas
106|Beds|Lits|Camas|Betten|Camas
108|Double beds|Lits doubles|Camas dobles|Doppelbetten|Camas de casal
110|Dressers|Commodes|Cómodas|Kommoden|Cômodas
112|Dryers|Sèche-linge|Secadoras|Wäschetrockner|Secadoras
116|Plugs and meters|Prises et compteurs|Enchufes y contadores|Steckdosen und Zähler|Tomadas e medidores
118|Electrical switches|Interrupteurs|Interruptores|Lichtschalter|Interruptores
120|TV|Télévisions|Televisores|Fernseher|Televisores
122|Electronics|Électronique|Electrónica|Elektronik|Eletrônicos
124|Hi-fi|Hi-fi|Equipos de música|Hi-Fi|Aparelhos de som
126|Home cinema|Home cinéma|Cine en casa|Heimkino|Cinema em casa
128|Faucets|Robinets|Grifos|Armaturen|Torneiras
130|Fences|Clôtures|Vallas|Zäune|Cercas
132|Fireplaces|Cheminées|Chimeneas|Kamine|Lareiras
134|Fitness equipment|Équipement de sport|Equipos de fitness|Fitnessgeräte|Aparelhos de ginástica
136|Floor lamps|Lampadaires|Lámparas de pie|Stehleuchten|Luminárias de piso
138|Free shapes|Formes libres|Formas libres|Freie Formen|Formas livres
140|Freezers|Congélateurs|Congeladores|Gefrierschränke|Freezers
142|Headboards|Têtes de lit|Cabeceros|Kopfteile|Cabeceiras
144|High cabinets|Colonnes|Muebles altos|Hochschränke|Colunas
146|Home automation|Domotique|Domótica|Hausautomation|Automação residencial
148|Intercoms|Interphones|Interfonos|Gegensprechanlagen|Interfones
150|House alarms|Alarmes|Alarmas|Alarmanlagen|Alarmes
152|Smoke detectors|Détecteurs de fumée|Detectores de humo|Rauchmelder|Detectores de fumo
154|Hoods|Hottes|Campanas|Dunstabzugshauben|Coifas
156|Islands and carts|Îlots et dessertes|Islas y carritos|Inseln und Wagen|Ilhas e carrinhos
158|Junior chairs|Chaises enfant|Sillas infantiles|Kinderstühle|Cadeiras de criança
160|Lighting|Luminaires|Iluminación|Beleuchtung|Iluminação
162|Microwaves|Micro-ondes|Microondas|Mikrowellen|Micro-ondas
164|Kids room|Chambre d’enfant|Habitación infantil|Kinderzimmer|Quarto de criança
166|Changing tables|Tables à langer|Cambiadores|Wickeltische|Trocadores
168|Beds and cribs|Lits bébé|Cunas|Babybetten|Berços
170|Decorations|Décorations|Decoración|Dekoration|Decoração
172|People|Personnages|Personas|Menschen|Pessoas
174|Pergolas and gazebos|Pergolas et kiosques|Pérgolas y cenadores|Pergolen und Pavillons|Pérgolas e quiosques
176|Plants and flowers|Plantes et fleurs|Plantas y flores|Pflanzen und Blumen|Plantas e flores
178|Playgrounds|Aires de jeux|Parques infantiles|Spielplätze|Parques infantis
180|Plumbing|Plomberie|Fontanería|Sanitär|Encanamento
182|Pools|Piscines|Piscinas|Pools|Piscinas
184|Radiators|Radiateurs|Radiadores|Heizkörper|Radiadores
186|Ranges|Cuisinières|Cocinas|Herde|Fogões
188|Refrigerators|Réfrigérateurs|Frigoríficos|Kühlschränke|Geladeiras
190|Rugs|Tapis|Alfombras|Teppiche|Tapetes
192|Shelves|Étagères|Estanterías|Regale|Prateleiras
194|Shower columns|Colonnes de douche|Columnas de ducha|Duschsäulen|Colunas de chuveiro
196|Shower doors|Portes de douche|Mamparas|Duschtüren|Portas de chuveiro
198|Showers|Douches|Duchas|Duschen|Chuveiros
200|Side tables|Tables d’appoint|Mesas auxiliares|Beistelltische|Mesas de apoio
202|Single beds|Lits simples|Camas individuales|Einzelbetten|Camas de solteiro
204|Sofas|Canapés|Sofás|Sofas|Sofás
206|Stools|Tabourets|Taburetes|Hocker|Banquetas
208|Table lamps|Lampes de table|Lámparas de mesa|Tischleuchten|Abajures
210|Toilets|Toilettes|Inodoros|Toiletten|Vasos sanitários
212|Toys|Jouets|Juguetes|Spielzeug|Brinquedos
214|TV and media furniture|Meubles TV|Muebles de TV|TV-Möbel|Móveis de TV
216|Wall cabinets|Meubles hauts|Armarios de pared|Hängeschränke|Móveis de parede
218|Wall decorations|Décorations murales|Decoración de pared|Wanddekoration|Decoração de parede
220|Wall lamps|Appliques|Apliques|Wandleuchten|Arandelas
222|Wall shelves|Étagères murales|Estantes de pared|Wandregale|Prateleiras de parede
224|Washers|Lave-linge|Lavadoras|Waschmaschinen|Lavadoras
225|Benches|Bancs|Bancos|Bänke|Bancos corridos
226|Small appliances|Petit électroménager|Pequeños electrodomésticos|Kleingeräte|Pequenos eletrodomésticos
227|Sun loungers|Bains de soleil|Tumbonas|Sonnenliegen|Espreguiçadeiras
228|Aquarium|Aquariums|Acuarios|Aquarien|Aquários
229|Coat stands|Portemanteaux|Percheros|Garderobenständer|Cabides
230|Vases|Vases|Jarrones|Vasen|Vasos
231|Kids activities|Activités enfants|Actividades infantiles|Kinderaktivitäten|Atividades infantis
232|Beams|Poutres|Vigas|Balken|Vigas
233|Towel holders|Porte-serviettes|Toalleros|Handtuchhalter|Toalheiros
234|Ovens|Fours|Hornos|Backöfen|Fornos
235|Dishwashers|Lave-vaisselle|Lavavajillas|Geschirrspüler|Lava-louças
236|Nightstands|Tables de chevet|Mesitas de noche|Nachttische|Mesas de cabeceira
237|Vehicles|Véhicules|Vehículos|Fahrzeuge|Veículos
238|Mailboxes|Boîtes aux lettres|Buzones|Briefkästen|Caixas de correio
239|Trees|Arbres|Árboles|Bäume|Árvores
240|Front doors|Portes d’entrée|Puertas de entrada|Haustüren|Portas de entrada
241|Security doors|Portes blindées|Puertas blindadas|Sicherheitstüren|Portas blindadas
242|Patio doors|Portes-fenêtres|Puertas balconeras|Terrassentüren|Portas de varanda
243|Screen doors|Portes moustiquaires|Puertas mosquiteras|Fliegengittertüren|Portas com tela
244|Simple interior doors|Portes intérieures simples|Puertas interiores simples|Einfache Innentüren|Portas interiores simples
245|Double interior doors|Portes intérieures doubles|Puertas interiores dobles|Doppelte Innentüren|Portas interiores duplas
246|Sliding doors|Portes coulissantes|Puertas correderas|Schiebetüren|Portas de correr
247|Interior doors|Portes intérieures|Puertas interiores|Innentüren|Portas interiores
248|Interior openings|Ouvertures intérieures|Aberturas interiores|Durchgänge|Aberturas interiores
249|Garage doors|Portes de garage|Puertas de garaje|Garagentore|Portas de garagem
250|Service doors|Portes de service|Puertas de servicio|Nebeneingangstüren|Portas de serviço
251|Simple windows|Fenêtres un battant|Ventanas de una hoja|Einflügelige Fenster|Janelas de uma folha
252|Double windows|Fenêtres deux battants|Ventanas de dos hojas|Zweiflügelige Fenster|Janelas de duas folhas
253|Simple sliding windows|Fenêtres coulissantes simples|Ventanas correderas simples|Einfache Schiebefenster|Janelas de correr simples
254|Double sliding windows|Fenêtres coulissantes doubles|Ventanas correderas dobles|Doppelte Schiebefenster|Janelas de correr duplas
255|Basement windows|Fenêtres de sous-sol|Ventanas de sótano|Kellerfenster|Janelas de porão
256|Fixed windows|Fenêtres fixes|Ventanas fijas|Festverglasungen|Janelas fixas
257|Skylights|Puits de lumière|Claraboyas|Oberlichter|Claraboias
259|Stairs|Escaliers|Escaleras|Treppen|Escadas
260|Outdoor activities|Activités de plein air|Actividades al aire libre|Outdoor-Aktivitäten|Atividades ao ar livre
261|Poufs|Poufs|Pufs|Poufs|Pufes
262|Screens|Paravents|Biombos|Paravents|Biombos
263|Wall stickers|Stickers muraux|Vinilos de pared|Wandsticker|Adesivos de parede
264|Dressing tables|Coiffeuses|Tocadores|Schminktische|Penteadeiras
265|Trash cans|Poubelles|Papeleras|Abfalleimer|Lixeiras
266|Wood burning stoves|Poêles à bois|Estufas de leña|Holzöfen|Fogões a lenha
267|Oven cabinets|Meubles four|Muebles para horno|Backofenschränke|Móveis para forno
269|Under-sink cabinets|Meubles sous évier|Muebles bajo fregadero|Spülenunterschränke|Móveis de pia
270|Sliding storage|Rangements coulissants|Almacenaje corredero|Auszüge|Armazenamento deslizante
271|Corner cabinets|Meubles d’angle|Muebles de esquina|Eckschränke|Móveis de canto
272|Safety detectors|Détecteurs de sécurité|Detectores de seguridad|Sicherheitsmelder|Detectores de segurança
273|Openings|Ouvertures|Aberturas|Öffnungen|Aberturas
275|Frames|Cadres|Marcos|Rahmen|Molduras
276|Candles|Bougies|Velas|Kerzen|Velas
277|Candlesticks|Bougeoirs|Candelabros|Kerzenständer|Castiçais
278|Paintings|Tableaux|Cuadros|Gemälde|Quadros
279|Books|Livres|Libros|Bücher|Livros
280|Kids mobiles|Mobiles|Móviles infantiles|Mobiles|Móbiles
281|Height charts|Toises|Medidores de altura|Messlatten|Réguas de altura
282|Weathercocks|Girouettes|Veletas|Wetterfahnen|Cata-ventos
283|Fountains|Fontaines|Fuentes|Brunnen|Fontes
284|Bridges|Ponts|Puentes|Brücken|Pontes
285|Wells|Puits|Pozos|Ziehbrunnen|Poços
286|Columns|Colonnes porteuses|Columnas|Säulen|Pilares
287|Statues and sculptures|Statues et sculptures|Estatuas y esculturas|Statuen und Skulpturen|Estátuas e esculturas
288|Water heaters|Chauffe-eau|Calentadores de agua|Warmwasserbereiter|Aquecedores de água
289|Furnaces and boilers|Chaudières|Calderas|Heizkessel|Caldeiras
290|Clocks|Horloges|Relojes|Uhren|Relógios
291|Posters|Affiches|Pósteres|Poster|Pôsteres
292|Swings|Balançoires|Columpios|Schaukeln|Balanços
293|Sandboxes|Bacs à sable|Areneros|Sandkästen|Caixas de areia
294|Trampolines|Trampolines|Camas elásticas|Trampoline|Camas elásticas
295|Barbecues|Barbecues|Barbacoas|Grills|Churrasqueiras
296|Gardening|Jardinage|Jardinería|Gartenarbeit|Jardinagem
297|Patio heaters|Chauffages de terrasse|Calefactores de terraza|Terrassenheizer|Aquecedores de pátio
298|Spiral stairs|Escaliers hélicoïdaux|Escaleras de caracol|Wendeltreppen|Escadas em caracol
299|Straight stairs|Escaliers droits|Escaleras rectas|Gerade Treppen|Escadas retas
300|Quarter-turn stairs|Escaliers quart tournant|Escaleras de cuarto de vuelta|Viertelgewendelte Treppen|Escadas em L
301|Double quarter-turn stairs|Escaliers double quart tournant|Escaleras de doble cuarto de vuelta|Zweimal viertelgewendelte Treppen|Escadas em U
302|Kitchen sets|Cuisines complètes|Cocinas completas|Küchenzeilen|Cozinhas completas
305|Outdoor floors|Sols extérieurs|Suelos de exterior|Außenböden|Pisos de exterior
307|Folding doors|Portes pliantes|Puertas plegables|Falttüren|Portas sanfonadas
308|Push windows|Fenêtres à projection|Ventanas proyectantes|Klappfenster|Janelas projetantes
309|Bay windows|Baies vitrées|Ventanales|Erkerfenster|Janelas salientes
316|Kitchenware|Ustensiles de cuisine|Utensilios de cocina|Küchenutensilien|Utensílios de cozinha
317|Tableware|Vaisselle|Vajilla|Geschirr|Louça
318|Railings|Garde-corps|Barandillas|Geländer|Guarda-corpos
319|Platforms|Estrades|Tarimas|Podeste|Estrados
320|Cupboards|Placards|Alacenas|Schränke|Armários
321|Mattresses|Matelas|Colchones|Matratzen|Colchões
322|Pet supplies|Animalerie|Artículos para mascotas|Haustierbedarf|Artigos para animais
323|Wine cellars|Caves à vin|Vinotecas|Weinschränke|Adegas
324|Ornaments|Ornements|Adornos|Zierrat|Ornamentos
325|Suspended lamps|Suspensions|Lámparas colgantes|Pendelleuchten|Pendentes
326|Tapestry|Tapisseries|Tapices|Wandteppiche|Tapeçarias
328|Daybeds|Méridiennes|Divanes|Récamièren|Divãs
348|Towel dryers|Sèche-serviettes|Radiadores toallero|Handtuchheizkörper|Secadores de toalhas
352|Slides|Toboggans|Toboganes|Rutschen|Escorregadores
353|Hammocks|Hamacs|Hamacas|Hängematten|Redes
354|Carpets|Moquettes|Moquetas|Teppichböden|Carpetes
355|Hardwood|Parquets|Parqués|Parkett|Pisos de madeira
356|Wallpapers|Papiers peints|Papeles pintados|Tapeten|Papéis de parede
357|Paints|Peintures|Pinturas|Wandfarben|Tintas
360|Vinyl|Sols vinyle|Vinilos|Vinyl|Vinil
361|Tiling|Carrelages|Azulejos|Fliesen|Azulejos
362|Mosaic|Mosaïques|Mosaicos|Mosaik|Mosaicos
364|Stone|Pierres|Piedra|Naturstein|Pedra
365|Slate|Ardoises|Pizarra|Schiefer|Ardósia
366|Brick|Briques|Ladrillo|Ziegel|Tijolo
367|Concrete|Bétons|Hormigón|Beton|Concreto
368|Marble|Marbres|Mármol|Marmor|Mármore
369|Mirror|Miroir|Espejo|Spiegelglas|Espelho
370|Linoleum|Linoléum|Linóleo|Linoleum|Linóleo
371|Shingles|Bardeaux|Tejas de madera|Schindeln|Telhas de madeira
372|Fiberboard|Panneaux de fibres|Tableros de fibra|Faserplatten|Painéis de fibra
373|Wall cloths|Toiles murales|Telas murales|Wandbespannungen|Telas de parede
374|Cobblestones|Pavés|Adoquines|Pflastersteine|Calçada
375|Footstools|Repose-pieds|Reposapiés|Fußhocker|Apoios de pés
376|Showcases|Vitrines|Vitrinas|Vitrinen|Cristaleiras
377|Leisure chairs|Chaises de détente|Sillas de descanso|Relaxsessel|Cadeiras de descanso
379|Office chairs|Chaises de bureau|Sillas de oficina|Bürostühle|Cadeiras de escritório
380|Bed benches|Bouts de lit|Pies de cama|Bettbänke|Banquetas de cama
381|Outdoor sofas|Canapés d’extérieur|Sofás de exterior|Gartensofas|Sofás de exterior
382|Outdoor chairs|Chaises d’extérieur|Sillas de exterior|Gartenstühle|Cadeiras de exterior
383|Outdoor benches|Bancs d’extérieur|Bancos de exterior|Gartenbänke|Bancos de exterior
384|Outdoor tables|Tables d’extérieur|Mesas de exterior|Gartentische|Mesas de exterior
385|Cushions|Coussins|Cojines|Kissen|Almofadas
388|Swinging patio doors|Portes-fenêtres battantes|Puertas balconeras abatibles|Flügelterrassentüren|Portas de varanda de batente
389|Sliding patio doors|Baies coulissantes|Puertas balconeras correderas|Schiebeterrassentüren|Portas de varanda de correr
390|Bathroom mirrors|Miroirs lumineux|Espejos con luz|Lichtspiegel|Espelhos com luz
391|Children’s desks|Bureaux enfant|Escritorios infantiles|Kinderschreibtische|Escrivaninhas de criança
392|Children’s bedroom furniture|Meubles de chambre d’enfant|Muebles infantiles|Kindermöbel|Móveis de criança
393|Gates|Portails|Portones|Tore|Portões
394|Wainscot|Lambris|Friso|Wandvertäfelungen|Lambris
401|Decking tiles|Dalles de terrasse|Losetas de terraza|Terrassenfliesen|Ladrilhos de terraço
403|Decking|Lames de terrasse|Tarimas de exterior|Terrassendielen|Decks
407|Garden lounges|Salons de jardin|Conjuntos de jardín|Gartenlounges|Conjuntos de jardim
408|Do-it-yourself|Bricolage|Bricolaje|Heimwerken|Faça você mesmo
410|Filler strips|Fileurs|Regletas|Passleisten|Réguas de remate
411|Security products|Produits de sécurité|Productos de seguridad|Sicherheitsprodukte|Produtos de segurança
412|Straight sofas|Canapés droits|Sofás rectos|Gerade Sofas|Sofás retos
413|Corner sofas|Canapés d’angle|Sofás rinconera|Ecksofas|Sofás de canto
414|Modular sofas|Canapés modulables|Sofás modulares|Modulsofas|Sofás modulares
415|Armless chairs|Chauffeuses|Sillones sin brazos|Sessel ohne Armlehnen|Cadeiras sem braços
416|Four-poster beds|Lits à baldaquin|Camas con dosel|Himmelbetten|Camas de dossel
417|Loft beds|Lits mezzanine|Camas altas|Hochbetten|Camas altas
418|Standing mirrors|Miroirs sur pied|Espejos de pie|Standspiegel|Espelhos de pé
419|Wall mirrors|Miroirs muraux|Espejos de pared|Wandspiegel|Espelhos de parede
420|Kitchen accessories|Accessoires de cuisine|Accesorios de cocina|Küchenaccessoires|Acessórios de cozinha
421|Baby bathtubs|Baignoires bébé|Bañeras para bebé|Babybadewannen|Banheiras de bebê
422|Bathroom base cabinets|Meubles bas de salle de bain|Muebles bajos de baño|Badunterschränke|Móveis baixos de banheiro
423|Bathroom columns|Colonnes de salle de bain|Columnas de baño|Badhochschränke|Colunas de banheiro
424|Vanity units|Meubles vasques|Muebles de lavabo|Waschtische|Gabinetes de banheiro
425|Bathroom accessories|Accessoires de salle de bain|Accesorios de baño|Badaccessoires|Acessórios de banheiro
426|Office supplies|Fournitures de bureau|Material de oficina|Bürobedarf|Material de escritório
427|Cradles|Berceaux|Moisés|Wiegen|Moisés
428|Children’s decorations|Décorations enfant|Decoración infantil|Kinderdekoration|Decoração infantil
429|Outdoor decorations|Décorations d’extérieur|Decoración de exterior|Gartendekoration|Decoração de exterior
430|Garden lighting|Éclairages de jardin|Iluminación de jardín|Gartenbeleuchtung|Iluminação de jardim
431|Parasols|Parasols|Sombrillas|Sonnenschirme|Guarda-sóis
435|Balconies|Balcons|Balcones|Balkone|Varandas
436|Gravel|Graviers|Grava|Kies|Cascalho
437|Render|Crépis|Revoques|Putz|Rebocos
443|Worktops|Plans de travail|Encimeras|Arbeitsplatten|Bancadas
445|Plinths|Plinthes|Zócalos|Sockel|Rodapés
517|Fronts|Façades|Frentes|Fronten|Frentes
518|Boxes|Caissons|Cajones|Korpusse|Caixas
521|Legs|Pieds|Patas|Füße|Pés
534|Wall tiles|Carreaux muraux|Azulejos de pared|Wandfliesen|Azulejos de parede
536|Doors|Portes de meuble|Puertas de mueble|Möbeltüren|Portas de móvel
537|Double doors|Portes de meuble doubles|Puertas de mueble dobles|Doppelte Möbeltüren|Portas de móvel duplas
538|Double glass doors|Portes vitrées doubles|Puertas de vidrio dobles|Doppelte Glastüren|Portas de vidro duplas
539|Drawers|Tiroirs|Gavetas|Schubladen|Gavetas
540|Glass doors|Portes vitrées|Puertas de vidrio|Glastüren|Portas de vidro
546|Cabinet shelves|Tablettes|Baldas|Einlegeböden|Prateleiras de armário
554|Filler angles|Fileurs d’angle|Regletas de esquina|Eckpassleisten|Réguas de canto
556|Joints|Joints|Juntas|Fugen|Juntas
557|Fittings|Mécanismes|Mecanismos|Beschläge|Ferragens
558|Wall edge strips|Joints muraux|Copetes|Wandabschlussleisten|Remates de parede
559|Wall panels|Crédences|Paneles de pared|Wandpaneele|Painéis de parede
560|Free-standing fillers|Fileurs libres|Regletas independientes|Freistehende Passleisten|Réguas independentes
561|Deco strips|Bandeaux déco|Tiras decorativas|Dekorleisten|Faixas decorativas
562|Quartz|Quartz|Cuarzo|Quarz|Quartzo
564|Resources|Ressources|Recursos|Ressourcen|Recursos
565|Cornices|Corniches|Cornisas|Kranzleisten|Cornijas
566|Countertop edges|Chants de plan de travail|Cantos de encimera|Arbeitsplattenkanten|Orlas de bancada
567|Wall panel edges|Chants de crédence|Cantos de panel|Wandpaneelkanten|Orlas de painel
568|Drainer grooves|Rainures d’égouttoir|Ranuras de escurridor|Abtropfrillen|Ranhuras de escorredor
569|Wall edge strip ends|Finitions de joint mural|Remates de copete|Enden der Wandleisten|Acabamentos de remate
570|Cover panels|Joues|Paneles laterales|Abdeckplatten|Painéis de cobertura
572|Handles|Poignées|Tiradores|Griffe|Puxadores
573|Roof windows|Fenêtres de toit|Ventanas de tejado|Dachfenster|Janelas de telhado
576|Half-height cabinets|Demi-colonnes|Muebles de media altura|Halbhohe Schränke|Móveis de meia altura
610|My materials|Mes matériaux|Mis materiales|Meine Materialien|Meus materiais
611|My pictures|Mes images|Mis imágenes|Meine Bilder|Minhas imagens
612|My fabrics|Mes tissus|Mis tejidos|Meine Stoffe|Meus tecidos
`)

/**
 * Doors, windows and plain openings, 25 tags in all. The range takes in both of its ends, from
 * front doors at 240 to skylights at 257; the rest were numbered apart and are listed one by one,
 * such as roof windows at 573. Furniture doors, for instance 536 and 540, are not among them: they
 * are parts of cabinets and keep the kind 1.
 */
const openings = [...range(240, 257), 273, 307, 308, 309, 388, 389, 573]
/**
 * What is laid on a floor or a wall, together with the user's own materials, pictures and fabrics
 * from 610 to 612. The range runs across 358, 359 and 363, which have no row in `typeTags`: they
 * would count as materials although they have no name. No id is in two of the four lists, so the
 * order in which `productKindOf` asks them does not matter. Keep it that way, since the first list
 * that matches wins.
 */
const coverings = [305, ...range(354, 374), 401, 403, 436, 437, 534, 562, 610, 611, 612]
/**
 * The general tag 259 and the four shapes from spiral, 298, to double quarter-turn, 301. Swings at
 * 292 or railings at 318 are close in number or in use but stay furniture.
 */
const stairs = [259, ...range(298, 301)]
/**
 * Plinths and cornices. Other strips and edges, such as the wall edge strips at 558, are not
 * listed and so have the kind 1.
 */
const mouldings = [445, 565]

/** The kind of product for a type tag: 1 furniture, 2 opening, 3 material, 4 stair, 5 wall moulding. */
export const productKindOf = (typeTag: number) =>
  openings.includes(typeTag)
    ? 2
    : coverings.includes(typeTag)
      ? 3
      : stairs.includes(typeTag)
        ? 4
        : mouldings.includes(typeTag)
          ? 5
          : 1

/**
 * Both ends are included. This has to remain a function declaration: those are ready before the
 * first line of the module runs, and the lists above call it before this point is reached. As an
 * arrow function in a constant, it would throw when the module loads.
 */
function range(from: number, to: number) {
  // The `+ 1` is what brings in the last number: from 298 to 301 the length is 4, and the indexes
  // 0 to 3 give 298, 299, 300 and 301. Without it, double quarter-turn stairs would turn into
  // furniture. When `to` is below `from`, the length is zero or negative, and `Array.from` makes
  // an empty array of either.
  return Array.from({ length: to - from + 1 }, (_, i) => from + i)
}

/**
 * One map for the five tag tables, so that a caller needs only an id and not the table it comes
 * from. It is filled once, when the module loads, and has to come after the tables. If two of them
 * had the same id, the later would win without a word, so every new id must be checked against all
 * five. The room types are left out on purpose: their 4, a bedroom, would clash with the style
 * antique.
 */
const names = new Map(
  [...roomTags, ...colorTags, ...styleTags, ...materialTags, ...typeTags].map(tag => [tag.id, tag.names]),
)

/**
 * A map of its own, because a room type and a tag can have the same number and mean different
 * things: 6 is the breakfast room here and the basement in `names`. The `names` inside the
 * callback is the field of the row, not the map above.
 */
const typeNames = new Map(roomTypes.map(({ id, names }) => [id, names]))

/** The tag of each type of room: that of the kind of room that people look for. */
export const tagOfRoomType: Partial<Record<number, number>> = {
  ...{ 1: 1, 2: 6, 3: 11, 4: 16, 5: 66, 6: 26, 7: 26, 8: 31, 9: 41, 10: 16, 11: 51, 12: 61, 13: 66, 14: 71, 15: 71 },
  ...{ 16: 36, 17: 56, 18: 75, 19: 21, 20: 21, 30: 78, 31: 78, 32: 78 },
}

/**
 * Takes the number of a room type as plans have it, not a tag. The names come in the order of the
 * language numbers, because an object lists whole-number keys from low to high however they were
 * written: type 12 gives `Cuisine`, `Kitchen`, `Cocina`, `Küche`, `Cozinha`, French first. A
 * number without a row gives an empty array. Type 0, other, does have names, though it has no
 * entry in `tagOfRoomType`.
 */
export const namesOfRoomType = (type: number): string[] => Object.values(typeNames.get(type) ?? {})
/**
 * The same for a tag of whichever table, again with French first and an empty array for an unknown
 * id. A word that several languages share comes more than once: tag 41 gives `Garage` for French,
 * English and German. Whoever counts the names or shows them side by side has to remove the
 * repeats. Each call makes a new array, so a caller may sort or change it without touching the
 * table.
 */
export const namesOf = (id: number): string[] => Object.values(names.get(id) ?? {})
/**
 * Tag 71 in language 4 gives `Wohnzimmer`. An id that is in no table gives an empty string and not
 * an error, so callers that must tell an unknown tag from a known one should check for that. A
 * room type does not belong here: 12 would come back as `Wardrobes`, not `Kitchen`; go through
 * `tagOfRoomType` first, which leads from 12 to 61.
 */
export const nameIn = (id: number, language: LanguageId): string => names.get(id)?.[language] ?? ''
/**
 * Turns a number from outside into one that `nameIn` accepts. 26 stays 26, while 5, 0 or NaN
 * become 2, English. The `in` test looks at the keys of `languages`, so a language added there is
 * accepted at once. The cast is needed because that test does not narrow a number for the
 * compiler; it holds only as long as the test stands before it.
 */
export const asLanguage = (id: number): LanguageId => (id in languages ? (id as LanguageId) : 2)
