namespace Vimra.Packer;

// Enemies that fill the waves of flights.
static partial class Enemies
{
    /// <summary>Enemies that come in groups, and elite ones. Each has one idea that players learn to answer.</summary>
    static Kind[] Fighters =>
        [
            new(EnemyKind.Mite)
            {
                Size = 490,
                Hull = 75,
                Power = 9,
                Gun = EnemyGuns.Mite,
                ShootsStraight = true,
                Score = 100,
                Bulk = Bulk.Small,
            },
            // Quick and in a hurry
            new(EnemyKind.Dart)
            {
                Size = 950,
                Hull = 115,
                Power = 11,
                Speed = 100,
                Course = Course.ToAndFro,
                Gun = EnemyGuns.Dart,
                Score = 150,
                Bulk = Bulk.Small,
            },
            new(EnemyKind.Burr)
            {
                Size = 410,
                Hull = 200,
                IsHeavy = true,
                Power = 10,
                Speed = 50,
                Course = Course.HoldsItsPlace,
                Gun = EnemyGuns.Burr,
                Rules = [EnemyHabits.ShakesItself],
                Think = 3400,
                Score = 250,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            // The boss of a new player's first flight: large, slow, and gone in half a minute
            Boss(EnemyKind.FirstBurr) with
            {
                Name = "The first Burr",
                Model = "Burr",
                Size = 1100,
                Hull = 3100,
                Power = 9,
                Course = Course.StaysUntilItFalls,
                Rules = [EnemyHabits.StaysOnItsPath, EnemyHabits.ShakesItself],
            },
            new(EnemyKind.Sentry)
            {
                Size = 600,
                Hull = 210,
                IsHeavy = true,
                Shield = 60,
                Power = 12,
                Speed = 40,
                Course = Course.HoldsItsPlace,
                Gun = EnemyGuns.Sentry,
                Score = 350,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            new(EnemyKind.Mine)
            {
                Size = 820,
                Hull = 50,
                Power = 40,
                Ram = 1,
                Score = 80,
                Bulk = Bulk.Small,
                Drops = [Drop.Score],
            },
            Elite(EnemyKind.Husk) with
            {
                Size = 480,
                Hull = 560,
                Shield = 140,
                Power = 13,
                Speed = 40,
                Course = Course.WalksAcross,
                Gun = EnemyGuns.Husk,
                Rules = [EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
                Score = 1500,
            },
            new(EnemyKind.Shuttle)
            {
                Model = "Crate",
                Size = 790,
                Hull = 150,
                Course = Course.WalksAcross,
                Score = 200,
                Drops = [Drop.Time],
            },
            // Stands still before it rams: leave its lane.
            new(EnemyKind.Nettle)
            {
                Size = 370,
                Hull = 160,
                Power = 12,
                Ram = 4,
                Speed = 70,
                Course = Course.Rams,
                Score = 200,
            },
            // Stops dead and darts off: shoot while it stands.
            new(EnemyKind.Spall)
            {
                Size = 400,
                Hull = 140,
                Power = 9,
                Speed = 90,
                Course = Course.StopsAndDarts,
                Gun = EnemyGuns.Spall,
                Score = 140,
                Bulk = Bulk.Small,
            },
            // Keeps its place in a screen before others: open a hole.
            new(EnemyKind.Lackey)
            {
                Size = 320,
                Hull = 90,
                Power = 8,
                Speed = 65,
                Course = Course.Weaves,
                Gun = EnemyGuns.Lackey,
                ShootsStraight = true,
                Score = 100,
                Bulk = Bulk.Small,
            },
            // Takes the hits of those behind it: fly to the side.
            new(EnemyKind.Gong)
            {
                Size = 330,
                Hull = 400,
                IsHeavy = true,
                Shield = 160,
                Power = 12,
                Course = Course.Advances,
                Look = Look.DownTheField,
                Gun = EnemyGuns.Gong,
                Rules = [EnemyHabits.LosesItsDisc, EnemyHabits.BracesWhenHurt],
                Score = 500,
                Bulk = Bulk.Large,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            // Three others hang on it and live on: be ready for them.
            new(EnemyKind.Gorse)
            {
                Size = 300,
                Hull = 250,
                IsHeavy = true,
                Power = 11,
                Speed = 45,
                Course = Course.HoldsItsPlace,
                Gun = EnemyGuns.Burr,
                Rules = [EnemyHabits.LoadLivesOn, EnemyHabits.ShotsMakeBrittle],
                Score = 400,
                Bulk = Bulk.Large,
            },
            // Sows thorns that lie in the way: shoot it before the field is full.
            new(EnemyKind.Bramble)
            {
                Size = 260,
                Hull = 230,
                IsHeavy = true,
                Power = 12,
                Speed = 70,
                Course = Course.SideToSide,
                Gun = PatternTables.Caltrop,
                Rules = [EnemyHabits.ShotsCrackHulls],
                Score = 400,
                Bulk = Bulk.Large,
                Drops = [Drop.Score, Drop.Repairs],
            },
            // Mends all around it: it comes first.
            new(EnemyKind.Ermine)
            {
                Size = 240,
                Hull = 180,
                Course = Course.BehindOthers,
                Look = Look.AtLead,
                Rules = [EnemyHabits.FliesHomeAlone, EnemyHabits.MendsOthers],
                Think = 2000,
                Score = 450,
                Bulk = Bulk.Large,
                Drops = [Drop.Credits, Drop.Repairs],
            },
            // Rings when it falls: not at close range.
            new(EnemyKind.Chime)
            {
                Size = 500,
                Hull = 115,
                Power = 9,
                Course = Course.ToAndFro,
                Gun = EnemyGuns.Mite,
                Rules = [EnemyHabits.RingsAsItFalls],
                Score = 160,
                Bulk = Bulk.Small,
            },
            // Comes from behind and turns around: listen to the warning.
            new(EnemyKind.Footman)
            {
                Size = 255,
                Hull = 235,
                IsHeavy = true,
                Power = 11,
                Speed = 80,
                Course = Course.TurnsAround,
                Look = Look.AtLead,
                Gun = EnemyGuns.Footman,
                Score = 260,
            },
            // Draws a line to a ship and shoots where it ends: step aside when it goes out.
            new(EnemyKind.Sphinx)
            {
                Size = 205,
                Hull = 165,
                Power = 13,
                Course = Course.FarBack,
                Look = Look.AtLead,
                Rules = [EnemyHabits.DrawsLine],
                Think = 3400,
                Score = 500,
                Bulk = Bulk.Large,
                Drops = [Drop.Score, Drop.Repairs],
            },
            // Turns and draws a spiral: fly along with it.
            new(EnemyKind.Rime)
            {
                Size = 260,
                Hull = 235,
                IsHeavy = true,
                Shield = 80,
                Power = 11,
                Speed = 50,
                Course = Course.StandsAndTurns,
                Look = Look.Spinning,
                Gun = PatternTables.Whirl,
                Rules = [EnemyHabits.ShotsChill],
                Score = 500,
                Bulk = Bulk.Large,
                Drops = [Drop.Score, Drop.Repairs],
            },
            // Closed, nothing hurts it; it has to open to shoot.
            Elite(EnemyKind.Sloe) with
            {
                Size = 200,
                Hull = 400,
                Power = 13,
                Speed = 45,
                Course = Course.NearerInSteps,
                Rules = [EnemyHabits.OpensToShoot],
                Think = 1100,
                Score = 900,
            },
            // Throws lanterns that burst halfway: find the gap.
            Elite(EnemyKind.Tocsin) with
            {
                Size = 340,
                Hull = 340,
                Shield = 80,
                Power = 13,
                Speed = 50,
                Course = Course.Sways,
                Rules = [EnemyHabits.ThrowsLantern],
                Think = 3000,
                Score = 900,
            },
            // Six others hang on it. One after the other they leave, and at last it goes too: be quick, and they fall with it.
            Elite(EnemyKind.Burdock) with
            {
                Size = 260,
                Hull = 1500,
                Shield = 200,
                Power = 12,
                Speed = 45,
                Course = Course.LetsGo,
                Rules = [EnemyHabits.LetsGo],
                Think = 2600,
                Score = 1800,
            },
            // When it comes, up and down change places.
            Elite(EnemyKind.TideBell) with
            {
                Name = "The tide bell",
                Model = "Tocsin",
                Size = 420,
                Hull = 1000,
                Shield = 120,
                Power = 13,
                Speed = 50,
                Course = Course.Sways,
                Rules = [EnemyHabits.TurnsPlaceUpsideDown, EnemyHabits.ThrowsLantern],
                Think = 400,
                Score = 900,
            },
            // The keeper of a town's key. Three times it comes back, from another side: remember it.
            Elite(EnemyKind.Keeper) with
            {
                Name = "The keeper",
                Model = "Footman",
                Size = 420,
                Hull = 1500,
                Shield = 160,
                Power = 12,
                Speed = 75,
                Course = Course.TurnsAround,
                Gun = EnemyGuns.Footman,
                Rules = [EnemyHabits.ComesBackAngry],
                Think = 400,
                Stays = 0,
                ComesBack = true,
                Score = 2400,
                Drops = [Drop.Repairs, Drop.Time],
            },
            // Enemies with the habits of others, in the looks of other places
            new(EnemyKind.Treble)
            {
                Size = 295,
                Hull = 220,
                IsHeavy = true,
                Power = 10,
                Speed = 50,
                Course = Course.HoldsItsPlace,
                Gun = EnemyGuns.Treble,
                Rules = [EnemyHabits.ShakesItself],
                Think = 3400,
                Score = 260,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            new(EnemyKind.Sliver)
            {
                Size = 260,
                Hull = 130,
                Power = 11,
                Speed = 100,
                Course = Course.ToAndFro,
                Gun = EnemyGuns.Sliver,
                Score = 160,
                Bulk = Bulk.Small,
            },
            new(EnemyKind.Drinker)
            {
                Size = 200,
                Hull = 230,
                IsHeavy = true,
                Power = 10,
                Speed = 50,
                Course = Course.HoldsItsPlace,
                Gun = EnemyGuns.Drinker,
                Rules = [EnemyHabits.ShotsTakeLight, EnemyHabits.ShakesItself],
                Think = 3400,
                Score = 260,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            Elite(EnemyKind.Tenor) with
            {
                Size = 190,
                Hull = 620,
                Shield = 140,
                Power = 13,
                Speed = 40,
                Course = Course.WalksAcross,
                Gun = EnemyGuns.Tenor,
                Rules = [EnemyHabits.ShotsDeafen, EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
                Score = 1500,
            },
            Elite(EnemyKind.Halite) with
            {
                Size = 255,
                Hull = 640,
                Shield = 140,
                Power = 13,
                Speed = 40,
                Course = Course.WalksAcross,
                Gun = EnemyGuns.Halite,
                Rules = [EnemyHabits.ShotsClogLaunchers, EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
                Score = 1500,
            },
            Elite(EnemyKind.Druse) with
            {
                Size = 165,
                Hull = 580,
                Shield = 140,
                Power = 13,
                Speed = 40,
                Course = Course.WalksAcross,
                Gun = EnemyGuns.Druse,
                Rules = [EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
                Score = 1500,
            },
        ];

    /// <summary>
    /// Enemies that draw walls across the whole way, from far back. They stand above the gap first: be there. Their paths tell
    /// what comes when. At the end they come near.
    /// </summary>
    static Kind[] Drawers =>
        [
            Drawer(EnemyKind.Carder, model: "Sentry", size: 900),
            Drawer(EnemyKind.Spinner, model: "Drinker", size: 300),
            Drawer(EnemyKind.Ringer, model: "Treble", size: 440),
            Drawer(EnemyKind.Cutter, model: "Halite", size: 255),
        ];

    /// <summary>Enemies that stand on the ground, and come with it.</summary>
    static Kind[] OfPlaces =>
        [
            new(EnemyKind.Bombard)
            {
                Role = Role.OfPlace,
                Size = 330,
                Hull = 170,
                Power = 11,
                Gun = EnemyGuns.Bombard,
                Score = 300,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
            new(EnemyKind.Sprout)
            {
                Role = Role.OfPlace,
                Size = 470,
                Hull = 230,
                IsHeavy = true,
                Power = 11,
                Gun = EnemyGuns.Sprout,
                Score = 300,
                Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
            },
        ];
}
