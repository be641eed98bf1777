import type { Drive } from '../network/ftpPorts';
import type { Identity } from './make';

const UPDATE = /(\d+(?:\.\d+)+)\.auto\.upd$/;

/** The memory card of a chartplotter, which may hold software for it. */
export class MemoryCard implements Drive {
  /** By the names of the cards: what lies on one goes with it. */
  private readonly contents = new Map<string, Map<string, Uint8Array>>();

  /** `card`: its name, or nothing while there is none in the unit. */
  constructor(private readonly details: Identity & { card: string }) {}

  get files() {
    const files = this.contents.get(this.details.card) ?? new Map<string, Uint8Array>();
    this.contents.set(this.details.card, files);
    return files;
  }

  get cards() {
    return new Set(this.details.card ? [this.details.card] : []);
  }

  /** What the unit does first when it starts. The file stays. */
  install() {
    const versions = [...this.files.keys()].flatMap((path) => {
      const [, version] = path.startsWith(`${this.details.card}/`) ? (UPDATE.exec(path) ?? []) : [];
      return version ? [version] : [];
    });
    this.details.version = versions.at(-1) ?? this.details.version;
  }
}
