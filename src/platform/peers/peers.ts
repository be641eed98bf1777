import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** What one side offers, or answers, in the form of the WebRTC standard. */
export type PeerDescription = Pick<RTCSessionDescriptionInit, 'type' | 'sdp'>;
/** A way on which one side may be reached. */
export type PeerCandidate = RTCIceCandidateInit;

/** A moving picture, in the form in which the device draws it. */
export type PeerPicture = string | MediaStream;

export interface PeerListener {
  onState(state: RTCPeerConnectionState): void;
  /** The other side has to hear of it. */
  onCandidate(candidate: PeerCandidate): void;
  /** It has come, or has changed. */
  onPicture(picture: PeerPicture): void;
}

export type ChannelState = 'open' | 'closed' | 'failed';

/** Carries texts to the other side. */
export interface PeerChannel {
  /** Only an open one takes texts. */
  send(text: string): void;
}

/** A direct connection to one other device, which sends moving pictures. */
export interface Peer {
  /** Applies what the other side says, and gives the answer to an offer. */
  apply(description: PeerDescription): Promise<PeerDescription | undefined>;
  addCandidate(candidate: PeerCandidate): Promise<void>;
  openChannel(name: string, onState: (state: ChannelState) => void): PeerChannel;
  /** Nothing more is told of it, nor of its channels. */
  close(): void;
}

/** How two devices talk directly, once they have found each other by other means. */
export interface Peers {
  connect(listener: PeerListener): Promise<Peer>;
  /** As large as its place, the whole picture in its middle. */
  Video: ComponentType<{ picture: PeerPicture; style?: StyleProp<ViewStyle> }>;
}
