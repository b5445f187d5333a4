import { appConf } from '@/core/config/appConf';
import { $fileTransfer } from '@/device/fileTransfer';
import { removeFiles, uploadPicture } from './cardFiles';
import type { RunningScan } from './scanSheet';
import { cardsInOrder } from './sheetScan';

/** Uploads the photos of misread cards, as feedback for the developers of the recognition software, then deletes them. */
export async function reportMisread({ scan, classroom, examID }: RunningScan) {
  const photos = [...scan.misread];
  if (!photos.length) return;
  // The end of the scan must not delete them before they are uploaded.
  for (const path of photos) scan.files.delete(path);
  const pictures = await Promise.all(
    photos.map((path) =>
      uploadPicture($fileTransfer.upload, path, examID).then(
        (url) => [`<img src = ${url} />`],
        () => [],
      ),
    ),
  );
  void removeFiles(photos);
  await classroom.request.jsonp('system/submitCardImage', {
    examID,
    recognizerNO: cardsInOrder(scan).at(-1)!.versionNO,
    appNO: appConf.appVersion.no,
    package: appConf.packageName,
    imageUrl: pictures.flat().join('<br/>'),
  });
}
