/** The package brings no types. Only what we use of it stands here. */
declare module 'react-native-zeroconf' {
  interface Found {
    name: string;
    /** Ends with its type, such as "helm.local._zorvikdevice._tcp.". */
    fullName: string;
    addresses?: string[];
    port: number;
    txt?: Record<string, string>;
  }
  interface Events {
    found: string;
    remove: string;
    resolved: Found;
    error: Error;
    published: { name: string };
    unpublished: { name: string };
  }

  export default class Zeroconf {
    on<Name extends keyof Events>(name: Name, listener: (event: Events[Name]) => void): void;
    removeListener<Name extends keyof Events>(name: Name, listener: (event: Events[Name]) => void): void;
    scan(type: string, protocol: string, domain: string): void;
    stop(): void;
    publishService(
      type: string,
      protocol: string,
      domain: string,
      name: string,
      port: number,
      txt: Record<string, string>,
    ): void;
    unpublishService(name: string): void;
  }
}
