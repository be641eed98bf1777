module.exports = {
  dependencies: {
    // It keeps Android at work in the background. On iOS it would take the notifications from expo-notifications.
    'react-native-notify-kit': { platforms: { ios: null } },
  },
};
