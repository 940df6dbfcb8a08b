// Scans a QR code or barcode. The plugin is loaded on first use.
import type { ScanResult } from '../../src/device/device';

export async function scan(options: Readonly<Record<string, unknown>>): Promise<ScanResult> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint: kinds } = await import(
    '@capacitor/barcode-scanner'
  );
  try {
    const found = await CapacitorBarcodeScanner.scanBarcode({
      // The plugin supports either a single format or all.
      hint: options.formats === 'QR_CODE' ? kinds.QR_CODE : kinds.ALL,
      scanInstructions: typeof options.prompt === 'string' ? options.prompt : undefined,
    });
    return { text: found.ScanResult, format: kinds[found.format] ?? '', cancelled: false };
  } catch (reason) {
    if (/cancel/i.test(String(reason))) return { text: '', format: '', cancelled: true };
    throw reason;
  }
}
