/** Remembers what was made last, up to a number of things. A failure is not remembered. */
export class Cache<T> {
  private readonly kept = new Map<string, Promise<T>>();

  constructor(private readonly most: number) {}

  get(key: string, make: () => Promise<T>): Promise<T> {
    const value = this.kept.get(key) ?? make();
    this.kept.delete(key);
    this.kept.set(key, value);
    value.catch(() => this.kept.delete(key));
    const [oldest] = this.kept.keys();
    if (this.kept.size > this.most && oldest !== undefined) {
      this.kept.delete(oldest);
    }
    return value;
  }

  clear() {
    this.kept.clear();
  }
}
