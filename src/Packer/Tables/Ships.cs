/*
 * Holds the sixteen ships of the squad game as plain data: who flies each, its side, era and
 * class, its strengths, and what it gives as leader or always has. Nothing is computed here;
 * `Ships.All` is filled once, when the class is first used, and other tables work from it. Each
 * entry joins a `Ship` to a `Gift`, a `Passive` and its `Acts`, which come from `ShipActs`. The
 * place in the array is part of the data, so the order of entries matters as much as their values.
 * The `required` members make the compiler refuse an entry that leaves one out.
 */
using Vimra.Campaign;
using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>
/// The numbers take part in sums: `SoundIds.EngineOf` adds the distance from `FirstLight` to the
/// first engine of a side, so a ship of Solace gets 131 + 0 for `FirstLight` and 131 + 1 for
/// `Afterglow`. It counts two rows for each side. A third era would give 133 for Solace, the row
/// where the next side begins, so the factor and the sound rows would have to change with it.
/// </summary>
enum Era
{
    /// <summary>
    /// Begins at 1, so 0, the default of the type, is no era. `Gift.Era` uses null rather than 0
    /// where a gift asks for none.
    /// </summary>
    FirstLight = 1,
    Afterglow,
}

/// <summary>
/// Members after the first count on from it, up to 5 for `Heavy`. A class put between two others
/// would renumber those behind it, so new ones belong at the end. In `Ships.All` the classes also
/// show in the shares and speeds noted below, which nothing here enforces: a new ship has to keep
/// to them by hand.
/// </summary>
enum ShipClass
{
    /// <summary>No ship is one yet: it needs a line in `kits` of <see cref="ShipSkillTables"/> first.</summary>
    Fighter = 1,
    /// <summary>
    /// The quick ones: their speeds run from 1300 to 1450, while no ship of another class exceeds
    /// 1150. They pay with a hull below 1.00, from 0.85 for Tern to 0.95 for Burin.
    /// </summary>
    Interceptor,
    /// <summary>
    /// Strong in power, 1.30 to 1.50, and weak in shield, 0.50 to 0.85.
    /// </summary>
    Bomber,
    /// <summary>
    /// Shields from 1.10 to 1.30, with little power for it: 0.80 to 1.05, where each other class
    /// begins at 1.10 or more.
    /// </summary>
    Support,
    /// <summary>
    /// The thickest hulls, 1.30 to 1.50, against 1.20 at most elsewhere, and speeds of no more than
    /// 950.
    /// </summary>
    Heavy,
}

/// <summary>
/// Rarity isn't turned into strength by any code here; the entries carry it in their numbers.
/// Adding up `Power`, `Hull` and `Shield` gives a separate range for each rarity, so whoever
/// changes one share should check the sum.
/// </summary>
enum Rarity
{
    /// <summary>
    /// Sums from 2.90, as for Tern with 1.10 + 0.85 + 0.95, to 3.05, as for Plover with 0.80 + 0.95
    /// + 1.30.
    /// </summary>
    Normal = 1,
    /// <summary>
    /// Sums from 3.20 for Dunlin to 3.45 for Fulmar and Crucible.
    /// </summary>
    Rare,
    /// <summary>
    /// Sums of 3.95, for Petrel and Mandrel alike: 1.30 + 1.45 + 1.20 and 1.45 + 1.50 + 1.00. Both
    /// are heavy ships of `Afterglow`, one for each side.
    /// </summary>
    Epic,
}

/// <summary>A ship, with all that sets it apart from the others.</summary>
/// <param name="Surname">That of the pilot.</param>
sealed record Ship(string Model, Pilot Pilot, string Surname, Side Side, Era Era, ShipClass Class)
{
    /// <summary>A sentence about the ship.</summary>
    public required string Title { get; init; }

    /// <summary>
    /// Entries that don't name a rarity are normal ones. Without this default they would hold 0,
    /// which is no member of `Rarity`.
    /// </summary>
    public Rarity Rarity { get; init; } = Rarity.Normal;

