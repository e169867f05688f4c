import QRCode from 'react-native-qrcode-svg';

/** Reads also from a scratched screen or in a dark hall. */
export const QrCode = ({ value, size }: { value: string; size: number }) => (
  <QRCode value={value} size={size} ecl="M" />
);
