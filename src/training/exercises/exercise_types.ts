/** Library ids of the exercises that the filter by type keeps. */

export const mobility_exercises: ReadonlySet<number> = new Set([
  53, 54, 55, 77, 78, 79, 80, 81, 82, 83, 84, 85, 86, 87, 96, 97, 157, 176, 226, 275, 276, 277, 279, 842, 892,
  893, 896, 909, 1002, 1013, 1029, 1030, 1032, 1034, 1035, 1036, 1037, 1038, 1039, 1040, 1041, 1046,
]);

export const flexibility_exercises: ReadonlySet<number> = new Set([
  175, 770, 771, 772, 773, 774, 775, 776, 777, 778, 791, 792, 795, 830, 833, 834, 835, 840, 843, 844, 848,
  850, 855, 856, 857, 858, 859, 875, 884, 1009, 1045, 1058,
]);
