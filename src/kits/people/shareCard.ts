import { usePrompt } from '@/core/prompt';
import { isCustomized } from '@/core/start/tablet';
import { beautySub } from '@/core/text/beautySub';
import { deleteFile, fileDownload, readFile, saveImageDataToFile } from '@/device/files';
import { needsApp } from '@/device/needsApp';
import { shareFactory } from '@/device/outside';
import { qrPicture } from '@/ui/images/qrPicture';

const [width, height] = [640, 1008];
const font = (size: number, weight = 400) => `${weight} ${size}px system-ui, "PingFang SC", "Noto Sans SC", sans-serif`;

async function pictureOf(address: string) {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

export interface ShareCard {
  /** URL of a portrait shown above the text. */
  portrait?: string;
  /** Line above the headline: the sender or the topic. */
  intro: string;
  headline: string;
  /** URL encoded in the QR code. */
  link: string;
  /** Caption below the QR code. */
  hint: string;
}

/** Draws the shareable image with its QR code, and returns it as a data URL. */
async function drawShareCard({ intro, headline, link, hint }: ShareCard, portrait?: HTMLImageElement) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  /** Draws a centred line of text. A long text is scaled down to fit, but first cut to 26 characters so that it stays legible. */
  const write = (line: string, y: number, size: number, weight = 400, colour = '#fff') => {
    const text = beautySub(line, 26);
    Object.assign(context, { font: font(size, weight), fillStyle: colour, textAlign: 'center' });
    context.font = font(Math.min(size, (size * (width - 80)) / context.measureText(text).width), weight);
    context.fillText(text, width / 2, y);
  };

  const ground = context.createLinearGradient(0, 0, width, height);
  ground.addColorStop(0, '#78c549');
  ground.addColorStop(1, '#2f7d18');
  context.fillStyle = ground;
  context.fillRect(0, 0, width, height);

  if (portrait) {
    context.save();
    context.beginPath();
    context.arc(width / 2, 150, 70, 0, 2 * Math.PI);
    context.clip();
    context.drawImage(portrait, width / 2 - 70, 80, 140, 140);
    context.restore();
  }
  write(intro, 280, 34);
  write(headline, 344, 50, 700);

  context.fillStyle = '#fff';
  context.beginPath();
  // Older web views have no `roundRect`.
  if ('roundRect' in context) context.roundRect(90, 410, 460, 500, 32);
  else (context as CanvasRenderingContext2D).rect(90, 410, 460, 500);
  context.fill();
  context.imageSmoothingEnabled = false;
  context.drawImage(await pictureOf(await qrPicture(link, 'low')), 140, 450, 360, 360);
  write(hint, 866, 30, 400, '#1c2419');
  return canvas.toDataURL('image/png');
}

/**
 * Loads the portrait through a data URL, because a canvas with a cross-origin image can't be
 * exported. Returns undefined on failure or if the file is no picture, so the card is drawn without it.
 */
async function loadPortrait(url?: string) {
  if (!url) return undefined;
  try {
    const { nativeURL } = await fileDownload({ url, dir: '/cache/' });
    return await pictureOf(await readFile(nativeURL).finally(() => deleteFile(nativeURL)));
  } catch {
    return undefined;
  }
}

/** Draws the shareable image and opens the phone's share sheet with it. If sharing isn't possible, tells the user why. */
export async function shareCard(card: ShareCard) {
  const prompt = usePrompt();
  if (await needsApp('分享给好友')) return;
  if (isCustomized.value)
    return void prompt.alert({ body: '平板管控系统管理环境下暂不支持分享功能，可到手机端分享给好友' });
  try {
    const picture = await drawShareCard(card, await loadPortrait(card.portrait));
    const { nativeURL } = await saveImageDataToFile(picture);
    // Don't wait for the native share sheet to close.
    void shareFactory.shareImage(nativeURL).catch(() => {});
  } catch (error) {
    prompt.showTip(error instanceof Error && error.message ? error.message : '分享失败，请重试');
  }
}
