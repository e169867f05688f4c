export { default as PdfRenderer } from 'react-native-pdf-renderer';
