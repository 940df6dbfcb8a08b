// Placeholder pages, which can be opened by URL but have little content so far.
import './placeholders.css';
import { html } from 'lit-html';
import file from 'lucide-static/icons/file-text.svg?raw';
import image from 'lucide-static/icons/image.svg?raw';
import face from 'lucide-static/icons/scan-face.svg?raw';
import video from 'lucide-static/icons/video.svg?raw';
import { app } from '../app/app';
import { translateText } from '../app/translation';
import { device } from '../device/device';
import { icon } from '../screen/icon';
import { PageLayout } from '../screen/layout';
import { type Markup, View } from '../screen/view';
import { ContentLayout } from './content-layout';
import { linkCard } from './link-card';
import { loadingIndicator } from './popups/loader';

const nothingYet = (): Markup =>
  html`<p class="page empty">${translateText('There is nothing here yet.')}</p>`;

/** Games are shown in landscape. */
class GamesView extends View {
  override template(): Markup {
    return nothingYet();
  }

  protected override onRender(): void {
    device.lockOrientation?.('landscape');
  }

  protected override onClose(): void {
    device.lockOrientation?.('portrait');
  }
}

class SurveyView extends View {
  override template(): Markup {
    return html`<div class="page empty">${loadingIndicator()}</div>`;
  }
}

class EmptyView extends View {
  override template(): Markup {
    return nothingYet();
  }
}

interface Sample {
  name: string;
  detail: string;
}

const gallery: Record<string, { picture: string; samples: Sample[] }> = {
  Photos: {
    picture: image,
    samples: [
      { name: 'welcome-day.jpg', detail: 'Today' },
      { name: 'our-office.jpg', detail: 'Today' },
      { name: 'team-lunch.jpg', detail: 'Yesterday' },
      { name: 'town-hall.jpg', detail: 'Yesterday' },
    ],
  },
  Videos: {
    picture: video,
    samples: [
      { name: 'a-day-with-us.mp4', detail: '12 Mar 2021, 10:30 AM, 14 MB' },
      { name: 'first-week.mp4', detail: '12 Mar 2021, 11:15 AM, 22 MB' },
    ],
  },
  Files: {
    picture: file,
    samples: [
      { name: 'leave-policy.docx', detail: '10 Mar 2021, 09:00 AM' },
      { name: 'holidays.xlsx', detail: '10 Mar 2021, 09:05 AM' },
      { name: 'handbook.pdf', detail: '11 Mar 2021, 02:40 PM' },
      { name: 'induction.pptx', detail: '11 Mar 2021, 03:10 PM' },
    ],
  },
};

const tile = (picture: string, { name, detail }: Sample): Markup => html`
  <li class="card">${icon(picture)} <strong>${name}</strong><span class="soft small">${detail}</span></li>`;

class ResourcesView extends View {
  #tab = 'Photos';

  override template(): Markup {
    const { picture, samples } = gallery[this.#tab] ?? { picture: '', samples: [] };
    return html`
      <div class="page">
        <div class="tabs" role="tablist">${Object.keys(gallery).map(this.#button)}</div>
        <div role="tabpanel" aria-label=${this.#tab}>
          <ul class="resources">${samples.map((sample) => tile(picture, sample))}</ul>
        </div>
      </div>`;
  }

  #button = (name: string): Markup => html`
    <button type="button" role="tab" aria-selected=${name === this.#tab} @click=${() => this.#show(name)}>
      ${translateText(name)}
    </button>`;

  #show(name: string): void {
    this.#tab = name;
    this.render();
    this.find('[aria-selected="true"]')?.focus();
  }
}

class ChooseOptionLayout extends PageLayout {
  override template(): Markup {
    return html`
      <div class="page">
        <h2>${translateText('Select an option of your choice')}</h2>
        <div class="ways">${linkCard({ picture: face, label: 'Aadhar' })}</div>
      </div>`;
  }
}

const showing = (name: string) =>
  class extends ContentLayout {
    override view = name;
  };

Object.assign(app.views, {
  games: GamesView,
  survey: SurveyView,
  resources: ResourcesView,
  chatbot: EmptyView,
  documentScanner: EmptyView,
});
Object.assign(app.pages, {
  games: showing('games'),
  survey: showing('survey'),
  resources: showing('resources'),
  chatbot: showing('chatbot'),
  documentScanner: showing('documentScanner'),
  chooseOptionLayout: ChooseOptionLayout,
});
