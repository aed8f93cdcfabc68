import { createAction } from '@reduxjs/toolkit';

/** From here on the app shows push messages and follows presses, until it is locked. */
export const startNotificationsHandler = createAction('notifications/start');
export const stopNotificationsHandler = createAction('notifications/stop');
