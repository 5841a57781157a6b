// Who is on the invented market. Every name is made up; a likeness to a real company is an accident.
// Prices are today's, in the country's currency; sizes are crores of rupees, elsewhere millions.

export interface CountryRow {
  /**
   * This key ties the tables together: LISTED is keyed by it, INDICES and INVESTORS name it in
   * their `country`, and news.ts files its finished story lists under it. Two rows with the same
   * code would therefore share one story list.
   */
  code: string;
  /**
   * The name is also part of the seed text for the house stories in news.ts, so a rename changes
   * more than a label.
   */
  name: string;
  /**
   * The two-letter form, such as IN beside IND. The tables in these files refer to a country by
   * `code`, not by this.
   */
  short: string;
  /**
   * Three-letter ISO 4217 code. Texts in news.ts put `symbol` in front of an amount instead.
   */
  currency: string;
  /**
   * Goes directly before the number without a space, as in ₹1312.4.
   */
  symbol: string;
  /**
   * Handed to toLocaleString, so it decides how digits are grouped: 1776000 reads 17,76,000 under
   * en-IN and 1,776,000 under en-US.
   */
  locale: string;
  /**
   * Besides naming the place of trade, it is the source given for announcements, call recordings
   * and presentations in news.ts.
   */
  exchange: string;
  /** What one unit of a company's size is worth in the country's currency. */
  sizeUnit: number;
  /**
   * Printed behind an amount that is already counted in `sizeUnit`, so the two must change
   * together. A size of 1776000 in India reads as that many Cr and is worth 1776000 × 1e7 =
   * 1.776e13 rupees.
   */
  sizeLabel: string;
  /**
   * Wall clock time as HH:MM with a leading zero, to be read together with `zone`: 09:15 at +05:30
   * is 03:45 UTC.
   */
  opens: string;
  /**
   * Same form and same clock as `opens`; 15:30 at +05:30 is 10:00 UTC.
   */
  closes: string;
  /**
   * Offset from UTC with its sign first, in the form that can follow an ISO date and time
   * directly. A negative value lies west of Greenwich, so 09:30 at -05:00 is 14:30 UTC.
   */
  zone: string;
  /** Path under which the country's own site lives; the others share the common host. */
  site?: string;
  /**
   * The two 'external' stories of a company each draw their source from this list, so it needs at
   * least one entry.
   */
  papers: readonly string[];
  /**
   * A broker's name does not identify a country: 'Bluemarsh Partners' stands in all three lists.
   * Whoever looks up a broker has to keep the country beside the name.
   */
  brokers: readonly string[];
  /**
   * India's row points to FUND_HOUSES, while the other two rows hold their own short lists. A
   * change to that constant therefore reaches India alone.
   */
  fundHouses: readonly string[];
  /** First and last names of the managers who trade in their own companies. */
  managers: readonly [first: readonly string[], last: readonly string[]];
}

/**
 * The first word of each house is unique and serves as its short name: FUNDS and ETFS begin their
 * entries with it, as in 'Pragyana Bluechip' for 'Pragyana Mutual Fund'. Nothing but the spelling
 * connects them, so a house renamed here has to be renamed there too. With one fund for each of
 * the 25 rows in FUND_KINDS, these ten houses come to 250 funds.
 */
export const FUND_HOUSES: readonly string[] = [
  'Pragyana Mutual Fund',
  'Udyamkosh Mutual Fund',
  'Saralnidhi Mutual Fund',
  'Vrikshaya Mutual Fund',
  'Suvarnasetu Mutual Fund',
  'Meghkosh Mutual Fund',
  'Dhruvakosh Mutual Fund',
  'Navdhvani Mutual Fund',
  'Sthirmarga Mutual Fund',
  'Tarangkosh Mutual Fund',
];

/**
 * The order is part of the data, because news.ts numbers stories by a country's place here: India
 * starts at 20000, the United States at 30000, the United Kingdom at 40000. Append new countries
 * at the end; one inserted earlier would move the ids of those behind it. That place is found with
 * indexOf, which compares objects by identity, so pass around the rows of this array and not
 * copies of them.
 */
