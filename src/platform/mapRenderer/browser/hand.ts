import { LONG_PRESS } from './presses';

interface Touched {
  on(type: string, listener: (event: { originalEvent?: unknown }) => void): unknown;
}

/**
 * A finger that lies on the map, and may be about to move it. The renderer forgets the finger with each command, and the map would
 * stay where it is though the hand moves on: a chart that follows the boat gets one every second. So a command waits until the
 * finger has gone or has rested for a long press. Once the hand moves the map, nobody wants it any more.
 */
export class Hand {
  private isDown = false;
  private command?: (() => void) | undefined;
  private timer?: ReturnType<typeof setTimeout>;

  listenTo(map: Touched) {
    for (const type of ['mousedown', 'touchstart']) {
      map.on(type, this.lay);
    }
    // After a tap browsers play the mouse, which would stop a map that had gone on with the end of the touch.
    map.on('mouseup', this.lift);
    map.on('movestart', ({ originalEvent }) => {
      if (originalEvent) {
        this.command = undefined;
        this.lift();
      }
    });
  }

  private lay = () => {
    clearTimeout(this.timer);
    this.isDown = true;
    this.timer = setTimeout(this.lift, LONG_PRESS);
  };

  private lift = () => {
    clearTimeout(this.timer);
    this.isDown = false;
    const { command } = this;
    this.command = undefined;
    command?.();
  };

  /** Of several commands that wait, the last one counts. */
  await(command: () => void) {
    if (this.isDown) {
      this.command = command;
    } else {
      command();
    }
  }
}
