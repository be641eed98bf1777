import { StyleSheet } from 'react-native';

export const OrvaneSignupTestIds = {
  VIDEO_PLAYBACK: 'OrvaneSignupUI/VIDEO_PLAYBACK',
  EMAIL_INPUT: 'OrvaneSignupUI/EMAIL_INPUT',
  APPLE_ID_BUTTON: 'OrvaneSignupUI/APPLE_ID_BUTTON',
  FACEBOOK_BUTTON: 'OrvaneSignupUI/FACEBOOK_BUTTON',
  BACK_BUTTON_DOWN: 'OrvaneSignupUI/BACK_BUTTON_DOWN',
  EMAIL_INPUT_REF: 'OrvaneSignupUI/EMAIL_INPUT_REF',
  NEXT_BUTTON: 'OrvaneSignupUI/NEXT_BUTTON',
  TURN_ON_SEGMENT_EVENT: 'OrvaneSignupUI/TURN_ON_SEGMENT_EVENT',
} as const;

export const TITLE_LINE_HEIGHT = 25;

export const stepStyles = StyleSheet.create({
  title: { fontSize: 22, lineHeight: TITLE_LINE_HEIGHT },
  field: { marginTop: 16, marginHorizontal: 0 },
});
