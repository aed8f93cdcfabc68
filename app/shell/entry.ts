import { startApp } from './startApp';

// An error makes a browser read all of the script again while that is still running, also one that is
// caught, as the first style sheet brings. So the app starts right after it. Phones ask for the app as
// soon as their script has ended.
if (process.env.EXPO_OS === 'web') queueMicrotask(() => startApp());
else startApp();
