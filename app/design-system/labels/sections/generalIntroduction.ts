export const generalIntroduction = {
  welcome: {
    title: 'Welcome to Kestrel Wallet',
    description: 'Forged for gaming, trading, earning, and collecting.',
  },
  signIn: {
    title: 'Email & Social Login',
    description: 'Access your wallet in seconds. Create a recovery phrase any time.',
  },
  chains: {
    title: 'Explore More Chains',
    description: 'Switch between Ethereum, Base, Polygon, BSC, and Arbitrum.',
  },
  ecosystem: {
    title: 'Discover Kestrel Ecosystem',
    description: 'Find the best Web3 games and dApps through the Discovery feature.',
  },
};