export const COUNTRIES: readonly CountryRow[] = [
  {
    code: 'IND',
    name: 'India',
    short: 'IN',
    currency: 'INR',
    symbol: '₹',
    locale: 'en-IN',
    exchange: 'NSE',
    sizeUnit: 1e7,
    sizeLabel: 'Cr',
    opens: '09:15',
    closes: '15:30',
    zone: '+05:30',
    papers: ['The Dalal Ledger', 'Tijori Post', 'Market Samachar', 'Paisa Chronicle'],
    brokers: [
      'Kalpavriksh Securities',
      'Trishulin Research',
      'Ganitara Capital',
      'Dakshina Equities',
      'Bluemarsh Partners',
    ],
    fundHouses: FUND_HOUSES,
    managers: [
      ['Ketana', 'Rohinav', 'Mrinala', 'Tanishk'],
      ['Velankari', 'Oommachan', 'Dhanorkar', 'Sehgavat'],
    ],
  },
  {
    code: 'USA',
    name: 'United States',
    short: 'US',
    currency: 'USD',
    symbol: '$',
    locale: 'en-US',
    exchange: 'NYSE',
    sizeUnit: 1e6,
    sizeLabel: 'M',
    opens: '09:30',
    closes: '16:00',
    zone: '-05:00',
    papers: ['The Ticker Ledger', 'Hudson Post', 'Opening Bell Daily', 'Prairie Chronicle'],
    brokers: [
      'Elkhollow Securities',
      'Ninebridge Research',
      'Sablecreek Capital',
      'Tallgrass Equities',
      'Bluemarsh Partners',
    ],
    fundHouses: ['Maplethorn Funds', 'Cedarquay Funds'],
    managers: [
      ['Marlene', 'Curtis', 'Delphine', 'Wyatt'],
      ['Ostrander', 'Hallowell', 'Brinkmeyer', 'Castellow'],
    ],
  },
  {
    code: 'GBR',
    name: 'United Kingdom',
    short: 'GB',
    currency: 'GBP',
    symbol: '£',
    locale: 'en-GB',
    exchange: 'LSE',
    sizeUnit: 1e6,
    sizeLabel: 'M',
    opens: '08:00',
    closes: '16:30',
    zone: '+00:00',
    papers: ['The Square Mile Ledger', 'Thames Post', 'Cornhill Gazette', 'Pennine Chronicle'],
    brokers: [
      'Hartsmere Securities',
      'Oldgate Research',
      'Fernhithe Capital',
      'Larchbury Equities',
      'Bluemarsh Partners',
    ],
    fundHouses: ['Rookwell Unit Trusts', 'Stonemere Unit Trusts'],
    managers: [
      ['Imogen', 'Alistair', 'Philippa', 'Rupert'],
      ['Thackwray', 'Penhallick', 'Ashdowne', 'Wetherlam'],
    ],
    site: 'site-uk',
  },
];

