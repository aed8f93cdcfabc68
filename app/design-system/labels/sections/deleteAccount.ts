import { deleteWalletWithoutBackup } from './deleteWalletWithoutBackup';

export const deleteAccount = {
  askBackup: {
    title: 'Before moving on',
    message: deleteWalletWithoutBackup.message,
    accept: 'I accept losing funds',
    backup: 'Set up Recovery Password',
  },
  confirm: {
    title: 'Delete account',
    message:
      'Completing this action will permanently remove all wallet data and you will lose access to your fund without the possibility of recovery.',
  },
  deleting: {
    title: 'Account deletion in progress',
    message:
      'You have requested to delete the wallet account associated with the email {0}. The deletion process is in progress and may take up to 60 days. Would you like to recover this account?',
    recover: 'Yes, please recover',
  },
  warning: { header: 'Delete account' },
};
