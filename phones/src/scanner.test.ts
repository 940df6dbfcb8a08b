/*
 * Replaces the plugin's scan with one success and then one rejection, and checks what `scan` makes
 * of each.
 */
import {
  CapacitorBarcodeScanner,
  CapacitorBarcodeScannerTypeHint as kinds,
} from '@capacitor/barcode-scanner';
import { expect, test, vi } from 'vitest';
import { scan } from './scanner';

test('returns the code with its format, and does not treat cancelling as an error', async () => {
  const scanner = vi.spyOn(CapacitorBarcodeScanner, 'scanBarcode');
  scanner.mockResolvedValueOnce({ ScanResult: 'https://jobs.example', format: kinds.QR_CODE });
  expect(await scan({ formats: 'QR_CODE' })).toEqual({
    text: 'https://jobs.example',
    format: 'QR_CODE',
    cancelled: false,
  });
  // `scan` recognises cancelling by "cancel" in the error's text; other errors are thrown on.
  scanner.mockRejectedValueOnce(new Error('Scanning cancelled'));
  expect(await scan({})).toMatchObject({ cancelled: true });
});