/** name | exchange code (empty: quoted on the second exchange only) | industry | price | size */
const INDIA = `
Agnisara Petroleum|AGNISARA|Oil Refining|1312.4|1776000
Meghvarta Technologies|MEGHVARTA|IT Services|3842.2|1390000
Suvarnagiri Bank|SUVGIRI|Private Banks|1642.3|1248000
Dhvanitar Telecom|DHVANITAR|Telecom Services|1684.5|1010000
Narmavati Bank|NARMABANK|Private Banks|1121.6|792000
Lokvikram Bank|LOKVIKRAM|Public Sector Banks|812.5|725000
Sanketra Infosystems|SANKETRA|IT Services|1534.8|637000
Swadvana Consumer Products|SWADVANA|Personal Care|2492.1|585000
Setubandhan Infrastructure|SETUBANDH|Construction|3624.7|498000
Dhanvriksh Finance|DHANVRIKSH|Consumer Finance|7264.9|449000
Rasavedh Pharmaceuticals|RASAVEDH|Pharmaceuticals|1768.2|424000
Rathvahan Motors|RATHVAHAN|Passenger Vehicles|11840.5|372000
Urjavan Power|URJAVAN|Power Generation|342.3|331000
Tailsagar Exploration|TAILSAGAR|Oil Exploration|262.1|329800
Shilamaya Cement|SHILAMAYA|Cement|11420.6|329000
Swarnalekh Jewels|SWARNALEKH|Jewellery|3412.4|303000
Samudravat Ports|SAMUDRAVAT|Ports|1386.9|299000
Kavachdhar Defence|KAVACHDHAR|Defence|4410.2|295000
Bazaarika Retail|BAZAARIKA|Retail|4120.3|268000
Khanijvar Mining|KHANIJVAR|Mining|412.7|254000
Lohagarh Steel|LOHAGARH|Steel|948.3|231000
Annarasa Foods|ANNARASA|Packaged Foods|2384.6|229000
Varnachhata Paints|VARNACHH|Paints|2381.2|228700
Grihavan Realty|GRIHAVAN|Real Estate|782.4|193000
Gagangami Airways|GAGANGAMI|Airlines|4620.8|178500
Abhayan Life Insurance|ABHAYLIFE|Insurance|684.9|147000
Tamravati Metals|TAMRAVATI|Non-ferrous Metals|652.4|146000
Dvichakra Motorcycles|DVICHAKRA|Two Wheelers|4982.7|138500
Atithivan Hotels|ATITHIVAN|Hotels|742.6|105600
Aushvita Laboratories|AUSHVITA|Pharmaceuticals|1284.2|103000
Vidyutgarh Electricals|VIDYUTGARH|Electrical Equipment|1632.9|102000
Nirogshala Hospitals|NIROGSHALA|Hospitals|6840.1|98300
Suryakosh Renewables|SURYAKOSH|Renewable Energy|68.45|93200
Nirvighna General Insurance|NIRVIGHNA|Insurance|1822.4|90100
Krishivara Agrochem|KRISHIVARA|Agrochemicals|3840.5|58300
Yantrika Forgings|YANTRIKA|Auto Parts|1212.3|56200
Raillekha Rail Systems|RAILLEKHA|Railways|392.6|51200
Udayvan Bank|UDAYVAN|Private Banks|238.4|41200
Gramodya National Bank|GRAMODYA|Public Sector Banks|64.25|38900
Vyomlekh Software|VYOMLEKH|Software Products|5210.4|38700
Dhruvgati Tyres|DHRUVGATI|Tyres|448.6|28500
Pathgami Logistics|PATHGAMI|Logistics|382.1|28200
Navrasika Beverages|NAVRASIKA|Beverages|1284.9|26400
Atalika Developers|ATALIKA|Real Estate|1488.3|21500
Swasthmitra Diagnostics|SWASTHMIT|Diagnostics|1922.7|16100
Tantrayan Digital|TANTRAYAN|IT Services|684.2|15400
Padukara Footwear|PADUKARA|Footwear|1184.6|15200
Yantravidh Engineering|YANTRAVIDH|Industrial Machinery|884.3|14200
Tarangini Housing Finance|TARANGHFL|Housing Finance|418.7|12900
Chitralaya Media|CHITRALAYA|Media|128.4|12300
Sugandhra Specialties|SUGANDHRA|Specialty Chemicals|1022.8|11900
Qubrisk Systems|QUBRISK|Software Products|912.3|9800
Ratnakund Fertilisers|RATNAKUND|Fertilisers|188.2|9100
Jeevikara Biotech|JEEVIKARA|Biotechnology|342.5|8700
Vastravana Textiles|VASTRAVANA|Textiles|312.4|8200
Gomukhi Dairy|GOMUKHI|Dairy|612.9|5400
Tilakdhara Sugar|TILAKDHARA|Sugar|418.3|4300
Vayudhara Wind|VAYUDHARA|Renewable Energy|214.6|4100
Shikshavana Learning|SHIKSHAVAN|Education|246.7|2900
Haritpatta Tea|HARITPATTA|Tea and Coffee|184.2|1870
Patrankur Paper Mills||Paper|142.2|980
Khelvardhan Sports Goods||Leisure Products|84.6|640
`;

/**
 * Same columns as INDIA, with prices in dollars and sizes in millions: 3064000 for Larkmoor
 * Software is 3.064 trillion dollars. Unlike the Indian rows these do not run from large to small;
 * Tessaline Motors with 79000 stands before Harrowdene Energy with 469000. Code that wants the
 * largest companies has to sort by the last column and must not rely on the order of lines.
 */
