/** What the engines of all phones have to live with. Tests and developers change it. */
export class Conditions {
  /** Packets of chart data that arrive in a second. */
  speed = 60;
  /** So many downloads end without some of their packets. */
  lossyDownloads = 0;
  /** Bytes that a phone has left for charts. */
  space = Number.POSITIVE_INFINITY;

  /** `isMapServerReachable` is asked anew each time. */
  constructor(readonly isMapServerReachable: () => boolean = () => true) {}

  reset() {
    const { speed, lossyDownloads, space } = new Conditions();
    Object.assign(this, { speed, lossyDownloads, space });
  }
}
