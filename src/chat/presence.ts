export { getParticipantStatus } from './talkState';
