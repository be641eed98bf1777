/**
 * For every screen of a stack. The newest iPhones would take any drag to the right for a way back, also that of a slider.
 * The one from the screen's edge stays.
 */
export const stackOptions = { fullScreenGestureEnabled: false };
