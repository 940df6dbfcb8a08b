// The hiring company's page: its logo, its video, and what it says about itself.
import './company-info.css';
import type { TemplateResult } from 'lit-html';
import { app } from '../../app/app';
import { session, sessionVars } from '../../app/session';
import { device } from '../../device/device';
import { View } from '../../screen/view';
import { candidate } from '../../service/candidate/record';
import { companyMarkup } from '../../service/markup';
import { classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { companyInfoTemplate } from './company-info-template';
import { type CompanyVideo, companyVideo } from './video';

declare module '../../app/session' {
  interface SessionVars {
    /** As last fetched: the page stands there at once when it is opened again. */
    companyPage?: CompanyPage;
  }
}

interface CompanyPage {
  source: string;
  /** Nothing where the company has written nothing: the built-in text then stays. */
  text?: TemplateResult;
  video?: CompanyVideo;
}

class CompanyInfoLayout extends ContentLayout {
  override view = 'companyInfo';
}

export class CompanyInfoView extends View {
  failed = false;

  constructor(options = {}) {
    super(options);
    void this.getCompanyInfo();
  }

  get page(): CompanyPage | undefined {
    return sessionVars.companyPage;
  }

  /** The client bank's people, and everybody in its training workflow, read about the bank. */
  get ofClientBank(): boolean {
    const company = sessionVars.SubscriptionName?.toUpperCase() ?? '';
    return ['TARV', 'DIVUDID'].includes(company) || candidate().isTraining;
  }

  override template() {
    return companyInfoTemplate(this);
  }

  async getCompanyInfo(): Promise<void> {
    const reply = await classic('GetCompanyInfo', {}, { view: this, loader: false });
    if (this.closed) return;
    if (reply) {
      const { CompanyInfo, CompanyVideo } = reply.DataList?.[0] ?? {};
      const source = JSON.stringify([CompanyInfo, CompanyVideo]);
      // A video that plays goes on playing.
      if (source === this.page?.source) return;
      const text = CompanyInfo ? await companyMarkup(CompanyInfo) : undefined;
      sessionVars.companyPage = { source, text, video: companyVideo(CompanyVideo, session.device) };
    }
    this.failed = !reply;
    if (!this.closed) this.render();
  }

  retry(): void {
    this.failed = false;
    this.render();
    void this.getCompanyInfo();
  }

  /** A browser has no player of its own for these: there the video opens beside the application. */
  showVideo(): void {
    const video = this.page?.video;
    if (video?.kind !== 'player') return;
    if (device.playVideo) device.playVideo(video.id, session.device.iOS);
    else open(video.address, '_blank', 'noopener');
  }
}

app.pages.companyInfo = CompanyInfoLayout;
app.views.companyInfo = CompanyInfoView;