    // Shares of what an ordinary ship has.
    public required double Power { get; init; }
    /// <summary>
    /// 1.00 is the hull of an ordinary ship, so Tern's 0.85 is 15% less and Mandrel's 1.50 half as
    /// much again.
    /// </summary>
    public required double Hull { get; init; }
    /// <summary>
    /// Separate from the hull, so a ship can be thick in one and thin in the other: Anvil has 1.15
    /// of hull but only 0.50 of shield.
    /// </summary>
    public required double Shield { get; init; }

    /// <summary>850 for slow ships to 1450 for quick ones.</summary>
    public required int Speed { get; init; }

    /// <summary>What the ship gives to the squad as its leader.</summary>
    public required Gift InLead { get; init; }

    /// <summary>The second thing that the ship always has. The first one comes with its class.</summary>
    public Passive Always { get; init; } = LightFeet;

    /// <summary>
    /// Each entry takes the member of `ShipActs` that bears its model's name. Nothing checks that
    /// the two agree, so a copied entry whose `Acts` stays unchanged compiles and gives the new
    /// ship the skills of the old one.
    /// </summary>
    public required Acts Acts { get; init; }
}

/// <summary>
/// What a leader gives: <see cref="Start"/> at its first grade, <see cref="Step"/> more with each further one. Without a class or
/// an era, all ships of the squad gain.
/// </summary>
/// <param name="Text">The text for players; {0} is the value.</param>
/// <param name="Start">
/// In percents, or in the unit for which SkillUpgradeCodeValueData has a row: texts divide it by that.
/// </param>
/// <param name="Icon">A row of Res_ShipSkill_Icon.</param>
sealed record Gift(
    string Text,
    BUFF_CODE Code,
    int Start,
    int Step,
    int Icon,
    ShipClass? Class = null,
    Era? Era = null
);

