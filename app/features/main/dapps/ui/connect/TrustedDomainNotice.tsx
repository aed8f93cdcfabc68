import { type SiteMetadata, TrustedLevel } from 'app/connections/siteScanApi';
import { Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { Divider } from 'app/design-system/line/Divider';
import { TDSProvider } from 'app/transactions/review/TDSProvider';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

const texts = appLabels.trustedDomains.maliciousNotice;
const SHADE = ['#F6515E0F', '#3C070F33'] as const;

type TrustedDomainNoticeProps = Pick<SiteMetadata, 'trustedLevel' | 'verificationData'>;

/** Warns about a site that is banned or malicious. Renders nothing for other sites. */
export function TrustedDomainNotice({ trustedLevel, verificationData }: TrustedDomainNoticeProps) {
  const notice = chooseNotice({ trustedLevel, verificationData });
  if (!notice) return null;
  const { title, description, risks } = notice;
  return (
    <View
      role="alert"
      mt="16"
      borderRadius="12"
      borderWidth={1}
      borderColor="border-subdued"
      overflow="hidden"
    >
      <Announced content={`${title}: ${description}`} />
      <View height={96} alignItems="center" justifyContent="center">
        <LinearGradient colors={SHADE} style={StyleSheet.absoluteFill} />
        <WarningCircle size={48} color="icon-critical" />
      </View>
      <View p="16" gap="12">
        <Text variant="body-s">
          <Text variant="body-s-strong">{`${title}: `}</Text>
          {description}
        </Text>
        <View gap="4">
          <Text variant="body-s-strong">{risks.title}</Text>
          {risks.entries.map(entry => (
            <View key={entry} flexDirection="row" gap="8">
              <Text variant="body-s">•</Text>
              <Text variant="body-s" flex={1}>
                {entry}
              </Text>
            </View>
          ))}
        </View>
        {verificationData?.source && (
          <>
            <Divider />
            <TDSProvider providerName={verificationData.source} size="large" />
          </>
        )}
      </View>
    </View>
  );
}

function chooseNotice({ trustedLevel, verificationData }: TrustedDomainNoticeProps) {
  if (trustedLevel === TrustedLevel.THREAT) return texts.threat;
  if (!verificationData?.isMalicious) return undefined;
  return trustedLevel === TrustedLevel.PARTNER ? texts.partner : texts.community;
}
