/** The maker's sales regions, by the country codes that belong to each. */
const REGIONS = {
  AMER: 'CA US',
  APAC: 'AS AQ AU BD BT IO BN KH CN CX CC CK FJ PF TF GU HM HK IN ID JP KI KV KR KG LA MO MY MV MH FM MN MM NR NP NC NZ NU NF MP PK PW PG PH PN WS SG SB LK TW TJ TH TL TK TO TM TV UM UZ VU VN WF',
  GLOBAL:
    'AI AG AR AW BS BB BZ BM BO BQ BR KY CL CO CR CU CW DM DO EC SV GF GD GP GT GY HT HN JM MQ MX MS NI PA PY PE PR BL KN LC MF PM VC SX SR TT TC UY VE VG VI',
  EMEA: 'AF AX AL DZ AD AO AM AT AZ BH BY BE BJ BA BW BV BG BF BI CM CV CF TD KM CD CG CI HR CY CZ DK DJ EG GQ ER EE ET FK FO FI FR GA GM GE DE GH GI GR GL GG GN GW VA HU IS IR IQ IE IM IL IT JE JO KZ KE KW LV LB LS LR LY LI LT LU MK MG MW ML MT MR MU YT MD MC ME MA MZ NA NL NE NG NO OM PS PL PT QA RE RO RU RW SH SM ST SA SN RS SC SL SK SI SO ZA GS SS ES SD SJ SZ SE CH SY TZ TG TN TR UG UA AE GB EH YE ZM ZW',
} as const;
/**
 * Taken from the keys of the table, so it follows when a region is added there.
 */
type UserRegion = keyof typeof REGIONS;

/**
 * The first region that lists the code wins: `NO` is in none of the first three and ends at
 * `EMEA`. A code in no list, also a lower-case `no`, gives null. The type doesn't demand
 * completeness: a region missing here is never found.
 */
const ORDER: UserRegion[] = ['AMER', 'APAC', 'GLOBAL', 'EMEA'];

/** By the upper-case code of two letters. */
export const getUserRegion = (countryCode = ''): UserRegion | null =>
  (countryCode && ORDER.find((region) => REGIONS[region].split(' ').includes(countryCode))) || null;
