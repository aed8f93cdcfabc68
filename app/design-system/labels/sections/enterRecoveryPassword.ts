export const enterRecoveryPassword = {
  forgotPasswordModal: {
    steps: [
      {
        title: 'Check for logged-in devices',
        description:
          'Visit {0}, log in with your Kestrel Account, and go to the Security tab to view Recent Activities.',
      },
    ],
  },
};
