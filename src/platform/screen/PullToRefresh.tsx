/** The `refreshControl` of a list. */
export { RefreshControl as PullToRefresh } from 'react-native';
