/**
 * What exercises ask of joints, as somebody who treats joints would say: those that bend against a load, carry the body or
 * rest on the floor. A straight wrist that pulls is fine. It was written and read line by line, apart from the data that plans are made of.
 */
const exercises_by_joints = {
  none: 'Neck Half Circles',
  shoulders:
    'Dumbbell Lateral Raise; Cable External Rotation; Side-Lying External Rotation; Barbell Shrug; Dumbbell Shrug; Machine Reverse Fly; Band Pull-Apart; Band Lateral Raise; Band External Rotation; Arm Circles; Shoulder Circles; Elbow Circles; Wall Slides; Shoulder Pass-Through; Prone Arm Raises; Prone T Raises; Arm Swings; Shoulder Stretch; Side-Lying Lat Stretch; Chest Stretch; Sleeper Stretch; Swimming, Freestyle; Swimming, Backstroke; Open Book; Seated Side Stretch; Straight-Arm Pulldown',
  'shoulders elbows':
    'Wide-Grip Lat Pulldown; Face Pull; Machine Row; Seated Cable Row; Band Row; Chest-Supported Dumbbell Row; Inverted Row; Underhand Lat Pulldown; Machine Chest Press; Machine Shoulder Press; Bodyweight Row; Band Triceps Extension; Triceps Stretch; Forearm Plank; Shadow Boxing',
  'shoulders elbows knees': 'Band Lat Pulldown',
  'shoulders elbows wrists':
    'Push-Up; Wall Push-Up; Hand-Release Push-Up; Incline Push-Up; Incline Push-Up on a Bar; Decline Push-Up; Close Push-Up; Decline Close Push-Up; Bench Dip; Pull-Up; Weighted Pull-Up; Assisted Pull-Up; One-Arm Kettlebell Press; Barbell Bench Press; Incline Barbell Bench Press; Barbell Shoulder Press; Dumbbell Shoulder Press; Seated Dumbbell Shoulder Press; Arnold Press; Standing Dumbbell Triceps Extension; Dumbbell Bench Press; Incline Dumbbell Bench Press; Floor Press; Band Shoulder Press',
  // The hips hold the trunk while it is bent forward, or off the floor.
  'shoulders elbows hips':
    'Bent-Over Barbell Row; T-Bar Row; One-Arm Dumbbell Row; One-Arm Kettlebell Row; Side Plank',
  'shoulders elbows wrists knees': 'Kneeling Push-Up; Kneeling Incline Push-Up',
  'shoulders elbows wrists hips knees ankles': 'Burpee',
  'shoulders elbows hips knees ankles': 'Rowing Machine; Rowing Intervals',
  'shoulders wrists': 'Cobra; Plank; Plank Shoulder Tap; Dead Hang; Scapular Push-Up',
  'shoulders wrists hips': 'Hanging Knee Raise; Inchworm; Mountain Climber',
  'shoulders wrists hips knees': 'Groiners; Bird Dog; Glute Kickback',
  'shoulders hips knees': 'Swimming, Breaststroke',
  // The band hangs behind the neck.
  'shoulders hips': 'Windmills; Band Good Morning; Superman; Bent-Over Dumbbell Reverse Fly',
  'shoulders hips trunk': 'Standing Cable Wood Chop',
  // Its pads lie on them.
  'shoulders ankles': 'Standing Machine Calf Raise',
  // A straight bar turns the hands further than wrists like it.
  'elbows wrists': 'Barbell Curl',
  elbows: 'Triceps Pushdown; Dumbbell Bicep Curl; Cable Curl; One-Arm Kettlebell Curl; Band Biceps Curl',
  wrists:
    'Dumbbell Wrist Curl; Barbell Wrist Curl; Wrist Circles; Wrist Flexor Stretch; Wrist Extensor Stretch',
  // On hands and knees the arms carry half of the body.
  'shoulders wrists knees': 'Cat-Camel; Thoracic Rotation on All Fours',
  'wrists hips knees': "World's Greatest Stretch",
  'shoulders wrists hips knees ankles': 'Front Squat',
  // The hands hold the bar behind the neck, and the band hangs there.
  'shoulders hips knees ankles':
    "Barbell Squat; Band Squat; Smith Machine Squat; Jumping Jacks; Child's Pose",
  trunk: 'Crunch; Dumbbell Side Bend; Trunk Rotations; Pelvic Tilts; Neck Side Stretch',
  // Without the hips no leg is lifted, nor a knee drawn in.
  hips: 'Lying Twist; Lying Knee Drops; Cross-Body Crunch; Russian Twist; Dead Bug; Bicycle Crunch; Reverse Crunch; Hollow Hold; V-Up; Flutter Kick; Frog Pump; Machine Hip Abduction; Hip Thrust; Lying Leg Raise; Glute Bridge; Single Leg Glute Bridge; Barbell Hip Thrust; Dumbbell Romanian Deadlift; Romanian Deadlift; Side-Lying Leg Raise; Clamshell; Stiff-Legged Dumbbell Deadlift; Pull Through; Machine Hip Adduction; Back Extension; Kettlebell Swing; Standing Hip Circles; Front Leg Raises; Side Leg Swings; Walking Knee Hugs; Walking High Kicks; Hip Hinge Drill; Side-Lying Hip Circles; Scorpion; Hamstring and Calf Stretch; Butterfly Stretch; Lying Hamstring Stretch; Lying Figure-Four Stretch; Knee-to-Chest Stretch; Seated Glute Stretch; Wide-Legged Seated Stretch; Water Running',
  'hips knees':
    "Leg Press; Kettlebell Deadlift; Deadlift; Sumo Deadlift; Stability Ball Leg Curl; Rack Pull; Walking Quad Pulls; Hip Switches; Runner's Stretch; Kneeling Hip Flexor Stretch; Standing Quad Stretch; Side-Lying Quad Stretch; Pigeon Stretch; Spinning; Recumbent Bike; Stationary Cycling; Cycling; Mountain Biking",
  'hips knees ankles':
    'Ankle Rocks; Knee Circles; Bodyweight Squat; Dumbbell Squat; Goblet Squat; One-Leg Squat; Assisted One-Leg Squat; Dumbbell Lunge; Bodyweight Walking Lunge; Reverse Lunge; Curtsy Lunge; Side Lunge; Step-Up; Bulgarian Split Squat; Freehand Jump Squat; Box Jump; High Knees; Carioca; Deep Squat Hold with Rotation; Squat to Stand; Running; Elliptical; Jogging; Stair Climbing; Trail Running; Treadmill Running; Step Aerobics; Hill Running; Sprint Intervals; Hiking; Jump Rope; Alternate-Foot Jump Rope; Ankle Hops; Butt Kicks',
  // Half way down neither hips nor ankles bend far.
  knees: 'Partial Squat; Leg Extension; Seated Leg Curl; Lying Leg Curl',
  'knees ankles': 'Kneeling Shin Stretch',
  ankles:
    'Toe Raise; Band Toe Raise; Bodyweight Calf Raise; One-Leg Calf Raise; Standing Dumbbell Calf Raise; Ankle Circles; Heel and Toe Walk; Wall Calf Stretch; Bent-Knee Calf Stretch; Walking; Treadmill Walking; Incline Treadmill Walking; Nordic Walking; Power Walking',
} satisfies Record<string, string>;

