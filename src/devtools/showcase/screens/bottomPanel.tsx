/*
 * Offers the sample bottom panel as four stories, with two or three buttons, horizontal or not,
 * through samplePanel.
 */
import type { Story } from '../browser/story';
import { samplePanel } from './sampleButtons';

const panel =
  (...options: [count: number, isHorizontal?: boolean]): Story =>
  (args) =>
    samplePanel(args, ...options);

export default {
  TwoButtons: panel(2),
  ThreeButtons: panel(3),
  HorizontalTwoButtons: panel(2, true),
  HorizontalThreeButtons: panel(3, true),
};
