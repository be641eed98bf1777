export interface PickedPhoto {
  /** Of our own copy, for `files`, for a form and for the store. Whoever needs it no more removes it there. */
  path: string;
}

/** The user's photos. One on the screen is an `Image` with the address from `useFileAddress(photo.path)`. */
export interface Photos {
  /**
   * Lets the user choose any number of them, in the order of choice; none when the user cancels. `onLeftOut` hears the
   * names of others: those that can't be read, or not by every device, and those that the phone had no room to copy. Where the
   * phone hands over none, because it can't get at one of them, there are no names; nor where a browser has yet to fetch what
   * they are chosen with.
   */
  pick(
    onLeftOut: (
      names: string[],
      why: 'unreadable' | 'not copied' | 'not handed over' | 'no internet',
    ) => void,
  ): Promise<PickedPhoto[]>;
  /** Where a photo was taken, if its file tells. Android takes that out of the photos that it hands over. */
  positionOf(path: string): Promise<{ latitude: number; longitude: number } | undefined>;
}
