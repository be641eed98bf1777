import { devWarn } from '@/core/liveLog/developmentLog';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { Peer, PeerChannel, PeerDescription, PeerPicture } from '@/platform/peers/peers';
import type { Socket } from '@/platform/socket/socket';
import { addressOfUnit } from '../link/unitAddress';
import { PATIENCE, SECURE_PORT } from '../link/zorvik/zorvikApi';

/** Where a unit speaks of its screen. */
const PATH = '/api/v1/mirroring';

/** What the user does on the unit's screen goes over these, in this order. */
const CHANNELS = ['tap', 'hardkey', 'drag'] as const;
export type ChannelName = (typeof CHANNELS)[number];

/** Milliseconds in which a unit that has left tells whether it comes back. Its word takes another way than its pictures. */
const TIME_TO_EXPLAIN = 1000;
/** Milliseconds for which a unit may let a user wait for its screen. A restart of it takes longer, and they can try again. */
const LONGEST_SILENCE = 30_000;

/** What there is of the unit's screen. */
export interface MirroringProgress {
  state: 'connecting' | 'connected' | 'failed';
  picture?: PeerPicture;
}

interface Unit {
  address: string;
  /** With which the unit lets this phone in. */
  token: string;
  /** By which the phone knows the unit. */
  certificate: string;
}

/** One conversation with a chartplotter of the newer platform, which sends its screen directly to the phone. It runs once. */
export class WebRTCClient {
  private socket?: Socket;
  private peer?: Peer;
  private channels = new Map<ChannelName, PeerChannel>();
  private readonly openChannels = new Set<ChannelName>();
  /** Ways to the unit that it told before its offer. */
  private early: RTCIceCandidateInit[] | undefined;
  private progress: MirroringProgress = { state: 'connecting' };
  private isOver = false;
  private losing?: ReturnType<typeof setTimeout>;
  private waiting?: ReturnType<typeof setTimeout>;
  /** Each message waits until the one before has been dealt with. */
  private last = Promise.resolve();

  constructor(
    private readonly unit: Unit,
    private readonly onProgress: (progress: MirroringProgress) => void,
  ) {}

  startConnection() {
    const { address, token, certificate } = this.unit;
    this.waitForPicture();
    try {
      this.socket = platform().openSocket(
        addressOfUnit('wss', address, SECURE_PORT, PATH),
        {
          onOpen: () => {},
          onText: (text) => {
            this.last = this.last
              .then(() => (this.isOver ? undefined : this.take(text)))
              .catch((error) => this.fail('A message of the unit could not be followed', error));
          },
          onEnd: (error) => this.fail('The unit speaks no more', error),
        },
        { trust: { certificate }, headers: { Authorization: `Bearer ${token}` }, timeout: PATIENCE },
      );
    } catch (error) {
      this.fail('The unit can not be asked', error);
    }
  }

  /** Nothing more is told. */
  stopConnection() {
    this.isOver = true;
    clearTimeout(this.waiting);
    this.leavePeer();
    this.socket?.close();
  }

  /** What can't be sent now is dropped: later it would mean something else. */
  send(channel: ChannelName, message: object) {
    if (this.openChannels.has(channel)) this.channels.get(channel)?.send(JSON.stringify(message));
  }

  private waitForPicture() {
    clearTimeout(this.waiting);
    this.waiting = setTimeout(() => this.fail('The unit says nothing more'), LONGEST_SILENCE);
  }

  private tell(progress: MirroringProgress) {
    this.progress = progress;
    if (!this.isOver) this.onProgress(progress);
  }

  private fail(message: string, error?: unknown) {
    if (!this.isOver) {
      devWarn(message, error);
      this.tell({ state: 'failed' });
      this.stopConnection();
    }
  }

  private say(command: string, data: object) {
    this.socket?.send(JSON.stringify({ command, dataString: JSON.stringify(data) }));
  }

  private async take(text: string) {
    const message: unknown = JSON.parse(text);
    const { command, dataString } = isRecord(message) ? message : {};
    const data = () => JSON.parse(String(dataString));
    switch (command) {
      case 'device-online':
        await this.meetPeer();
        break;
      case 'device-offline':
        this.leave();
        break;
      case 'offer':
      case 'answer':
        await this.apply(data());
        break;
      case 'onIceCandidate':
        if (this.early) this.early.push(data());
        else await this.peer?.addCandidate(data());
        break;
    }
  }

  private async apply(description: PeerDescription) {
    if (!this.peer) {
      throw new Error('The unit has not said that it is there');
    }
    const answer = await this.peer.apply(description);
    if (answer) this.say('answer', answer);
    const early = this.early ?? [];
    this.early = undefined;
    for (const candidate of early) await this.peer?.addCandidate(candidate);
  }

  /** The last picture must not be taken for the present one. */
  private leave() {
    this.leavePeer();
    if (this.progress.picture || this.progress.state !== 'connecting') {
      this.tell({ state: 'connecting' });
      this.waitForPicture();
    }
  }

  private async meetPeer() {
    // It may have begun anew without a word of its end.
    this.leave();
    const lose = (reason: string) => {
      if (this.peer) {
        this.leave();
        this.losing = setTimeout(() => this.fail(reason), TIME_TO_EXPLAIN);
      }
    };
    const peer = await platform().peers.connect({
      onCandidate: (candidate) => this.say('onIceCandidate', candidate),
      onPicture: (picture) => this.tell({ ...this.progress, picture }),
      onState: (state) => {
        if (state === 'connected') {
          clearTimeout(this.waiting);
          this.tell({ ...this.progress, state });
        } else if (state === 'failed' || state === 'closed' || state === 'disconnected') {
          lose(`The connection to the unit is ${state}`);
        }
      },
    });
    if (this.isOver) {
      peer.close();
      return;
    }
    this.peer = peer;
    this.early = [];
    for (const name of CHANNELS) {
      const channel = peer.openChannel(name, (state) => {
        if (state === 'open') this.openChannels.add(name);
        else this.openChannels.delete(name);
        if (state === 'failed') lose(`The channel ${name} has failed`);
      });
      this.channels.set(name, channel);
    }
  }

  private leavePeer() {
    clearTimeout(this.losing);
    this.peer?.close();
    this.peer = undefined;
    this.early = undefined;
    this.openChannels.clear();
    this.channels.clear();
  }
}
