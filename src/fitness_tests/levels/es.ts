/*
 * Holds the Spanish wording of the pushup and squat tests, with instructions for all seventeen
 * levels. Apart from name, the keys inside a level are Spanish words themselves, such as posición
 * and clave, where the English table has set-up and emphasis. Code that reads a level in any
 * language can therefore count on name alone, and has to take the remaining pairs as they come.
 * What ties a level to its counterpart in another language is the numeric id.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * Unlike in English, the title of test 148 and the name of level 148 are the same word, Flexiones,
 * since the pushup levels are named in the plural as well. They remain two separate strings, so a
 * change to one has to be made in the other if they are to stay alike. For 887 they differ:
 * Sentadillas is the test, Sentadilla completa the level.
 */
export const names: TestTexts['names'] = { 148: 'Flexiones', 887: 'Sentadillas' };

/**
 * Accented keys need no quotes, as a letter like ó may stand in an identifier. Keys are compared
 * by code unit, though, so posición typed with a separate combining accent would be another key.
 * Within a level, posición and movimiento come first, then clave, criterio or repeticiones where
 * there is one, and any cuidado at the end. The seconds in criterio match the English ones: 10 for
 * 915 to 917, 5 for 918, 919 and 156. Levels 916, 918 and 919 mention the frog stand or the tuck
 * planche by name, so these names and texts change together.
 */
export const levels: TestTexts['levels'] = {
  911: {
    name: 'Flexiones inclinadas de rodillas',
    posición:
      'Arrodíllate frente a un banco o un sofá y apoya las manos en el borde, un poco más abiertas que los hombros.',
    movimiento: 'Dobla los brazos hasta que el pecho toque el borde y empuja para volver.',
    clave: 'Mantén una línea recta de las rodillas a la cabeza.',
  },
  883: {
    name: 'Flexiones de rodillas',
    posición:
      'Arrodíllate sobre algo blando, con las manos en el suelo un poco más abiertas que los hombros.',
    movimiento: 'Baja el pecho hasta casi tocar el suelo y empuja para volver.',
    clave: 'Mantén una línea recta de las rodillas a la cabeza.',
  },
  912: {
    name: 'Flexiones inclinadas',
    posición:
      'Apoya las manos en un banco o una mesa que no resbale y da pasos atrás hasta que el cuerpo quede recto.',
    movimiento: 'Dobla los brazos hasta que el pecho toque el borde y empuja para volver.',
    clave: 'Aprieta el abdomen para que la cadera no se hunda.',
  },
  148: {
    name: 'Flexiones',
    posición:
      'Manos en el suelo un poco más abiertas que los hombros, piernas estiradas, peso en las puntas de los pies.',
    movimiento: 'Baja el pecho hasta casi tocar el suelo y empuja hasta estirar los brazos.',
    clave: 'El cuerpo se mueve en bloque, con los codos a unos 45 grados del torso.',
  },
  913: {
    name: 'Flexiones declinadas',
    posición: 'Colócate como para las flexiones, con los pies sobre un banco o una silla.',
    movimiento: 'Baja el pecho hasta casi tocar el suelo y empuja hasta estirar los brazos.',
    cuidado: 'Comprueba que el banco no resbale y no arquees la espalda.',
  },
  914: {
    name: 'Flexiones declinadas con manos juntas',
    posición: 'Pies sobre un banco, manos juntas en el suelo debajo del pecho.',
    movimiento: 'Baja el pecho hasta las manos, con los codos pegados al cuerpo, y empuja para subir.',
    cuidado: 'Para si te duelen las muñecas o los codos.',
  },
  915: {
    name: 'Frog stand',
    posición: 'Ponte en cuclillas, apoya las manos en el suelo y las rodillas sobre los codos doblados.',
    movimiento: 'Inclínate hacia delante hasta despegar los pies y mantén el equilibrio.',
    criterio: 'Aguanta 10 segundos.',
    cuidado: 'Pon un cojín delante.',
  },
  916: {
    name: 'Frog stand avanzado',
    posición: 'Empieza como en el frog stand, con las rodillas contra la parte alta de los brazos.',
    movimiento: 'Inclínate hacia delante, despega los pies y estira los brazos.',
    criterio: 'Aguanta 10 segundos con los brazos estirados.',
  },
  917: {
    name: 'Tuck planche',
    posición: 'Ponte en cuclillas con los brazos estirados y las manos en el suelo junto a los pies.',
    movimiento:
      'Inclínate hacia delante y despega los pies, con las rodillas hacia el pecho pero sin apoyarlas en los brazos.',
    criterio: 'Aguanta 10 segundos.',
  },
  918: {
    name: 'Straddle planche',
    posición: 'Empieza en tuck planche.',
    movimiento: 'Estira las piernas hacia atrás, bien abiertas, hasta que el cuerpo quede paralelo al suelo.',
    criterio: 'Aguanta 5 segundos con los brazos estirados.',
  },
  919: {
    name: 'Half planche',
    posición: 'Empieza en tuck planche.',
    movimiento:
      'Abre la cadera hasta que la espalda y los muslos queden paralelos al suelo, con las rodillas dobladas.',
    criterio: 'Aguanta 5 segundos con los brazos estirados.',
  },
  156: {
    name: 'Planche',
    posición:
      'Manos en el suelo junto a la cadera, brazos estirados y hombros bien por delante de las manos.',
    movimiento: 'Levanta todo el cuerpo paralelo al suelo, con las piernas estiradas y juntas.',
    criterio: 'Aguanta 5 segundos.',
  },
  932: {
    name: 'Sentadilla asistida',
    posición:
      'De pie, con los pies a la anchura de los hombros, sujétate a un marco de puerta o a una barra.',
    movimiento:
      'Baja hasta que los muslos queden paralelos al suelo y vuelve a subir. Ayúdate con los brazos lo menos posible.',
    clave: 'No despegues los talones del suelo.',
  },
  931: {
    name: 'Media sentadilla',
    posición: 'De pie, con los pies a la anchura de los hombros y los brazos al frente.',
    movimiento: 'Lleva la cadera atrás, baja hasta la mitad y vuelve a subir.',
    clave: 'Las rodillas apuntan hacia donde apuntan los pies.',
  },
  887: {
    name: 'Sentadilla completa',
    posición: 'De pie, con los pies a la anchura de los hombros y los brazos al frente.',
    movimiento: 'Baja hasta que la cadera quede por debajo de las rodillas y vuelve a subir.',
    clave: 'Pecho arriba y talones en el suelo.',
  },
  933: {
    name: 'Sentadilla a una pierna asistida',
    posición: 'De pie sobre una pierna, con la otra al frente, sujétate a un marco de puerta o a una barra.',
    movimiento:
      'Baja todo lo que puedas con una sola pierna y vuelve a subir. Ayúdate con el brazo lo menos posible.',
    repeticiones: 'Cuenta las de tu pierna más débil.',
  },
  18: {
    name: 'Sentadilla a una pierna',
    posición: 'De pie sobre una pierna, con la otra y los brazos al frente.',
    movimiento: 'Baja del todo con una sola pierna y vuelve a subir sin tocar el suelo.',
    repeticiones: 'Cuenta las de tu pierna más débil.',
    cuidado: 'Ten cerca algo a lo que puedas agarrarte.',
  },
};
