import { BackButton } from 'app/design-system/header/BackButton';
import { device } from 'app/platform/device';

/** As far from the edge as on the screens that draw their own header: phones keep a part of it free. */
const LEFT_SPACE = device.isIOS || device.isAndroid ? 4 : 20;

/** The way back from a screen with the shared header. */
export const HeaderLeft = ({ navigation }: { navigation: { goBack: () => void } }) => (
  <BackButton
    testID="iconGoBackHeaderLeft"
    style={{ marginLeft: LEFT_SPACE }}
    onPress={() => navigation.goBack()}
  />
);
