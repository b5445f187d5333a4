import type { PDFDocumentProxy } from 'pdfjs-dist';

/** Maximum pixel ratio. A higher one makes no visible difference and costs memory for every page. */
const finest = 2;

async function drawPage(document: PDFDocumentProxy, number: number, width: number) {
  const page = await document.getPage(number);
  const { width: pageWidth } = page.getViewport({ scale: 1 });
  const viewport = page.getViewport({ scale: (width * Math.min(devicePixelRatio, finest)) / pageWidth });
  const canvas = window.document.createElement('canvas');
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  await page.render({ canvas, viewport }).promise;
  return canvas;
}

/**
 * Draws a PDF's pages one after the other and appends them to the element `place`. Stops when `signal`
 * aborts. Rejects if the PDF library or a page fails; the pages drawn so far remain.
 */
export async function drawPdf(bytes: Uint8Array, place: HTMLElement, signal: AbortSignal) {
  const [{ getDocument, GlobalWorkerOptions }, { default: PdfWorker }] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('./pdfWorker?worker'),
  ]);
  GlobalWorkerOptions.workerPort ??= new PdfWorker();
  // The PDF is untrusted, so don't let it run code.
  const task = getDocument({ data: bytes, isEvalSupported: false, enableXfa: false });
  signal.addEventListener('abort', () => void task.destroy());
  try {
    const document = await task.promise;
    for (let number = 1; number <= document.numPages && !signal.aborted; number++) {
      place.append(await drawPage(document, number, place.clientWidth));
    }
  } catch (error) {
    if (!signal.aborted) throw error;
  }
}
