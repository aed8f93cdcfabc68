import { startApp } from './startApp';

// If an error is thrown while the script still runs, a browser parses the whole script again, even if the error is
// caught. Creating the first style sheet throws such an error. So in browsers, the app starts right after the script.
// Phones need the app as soon as their script has ended.
if (process.env.EXPO_OS === 'web') queueMicrotask(() => startApp());
else startApp();