const UNITED_STATES = `
Larkmoor Software|LKMR|Software Products|412.36|3064000
Calderstone Semiconductors|CLDS|Semiconductors|136.82|2010000
Northquill Cloud|NQLC|IT Services|178.44|1120000
Vandermoor Bank|VNDM|Private Banks|214.07|604000
Pineharrow Stores|PNHW|Retail|92.15|741000
Oakriver Health|OKRV|Hospitals|548.92|505000
Tessaline Motors|TSLN|Passenger Vehicles|248.31|79000
Harrowdene Energy|HRDN|Oil Refining|117.6|469000
Brightmarsh Foods|BRMF|Packaged Foods|64.28|88000
Silverfen Biotech|SLVF|Biotechnology|86.73|31000
Copperleigh Rail|CPLG|Railways|231.9|141000
Juniper Vale Hotels|JVHT|Hotels|44.18|9600
Quenbury Aerospace|QNBY|Defence|462.55|111000
Windlass Freight|WNDL|Logistics|152.4|24000
`;

/**
 * Prices are in pounds, to match GBP and £ in the country's row, although London usually quotes
 * shares in pence: 7.42 means £7.42. Sizes are in millions, so 128000 is 128 billion pounds. The
 * table has eight rows, exactly as many as the index ALBION8 asks for; with a row less that index
 * would come up short.
 */
const UNITED_KINGDOM = `
Thistlebridge Bank|THBK|Private Banks|7.42|128000
Wexmoor Mining|WXMR|Mining|48.16|79000
Albermarsh Pharma|ALBM|Pharmaceuticals|112.38|174000
Kettlewick Breweries|KTWK|Beverages|24.91|55000
Fenbrook Power|FNBK|Power Generation|9.84|47000
Ravenholt Insurance|RVHT|Insurance|4.68|12400
Marlowick Homes|MLWK|Real Estate|6.27|6100
Saltergate Stores|SLTG|Retail|3.52|24000
`;

/**
 * The keys are the codes of COUNTRIES. They are typed as plain strings, so the compiler does not
 * notice a country that has no table here; add the two together. Each value is raw text with one
 * company per line and fields parted by '|'. The text begins and ends with a line break, so
 * splitting it on line breaks yields an empty piece at both ends that must be skipped. An empty
 * second field, as in 'Patrankur Paper Mills||Paper', still counts as a field and keeps the later
 * columns in place.
 */
export const LISTED: Readonly<Record<string, string>> = {
  IND: INDIA,
  USA: UNITED_STATES,
  GBR: UNITED_KINGDOM,
};

/** Companies without a quote on an exchange. */
export const UNQUOTED: readonly (readonly [
  string,
  string,
  'Unlisted' | 'Private',
  string,
  number,
])[] = [
  ['Vyaparika Payments', 'VYAPARIKA', 'Unlisted', 'Consumer Finance', 742],
  ['Chhayapath Space Systems', 'CHHAYAPATH', 'Unlisted', 'Defence', 1310],
  ['Rasoivana Kitchens', 'RASOIVANA', 'Private', 'Packaged Foods', 0],
  ['Udaankosh Drones', 'UDAANKOSH', 'Private', 'Defence', 0],
];

/**
 * Maps a sector to its industries, which are matched by spelling with the third column of the
 * company tables. Every industry used there stands under exactly one sector, so a new one has to
 * be added here, and only once. The sector names are keys as well: `sector` in INDICES and the
 * fifth column of FUND_KINDS repeat them. Mind the spelling in FUND_KINDS, where the subcategory
 * is 'Banking & Finance' but the sector 'Banking and Finance'. An industry may lack companies in
 * some country; Semiconductors has one in the American table only.
 */