/// <summary>
/// A ship's group is its index + 1: Fulmar, at index 3, is group 4. Removing or moving an entry
/// would shift the groups of all behind it. So far the ships stand in fours of interceptor, bomber,
/// support and heavy: Solace and Vigil of `FirstLight`, groups 1 to 8, then the same for
/// `Afterglow`, 9 to 16. Code should read `Side`, `Era` and `Class` instead of reckoning them from
/// the group, as ships added at the end needn't keep that pattern. `readonly` protects the array's
/// reference, not its elements.
/// </summary>
static class Ships
{
    /// <summary>
    /// All ships. New ones join at the end: the place of a ship is its group, from 1, which accounts remember. Gifts of leaders
    /// for one kind of ships are greater than those for all. So are those for one kind of place: of all flights of the campaign
    /// and the records, Fulmar has a fifth in an atmosphere, Grapnel four fifths in space.
    /// </summary>
    public static readonly Ship[] All =
    [
        new("Tern", Pilot.Ines, "Calder", Side.Solace, Era.FirstLight, ShipClass.Interceptor)
        {
            // The only entry that leaves out `Always`, so it keeps `LightFeet`; it also leaves out
            // `Rarity` and is normal. Its gift shows how grades count: 11% at the first, then 1
            // more for each, so 11 + 4 × 1 = 15% at a fifth. `Start` and `Step` of different gifts
            // can't be compared by size alone: this 11 is in percents, while the thousands of
            // others, such as Adze's 14000, are in the unit of their own code. Changing a gift's
            // `Code` therefore means looking at both numbers again.
            Title = "Turns inside anything and is home for supper",
            Power = 1.10,
            Hull = 0.85,
            Shield = 0.95,
            Speed = 1350,
            InLead = new(
                "Interceptors: firepower +{0}%",
                BUFF_CODE.PS_PowerUpPer,
                Start: 11,
                Step: 1,
                Icon: 5,
                Class: ShipClass.Interceptor
            ),
            Acts = ShipActs.Tern,
        },
        new("Gannet", Pilot.Tomo, "Raske", Side.Solace, Era.FirstLight, ShipClass.Bomber)
        {
            Title = "Dives from too high, too fast, and climbs out dry",
            Power = 1.30,
            Hull = 1.00,
            Shield = 0.65,
            Speed = 1000,
            InLead = new(
                "Bombers: missiles hit {0}% harder",
                BUFF_CODE.PS_MissileRatePowerUpPer,
                Start: 14,
                Step: 1,
                Icon: 2,
                Class: ShipClass.Bomber
            ),
            Always = new(
                "Sorted racks",
                "Missiles come {0}% sooner.",
                BUFF_CODE.PS_MissileDelayUpPer,
                Start: 4,
                Step: 1,
                Icon: 63
            ),
            Acts = ShipActs.Gannet,
        },
        new("Plover", Pilot.Adaeze, "Lind", Side.Solace, Era.FirstLight, ShipClass.Support)
        {
            Title = "Mends hulls in mid-fight and hums on the open channel",
            Power = 0.80,
            Hull = 0.95,
            Shield = 1.30,
            Speed = 1100,
            InLead = new("All: shield +{0}%", BUFF_CODE.PS_MaxShieldUpPer, Start: 7, Step: 1, Icon: 7),
            Always = new(
                "Warm solder",
                "Every 10 seconds {0}% of its hull mends.",
                BUFF_CODE.PS_HPRepairTimePer,
                Start: 50,
                Step: 10,
                Icon: 73,
                Every: 1000
            ),
            Acts = ShipActs.Plover,
        },
        new("Fulmar", Pilot.Joram, "Haldane", Side.Solace, Era.FirstLight, ShipClass.Heavy)
        {
            Title = "Goes through the storm that others go round",
            Rarity = Rarity.Rare,
            Power = 1.10,
            Hull = 1.35,
            Shield = 1.00,
            Speed = 850,
            InLead = new(
                "In an atmosphere: all take {0}% less damage",
                BUFF_CODE.PS_InAtmosphereDamageDownPer,
                Start: 16000,
                Step: 2000,
                Icon: 6
            ),
            Always = new(
                "Blunt bow",
                "Ramming hurts it {0}% less.",
                BUFF_CODE.PS_DamageDownToCrashPer,
                Start: 10000,
                Step: 3000,
                Icon: 64
            ),
            Acts = ShipActs.Fulmar,
        },
        new("Adze", Pilot.Kesi, "Arrowood", Side.Vigil, Era.FirstLight, ShipClass.Interceptor)
        {
            Title = "One stroke, no second thought",
            Power = 1.25,
            Hull = 0.90,
            Shield = 0.75,
            Speed = 1300,
            InLead = new(
                "All: hit elite enemies {0}% harder",
                BUFF_CODE.PS_ToEliteBonusDamageUpPer,
                Start: 14000,
                Step: 1000,
                Icon: 1
            ),
            Always = new(
                "No second look",
                "Shots come {0}% sooner.",
                BUFF_CODE.PS_NormalDelayUpPer,
                Start: 270,
                Step: 135,
                Icon: 65
            ),
            Acts = ShipActs.Adze,
        },
        new("Anvil", Pilot.Yuna, "Marsh", Side.Vigil, Era.FirstLight, ShipClass.Bomber)
        {
            Title = "Lets you strike first, then answers",
            Power = 1.35,
            Hull = 1.15,
            Shield = 0.50,
            Speed = 900,
            InLead = new(
                "Once a flight it comes back: {0}% hull a ship",
                BUFF_CODE.PS_ReviveWithHPPer,
                Start: 7,
                Step: 1,
                Icon: 6
            ),
            Always = new(
                "Flat back",
                "Missiles hurt it {0}% less.",
                BUFF_CODE.PS_MissileDamageDownPer,
                Start: 8,
                Step: 2,
                Icon: 66
            ),
            Acts = ShipActs.Anvil,
        },
        new("Bellows", Pilot.Osric, "Pell", Side.Vigil, Era.FirstLight, ShipClass.Support)
        {
            Title = "Breathes, and the line behind it burns brighter",
            Power = 0.90,
            Hull = 1.05,
            Shield = 1.10,
            Speed = 1050,
            InLead = new("All: firepower +{0}%", BUFF_CODE.PS_PowerUpPer, Start: 5, Step: 1, Icon: 5),
            Always = new(
                "Banked embers",
                "Every 10 seconds the special skill gains {0}%.",
                BUFF_CODE.PS_SPGainPer,
                Start: 800,
                Step: 100,
                Icon: 3,
                Every: 10000
            ),
            Acts = ShipActs.Bellows,
        },
        new("Grapnel", Pilot.Berit, "Stroud", Side.Vigil, Era.FirstLight, ShipClass.Heavy)
        {
            Title = "What it holds stays held",
            Rarity = Rarity.Rare,
            Power = 1.20,
            Hull = 1.30,
            Shield = 0.90,
            Speed = 850,
            InLead = new(
                "In space: all take {0}% less damage",
                BUFF_CODE.PS_InSpaceDamageDownPer,
                Start: 6000,
                Step: 1000,
                Icon: 6
            ),
            Always = new(
                "Long fingers",
                "Enemies drop {0}% more.",
                BUFF_CODE.PS_KillDebrisUpPer,
                Start: 10000,
                Step: 2000,
                Icon: 67
            ),
            Acts = ShipActs.Grapnel,
        },
        new("Avocet", Pilot.Lio, "Serrin", Side.Solace, Era.Afterglow, ShipClass.Interceptor)
        {
            Title = "A needle: it touches one point, and the point is gone",
            Rarity = Rarity.Rare,
            Power = 1.30,
            Hull = 0.90,
            Shield = 1.05,
            Speed = 1450,
            InLead = new(
                "Afterglow: guns hit {0}% harder",
                BUFF_CODE.PS_LaserRatePowerUpPer,
                Start: 14,
                Step: 1,
                Icon: 1,
                Era: Era.Afterglow
            ),
            Always = new(
                "Long bill",
                "It aims {0}% farther to the sides.",
                BUFF_CODE.PS_Aim_Length_All,
                Start: 6,
                Step: 2,
                Icon: 68
            ),
            Acts = ShipActs.Avocet,
        },
        new("Skua", Pilot.Dara, "Quince", Side.Solace, Era.Afterglow, ShipClass.Bomber)
        {
            Title = "Takes what it came for, twice",
            Rarity = Rarity.Rare,
            Power = 1.45,
            Hull = 1.05,
            Shield = 0.85,
            Speed = 1100,
            InLead = new(
                "Special skill when lost: {0}% chance a ship",
                BUFF_CODE.PS_LastSPUsePer,
                Start: 6,
                Step: 1,
                Icon: 3
            ),
            Always = new(
                "Twice in a row",
                "Heavy shots come {0} seconds sooner.",
                BUFF_CODE.PS_Skill2DelayUpPer,
                Start: 30000,
                Step: 5000,
                Icon: 69
            ),
            Acts = ShipActs.Skua,
        },
        new("Dunlin", Pilot.Noor, "Ashby", Side.Solace, Era.Afterglow, ShipClass.Support)
        {
            Title = "Nobody sees it work; everybody comes back",
            Rarity = Rarity.Rare,
            Power = 0.95,
            Hull = 1.05,
            Shield = 1.20,
            Speed = 1150,
            InLead = new(
                "Afterglow: shield +{0}%",
                BUFF_CODE.PS_MaxShieldUpPer,
                Start: 14,
                Step: 1,
                Icon: 7,
                Era: Era.Afterglow
            ),
            Always = new(
                "Under water",
                "Every 10 seconds {0}% of its shield fills.",
                BUFF_CODE.PS_ShieldRecoveryTimePer,
                Start: 80,
                Step: 15,
                Icon: 70,
                Every: 1000
            ),
            Acts = ShipActs.Dunlin,
        },
        new("Petrel", Pilot.Isaura, "Kell", Side.Solace, Era.Afterglow, ShipClass.Heavy)
        {
            Title = "The ship they follow",
            Rarity = Rarity.Epic,
            Power = 1.30,
            Hull = 1.45,
            Shield = 1.20,
            Speed = 950,
            InLead = new("All: firepower +{0}%", BUFF_CODE.PS_PowerUpPer, Start: 9, Step: 1, Icon: 5),
            Always = new(
                "In her wake",
                "Enemies that its squad brings down score {0}% more.",
                BUFF_CODE.PS_KillScoreUpPer,
                Start: 5,
                Step: 1,
                Icon: 9
            )
            {
                ForSquad = true,
                IsTaught = true,
            },
            Acts = ShipActs.Petrel,
        },
        new("Burin", Pilot.Silas, "Fenn", Side.Vigil, Era.Afterglow, ShipClass.Interceptor)
        {
            Title = "Signs its work so finely that you notice later",
            Rarity = Rarity.Rare,
            Power = 1.45,
            Hull = 0.95,
            Shield = 0.85,
            Speed = 1400,
            InLead = new(
                "All: hit great ones {0}% harder",
                BUFF_CODE.PS_ToBossBonusDamageUpPer,
                Start: 18000,
                Step: 2000,
                Icon: 5
            ),
            Always = new(
                "Polished",
                "Beams hurt it {0}% less.",
                BUFF_CODE.PS_LaserDamageDownPer,
                Start: 6,
                Step: 2,
                Icon: 71
            ),
            Acts = ShipActs.Burin,
        },
        new("Swage", Pilot.Bruna, "Tack", Side.Vigil, Era.Afterglow, ShipClass.Bomber)
        {
            Title = "Gives things a new shape",
            Rarity = Rarity.Rare,
            Power = 1.50,
            Hull = 1.20,
            Shield = 0.65,
            Speed = 1000,
            InLead = new(
                "Afterglow: hull +{0}%",
                BUFF_CODE.PS_MaxHPUpPer,
                Start: 14,
                Step: 1,
                Icon: 6,
                Era: Era.Afterglow
            ),
            Always = new(
                "Tempered",
                "Elite enemies hurt it {0}% less.",
                BUFF_CODE.PS_FromEliteDamageDownPer,
                Start: 8,
                Step: 2,
                Icon: 72
            ),
            Acts = ShipActs.Swage,
        },
        new("Crucible", Pilot.Emrys, "Dole", Side.Vigil, Era.Afterglow, ShipClass.Support)
        {
            Title = "Carries the fire so that others may see",
            Rarity = Rarity.Rare,
            Power = 1.05,
            Hull = 1.15,
            Shield = 1.25,
            Speed = 1100,
            InLead = new(
                "Afterglow: firepower +{0}%",
                BUFF_CODE.PS_PowerUpPer,
                Start: 11,
                Step: 1,
                Icon: 5,
                Era: Era.Afterglow
            ),
            Always = new(
                "Old charts",
                "Scouting takes {0}% less time.",
                BUFF_CODE.PS_ScoutTimeDownPer,
                Start: 5000,
                Step: 1000,
                Icon: 11
            ),
            Acts = ShipActs.Crucible,
        },
        new("Mandrel", Pilot.Mirela, "Roan", Side.Vigil, Era.Afterglow, ShipClass.Heavy)
        {
            Title = "Everything turns around it",
            Rarity = Rarity.Epic,
            Power = 1.45,
            Hull = 1.50,
            Shield = 1.00,
            Speed = 900,
            InLead = new("All: hull +{0}%", BUFF_CODE.PS_MaxHPUpPer, Start: 13, Step: 1, Icon: 6),
            Always = new(
                "Thick skin",
                "Hits take {0}% less from it.",
                BUFF_CODE.PS_DamageDownPer,
                Start: 3000,
                Step: 1000,
                Icon: 74
            )
            {
                Grade = 2,
            },
            Acts = ShipActs.Mandrel,
        },
    ];
}
