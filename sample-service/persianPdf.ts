/*
 * Draws a right-to-left A4 document with pdfkit and resolves to its bytes. The caller passes a
 * function that receives heading, text and table, which draw down the page in the order they are
 * called. They share pdfkit's current height, `pdf.y`: a line or row is measured first, moved to a
 * new page if it doesn't fit, and leaves `pdf.y` below itself for the next. Strings pass through
 * `forFont` before they are measured or drawn.
 */
import path from 'node:path';
import type PdfDocumentClass from 'pdfkit';

// Jest's module loader can't load pdfkit, so this uses Node's own.
const load = process.getBuiltinModule('node:module').createRequire(__filename);

const fonts = path.join(__dirname, '../node_modules/@expo-google-fonts/vazirmatn');
const regular = path.join(fonts, '400Regular/Vazirmatn_400Regular.ttf');
const bold = path.join(fonts, '700Bold/Vazirmatn_700Bold.ttf');

const MARGIN = 48;
const colors = { ink: '#102522', muted: '#5b6f6a', accent: '#0f8f80', line: '#d5e0dd' };
/**
 * Brackets must be swapped as well, or the reversed line would show them facing the wrong way:
 * "(12)" becomes ")21(" and reads "(12)" once laid out.
 */
const mirrored: Record<string, string> = { '(': ')', ')': '(', '«': '»', '»': '«', '[': ']', ']': '[' };

/** Reverses numbers and Latin words, because the right-to-left layout reverses the whole line. */
const forFont = (text: string) =>
  text
    .replace(/[()«»[\]]/g, (bracket) => mirrored[bracket] ?? bracket)
    .replace(/[A-Za-z0-9۰-۹٠-٩]+(?:[ .,/:٫٬×-]*[A-Za-z0-9۰-۹٠-٩]+)*%?/g, (run) => [...run].reverse().join(''));

/**
 * The first column is the rightmost one. Shares that add up to 1 fill the width.
 */
export type PdfColumn = {
  label: string;
  /** A fraction of the width between the margins. */
  share: number;
};

export type PdfPages = {
  heading(text: string): void;
  text(text: string): void;
  table(columns: readonly PdfColumn[], rows: readonly string[][]): void;
};

export function persianPdf(title: string, write: (pages: PdfPages) => void): Promise<Uint8Array<ArrayBuffer>> {
  // Loaded on demand, because pdfkit is slow to load.
  const PdfDocument = load('pdfkit') as typeof PdfDocumentClass;
  const pdf = new PdfDocument({ size: 'A4', margin: MARGIN, info: { Title: title, Author: 'Korvanta' }, lang: 'fa' });
  const chunks: Buffer[] = [];
  const done = new Promise<Uint8Array<ArrayBuffer>>((resolve) => {
    pdf.on('data', (chunk: Buffer) => chunks.push(chunk));
    pdf.on('end', () => resolve(new Uint8Array(Buffer.concat(chunks))));
  });
  const width = pdf.page.width - 2 * MARGIN;
  // A function, because `pdf.page` is a different page after `addPage`.
  const foot = () => pdf.page.height - MARGIN;
  const rtl = { align: 'right', features: ['rtla'] } satisfies PDFKit.Mixins.TextOptions;

  function line(text: string, font: string, size: number, color: string, space: number) {
    const shown = forFont(text);
    // Set before measuring, as `heightOfString` uses the current font and size.
    pdf.font(font).fontSize(size).fillColor(color);
    if (pdf.y + pdf.heightOfString(shown, { ...rtl, width }) > foot()) pdf.addPage();
    pdf.text(shown, MARGIN, pdf.y, { ...rtl, width });
    pdf.y += space;
  }

  function row(columns: readonly PdfColumn[], cells: readonly string[], font: string, color: string) {
    pdf.font(font).fontSize(9.5).fillColor(color);
    // Keeps 8 points free between columns: a share of 0.25 gives about 499 × 0.25 − 8, or 117
    // points.
    const widths = columns.map(({ share }) => share * width - 8);
    const shown = cells.map(forFont);
    const height = Math.max(...shown.map((cell, index) => pdf.heightOfString(cell, { ...rtl, width: widths[index] })));
    if (pdf.y + height > foot()) pdf.addPage();
    // Drawing a cell moves `pdf.y`, so the common top of the row is kept here.
    const top = pdf.y;
    let right = MARGIN + width;
    shown.forEach((cell, index) => {
      // After the subtraction this is the left edge of the column, where the gap goes.
      right -= columns[index]!.share * width;
      pdf.text(cell, right + 8, top, { ...rtl, width: widths[index] });
    });
    pdf.y = top + height + 4;
    pdf
      .moveTo(MARGIN, pdf.y)
      .lineTo(MARGIN + width, pdf.y)
      .lineWidth(0.5)
      .strokeColor(colors.line)
      .stroke();
    pdf.y += 5;
  }

  line('کروانتا', bold, 10, colors.accent, 2);
  line(title, bold, 20, colors.ink, 8);
  // `write` must finish drawing before it returns, because the document is ended right after it.
  write({
    heading(text) {
      // Avoids a heading alone at the bottom of a page.
      if (pdf.y + 90 > foot()) pdf.addPage();
      pdf.y += 10;
      line(text, bold, 13, colors.ink, 4);
    },
    text: (text) => line(text, regular, 10.5, colors.muted, 6),
    table(columns, rows) {
      row(
        columns,
        columns.map(({ label }) => label),
        regular,
        colors.muted,
      );
      for (const cells of rows) row(columns, cells, regular, colors.ink);
    },
  });
  pdf.end();
  return done;
}
