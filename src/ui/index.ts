import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

export function loadCommonElements(_type?: string): void {
  notBuilt('loadCommonElements');
}

export function showTimerBlockedMessage(): void {
  notBuilt('showTimerBlockedMessage');
}

export function clickTrainingNav(): void {
  notBuilt('clickTrainingNav');
}

export function clickNutritionNav(): void {
  notBuilt('clickNutritionNav');
}

export function clickMoreButton(): void {
  notBuilt('clickMoreButton');
}

export function clickNavBarPreOperations(_source?: string): boolean {
  notBuilt('clickNavBarPreOperations');
  return false;
}

export function deselectCurrentExperience(): void {
  notBuilt('deselectCurrentExperience');
}

export function modifyFloatingBackButton(
  _hidden?: boolean,
  _title?: string,
  _class_string?: string,
  _secondary_button?: boolean,
  _hide_backbutton?: boolean,
): void {
  notBuilt('modifyFloatingBackButton');
}

export function getHeightSheetWithNav(_detail?: string): unknown {
  notBuilt('getHeightSheetWithNav');
  return undefined;
}

export function trimHtml(_html?: string, _options?: unknown): unknown {
  notBuilt('trimHtml');
  return undefined;
}

export function getUsernameString(): string {
  notBuilt('getUsernameString');
  return '';
}

export function loadSpectrumRadioButtons(
  _type?: string,
  _button_content?: string,
  _button_id?: string,
  _text_content?: string,
  _header_text?: string,
  _alternate_theme?: string,
  _expandable?: boolean,
): Description {
  notBuilt('loadSpectrumRadioButtons');
  return {};
}

export function radioButton(_type?: string, _text?: string, _selected_item?: string): void {
  notBuilt('radioButton');
}

export function loadToolbar(_container?: string, _header?: string): Description {
  notBuilt('loadToolbar');
  return {};
}

export function loadEmptyButtonLeft(_source?: string): Description {
  notBuilt('loadEmptyButtonLeft');
  return {};
}

export function loadEmptyButtonRight(): Description {
  notBuilt('loadEmptyButtonRight');
  return {};
}

export function loadEmptyButtonRightNoClass(): Description {
  notBuilt('loadEmptyButtonRightNoClass');
  return {};
}

export function loadContextBackButton(_type?: string): Description {
  notBuilt('loadContextBackButton');
  return {};
}

export function loadDateHeaderTextObject(_type?: string): Description {
  notBuilt('loadDateHeaderTextObject');
  return {};
}

export function loadDateHeaderForwardButton(_type?: string, _location?: number): Description {
  notBuilt('loadDateHeaderForwardButton');
  return {};
}

export function loadDateHeaderBackwardButton(_type?: string, _location?: number): Description {
  notBuilt('loadDateHeaderBackwardButton');
  return {};
}

export function loadDateHeaderFloating(): Description {
  notBuilt('loadDateHeaderFloating');
  return {};
}

export function loadNumPad(): void {
  notBuilt('loadNumPad');
}
