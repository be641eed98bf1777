import { dialogWithMessage } from '@/core/dialogs/dialog';
import { perRun } from '@/core/store/holder';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import {
  HardwareKey,
  type KeyRecord,
  type Mirroring,
  type MirroringConnectionInfo,
} from '@/platform/mirroring/mirroring';
import { hostOfUnit } from '../link/unitAddress';
import { whoAnswers } from '../link/whoAnswers';

/** How often the remote control is asked for, when the unit refuses. */
const ATTEMPTS = 3;
/** Milliseconds that a unit has before it is asked for its pictures again. */
const PAUSE = 1000;
/** Milliseconds after which the user is told where to give the permission. */
const TIME_TO_ALLOW = 1000;
/** Milliseconds between two looks whether the unit is still there, and for its answer. */
const LOOK_INTERVAL = 5000;
/** Milliseconds that a unit has to say who it is, before it is shown. */
const TIME_TO_ANSWER = 2000;
/** So many looks without an answer in a row mean that it isn't. */
const MOST_UNANSWERED = 2;

/** A unit answers one phone at a time, whichever screen asks. */
const turns = perRun(() => createTurns());

/** What is known of the unit's screen now. */
export interface MirroredScreen {
  control: 'none' | 'connected' | 'authorized';
  /** Its buttons do nothing, by the wish of whoever stands at it. */
  isLocked: boolean;
  info?: MirroringConnectionInfo;
  /** Which stream of pictures is to be drawn. Each has a number of its own, and a view of its own. */
  stream?: number;
  hasPicture: boolean;
  error?: Error;
}

const NOTHING = { control: 'none', isLocked: false, stream: undefined, hasPicture: false } as const;

const isOnWifi = async () => {
  const address = await platform()
    .wifi.address()
    .catch(() => undefined);
  return address !== undefined;
};

/**
 * The screen of a chartplotter of the operating-system family. It holds the remote control, asks for pictures, and does both again
 * when they are lost. The unit and the system tell late of what has ended: only what belongs to the newest round counts.
 */
export class MirroredUnit {
  screen: MirroredScreen = NOTHING;
  private round = 0;
  private isInBackground = false;
  private isAsking = false;
  private readonly held = new Set<KeyRecord>();
  /** Those that were held when the connection was lost: the unit hasn't heard of their release. */
  private unheard: KeyRecord[] = [];
  /** Not all may answer a question beside the mirroring. */
  private isTalkative = true;

  constructor(
    private readonly mirroring: Mirroring,
    private readonly ip: string,
    private readonly serialNumber: string | undefined,
    private readonly onChange: (screen: MirroredScreen) => void,
    private readonly tell: (message: string) => void,
  ) {}

  private get remote() {
    return this.mirroring.MfdRemoteControl;
  }

  private show(changes: Partial<MirroredScreen>) {
    this.screen = { ...this.screen, ...changes };
    this.onChange(this.screen);
  }

  /** Ends what went on before. Gives whether its own round is still the newest. */
  private begin() {
    this.releaseKeys();
    this.isAsking = false;
    this.round += 1;
    const own = this.round;
    return () => this.round === own;
  }

  private fail(error: Error) {
    this.begin();
    this.show({ control: 'none', stream: undefined, error });
  }

  async connect() {
    const isNewest = this.begin();
    this.show(NOTHING);
    try {
      const info = await turns()(() => this.reach(isNewest));
      const answer = await whoAnswers(this.ip, this.serialNumber, TIME_TO_ANSWER);
      if (isNewest() && answer === 'another') {
        this.leaveOther();
      } else if (isNewest()) {
        const { isNoAuth, isNoTouch } = this.mirroring;
        const isFree = isNoAuth(info.capabilities) && !isNoTouch(info.capabilities);
        for (const key of this.unheard.splice(0)) this.remote.hardwareKeyReleased(key);
        this.show({ info, control: isFree ? 'authorized' : 'connected', stream: this.round });
        this.watch(isNewest);
      }
    } catch (error) {
      if (isNewest()) this.fail(error instanceof Error ? error : new Error(String(error)));
    }
  }

  private async reach(isNewest: () => boolean) {
    const { remote } = this;
    remote.setDisconnectedListener(() => {});
    remote.setLockedListener(({ isLocked }) => isNewest() && this.lock(isLocked));
    for (let attempt = 1; attempt <= ATTEMPTS && isNewest(); attempt++) {
      await remote.cleanUp();
      try {
        const info = await remote.connect(hostOfUnit(this.ip));
        remote.setDisconnectedListener(() => isNewest() && this.connectAgain());
        // Whoever has left meanwhile leaves nothing open.
        if (!isNewest()) await remote.cleanUp();
        return info;
      } catch (error) {
        if (error instanceof Error && error.message.includes('timed out')) throw error;
      }
    }
    throw new Error('can not connect to remote control');
  }

