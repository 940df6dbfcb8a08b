// Scans one code. The scanner's file comes with the first scan.
import type { ScanResult } from '../../src/device/device';

export async function scan(options: Readonly<Record<string, unknown>>): Promise<ScanResult> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import(
    '@capacitor/barcode-scanner'
  );
  try {
    const found = await CapacitorBarcodeScanner.scanBarcode({
      hint: CapacitorBarcodeScannerTypeHint.ALL,
      scanInstructions: typeof options.prompt === 'string' ? options.prompt : undefined,
    });
    return { text: found.ScanResult, format: String(found.format), cancelled: false };
  } catch (reason) {
    if (/cancel/i.test(String(reason))) return { text: '', format: '', cancelled: true };
    throw reason;
  }
}
