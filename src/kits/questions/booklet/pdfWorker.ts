// A worker has globals of its own, so it needs the polyfills again.
import '@/core/start/polyfills';
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
