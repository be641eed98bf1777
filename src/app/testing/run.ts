import { vi } from 'vitest';
import { delay } from '@/measures/time';
import type { HttpRequest } from '@/platform';
import {
  createDisk,
  createTestPlatform,
  type Disk,
  type TestPlatform,
} from '@/platform/testing/testPlatform';
import { type Application, createApplication } from '../createApplication';

/** Milliseconds after which a locked phone's application has come as far as it can. */
const LOCKED_START = 10_000;

export interface SentRequest extends HttpRequest {
  address: string;
}
/** A text is sent as it is, anything else as JSON. */
export type CloudAnswer = [status: number, body: unknown];
type Cloud = (request: SentRequest) => CloudAnswer | Promise<CloudAnswer>;

interface Options {
  disk?: Disk;
  answer?: Cloud;
  /** Sets the phone up before each start of the application. */
  prepare?: (phone: TestPlatform) => void;
}

/**
 * Vitest keeps a list of all mocks for good, and with them each application that was started: after some thousand, a worker does
 * nothing but look for memory. Only `clearAllMocks` and `resetAllMocks` need that list.
 */
const forgetMocks = () => {
  const forEach = vi.spyOn(Set.prototype, 'forEach').mockImplementation(() => {});
  vi.clearAllMocks();
  const [mocks] = forEach.mock.contexts;
  forEach.mockRestore();
  if (mocks instanceof Set) mocks.clear();
};

/** An application on a phone in the test's hand, with a cloud that answers as the test says. */
export class Run {
  readonly sent: SentRequest[] = [];
  answer: Cloud;
  readonly phone: TestPlatform;
  readonly application: Application;

  private constructor(private readonly options: Options & { disk: Disk }) {
    this.answer = options.answer ?? (() => [200, {}]);
    this.phone = createTestPlatform(options.disk);
    this.phone.scripted.http = async (address, request) => {
      const received = { address, ...request };
      this.sent.push(received);
      const [status, body] = await this.answer(received);
      return {
        status,
        url: address,
        text: async () => (typeof body === 'string' ? body : JSON.stringify(body)),
      };
    };
    options.prepare?.(this.phone);
    this.application = createApplication(this.phone.platform);
  }

  static async start(options: Options = {}) {
    vi.useFakeTimers();
    forgetMocks();
    const run = new Run({ disk: createDisk(), ...options });
    const { restored } = run.application;
    // A phone that lies locked may keep the application waiting.
    await (run.phone.scripted.isActive ? restored : Promise.race([restored, delay(LOCKED_START)]));
    return run;
  }

  get store() {
    return this.application.store;
  }
  get state() {
    return this.store.getState();
  }

  /** Lets every change be written, kills the application and starts it again on the same phone. */
  async restart() {
    await vi.advanceTimersByTimeAsync(1000);
    return this.killAndStart();
  }

  killAndStart() {
    this.application.kill();
    return Run.start({ ...this.options, answer: this.answer });
  }

  end() {
    this.application.kill();
  }
}
