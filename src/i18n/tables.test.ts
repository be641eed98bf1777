/*
 * Checks the text tables against each other and against rules that the compiler can't see.
 * `rowsOf` flattens each nested table into dotted keys, and nearly all tests compare such maps,
 * with English as the measure. The first part looks at English alone: its files, its editions and
 * its fixed wordings. The second looks for rows that Spanish, French and Italian lack, and the
 * last runs the same four checks on all six tables.
 */
import { readdirSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { de, en, enRaw, es, fr, it as italian, nb } from './all';
import type { PluralText, TextTable } from './form';
import { type Words, wordsFor } from './words';

type Row = string | PluralText;
/**
 * Nested tables are objects too, so the two forms tell a plural row from a table. A table with
 * rows called both `one` and `other` would be taken for a single text.
 */
const isPlural = (value: object): value is PluralText => 'one' in value && 'other' in value;

/** A table's rows by their dotted keys. */
const rowsOf = (table: TextTable, prefix = ''): Map<string, Row> =>
  new Map(
    Object.entries(table).flatMap(([key, value]): [string, Row][] => {
      // A key without a value is left out, so that it counts as a lacking row in the comparisons
      // below.
      if (value === null || value === undefined) {
        return [];
      }
      // Plural rows stay whole. Other objects are walked with a longer prefix, so `stop_export`
      // inside `offline_packs` becomes `offline_packs.stop_export`, the same form that a lookup
      // takes.
      return typeof value === 'string' || isPlural(value)
        ? [[prefix + key, value]]
        : [...rowsOf(value, `${prefix}${key}.`)];
    }),
  );
const english = rowsOf(en);
/**
 * Plural rows give undefined just like absent ones, so the tests that use this pass over both.
 */
const textOf = (rows: Map<string, Row>, key: string) => {
  const row = rows.get(key);
  return typeof row === 'string' ? row : undefined;
};

/** Deer and turkeys leave tracks in every edition, and these texts never took part. */
const SAY_TRACK_EVERYWHERE = [
  'Deer_tracks',
  'Turkey_tracks',
  'share_track',
  'nearby_tracks',
  'track_recording.logout_title',
];

describe('English', () => {
  // The folder is read at run time, so a new file is checked without being listed here. Every
  // export of such a file is called with `Words` and has to return an object of rows.
  it('says each key in one file only', async () => {
    const files = readdirSync(`${import.meta.dirname}/en`).filter((file) => file !== 'index.ts');
    const areas = await Promise.all(
      files.map(async (file) => {
        const area: Record<string, (words: Words) => object> = await import(`./en/${file.slice(0, -3)}.ts`);
        return Object.values(area).flatMap((rows) => Object.keys(rows(wordsFor('Orvane'))));
      }),
    );
    // A repeated key has its first index somewhere earlier: of `a, b, a` the filter keeps the last
    // `a`. When the files are merged, such a repetition would silently replace a text. The count
    // then shows whether the merged table has as many keys as the files together.
    const keys = areas.flat();
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
    expect(keys).toHaveLength(Object.keys(en).length);
  });

  // The second name shows that the brand is also recognised in capitals and inside a longer name.
  // Only Brivel turns tracks into trails, yet the title at logout says "Track" there too.
  it.each([
    ['Orvane', 'Tovric', 'Tracks', 'Record track'],
    ['My ORVANE app', 'Tovric', 'Tracks', 'Record track'],
    ['Caldrin', 'Caldrin', 'Tracks', 'Record track'],
    ['Brivel', 'Brivel', 'Trails', 'Record trail'],
  ])('names the brand and the tracks of %s', (appName, brand, tracks, record) => {
    const table = enRaw(appName);
    expect(table.welcome_to_orvane).toBe(`Welcome to ${brand}`);
    expect([table.tracks, table.create_track]).toEqual([tracks, record]);
    expect(table.track_recording.logout_title).toBe('Track recording');
  });

  it('speaks of no track where a track is called a trail', () => {
    // Turning a row into JSON puts all its plural forms into one search. Only whole words count:
    // "your tracks" is found, "Tracking" is not.
    const brivel = [...rowsOf(enRaw('Brivel'))].filter(([, row]) => /\btracks?\b/i.test(JSON.stringify(row)));
    expect(brivel.map(([key]) => key).filter((key) => !SAY_TRACK_EVERYWHERE.includes(key))).toEqual([]);
  });

  // Odd as they are, these stand in manuals, in reports and in what support asks for.
  it.each([
    ['route_has_errors', { one: "Cant't save. 1 error found", other: "Cant't save. {{count}} errors found" }],
    ['calibration_wizard.max_bow_offset', 'Min bow offset +90º'],
    [
      'import_validation_message',
      'To import the selected data, input a name for all routes, track and places. ',
    ],
    [
      'go_online_to_share',
      'You can only use share functionality with an internet conection. Please check it and try again.',
    ],
    [
      'ble_permission_message',
      'Tovric needs use your coarse location, \nso you can use ble to connect the trolling motor.',
    ],
    [
      'gpx_file_is_too_large_description',
      'You can only import GPX files below 2mb. \nPlease also note that we currently don’t support Tracks import.',
    ],
    ['offline_packs.stop_export', 'Cancel export??'],
    ['sync_sensor_logs.comunication_error_title', 'Comunication error'],
    [
      'add_device_screens.qr_code_screen.zorvik_steps',
      '1. Press power button. \n2. Press the "Connect to {appName} app" button. \n3. Scan the QR code.',
    ],
    ['Flag_bouy', 'Flag bouy'],
  ])('keeps %s to the character', (key, text) => {
    expect(english.get(key)).toEqual(text);
  });

  // These keys are put together at run time, so the compiler does not notice when one is gone.
  // `upTo(7)` gives 0 to 6, so the days run from `day_0` to `day_6`. The Russian chart details are
  // shifted by one and run from 1 to 13.
  it('has a row for every value that screens put behind a prefix', () => {
    const upTo = (count: number) => [...Array(count).keys()];
    const families: [string, (string | number)[]][] = [
      ['day_', upTo(7)],
      ['short_day_', upTo(7)],
      ['month_', upTo(12)],
      ['month_short_', upTo(12)],
      ['temp_', ['C', 'F']],
      ['tide_', ['HIGH', 'LOW']],
      ['unit_abbreviation_', ['feet', 'meters']],
      ['when_vessel_', ['over', 'from', 'on', 'short_over', 'short_from', 'short_on']],
      ['photo_report_', ['spam', 'abuse', 'wrong', 'offensive', 'mistake']],
      ['russian_chart_coverage_detail_', upTo(13).map((index) => index + 1)],
      ['map_pqa_', ['hrb', 'palvane', 'palvane_info', 'shaded_relief', 'satellite']],
      ['offline_packs.', ['downloaded_done', 'queued_failed', 'deleting_failed', 'exporting_paused']],
    ];
    const keys = families.flatMap(([prefix, values]) => values.map((value) => `${prefix}${value}`));
    expect(keys.filter((key) => !english.has(key))).toEqual([]);
  });
});

/**
 * Two rows compare as equal whatever the order or number of their placeholders: "{{b}} {{a}}
 * {{a}}" gives "{{a}} {{b}}". Plural forms are read together, so `one` may leave out a count that
 * `other` has. A row without placeholders gives an empty string.
 */
const placeholdersOf = (row: Row | undefined) =>
  [...new Set(JSON.stringify(row ?? '').match(/\{\{\w+\}\}/g))].sort().join(' ');

/** Rows whose wording is fixed and says in words what English fills in. */
const wordedWithoutPlaceholder: Record<string, string[]> = {
  es: ['register_device_for_brand'],
  fr: ['give_us_much_details_as_possible', 'mfd_cannot_be_reached_on_network'],
  it: ['route_waypoints_summary'],
  de: ['offline_maps_pack_updated', 'offline_maps_pack_downloaded'],
};

/** The card of the trolling motor shows these in English everywhere. */
const leftInEnglish = [
  'quessa_intro_card.target_kn',
  'quessa_intro_card.target_mph',
  'quessa_intro_card.target_kph',
];

// The lists must match exactly. A new gap fails the test, and so does a listed row that has been
// translated since, which then has to leave the list.
it.each([
  [
    'es',
    es,
    [
      'stop',
      'something_went_wrong_description_modal',
      'add_a_device_owner_description',
      'settings_calibration_description',
    ],
  ],
  ['fr', fr, []],
  ['it', italian, []],
])('says everything in %s, but for rows that are known to be missing', (_language, table, missing) => {
  const rows = rowsOf(table);
  expect([...english.keys()].filter((key) => !rows.has(key)).sort()).toEqual(
    [...leftInEnglish, ...missing].sort(),
  );
});

describe.each(Object.entries({ en, es, fr, it: italian, nb, de }))('the table %s', (language, table) => {
  const rows = rowsOf(table);

  // Keys that English lacks are passed over, since there is nothing to compare them with.
  it('fills the same placeholders as English', () => {
    const differing = [...rows]
      .filter(([key, row]) => english.has(key) && placeholdersOf(row) !== placeholdersOf(english.get(key)))
      .map(([key]) => key);
    expect(differing.filter((key) => !wordedWithoutPlaceholder[language]?.includes(key))).toEqual([]);
  });

  // Users have to type the word in capitals, so the prompt must contain it that way: for "delete"
  // it has to say "DELETE". Tables without that word are passed over.
  it('asks for the very word that deletes an account', () => {
    const word = textOf(rows, 'delete_account_delete');
    if (word) {
      expect(textOf(rows, 'delete_account_confirm')).toContain(word.toUpperCase());
    }
  });

  // Looks at two characters on each side of the seam. "set " and "the" give "t th", which passes;
  // no blank gives "etth" and two blanks give "t  t", and both fail. Pairs that lack a half are
  // left out.
  it('joins the halves of the anchor warnings with one blank', () => {
    const joined = ['dont_set', 'dont_quit', 'make_sure', 'allow_notifications', 'disconnect_speakers']
      .map((key) => [textOf(rows, `${key}_1`), textOf(rows, `${key}_2`)])
      .filter(([first, second]) => first && second);
    expect(
      joined.filter(([first, second]) => !/\S \S/.test(`${first?.slice(-2)}${second?.slice(0, 2)}`)),
    ).toEqual([]);
  });

  it('marks the words that link to the user manual', () => {
    expect(textOf(rows, 'sync_failed_details_due_to_authentication') ?? '<link>manual</link>').toMatch(
      /<link>.+<\/link>/,
    );
  });
});
