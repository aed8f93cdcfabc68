import { Path, Svg } from 'react-native-svg';

/** A picture that isn't there. */
export const ErrorChainImg = () => (
  <Svg width={14} height={12} viewBox="0 0 14 12">
    <Path
      fill="#15181E"
      fillRule="evenodd"
      d="M1.5 0h11A1.5 1.5 0 0 1 14 1.5v9a1.5 1.5 0 0 1-1.5 1.5h-11A1.5 1.5 0 0 1 0 10.5v-9A1.5 1.5 0 0 1 1.5 0zM1.5 1a.5.5 0 0 0-.5.5v9a.5.5 0 0 0 .5.5h11a.5.5 0 0 0 .5-.5v-9a.5.5 0 0 0-.5-.5zM2 10l3-4.2 2.2 2.7L8.7 7l3.3 3zM9.6 2.6a1.3 1.3 0 1 1 0 2.6 1.3 1.3 0 0 1 0-2.6z"
    />
  </Svg>
);
