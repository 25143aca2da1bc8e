/*
 * Runs sentences in several languages through `namedField`, with the labels of both fields, and
 * compares the field it picks, or `undefined` where neither label is said.
 */
import { expect, test } from 'vitest';
import { namedField } from './named_field';

// "correcta" shares five letters with "Correo", but "Contraseña" is there with all ten and wins.
test.each([
  ['There is no account with this e-mail address.', 'Email', 'Password', 'form_email'],
  ['This password is not right.', 'Email', 'Password', 'form_password'],
  ['Please sign in with Google, as you did the first time.', 'Email', 'Password', undefined],
  ['Аккаунта с такой почтой нет.', 'Почта', 'Пароль', 'form_email'],
  ['Ce mot de passe n’est pas le bon.', 'E-mail', 'Mot de passe', 'form_password'],
  ['La contraseña no es correcta.', 'Correo', 'Contraseña', 'form_password'],
  ['密码不正确。', '邮箱', '密码', 'form_password'],
])('"%s" speaks of the field it names', (sentence, form_email, form_password, meant) => {
  expect(namedField(sentence, { form_email, form_password })).toBe(meant);
});