export const SECTORS: Readonly<Record<string, readonly string[]>> = {
  'Banking and Finance': [
    'Private Banks',
    'Public Sector Banks',
    'Consumer Finance',
    'Housing Finance',
    'Insurance',
  ],
  'Software and Services': ['IT Services', 'Software Products', 'Semiconductors'],
  'Oil and Gas': ['Oil Refining', 'Oil Exploration'],
  Utilities: ['Power Generation', 'Renewable Energy'],
  Healthcare: ['Pharmaceuticals', 'Biotechnology', 'Hospitals', 'Diagnostics'],
  Automobiles: ['Passenger Vehicles', 'Two Wheelers', 'Auto Parts', 'Tyres'],
  'Food and Household': [
    'Packaged Foods',
    'Personal Care',
    'Beverages',
    'Dairy',
    'Tea and Coffee',
    'Sugar',
  ],
  'Metals and Mining': ['Steel', 'Non-ferrous Metals', 'Mining'],
  'Cement and Construction': ['Cement', 'Construction', 'Real Estate'],
  'Capital Goods': ['Electrical Equipment', 'Industrial Machinery', 'Defence', 'Railways'],
  'Telecom and Media': ['Telecom Services', 'Media', 'Education'],
  'Retail and Textiles': ['Retail', 'Textiles', 'Jewellery', 'Footwear', 'Leisure Products'],
  Chemicals: ['Paints', 'Agrochemicals', 'Specialty Chemicals', 'Fertilisers', 'Paper'],
  Transport: ['Logistics', 'Ports', 'Airlines', 'Hotels'],
};

/**
 * An index finds its companies in one of two ways, by size through `largest` or by industry
 * through `sector`. Each row of INDICES sets exactly one of them; the type does not enforce this,
 * so a new row has to take care of it.
 */
export interface IndexRow {
  name: string;
  /**
   * ETFS names the index it follows by this code, so 'INDUS50' in the row of PRAGYA50 must keep
   * matching.
   */
  code: string;
  /**
   * A `code` from COUNTRIES, which says whose companies the index holds. It does not say where the
   * index itself is at home, as the offshore row shows.
   */
  country: string;
  /**
   * Points, not money, so no currency symbol belongs to it.
   */
  level: number;
  /** How many of the country's largest companies it holds; or the sector it follows. */
  largest?: number;
  /**
   * A key of SECTORS, not an industry. 'Healthcare' covers Pharmaceuticals, Biotechnology,
   * Hospitals and Diagnostics, which in the Indian table makes five companies.
   */
  sector?: string;
  /** The name of the group under which lists ask for its stocks. */
  group?: string;
  /**
   * Left out means no. The one row that sets it, Harbour Indus 50, has the level and the `largest`
   * of Indus 50 but no `group`, so lists cannot ask for its stocks by a group name.
   */
  offshore?: boolean;
}

/**
 * The number in a name is not the number of companies held. Indus 50, Mumbai 200 and Indus 500
 * take the 20, 40 and 60 largest of the 62 Indian rows, so each contains the one before it. By the
 * sizes in the table Khanijvar Mining with 254000 is the last in Indus 50 and Lohagarh Steel with
 * 231000 the first outside. The 60 of Indus 500 leave out just the two companies without an
 * exchange code. `group` differs from `code` in the Indian rows, so the two cannot stand in for
 * each other.
 */
export const INDICES: readonly IndexRow[] = [
  {
    name: 'Indus 50',
    code: 'INDUS50',
    country: 'IND',
    level: 25168.4,
    largest: 20,
    group: 'NIFTY50',
  },
  {
    name: 'Mumbai 200',
    code: 'MUMBAI200',
    country: 'IND',
    level: 11482.7,
    largest: 40,
    group: 'BSE200',
  },
  {
    name: 'Indus 500',
    code: 'INDUS500',
    country: 'IND',
    level: 23304.9,
    largest: 60,
    group: 'NIFTY500',
  },
  {
    name: 'Indus Bank',
    code: 'INDUSBANK',
    country: 'IND',
    level: 56420.3,
    sector: 'Banking and Finance',
  },
  {
    name: 'Indus IT',
    code: 'INDUSIT',
    country: 'IND',
    level: 37218.6,
    sector: 'Software and Services',
  },
  { name: 'Indus Health', code: 'INDUSHLTH', country: 'IND', level: 14836.2, sector: 'Healthcare' },
  { name: 'Indus Auto', code: 'INDUSAUTO', country: 'IND', level: 26754.1, sector: 'Automobiles' },
  {
    name: 'Indus Metal',
    code: 'INDUSMETAL',
    country: 'IND',
    level: 10312.8,
    sector: 'Metals and Mining',
  },
  {
    name: 'Harbour Indus 50',
    code: 'HARBOUR50',
    country: 'IND',
    level: 25168.4,
    largest: 20,
    offshore: true,
  },
  {
    name: 'Liberty 10',
    code: 'LIBERTY10',
    country: 'USA',
    level: 6214.5,
    largest: 10,
    group: 'LIBERTY10',
  },
  {
    name: 'Albion 8',
    code: 'ALBION8',
    country: 'GBR',
    level: 8932.4,
    largest: 8,
    group: 'ALBION8',
  },
];

