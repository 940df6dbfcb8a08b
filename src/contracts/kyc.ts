// External services that verify a person's identity. Each request is signed with a hash.
import { outside, reads } from './operation';

export interface VideoKycRequest {
  headers: {
    client_code: string;
    sub_client_code: string;
    actor_type: 'Self';
    channel_code: 'ANDROID_SDK';
    /** Unique for each request. */
    stan: string;
    user_handle_type: 'Mobile';
    user_handle_value: string;
    location: string;
    /** Milliseconds. */
    transmission_datetime: string;
    run_mode: 'REAL';
    client_ip: string;
    operation_mode: 'SELF';
    channel_version: string;
    function_code: 'REVISED';
    function_sub_code: 'DEFAULT';
  };
  request: { api_key: string; user_id: string; hash: string };
}

export interface VideoKycReply {
  response_status?: { code?: string | number; status?: string };
  /** Base64-encoded JSON of a `VideoIdentity`. */
  response_data?: { kyc_info?: string };
}

export interface VideoIdentity {
  original_kyc_info?: {
    name?: string;
    father_name?: string;
    gender?: string;
    /** dd/mm/yyyy */
    dob?: string;
    address?: string;
    document_id?: string;
    /** "pan" or "aadhaar". */
    doc_type?: string;
  };
  /** Base64-encoded JPEGs. */
  photo?: { live_image?: string; document_image?: string };
}

export interface AadhaarKycRequest {
  saCode: string;
  uuid: string;
  requestId: string;
  aadhaarId: string;
  hash: string;
}

export interface AadhaarKycReply {
  /** False if the one-time password was wrong. */
  success?: boolean;
  /** 0 if the record was found. */
  'aadhaar-status-code'?: string | number;
  kyc?: {
    /** Base64. */
    photo?: string;
    poi?: { name?: string; dob?: string; gender?: string };
    poa?: AddressParts;
  };
}

/** Care-of, street, house, landmark, sub-district, town, district, state, postal code and post office. */
export type AddressParts = Partial<
  Record<'co' | 'street' | 'house' | 'lm' | 'subdist' | 'vtc' | 'dist' | 'state' | 'pc' | 'po', string>
>;

export const kycOperations = {
  /** The URL is a deployment setting. */
  FetchKycInfo: outside<VideoKycRequest, VideoKycReply>(reads, '', '/video-id-kyc/api/1.0/fetchKYCInfo'),
  FetchAadhaarKyc: outside<AadhaarKycRequest, AadhaarKycReply>(reads, '', '/kua/_kyc'),
};
