/** The engine's own words, in the languages that it speaks. Others hear English. */
const LANGUAGES = ['en', 'de', 'fr', 'es', 'it', 'no'] as const;
/**
 * Follows from the list above, so a new language there widens this type by itself. The rows don't
 * follow: until they get a text in the same place, textOf falls back to the key for that language.
 */
export type Language = (typeof LANGUAGES)[number];

/**
 * The order has to be that of LANGUAGES, because textOf picks by position: "es" is at index 3 and
 * so takes the fourth text. The labels only help the reader; two texts that have changed places
 * still fit the type and show up in the wrong language.
 */
type Row = readonly [en: string, de: string, fr: string, es: string, it: string, no: string];

/**
 * Holds the groups and kinds of OBJECT_KINDS next to the words for an object's attributes and
 * their values. Keys are plain strings, so a kind added there without a row here raises no type
 * error and is shown by its code. Case matters: "port" is the side of a buoy, "P_PORT" a harbor.
 */
const TEXTS: Record<string, Row> = {
  navigation_marks: [
    'Navigation marks',
    'Seezeichen',
    'Balisage',
    'Balizamiento',
    'Segnalamenti',
    'Sjømerker',
  ],
  dangers: ['Dangers', 'Gefahren', 'Dangers', 'Peligros', 'Pericoli', 'Farer'],
  depths: ['Depths', 'Tiefen', 'Profondeurs', 'Profundidades', 'Profondità', 'Dybder'],
  areas: ['Areas', 'Gebiete', 'Zones', 'Zonas', 'Zone', 'Områder'],
  services_and_harbor_facilities: [
    'Services and harbor facilities',
    'Häfen und Dienste',
    'Services et ports',
    'Servicios y puertos',
    'Servizi e porti',
    'Tjenester og havner',
  ],
  names: ['Names', 'Namen', 'Noms', 'Nombres', 'Nomi', 'Navn'],
  BOYLAT: ['Lateral buoy', 'Lateraltonne', 'Bouée latérale', 'Boya lateral', 'Boa laterale', 'Lateralbøye'],
  BOYCAR: [
    'Cardinal buoy',
    'Kardinaltonne',
    'Bouée cardinale',
    'Boya cardinal',
    'Boa cardinale',
    'Kardinalbøye',
  ],
  BOYISD: [
    'Isolated danger buoy',
    'Einzelgefahrentonne',
    'Bouée de danger isolé',
    'Boya de peligro aislado',
    'Boa di pericolo isolato',
    'Frittliggende grunne',
  ],
  BOYSPP: ['Special buoy', 'Sondertonne', 'Bouée spéciale', 'Boya especial', 'Boa speciale', 'Spesialmerke'],
  BCNLAT: ['Beacon', 'Bake', 'Balise', 'Baliza', 'Meda', 'Stake'],
  LIGHTS: ['Light', 'Leuchtfeuer', 'Feu', 'Luz', 'Fanale', 'Fyr'],
  UWTROC: [
    'Underwater rock',
    'Unterwasserfels',
    'Roche submergée',
    'Roca sumergida',
    'Scoglio sommerso',
    'Undervannsskjær',
  ],
  WRECKS: ['Wreck', 'Wrack', 'Épave', 'Naufragio', 'Relitto', 'Vrak'],
  OBSTRN: ['Obstruction', 'Hindernis', 'Obstruction', 'Obstrucción', 'Ostacolo', 'Hindring'],
  SOUNDG: ['Sounding', 'Lotung', 'Sonde', 'Sonda', 'Scandaglio', 'Lodding'],
  DEPCNT: ['Depth contour', 'Tiefenlinie', 'Isobathe', 'Veril', 'Isobata', 'Dybdekurve'],
  DEPARE: [
    'Depth area',
    'Tiefenbereich',
    'Zone de profondeur',
    'Área de profundidad',
    'Area di profondità',
    'Dybdeområde',
  ],
  LNDARE: ['Land', 'Land', 'Terre', 'Tierra', 'Terra', 'Land'],
  ACHARE: [
    'Anchorage area',
    'Ankerplatz',
    'Zone de mouillage',
    'Fondeadero',
    'Zona di ancoraggio',
    'Ankringsområde',
  ],
  RESARE: [
    'Protected area',
    'Schutzgebiet',
    'Zone protégée',
    'Zona protegida',
    'Area protetta',
    'Verneområde',
  ],
  SMCFAC: ['Marina', 'Jachthafen', 'Port de plaisance', 'Puerto deportivo', 'Porto turistico', 'Småbåthavn'],
  HRBFAC: ['Harbor', 'Hafen', 'Port', 'Puerto', 'Porto', 'Havn'],
  P_PORT: ['Port', 'Seehafen', 'Port de commerce', 'Puerto comercial', 'Porto commerciale', 'Trafikkhavn'],
  MORFAC: ['Mooring', 'Festmacher', 'Amarrage', 'Amarre', 'Ormeggio', 'Fortøyning'],
  BUAARE: ['Towns', 'Orte', 'Villes', 'Poblaciones', 'Città', 'Tettsteder'],
  SEAARE: ['Waters', 'Gewässer', 'Eaux', 'Aguas', 'Acque', 'Farvann'],
  name: ['Name', 'Name', 'Nom', 'Nombre', 'Nome', 'Navn'],
  depth: ['Depth', 'Tiefe', 'Profondeur', 'Profundidad', 'Profondità', 'Dybde'],
  character: ['Character', 'Kennung', 'Caractère', 'Característica', 'Caratteristica', 'Karakter'],
  height: ['Height', 'Höhe', 'Hauteur', 'Altura', 'Altezza', 'Høyde'],
  range: ['Range', 'Tragweite', 'Portée', 'Alcance', 'Portata', 'Lysvidde'],
  side: ['Side', 'Seite', 'Côté', 'Lado', 'Lato', 'Side'],
  rule: ['Rule', 'Regel', 'Règle', 'Norma', 'Regola', 'Regel'],
  port: ['Port', 'Backbord', 'Bâbord', 'Babor', 'Sinistra', 'Babord'],
  starboard: ['Starboard', 'Steuerbord', 'Tribord', 'Estribor', 'Dritta', 'Styrbord'],
  north: ['North', 'Nord', 'Nord', 'Norte', 'Nord', 'Nord'],
  east: ['East', 'Ost', 'Est', 'Este', 'Est', 'Øst'],
  south: ['South', 'Süd', 'Sud', 'Sur', 'Sud', 'Sør'],
  west: ['West', 'West', 'Ouest', 'Oeste', 'Ovest', 'Vest'],
};

/** Of a code such as "de" or "de-DE". Norwegian has several. */
export const languageOf = (code: string | null): Language => {
  // Two letters are enough to tell the languages apart: "de-DE" and "DE" both become "de". A
  // missing code becomes an empty text, which matches no language and ends as English.
  const short = (code ?? '').slice(0, 2).toLowerCase();
  // "nb" and "nn" are the codes of the two written forms of Norwegian, which share one column
  // here; "no" passes through unchanged.
  const spoken = short === 'nb' || short === 'nn' ? 'no' : short;
  // Searching the list, instead of casting, gives a value of the type Language and proves that it
  // has a column: "sv" isn't found and becomes "en".
  return LANGUAGES.find((language) => language === spoken) ?? 'en';
};

/** A word that has no row is its own text. */
export const textOf = (key: string, language: Language): string =>
  TEXTS[key]?.[LANGUAGES.indexOf(language)] ?? key;
