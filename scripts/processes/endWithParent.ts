// Loaded into a process that must not outlive the one that started it, however that one ended.
process.once('disconnect', () => process.exit());
process.channel?.unref();
