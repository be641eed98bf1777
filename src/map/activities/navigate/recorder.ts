export { startRecordingTrack, stopRecordingTrack } from '@/content/tracks/recording/recordTrack';
