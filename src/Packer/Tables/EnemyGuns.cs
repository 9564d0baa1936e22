using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>What enemies fire by themselves, again and again.</summary>
static class EnemyGuns
{
    // Their rows in SkillData. New ones go on from 8056 to 8099: the numbers before that set things up.
    public const int Mite = 8001,
        Dart = 8002,
        Burr = 8003,
        Sentry = 8004,
        Husk = 8005,
        Spall = 8006,
        Lackey = 8007,
        Gong = 8008,
        Footman = 8009,
        Treble = 8011,
        Sliver = 8012,
        Drinker = 8013,
        Tenor = 8014,
        Halite = 8015,
        Druse = 8016,
        Bombard = 8017,
        Sprout = 8018,
        Boss = 8020,
        Teasel = 8025,
        HeavyShell = 8026,
        Helper = 8031,
        Spine = 8032,
        Mirror = 8033,
        Wagon = 8034,
        Knot = 8035,
        Eye = 8036,
        SmallBell = 8037,
        Patrol = 8038,
        HurtBell = 8041,
        HurtBurr = 8042,
        HurtAtlas = 8043,
        HurtGarland = 8044,
        HurtSelenite = 8045;

    /// <summary>Their shots are slow enough to be flown around.</summary>
    public static readonly (int Id, string Name, Shot Shot)[] All =
    [
        (Mite, "Mite: three on a string", new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 400)),
        (Dart, "Dart: three on its way past", new("beam", Speed: 240, Delay: 200, Count: 3, Pause: 2600, Rate: 400)),
        (Burr, "Burr: three in a row", new("beam", Speed: 190, Delay: 280, Count: 3, Pause: 3000)),
        (
            Sentry,
            "Sentry: a missile that turns slowly",
            new("missile_red", From: Launchers, Speed: 150, Delay: 1400, Count: 1, Pause: 4200, Rate: 2200, Follow: 60)
        ),
        (Husk, "Husk: a long burst", new("beam", Speed: 180, Delay: 180, Count: 7, Pause: 3200)),
        (Spall, "Spall: three splinters", new("beam_sliver", Speed: 240, Delay: 200, Count: 3, Pause: 1800, Rate: 240)),
        (Lackey, "Lackey: dust", new("beam_dust", Speed: 170, Delay: 300, Count: 3, Pause: 2600, Rate: 600)),
        (Gong, "Gong: a slow stroke", new("beam_toll", Speed: 150, Delay: 1500, Count: 2, Pause: 3600, Rate: 1050)),
        (
            Footman,
            "Footman: from both wings",
            new("beam_moon", From: AllGuns, Speed: 220, Delay: 300, Count: 3, Pause: 2400, Rate: 360)
        ),
        (Treble, "Treble: three pairs", new("beam_knell", Speed: 190, Delay: 280, Count: 3, Pause: 3000)),
        (
            Sliver,
            "Sliver: three on its way past",
            new("beam_sliver", Speed: 240, Delay: 200, Count: 3, Pause: 2600, Rate: 400)
        ),
        (Drinker, "Drinker: three moons", new("beam_moon", Speed: 180, Delay: 320, Count: 3, Pause: 3000)),
        (Tenor, "Tenor: ring after ring", new("beam_toll", Speed: 170, Delay: 200, Count: 7, Pause: 3200)),
        (Halite, "Halite: blocks", new("beam_salt", Speed: 165, Delay: 240, Count: 6, Pause: 3200, Rate: 1150)),
        (
            Druse,
            "Druse: its bed of blades",
            new("beam_sliver", Speed: 200, Delay: 150, Count: 8, Pause: 3200, Rate: 900)
        ),
        (
            Bombard,
            "Bombard: two up the way",
            new("beam_knell", Speed: 240, Delay: 320, Count: 2, Pause: 2400, Rate: 500)
        ),
        (Sprout, "Sprout: slow thorns", new("beam_thorn", Speed: 190, Delay: 420, Count: 2, Pause: 3000, Rate: 500)),
        // Between their patterns
        (Boss, "Great ones: three on a string", new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 450)),
        (Teasel, "Teasel: seed after seed", new("beam", Speed: 190, Delay: 900, Count: 1, Pause: 900, Rate: 650)),
        (HeavyShell, "A shell from far away", new("sphere_red", From: AllGuns, Speed: 250)),
        (Helper, "A helper's spark", new("beam", Speed: 1200, Delay: 150, Count: 2, Pause: 2000, Rate: 300)),
        (Spine, "Spine: two", new("beam_thorn", Speed: 190, Delay: 300, Count: 2, Pause: 3600)),
        (Mirror, "Mirror: a long flash", new("beam_knell", Speed: 230, Delay: 140, Count: 4, Pause: 4200, Rate: 500)),
        (
            Wagon,
            "Wagon: what it carried",
            new("tail_red", From: Launchers, Speed: 150, Delay: 1500, Count: 1, Pause: 6500, Follow: 60)
        ),
        (Knot, "Knot: three splinters", new("beam_sliver", Speed: 230, Delay: 200, Count: 3, Pause: 3800, Rate: 400)),
        (Eye, "Eye: a long look", new("beam_moon", Speed: 170, Delay: 260, Count: 4, Pause: 3600, Rate: 650)),
        (SmallBell, "Small bell: now and then", new("beam_toll", Speed: 150, Delay: 2000, Count: 1, Pause: 2600)),
        // Bosses change to these when they are hurt. A rule of its own tells what the shots leave on ships.
        (
            HurtBell,
            "The ninth bell: two that deafen",
            new("beam_toll", Speed: 180, Delay: 320, Count: 2, Pause: 2000, Rate: 700)
        ),
        (
            HurtBurr,
            "The old Burr: burrs that cling",
            new("beam_burr", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)
        ),
        (
            HurtAtlas,
            "Atlas: dust from its wings",
            new("beam_dust", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)
        ),
        (
            HurtGarland,
            "Garland: seeds that burn",
            new("beam_seed", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 450)
        ),
        (HurtSelenite, "Selenite: frost", new("beam_frost", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)),
        (Patrol, "The patrol: bursts", new("beam", Speed: 1200, Delay: 110, Count: 5, Pause: 900, Rate: 500)),
    ];
}