/**
 * A missing `country` has two meanings, and `segment` decides between them: Lokhit Life Fund
 * without one belongs to India, Fjordmark Sovereign Fund without one to every country. Look at the
 * segment before falling back to India.
 */
export interface InvestorRow {
  name: string;
  /**
   * 'fii' marks the foreign institutions. They are a segment of their own, so a search for
   * 'institutional' does not find them.
   */
  segment: 'individual' | 'institutional' | 'fii';
  /**
   * Left out means no. In INVESTORS each segment that a country has contains at least one popular
   * entry, so a list of popular investors is not empty for any of them.
   */
  popular?: boolean;
  /** Where he invests, India without it; the foreign institutions do so everywhere. */
  country?: string;
}

/**
 * An investor outside India needs an explicit `country`, otherwise the entry counts as Indian.
 * Some names share a first word with a fund house, such as 'Udyamkosh Growth Trust', but no field
 * links the two.
 */
export const INVESTORS: readonly InvestorRow[] = [
  { name: 'Harshavant Kelvekar', segment: 'individual', popular: true },
  { name: 'Sumitrana Alavandi', segment: 'individual', popular: true },
  { name: 'Devyansh Motirana', segment: 'individual', popular: true },
  { name: 'Rukhmaya Poonavat', segment: 'individual' },
  { name: 'Jaspratap Kohlivar', segment: 'individual' },
  { name: 'Vasudhara Tirumakudi', segment: 'individual' },
  { name: 'Firozan Daruvalia', segment: 'individual' },
  { name: 'Anirvan Chhatterpal', segment: 'individual' },
  { name: 'Madhulata Sontakkar', segment: 'individual' },
  { name: 'Ishvinder Bhallanki', segment: 'individual' },
  { name: 'Bharatvarsh Pension Trust', segment: 'institutional', popular: true },
  { name: 'Lokhit Life Fund', segment: 'institutional' },
  { name: 'Saralnidhi Asset Management', segment: 'institutional' },
  { name: 'Udyamkosh Growth Trust', segment: 'institutional' },
  { name: 'Fjordmark Sovereign Fund', segment: 'fii', popular: true },
  { name: 'Kestrelhaven Global Investors', segment: 'fii' },
  { name: 'Merlion Straits Capital', segment: 'fii' },
  { name: 'Granitepeak Emerging Markets', segment: 'fii' },
  { name: 'Theodora Winslade', segment: 'individual', popular: true, country: 'USA' },
  { name: 'Marcus Ellingboe', segment: 'individual', popular: true, country: 'USA' },
  { name: 'Rosalind Keatherly', segment: 'individual', country: 'USA' },
  { name: 'Grant Hollenbeck', segment: 'individual', country: 'USA' },
  { name: 'Cascadia Teachers Pension', segment: 'institutional', popular: true, country: 'USA' },
  { name: 'Ironwood Endowment', segment: 'institutional', country: 'USA' },
  { name: 'Beatrix Hollingsworth', segment: 'individual', popular: true, country: 'GBR' },
  { name: 'Duncan Merriweather', segment: 'individual', country: 'GBR' },
  { name: 'Clementine Ashgrove', segment: 'individual', country: 'GBR' },
  { name: 'Severnside Pension Scheme', segment: 'institutional', popular: true, country: 'GBR' },
  { name: 'Wolds Investment Trust', segment: 'institutional', country: 'GBR' },
];

/**
 * category | subcategory | its word in a fund's name | percent in shares | which shares: places by size
 * or a sector | risk. Every house has one fund of each kind.
 */
