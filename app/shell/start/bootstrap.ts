import { createAction } from '@reduxjs/toolkit';

/** Dispatched when the navigation root is ready. */
export const bootstrap = createAction('bootstrap/start');
