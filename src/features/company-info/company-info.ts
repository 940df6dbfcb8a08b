// The page about the hiring company, with its logo, video and text.
import './company-info.css';
import type { TemplateResult } from 'lit-html';
import { app } from '../../app/app';
import { session, sessionVars } from '../../app/session';
import { device } from '../../device/device';
import { View } from '../../screen/view';
import { candidate } from '../../service/candidate/record';
import { companyMarkup } from '../../service/markup';
import { isClientBank } from '../../service/session/identity';
import { type CallOptions, classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';
import { companyInfoTemplate } from './company-info-template';
import { type CompanyVideo, companyVideo } from './video';

declare module '../../app/session' {
  interface SessionVars {
    /** Cached, so that the page appears at once when it is opened again. */
    companyPage?: CompanyPage;
  }
}

interface CompanyPage {
  source: string;
  /** Undefined if the company has no text; the built-in text is shown instead. */
  text?: TemplateResult;
  video?: CompanyVideo;
}

class CompanyInfoLayout extends ContentLayout {
  override view = 'companyInfo';
}

export class CompanyInfoView extends View {
  readonly page = new Loaded(this, (options) => this.getCompanyInfo(options));

  constructor(options = {}) {
    super(options);
    this.page.data = sessionVars.companyPage;
    this.page.keepUpToDate();
  }

  /** Everybody in the bank's training workflow sees its page, whatever their company code. */
  get showsClientBank(): boolean {
    return isClientBank() || candidate().isTraining;
  }

  override template() {
    return companyInfoTemplate(this);
  }

  async getCompanyInfo(options: CallOptions): Promise<CompanyPage | undefined> {
    const reply = await classic('GetCompanyInfo', {}, { ...options, loader: false });
    if (!reply) return undefined;
    const { CompanyInfo, CompanyVideo } = reply.DataList?.[0] ?? {};
    const source = JSON.stringify([CompanyInfo, CompanyVideo]);
    if (source !== sessionVars.companyPage?.source) {
      const text = CompanyInfo ? await companyMarkup(CompanyInfo) : undefined;
      sessionVars.companyPage = { source, text, video: companyVideo(CompanyVideo, session.device) };
    }
    return sessionVars.companyPage;
  }

  /** Phones have a built-in player for these videos; browsers open them in a new tab. */
  showVideo(): void {
    const video = this.page.data?.video;
    if (video?.kind !== 'player') return;
    if (device.playVideo) device.playVideo(video.id, session.device.iOS);
    else open(video.address, '_blank', 'noopener');
  }
}

app.pages.companyInfo = CompanyInfoLayout;
app.views.companyInfo = CompanyInfoView;
