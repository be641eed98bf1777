/** One text in its plural forms; the lookup chooses by `count`. `zero` stands only where nothing reads better than "0 …". */
export interface PluralText {
  zero?: string;
  one: string;
  other: string;
}

/** What a lookup meets at run time: texts, plural records and groups of them. */
export interface TextTable {
  readonly [key: string]: string | null | undefined | PluralText | TextTable;
}

/** All keys of a table, dotted through its groups. A plural record counts as one key. */
export type KeysOf<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string | PluralText
    ? Key
    : `${Key}.${KeysOf<Table[Key]>}`;
}[keyof Table & string];

/** A table in another language: the same tree, with gaps. A missing row and a null both show English. */
export type TranslationOf<Table> = {
  [Key in keyof Table]?:
    | null
    | (Table[Key] extends string
        ? string
        : Table[Key] extends PluralText
          ? PluralText
          : TranslationOf<Table[Key]>);
};
