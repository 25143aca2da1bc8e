import { headingRow } from '../common/screen/option_row';
import { exercisePicture } from '../common/server/media';
import '../common/screen/settings_rows.css';
import './test_list.css';
import { QVApp } from '../app';
import { wholeWords } from '../common/screen/whole_words';
import { findStore } from '../platform/data';
import { type Markup, markup, richText } from '../platform/markup';
import { type AnyRecord, type Description, type List, NoReply, type RowTouch } from '../platform/screen';
import { text } from '../res';
import { downloadMissingTests } from './downloads';
import { testPage } from './test_page';

/** All fitness tests by what they are about; poor results are marked. A tap leads to the test's page. */
export async function testsPage(): Promise<Description> {
  // A questionnaire may have put its few tests in place of all.
  const completing = downloadMissingTests();
  const tests = findStore('fitness_tests_main');
  if (!tests?.count()) await completing;
  if (!tests?.count()) throw new NoReply();
  return {
    id: 'fitness_tests',
    cls: 'register_category',
    layout: 'fit',
    items: [
      {
        type: 'list',
        opens: true,
        id: 'fitness_tests_list',
        cls: 'option_cards',
        spoken_name: text('settings_list_fitness_tests'),
        store: 'fitness_tests_main',
        // The tests come in several replies.
        keep_scroll: true,
        isHeading,
        template: testRow,
        groupText: test => String(test.get('family') ?? '').replaceAll(' | ', ' · '),
        listeners: {
          initialize: keepOpenedInSight,
          rowtap: (_list, { record }: RowTouch) => openTest(record),
        },
      },
    ],
  };
}

/** The coming plan takes the foot of the list, where the test that was just answered may stand. */
function keepOpenedInSight(list: List): void {
  const body = list.query('.q-body')!;
  new ResizeObserver(() => {
    const row = list.query('.q-selected')?.getBoundingClientRect();
    if (!row) return;
    const covered = row.bottom + row.height / 2 - body.getBoundingClientRect().bottom;
    if (covered > 0 && row.top < innerHeight) list.scrollTo({ top: body.scrollTop + covered });
  }).observe(list.element);
}

const isHeading = (test: AnyRecord) => test.get('id') === 'list_header';

function testRow(test: AnyRecord): Markup {
  const name = markup`<div class="name capital_first">${wholeWords(test.get('name').trim())}</div>`;
  if (isHeading(test)) {
    const safety = richText('auth_wizard_safety');
    return markup`<div class="list_header_item">${headingRow(name)}<p class="sub_text">${safety}</p></div>`;
  }
  const picture = exercisePicture(test.get('img_url'));
  return markup`<div class="in_row test_row leads_on ${test.get('failed') && 'failed_test'}"><div class="list_image_container"><div class="failed_test_image_mask"></div><img class="list_image" src="${picture}" width="56" height="56" alt=""></div>${name}</div>`;
}

/** A page that the user has come from is shown as it was left. */
function openTest(test: AnyRecord): void {
  QVApp.settings.openFurtherPage(testPage(test.data()), test.get('name').trim(), 'as it was left');
}
