import type { ChannelState, PeerCandidate, PeerDescription, PeerListener, Peers } from '../peers/peers';

const connect = (listener: PeerListener) => {
  const channels = new Map<string, { sent: unknown[]; become(state: ChannelState): void }>();
  const applied: PeerDescription[] = [];
  const candidates: PeerCandidate[] = [];
  const peer = { listener, channels, applied, candidates, isClosed: false };
  return {
    peer,
    own: {
      apply: async (description: PeerDescription) => {
        applied.push(description);
        return description.type === 'offer' ? ({ type: 'answer', sdp: 'ours' } as const) : undefined;
      },
      addCandidate: async (candidate: PeerCandidate) => {
        if (applied.length === 0) throw new Error('The remote description was null');
        candidates.push(candidate);
      },
      openChannel: (name: string, onState: (state: ChannelState) => void) => {
        const sent: unknown[] = [];
        channels.set(name, { sent, become: onState });
        return { send: (text: string) => sent.push(JSON.parse(text)) };
      },
      close: () => {
        peer.isClosed = true;
      },
    },
  };
};

/** The direct connections that the application makes, each with the other side in the test's hand. */
export const createTestPeers = () => {
  const made: ReturnType<typeof connect>['peer'][] = [];
  const peers: Peers = {
    connect: async (listener) => {
      const { peer, own } = connect(listener);
      made.push(peer);
      return own;
    },
    Video: () => null,
  };
  return { made, peers };
};
