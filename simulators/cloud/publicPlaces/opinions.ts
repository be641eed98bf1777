/*
 * Keeps JSON records under a pair of texts, an author and a subject that the caller builds.
 * `about` lists a subject's authors and reads each record through `by`, so both reject unusable
 * records the same way.
 */
import { isRecord, type JsonRecord } from '../../http/record';
import type { Database } from '../database';

/** What users think of a place, a review or a photo: each of them one thing at a time. */
export class Opinions {
  constructor(private readonly database: Database) {}

  about(subject: string): { author: string; record: JsonRecord }[] {
    const authors = this.database.texts(
      'SELECT author FROM opinions WHERE subject = ? ORDER BY rowid',
      subject,
    );
    return authors.flatMap((author) => {
      const record = this.by(author, subject);
      return record ? { author, record } : [];
    });
  }

  by(author: string, subject: string): JsonRecord | undefined {
    const text = this.database.text(
      'SELECT record FROM opinions WHERE subject = ? AND author = ?',
      subject,
      author,
    );
    // Without a stored text nothing is parsed, and the empty result falls through to undefined.
    const record: unknown = text && JSON.parse(text);
    return isRecord(record) ? record : undefined;
  }

  put(author: string, subject: string, record: JsonRecord) {
    // SQLite replaces a row by deleting and inserting, so a changed record can move to the end of
    // `about`.
    this.database.run(
      'INSERT OR REPLACE INTO opinions VALUES (?, ?, ?)',
      subject,
      author,
      JSON.stringify(record),
    );
  }

  remove(author: string, subject: string) {
    this.database.run('DELETE FROM opinions WHERE subject = ? AND author = ?', subject, author);
  }
}
