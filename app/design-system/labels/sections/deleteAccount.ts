export const deleteAccount = {
  deleting: {
    message:
      'You have requested to delete the wallet account associated with the email {0}. The deletion process is in progress and may take up to 60 days. Would you like to recover this account?',
  },
  warning: { header: 'Delete account' },
};