export const FUND_KINDS = `
Equity|Large Cap|Bluechip|97|0-20|Very High Risk
Equity|Large & Mid Cap|Large and Midcap|96|0-36|Very High Risk
Equity|Mid Cap|Midcap Leaders|96|16-40|Very High Risk
Equity|Small Cap|Small Companies|95|34-62|Very High Risk
Equity|Multi & Flexi-Cap|Flexi Cap|96|0-62|Very High Risk
Equity|Value|Value Discovery|95|4-50|Very High Risk
Equity|ELSS (Tax Savings)|Tax Saver|98|0-45|Very High Risk
Equity|Focused|Focused 15|94|0-30|Very High Risk
Equity|Banking & Finance|Banking Leaders|97|Banking and Finance|Very High Risk
Equity|Technology|Digital Leaders|96|Software and Services|Very High Risk
Hybrid|Aggressive Allocation|Equity and Debt|68|0-40|High Risk
Hybrid|Balanced Allocation|Balanced Advantage|48|0-30|Moderately High risk
Hybrid|Multi Asset|Multi Asset|52|0-40|Moderately High risk
Hybrid|Equity Savings|Equity Savings|28|0-25|Moderate Risk
Debt|Money Market|Money Market|0||Low to Moderate Risk
Debt|Liquid|Liquid|0||Low Risk
Debt|Short Duration|Short Duration|0||Moderate Risk
Debt|Corporate Bond|Corporate Bond|0||Moderately Low risk
Debt|Gilt|Government Securities|0||Moderate Risk
Debt|Credit Risk|Credit Opportunities|0||Moderately High risk
Solution Oriented|Retirement|Retirement|62|0-40|High Risk
Solution Oriented|Children|Children's Future|55|0-40|Moderately High risk
Others|Index Funds|Indus 50 Index|99|0-50|Very High Risk
Others|Index Funds|Indus Next Index|99|20-62|Very High Risk
Others|Fund of Funds|All Seasons|45|0-30|Moderately High risk
`;

/** Funds that everybody knows: short name | subcategory | price per unit. */
export const FUNDS = `
Pragyana Bluechip|Large Cap|92.41
Pragyana Flexi Horizon|Multi & Flexi-Cap|64.18
Pragyana Money Market|Money Market|3812.55
Pragyana Indus 50 Index|Index Funds|238.6
Udyamkosh Midcap Leaders|Mid Cap|141.73
Udyamkosh Small Companies|Small Cap|187.24
Udyamkosh Balanced Advantage|Aggressive Allocation|58.9
Saralnidhi Flexi Cap|Multi & Flexi-Cap|112.36
Saralnidhi Tax Saver|ELSS (Tax Savings)|79.55
Saralnidhi Short Duration|Short Duration|48.27
Vrikshaya Value Discovery|Value|214.82
Vrikshaya Equity and Debt|Aggressive Allocation|341.07
Vrikshaya Money Market|Money Market|412.9
`;

/**
 * Full names, unlike `managers` in COUNTRIES, which keeps first and last names apart so that four
 * of each give sixteen combinations. Twelve people are far fewer than the funds, so one name has
 * to serve for several of them.
 */
export const FUND_MANAGERS: readonly string[] = [
  'Sharvani Deokule',
  'Pranjaya Mehrotkar',
  'Ilavarsh Natesanar',
  'Kaumudika Barvesh',
  'Rohitashva Senvalkar',
  'Tanirika Joshimath',
  'Yuvandeep Ahluvat',
  'Mrinalka Chaudhvar',
  'Devarshan Iyenkar',
  'Nandalika Purovit',
  'Omkrish Palivaal',
  'Vaidehika Rangnar',
];

/** name | code | price | what it follows */
export const ETFS: readonly (readonly [string, string, number, string])[] = [
  ['Pragyana Indus 50 ETF', 'PRAGYA50', 251.7, 'INDUS50'],
  ['Udyamkosh Bank ETF', 'UDYAMBANK', 564.2, 'INDUSBANK'],
  ['Saralnidhi IT ETF', 'SARALIT', 37.2, 'INDUSIT'],
];
