/** This script renders the booklet described by the page's JSON as one image per sheet of paper, and posts it to the app as a PDF. */
const [width, height, margin, sharpness] = [595, 842, 48, 1.5];
const { title, parts } = JSON.parse(document.getElementById('booklet').textContent);

/**
 * This canvas only measures text. It shares `fontOf` with the drawing code, because wrapping is
 * right only if both use the same font.
 */
const pen = document.createElement('canvas').getContext('2d');
const fontOf = (isTitle) => `${isTitle ? '600 15px' : '13px'} system-ui, "Noto Sans CJK SC", sans-serif`;

function linesOf({ heading, text }) {
  const lines = [{ text: heading, isTitle: true }];
  pen.font = fontOf(false);
  // Text may break between any two characters, as Chinese has no spaces to break at. The limit is
  // 595 - 96 = 499.
  for (const paragraph of text.split('\n')) {
    let line = '';
    for (const letter of paragraph) {
      // The letter that would overflow is not lost: it starts the next line.
      if (pen.measureText(line + letter).width > width - 2 * margin) {
        lines.push({ text: line });
        line = '';
      }
      line += letter;
    }
    lines.push({ text: line });
  }
  return [...lines, { text: '' }];
}

const lines = [{ text: title, isTitle: true }, { text: '' }, ...parts.flatMap(linesOf)];
/**
 * (842 - 96) / 24 rounds down to 31 lines, so 70 lines fill pages of 31, 31 and 8.
 */
const perPage = Math.floor((height - 2 * margin) / 24);
const pages = Array.from({ length: Math.ceil(lines.length / perPage) }, (_page, index) =>
  lines.slice(index * perPage, (index + 1) * perPage),
);

function pictureOf(page) {
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(width * sharpness),
    height: Math.round(height * sharpness),
  });
  const context = canvas.getContext('2d');
  context.scale(sharpness, sharpness);
  // JPEG has no transparency, so the sheet needs a painted background.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#222';
  page.forEach(({ text, isTitle }, index) => {
    context.font = fontOf(isTitle);
    context.fillText(text, margin, margin + 24 * (index + 0.7));
  });
  // Decoding gives a string with one character per byte, which `pdfOf` relies on for its lengths
  // and offsets.
  return atob(canvas.toDataURL('image/jpeg', 0.8).split(',')[1]);
}

function pdfOf(pictures) {
  const stream = (entries, content) => `<< ${entries} /Length ${content.length} >>\nstream\n${content}\nendstream`;
  // Objects are numbered by position from 1. Each sheet adds page, content and image, so the first
  // has 3, 4, 5 and the second 6, 7, 8. Inserting an object shifts these references.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pictures.length} /Kids [${pictures.map((_picture, index) => `${3 + 3 * index} 0 R`).join(' ')}] >>`,
    ...pictures.flatMap((picture, index) => {
      const [content, image] = [4 + 3 * index, 5 + 3 * index];
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${width} ${height}] /Contents ${content} 0 R /Resources << /XObject << /P ${image} 0 R >> >> >>`,
        stream('', `${width} 0 0 ${height} 0 0 cm /P Do`),
        stream(
          `/Type /XObject /Subtype /Image /Width ${Math.round(width * sharpness)} /Height ${Math.round(height * sharpness)} /ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode`,
          picture,
        ),
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    // The offset must be taken before the object is appended, as the xref table points to each
    // object's first byte.
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const end = file.length;
  return `${file}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${end}\n%%EOF`;
}

const tell = (message) => parent.postMessage({ page: pages.length, ...message }, '*');

async function postBooklet() {
  const pictures = [];
  for (const page of pages) {
    tell({ curPdf: pictures.length + 1 });
    pictures.push(pictureOf(page));
    // The pause gives the browser time between sheets, so the app can show the progress.
    await new Promise((resolve) => setTimeout(resolve, 150));
  }
  tell({ curPdf: pages.length, data: `data:application/pdf;filename=generated.pdf;base64,${btoa(pdfOf(pictures))}` });
}

void postBooklet();
