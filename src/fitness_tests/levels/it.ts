/*
 * Holds the Italian wording of the pushup and squat tests, with instructions for each level under
 * Italian keys: posizione and movimento throughout, then tecnica, obiettivo, ripetizioni or
 * attenzione as the exercise asks for it. The two tables share ids but not texts, and neither
 * computes anything: whoever loads the module gets finished strings. A level has to keep its id,
 * since that is what ties the Italian text to the same exercise in the other languages.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * Here 887 is called Squat as a test, while the level of that id is Squat completo; 148 is
 * Piegamenti in both tables. Looking up a level's name in this table would thus go unnoticed for
 * 148, show the wrong text for 887, and find nothing for the other fifteen ids.
 */
export const names: TestTexts['names'] = { 148: 'Piegamenti', 887: 'Squat' };

/**
 * Elisions such as po’ and l’altra have the curly apostrophe, which can stand in a single-quoted
 * string; a straight one without a backslash would end the string there. The instructions speak to
 * one person, informally (piega, scendi, resisti). Those under obiettivo are holding times and
 * agree with the English and Spanish tables: 10 seconds for 915 to 917, 5 for 918, 919 and 156.
 * For the one-leg squats, 933 and 18, the repetitions of the weaker leg count, so 6 on one side
 * and 9 on the other give 6. The position of 913 builds on 148, that of 916 on 915.
 */
export const levels: TestTexts['levels'] = {
  911: {
    name: 'Piegamenti inclinati sulle ginocchia',
    posizione:
      'In ginocchio davanti a una panca o a un divano, mani sul bordo un po’ più larghe delle spalle.',
    movimento: 'Piega le braccia finché il petto tocca il bordo, poi spingi e torna su.',
    tecnica: 'Tieni una linea dritta dalle ginocchia alla testa.',
  },
  883: {
    name: 'Piegamenti sulle ginocchia',
    posizione: 'In ginocchio su qualcosa di morbido, mani a terra un po’ più larghe delle spalle.',
    movimento: 'Scendi con il petto fin quasi a terra, poi spingi e torna su.',
    tecnica: 'Tieni una linea dritta dalle ginocchia alla testa.',
  },
  912: {
    name: 'Piegamenti inclinati',
    posizione:
      'Mani su una panca o un tavolo che non scivola. Fai qualche passo indietro finché il corpo è dritto.',
    movimento: 'Piega le braccia finché il petto tocca il bordo, poi spingi e torna su.',
    tecnica: 'Stringi l’addome, così il bacino non cede.',
  },
  148: {
    name: 'Piegamenti',
    posizione: 'Mani a terra un po’ più larghe delle spalle, gambe tese, peso sulle punte dei piedi.',
    movimento: 'Scendi con il petto fin quasi a terra, poi spingi finché le braccia sono tese.',
    tecnica: 'Il corpo si muove in blocco, con i gomiti a circa 45 gradi dal busto.',
  },
  913: {
    name: 'Piegamenti declinati',
    posizione: 'Come per i piegamenti, ma con i piedi su una panca o una sedia.',
    movimento: 'Scendi con il petto fin quasi a terra, poi spingi finché le braccia sono tese.',
    attenzione: 'Controlla che la panca non scivoli e non inarcare la schiena.',
  },
  914: {
    name: 'Piegamenti declinati presa stretta',
    posizione: 'Piedi su una panca, mani unite a terra sotto il petto.',
    movimento: 'Scendi con il petto fino alle mani, gomiti vicini al corpo, poi spingi e torna su.',
    attenzione: 'Fermati se ti fanno male i polsi o i gomiti.',
  },
  915: {
    name: 'Frog stand',
    posizione: 'Accovacciati, mani a terra e ginocchia appoggiate sui gomiti piegati.',
    movimento: 'Spostati in avanti finché i piedi si staccano da terra e resta in equilibrio.',
    obiettivo: 'Resisti 10 secondi.',
    attenzione: 'Metti un cuscino davanti a te.',
  },
  916: {
    name: 'Frog stand avanzato',
    posizione: 'Parti come nel frog stand, con le ginocchia contro la parte alta delle braccia.',
    movimento: 'Spostati in avanti, stacca i piedi da terra e distendi le braccia.',
    obiettivo: 'Resisti 10 secondi a braccia tese.',
  },
  917: {
    name: 'Tuck planche',
    posizione: 'Accovacciati, braccia tese e mani a terra accanto ai piedi.',
    movimento:
      'Spostati in avanti e stacca i piedi da terra, con le ginocchia verso il petto ma senza appoggiarle alle braccia.',
    obiettivo: 'Resisti 10 secondi.',
  },
  918: {
    name: 'Straddle planche',
    posizione: 'Parti dalla tuck planche.',
    movimento: 'Distendi le gambe indietro, ben divaricate, finché il corpo è parallelo a terra.',
    obiettivo: 'Resisti 5 secondi a braccia tese.',
  },
  919: {
    name: 'Half planche',
    posizione: 'Parti dalla tuck planche.',
    movimento: 'Apri le anche finché schiena e cosce sono parallele a terra, con le ginocchia piegate.',
    obiettivo: 'Resisti 5 secondi a braccia tese.',
  },
  156: {
    name: 'Planche',
    posizione: 'Mani a terra accanto alle anche, braccia tese, spalle ben oltre le mani.',
    movimento: 'Solleva tutto il corpo parallelo a terra, con le gambe tese e unite.',
    obiettivo: 'Resisti 5 secondi.',
  },
  932: {
    name: 'Squat assistito',
    posizione: 'In piedi, piedi larghi come le spalle. Tieniti allo stipite di una porta o a una sbarra.',
    movimento:
      'Scendi finché le cosce sono parallele a terra, poi torna su. Aiutati con le braccia il meno possibile.',
    tecnica: 'Tieni i talloni a terra.',
  },
  931: {
    name: 'Mezzo squat',
    posizione: 'In piedi, piedi larghi come le spalle, braccia in avanti.',
    movimento: 'Porta il bacino indietro, scendi a metà e torna su.',
    tecnica: 'Le ginocchia seguono la direzione dei piedi.',
  },
  887: {
    name: 'Squat completo',
    posizione: 'In piedi, piedi larghi come le spalle, braccia in avanti.',
    movimento: 'Scendi finché le anche sono sotto le ginocchia, poi torna su.',
    tecnica: 'Petto alto e talloni a terra.',
  },
  933: {
    name: 'Pistol squat assistito',
    posizione:
      'In piedi su una gamba, con l’altra in avanti. Tieniti allo stipite di una porta o a una sbarra.',
    movimento:
      'Scendi più che puoi su una gamba sola, poi torna su. Aiutati con il braccio il meno possibile.',
    ripetizioni: 'Conta quelle della gamba più debole.',
  },
  18: {
    name: 'Pistol squat',
    posizione: 'In piedi su una gamba, con l’altra e le braccia in avanti.',
    movimento: 'Scendi fino in fondo su una gamba sola e torna su senza toccare terra.',
    ripetizioni: 'Conta quelle della gamba più debole.',
    attenzione: 'Tieni vicino qualcosa a cui aggrapparti.',
  },
};
