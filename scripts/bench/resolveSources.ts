import { registerHooks } from 'node:module';

/** Lets Node.js run the kits as they are: their imports leave the file's ending out. */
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
