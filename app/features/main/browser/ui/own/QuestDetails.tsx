/*
 * Prefers the route's `url` when `readOwnUrl` accepts it, and falls back to the quest page for
 * `id`, which is empty if the route has none.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { findQuestPage, readOwnUrl } from '../../rules/ownPages';
import { OwnPageScreen } from './OwnPageScreen';

/** The page of a quest. */
export function QuestDetails() {
  const { url, id = '' } = useRoute<RouteProp<MainParams, 'QuestDetails'>>().params;
  return <OwnPageScreen uri={readOwnUrl(url) ?? findQuestPage(id)} />;
}
