/** A login or secret in the device's own safe, under the name of what it is for. */
export interface Credential {
  userName: string;
  password: string;
}

export interface SecureStore {
  /** Null when there is no entry; an entry may hold empty texts. */
  read(service: string): Promise<Credential | null>;
  write(service: string, credential: Credential): Promise<void>;
  remove(service: string): Promise<void>;
}
