/** What an install may follow at the push service. */
export const NotificationTopic = { News: 'brindleNews' } as const;

export type NotificationTopic = (typeof NotificationTopic)[keyof typeof NotificationTopic];

export const NEWS_TOPIC = NotificationTopic.News;