/** What carries or holds without bending: feet on their toes, straight arms on the floor, hands around a grip. */
const other_joints = {
  ankles:
    'Push-Up; Hand-Release Push-Up; Incline Push-Up; Incline Push-Up on a Bar; Decline Push-Up; Close Push-Up; Decline Close Push-Up; Forearm Plank; Side Plank',
  'elbows ankles':
    "Plank; Plank Shoulder Tap; Scapular Push-Up; Inchworm; Mountain Climber; Groiners; World's Greatest Stretch",
  elbows:
    'Cobra; Bird Dog; Glute Kickback; Cat-Camel; Thoracic Rotation on All Fours; Front Squat; Dumbbell Wrist Curl; Barbell Wrist Curl',
  'elbows wrists': 'Goblet Squat; Jump Rope; Alternate-Foot Jump Rope',
  wrists:
    'Barbell Squat; Smith Machine Squat; Kettlebell Swing; One-Arm Kettlebell Curl; Rowing Machine; Rowing Intervals',
} satisfies Record<string, string>;

/** What somebody must have for them; for all others a floor and a wall are enough. */
const exercises_by_equipment = {
  barbells:
    'Barbell Curl; Deadlift; Sumo Deadlift; Romanian Deadlift; Barbell Shrug; Barbell Wrist Curl; Bent-Over Barbell Row; T-Bar Row',
  'barbells power_rack': 'Barbell Squat; Front Squat; Rack Pull; Barbell Shoulder Press',
  'barbells bench': 'Barbell Hip Thrust',
  'barbells power_rack bench': 'Barbell Bench Press; Incline Barbell Bench Press',
  bench:
    'Hip Thrust; Incline Push-Up; Decline Push-Up; Decline Close Push-Up; Kneeling Incline Push-Up; Step-Up; Bench Dip',
  bike: 'Cycling; Mountain Biking',
  cables_pulleys:
    'Wide-Grip Lat Pulldown; Underhand Lat Pulldown; Triceps Pushdown; Face Pull; Seated Cable Row; Straight-Arm Pulldown; Cable External Rotation; Standing Cable Wood Chop; Pull Through; Cable Curl',
  dumbbells:
    'Dumbbell Lunge; One-Arm Dumbbell Row; Dumbbell Shoulder Press; Standing Dumbbell Triceps Extension; Dumbbell Romanian Deadlift; Dumbbell Lateral Raise; Side-Lying External Rotation; Dumbbell Squat; Stiff-Legged Dumbbell Deadlift; Dumbbell Bicep Curl; Dumbbell Shrug; Dumbbell Wrist Curl; Bent-Over Dumbbell Reverse Fly; Floor Press; Standing Dumbbell Calf Raise; Dumbbell Side Bend',
  'dumbbells bench':
    'Seated Dumbbell Shoulder Press; Dumbbell Bench Press; Incline Dumbbell Bench Press; Chest-Supported Dumbbell Row; Arnold Press; Bulgarian Split Squat',
  'dumbbells pull_up_bar': 'Weighted Pull-Up',
  elliptical: 'Elliptical',
  erg: 'Rowing Machine; Rowing Intervals',
  glute_ham_bench: 'Back Extension',
  jump_rope: 'Jump Rope; Alternate-Foot Jump Rope',
  kettlebells:
    'Goblet Squat; Kettlebell Deadlift; One-Arm Kettlebell Curl; One-Arm Kettlebell Row; Kettlebell Swing; One-Arm Kettlebell Press',
  machines:
    'Machine Hip Abduction; Machine Hip Adduction; Leg Extension; Seated Leg Curl; Lying Leg Curl; Leg Press; Machine Row; Smith Machine Squat; Machine Chest Press; Machine Shoulder Press; Machine Reverse Fly; Standing Machine Calf Raise',
  pool: 'Swimming, Freestyle; Swimming, Breaststroke; Swimming, Backstroke; Water Running',
  pull_up_bar: 'Pull-Up; Hanging Knee Raise; Assisted Pull-Up; Dead Hang',
  resistance_bands:
    'Band Pull-Apart; Band Toe Raise; Band Row; Band Squat; Band Shoulder Press; Band Biceps Curl; Band Triceps Extension; Band Good Morning; Band Lateral Raise; Band External Rotation',
  'resistance_bands pull_up_bar': 'Band Lat Pulldown',
  stability_ball: 'Stability Ball Leg Curl',
  stationary_bike: 'Recumbent Bike; Stationary Cycling; Spinning',
  table: 'Incline Push-Up on a Bar; Inverted Row; Bodyweight Row',
  // Paths outside count as one.
  treadmill:
    'Walking; Running; Jogging; Hiking; Trail Running; Hill Running; Power Walking; Sprint Intervals',
  gym: 'Box Jump; Step Aerobics; Treadmill Running; Treadmill Walking; Incline Treadmill Walking',
  nobody: 'Nordic Walking',
} satisfies Record<string, string>;

const joints_by_exercise = byExercise(exercises_by_joints);
const joints_beside = byExercise(other_joints);
const equipment_by_exercise = byExercise(exercises_by_equipment);

function byExercise(table: Record<string, string>): Map<string, string[]> {
  const rows = Object.entries(table).flatMap(([words, names]) =>
    names.split('; ').map(name => [name, words.split(' ')] as const),
  );
  return new Map(rows);
}

/** The joints that an exercise asks something of; undefined for one that nobody has looked at. */
export function jointsAsked(name: string): string[] | undefined {
  const bent = joints_by_exercise.get(name);
  return bent && [...bent, ...(joints_beside.get(name) ?? [])];
}

/** What an exercise needs, by the names of `protocol/equipment.ts`, or a gym. */
export function equipmentNeeded(name: string): string[] {
  return equipment_by_exercise.get(name) ?? [];
}
