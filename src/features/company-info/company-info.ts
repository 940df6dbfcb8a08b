// The hiring company's page: its logo, its video, and what it says about itself.
import './company-info.css';
import type { TemplateResult } from 'lit-html';
import { app } from '../../app/app';
import { session, sessionVars } from '../../app/session';
import { device } from '../../device/device';
import { View } from '../../screen/view';
import { candidate } from '../../service/candidate/record';
import { companyMarkup } from '../../service/markup';
import { type CallOptions, classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';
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
  readonly page = new Loaded(this, (how) => this.getCompanyInfo(how));

  constructor(options = {}) {
    super(options);
    this.page.data = sessionVars.companyPage;
    void this.page.load();
  }

  /** The client bank's people, and everybody in its training workflow, read about the bank. */
  get ofClientBank(): boolean {
    const company = sessionVars.SubscriptionName?.toUpperCase() ?? '';
    return ['TARV', 'DIVUDID'].includes(company) || candidate().isTraining;
  }

  override template() {
    return companyInfoTemplate(this);
  }

  async getCompanyInfo(how: CallOptions): Promise<CompanyPage | undefined> {
    const reply = await classic('GetCompanyInfo', {}, { ...how, loader: false });
    if (!reply) return undefined;
    const { CompanyInfo, CompanyVideo } = reply.DataList?.[0] ?? {};
    const source = JSON.stringify([CompanyInfo, CompanyVideo]);
    if (source !== sessionVars.companyPage?.source) {
      const text = CompanyInfo ? await companyMarkup(CompanyInfo) : undefined;
      sessionVars.companyPage = { source, text, video: companyVideo(CompanyVideo, session.device) };
    }
    return sessionVars.companyPage;
  }

  /** A browser has no player of its own for these: there the video opens beside the application. */
  showVideo(): void {
    const video = this.page.data?.video;
    if (video?.kind !== 'player') return;
    if (device.playVideo) device.playVideo(video.id, session.device.iOS);
    else open(video.address, '_blank', 'noopener');
  }
}

app.pages.companyInfo = CompanyInfoLayout;
app.views.companyInfo = CompanyInfoView;