  private lock(isLocked: boolean) {
    if (isLocked) this.releaseKeys(({ key }) => key !== HardwareKey.PAGE);
    this.show({ isLocked });
    this.tell(t(isLocked ? 'remote_control_is_locked' : 'remote_control_is_unlocked'));
  }

  /** A unit that has lost its power ends no connection, and its last picture would look live. */
  private async watch(isNewest: () => boolean) {
    for (let unanswered = 0; unanswered < MOST_UNANSWERED; ) {
      await delay(LOOK_INTERVAL);
      if (!isNewest()) {
        return;
      }
      const answer = await whoAnswers(this.ip, this.serialNumber, LOOK_INTERVAL);
      if (answer === 'another') {
        if (isNewest()) this.leaveOther();
        return;
      }
      const isThere = answer === 'unit';
      this.isTalkative ||= isThere;
      unanswered = isThere || !this.isTalkative ? 0 : unanswered + 1;
    }
    if (isNewest()) {
      this.isTalkative = false;
      await this.connectAgain();
    }
  }

  /** The network has given another unit the address. Neither touches nor keys of ours may reach that one. */
  private leaveOther() {
    this.held.clear();
    this.unheard = [];
    this.fail(new Error('Another unit has answered'));
    this.remote.cleanUp().catch(() => {});
  }

  private async connectAgain(message = t('remote_control_disconnected')) {
    this.unheard = [...this.held];
    const isNewest = this.begin();
    const isReachable = await isOnWifi();
    if (!isNewest()) {
      return;
    }
    if (isReachable) {
      if (message) this.tell(message);
      await this.connect();
    } else {
      this.fail(new Error('No network connection'));
    }
  }

  /** The first picture is there. */
  onStarted(stream: number) {
    if (stream === this.screen.stream) this.show({ hasPicture: true });
  }

  onFailed(stream: number, error: Error) {
    if (stream === this.screen.stream) this.fail(error);
  }

  async onStopped(stream: number) {
    if (stream !== this.screen.stream) {
      return;
    }
    const isNewest = this.begin();
    this.show(NOTHING);
    await this.remote.cleanUp();
    await delay(PAUSE);
    if (isNewest()) await this.connectAgain('');
  }

  press(key: KeyRecord) {
    this.held.add(key);
    this.remote.hardwareKeyPressed(key);
  }

  /** The unit takes a key for held until it hears this: each press is followed by one release, whatever happens to the button. */
  release(key: KeyRecord) {
    if (this.held.delete(key)) this.remote.hardwareKeyReleased(key);
  }

  private releaseKeys(isMeant = (_key: KeyRecord) => true) {
    for (const key of [...this.held].filter(isMeant)) this.release(key);
  }

  private authorize() {
    this.show({ control: 'authorized' });
    this.tell(t('remote_control_access_granted'));
  }

  /** The user allows it on the unit's own screen. */
  async requestPermission() {
    if (this.screen.control !== 'connected' || this.isAsking) {
      return;
    }
    const { round } = this;
    const isNewest = () => this.round === round;
    const ask = async () => {
      this.isAsking = true;
      const isAllowed = await this.remote.authenticate().catch(() => false);
      this.isAsking = false;
      return isAllowed;
    };
    const timer = setTimeout(() => {
      if (isNewest()) {
        dialogWithMessage(t('remote_control_title'), t('remote_control_description'), [{ text: t('close') }]);
      }
    }, TIME_TO_ALLOW);
    const isAllowed = await ask();
    clearTimeout(timer);
    if (!isNewest()) {
      return;
    }
    if (isAllowed) {
      this.authorize();
      return;
    }
    const askAgain = async () => {
      const isAllowedNow = isNewest() && (await ask());
      if (isNewest() && isAllowedNow) this.authorize();
      else if (isNewest()) this.tell(t('remote_control_access_denied'));
    };
    dialogWithMessage(t('remote_control_denied_title'), t('remote_control_denied_description'), [
      { text: t('close') },
      { text: t('request_permission'), onPress: askAgain },
    ]);
  }

  /** The pictures go on. */
  async exitRemoteControl() {
    this.releaseKeys();
    const { round } = this;
    const isRevoked = await this.remote.revokeAuthenticate().catch(() => false);
    if (this.round === round) {
      if (isRevoked) this.show({ control: 'connected' });
      this.tell(t('remote_control_mode_exited'));
    }
  }

  /** An iPhone keeps no connection in the background. */
  onActive(isActive: boolean) {
    if (isActive && this.isInBackground) {
      this.isInBackground = false;
      this.connect();
    } else if (!isActive && !this.screen.error) {
      this.isInBackground = true;
      this.end();
      this.show(NOTHING);
    }
  }

  end() {
    this.begin();
    // The last stream may tell of its end, which we have asked for. What is seen stays until the screen closes.
    this.screen = { ...this.screen, stream: undefined };
    this.remote.cleanUp().catch(() => {});
  }
}
