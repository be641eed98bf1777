/*
 * Keeps the bytes of photos and exports in the files table, each under a random id and beside the
 * item it belongs to and its media type. The link that callers build from the id leads back to
 * read, which answers with the stored type.
 */
import { randomBytes } from 'node:crypto';
import type { Database } from './database';

/** Photos and exports. Whoever has the link can read them: the id can't be guessed. */
export class Files {
  constructor(private readonly database: Database) {}

  add(itemId: string, type: string, content: Uint8Array): string {
    const id = randomBytes(16).toString('hex');
    this.database.run('INSERT INTO files VALUES (?, ?, ?, ?)', id, itemId, type, content);
    return id;
  }

  remove(itemId: string, id: string) {
    // Both must match, so an image id that belongs to another item deletes nothing.
    this.database.run('DELETE FROM files WHERE id = ? AND item = ?', id, itemId);
  }

  read(id: string): Response | undefined {
    const type = this.database.text('SELECT type FROM files WHERE id = ?', id);
    const content = this.database.bytes('SELECT content FROM files WHERE id = ?', id);
    return type && content
      ? new Response(Buffer.from(content), { headers: { 'content-type': type } })
      : undefined;
  }
}
