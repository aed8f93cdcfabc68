import { registerHooks } from 'node:module';

/** Lets Node.js run the code of the kits, whose imports have no file extension. */
registerHooks({
  resolve(specifier, context, next) {
    try {
      return next(specifier, context);
    } catch (error) {
      if (!specifier.startsWith('.')) throw error;
      return next(`${specifier}.ts`, context);
    }
  },
});
