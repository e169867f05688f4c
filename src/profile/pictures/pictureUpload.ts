import { Platform } from 'react-native';
import { ErrorService } from '../../app/ErrorService';
import { callApi, callForAnswer } from '../../app/requests/callApi';
import { sendRequest } from '../../app/requests/httpClient';
import { files } from '../../platform/storage/files';

export type UploadFile = {
  fileName?: string;
  /** What the picture is for. */
  uploadType: 'profile' | 'socialfeed';
  /** Of the picked or cropped picture on the device. */
  uri: string;
  /** Such as "image/png". */
  type?: string;
};

/** Cropping keeps PNG, and makes JPEG of everything else. */
export const croppedPicture = (
  { fileName, type }: Pick<UploadFile, 'fileName' | 'type'>,
  uri: string,
): UploadFile => ({
  fileName,
  uploadType: 'profile',
  uri,
  type: type === 'image/png' ? type : 'image/jpeg',
});

export type UploadedPicture = { imageUrl: string; key: string };

type SignedLink = { url: string; link: string; key: string };

const USERS = 'api/entities/users';
const TIMEOUT = 10_000;

const signedIn = { needsAuthenticatedUser: true };

const getUploadSignedLink = (data: { filename: string; type: UploadFile['uploadType'] }) =>
  callForAnswer<SignedLink>({
    apiConfig: { method: 'POST', url: `${USERS}/getUploadSignedLink`, data },
    restrictions: signedIn,
  });

/** iPhones hand out their own format as JPEG, under its old name. */
export const parseUploadedFileName = (fileName?: string) =>
  Platform.OS === 'ios' && fileName && /\.heic$/i.test(fileName)
    ? `${fileName.split('.')[0]}.JPG`
    : fileName;

/** The store knows nothing of the backend: its headers and tokens stay out. */
export async function putFileToAmazonSignedUrl(
  url: string,
  { uri, type }: Pick<UploadFile, 'uri' | 'type'>,
): Promise<void> {
  const data = await files.bytesAt(uri);
  const headers = { 'Content-Type': `${type || 'image/jpeg'}; charset=utf-8` };
  try {
    await sendRequest({ url, method: 'PUT', data, headers, timeout: TIMEOUT });
  } catch (error) {
    ErrorService.showErrorAlert({ error, context: 'Put file to Amazon signed url' });
    throw error;
  }
}

/** Puts a picture into the store. `onKey` hears where it will lie before anything is sent. */
export async function uploadFileToS3({
  file,
  onKey,
}: {
  file: UploadFile;
  onKey?: (key: string) => void;
}): Promise<UploadedPicture> {
  const filename = parseUploadedFileName(file.fileName) || 'file.jpeg';
  const { url, link, key } = await getUploadSignedLink({ filename, type: file.uploadType });
  onKey?.(key);
  await putFileToAmazonSignedUrl(url, file);
  return { imageUrl: link, key };
}

export const removeFilesFromS3 = ({ filekeys }: { filekeys: string[] }) =>
  callApi({
    apiConfig: { method: 'POST', url: `${USERS}/deletePictures`, data: { filekeys } },
    restrictions: signedIn,
    customErrorHandler: true,
    // Nobody waits for it.
    hideAlert: true,
  });
