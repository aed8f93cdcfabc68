export const cloudBackup = {
  exceptions: { UNABLE_TO_WRITE_BAK: 'Unable to write data to your {0}. Please try again!' },
};
