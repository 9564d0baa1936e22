using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>A special or change skill.</summary>
/// <param name="Text">The text for players; {0} is the value at a level.</param>
/// <param name="Raises">The value that each level raises by <see cref="Step"/>.</param>
sealed record Act(
    string Name,
    string Text,
    string Function,
    int Time,
    (string Type, int Value)[] Values,
    string Raises,
    int Step,
    Shot? Shot = null
);

/// <summary>
/// The skill of the third grade. One that counts follows the change skill, or the special skill; any other goes with a special
/// skill that is used right after a change.
/// </summary>
/// <param name="Text">The text for players, below that of the skill that it follows, or else of the change skill.</param>
/// <param name="Next">A skill that follows at once; null for none.</param>
sealed record Third(
    string Text,
    string Function,
    int Time,
    (string Type, int Value)[] Values,
    Shot? Shot = null,
    Third? Next = null
)
{
    public bool Counts => Function.EndsWith("Count") || Function.EndsWith("Stack");

    /// <summary>Whether it follows the special skill.</summary>
    public bool OfSpecial { get; init; }
}

/// <summary>The special skill and the change skill of each ship.</summary>
static class ShipActs
{
    /// <summary>Milliseconds after a change in which a special skill brings the one of the third grade.</summary>
    public const int RightAfter = 6000;

    static readonly Shot seeker = new("missile", From: Launchers, Speed: 1100, Rate: 3200, Follow: 900);
    static readonly Shot bomb = new("BuzzBomb", From: Launchers, Speed: 1000, Rate: 12000, Follow: 300);

    // The view as long as a skill runs: a row of CameraData.
    static readonly (string Type, int Value) CloseBehind = ("Op_CameraDataID", 2);

    // The damage of a skill that hurts without a shot.
    static Shot Blow(int rate) => Unarmed with { Rate = rate };

    static (string Type, int Value)[] CountsFor(int buff) => [("MaxStackCount", 5), ("SkillBuffDataID", buff)];

    /// <summary>
    /// By ship group, from 1: its special skill, what it does as it takes the lead, and what comes with its third grade.
    /// </summary>
    public static readonly (Act Special, Act Change, Third Third)[] All =
    [
        // Tern
        (
            new(
                "Eight ways home",
                "Eight missiles that find their own way. Each has {0}% of the firepower.",
                "MultiGuidedMissileStep",
                2000,
                [("FireCount", 4), ("FireGroupCount", 2), ("FireGroupIntervalTime", 700)],
                "Add_Rate_Power",
                100,
                seeker
            ),
            new(
                "Running start",
                "For {0} seconds it flies 30% faster and its shots come 30% sooner.",
                "AllSkillMoveSpeedUp",
                6000,
                [("SkillBuffDataID", BuffTables.QuickGuns), ("SkillBuffDataID", BuffTables.Wake)],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "burns the engines for six missiles more. Then all guns fire at once for 4 seconds.",
                "EngineBooster_Part1",
                1500,
                [("FireCount1st", 3), ("FireCount2nd", 3)],
                seeker with
                {
                    Rate = 1200,
                },
                new("", "EngineBooster_Part2", 4000, [("FireType", 1)])
            )
        ),
        // Gannet
        (
            new(
                "Heavy load",
                "One bomb with {0}% of the firepower for all that stand near.",
                "MissileBomb",
                1500,
                [("Distance", 700), ("Area", 90), ("BombEffect", 157), ("NoHitPiercing", 1)],
                "Add_Rate_Power",
                500,
                bomb
            ),
            new(
                "Dropped from above",
                "A bomb that finds its own way. It has {0}% of the firepower.",
                "MissileGuidedBomb",
                1000,
                [("Area", 60), ("BombEffect", 157), ("HomingLimitTime", 5)],
                "Add_Rate_Power",
                250,
                bomb with
                {
                    Rate = 5000,
                }
            ),
            new(
                "it hits 6% harder for 6 seconds and 3% more for each thing that it has found since the last time&nbsp; up to 24%.",
                "DebrisCount",
                1000,
                CountsFor(BuffTables.Found)
            )
        ),
        // Plover
        (
            new(
                "Open channel",
                "Mends every hull by {0}%.",
                "HPRepair",
                1000,
                [("ApplyTo", 2), ("HPRepairPer", 20)],
                "Add_HPRepairPer",
                2
            ),
            new(
                "Handing over",
                "Mends the ship that it relieves by {0}%.",
                "TagAllyHPRepair",
                1000,
                [("HPRepairPer", 12)],
                "Add_HPRepairPer",
                1
            ),
            new(
                "mends its squad by 1% a second for 8 seconds.",
                "PowerUp",
                8000,
                [("SkillBuffDataID", BuffTables.Mending)]
            )
        ),
        // Fulmar
        (
            new(
                "Through the storm",
                "For {0} seconds nothing touches it&nbsp; and it hits 30% harder.",
                "Invincible",
                5000,
                [("SkillBuffDataID", BuffTables.Firepower), CloseBehind],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "In its lee",
                "Fills the shield of the ship that it relieves by {0}%. Its own takes 30% less for 6 seconds.",
                "TagAllyShieldRecovery",
                1000,
                [("ShieldRecoveryPer", 25), ("SkillBuffDataID", BuffTables.Lee)],
                "Add_ShieldRecoveryPer",
                2
            ),
            new(
                "sets up a shield before the squad for 12 seconds.",
                "SetupObject",
                1000,
                SetupObjectTables.SetsUp(SetupObjectTables.Shield)
            )
        ),
        // Adze
        (
            new(
                "One stroke",
                "A charge that bursts ahead. Its splinters have {0}% of the firepower.",
                "MissileShotGun",
                1000,
                [("Distance", 160), ("Area", 800), ("AreaAngle", 30), ("BombEffect", 195), ("NoHitPiercing", 1)],
                "Add_Rate_Power",
                300,
                bomb with
                {
                    Model = "BuckShot",
                    Rate = 8000,
                    Follow = 0,
                }
            ),
            new(
                "First stroke",
                "It hits 30% harder for {0} seconds.",
                "PowerUp",
                6000,
                [("SkillBuffDataID", BuffTables.Firepower)],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "it hits 6% harder for 6 seconds and 3% more for each enemy that it has brought down since the last time&nbsp; up to 21%.",
                "KillCount",
                1000,
                CountsFor(BuffTables.Fallen)
            )
        ),
        // Anvil
        (
            new(
                "You first",
                "For {0} seconds a wall holds all shots. Then they go back as one.",
                "Telekinetic",
                5000,
                [("StopLine", 130), ("Area", 420), CloseBehind],
                "Add_Time",
                250,
                Blow(9000)
            ),
            new(
                "The answer",
                "A missile for each enemy ahead and three at least. Each has {0}% of the firepower.",
                "MultiGuidedMissile",
                1000,
                [],
                "Add_Rate_Power",
                60,
                seeker with
                {
                    Rate = 1200,
                }
            ),
            new(
                "it hits 6% harder for 6 seconds and 3% more for each hit that it has taken since the last time&nbsp; up to 21%.",
                "IsHitCount",
                1000,
                CountsFor(BuffTables.Taken)
            )
        ),
        // Bellows
        (
            new(
                "The long breath",
                "Sets up a lamp for {0} seconds. In its light all shots come 40% sooner.",
                "SetupObject",
                1000,
                [("SetupObjectID", SetupObjectTables.Bellows), ("Distance", 120)],
                "Add_SetupObject_Time",
                300
            ),
            new(
                "Rekindled",
                "The special skill gains {0}%. Who leaves the lead next is back 2 seconds sooner.",
                "TagAllySPGain",
                1000,
                [("SPGainPer", 8), ("SkillBuffDataID", BuffTables.Breath)],
                "Add_SPGainPer",
                1
            ),
            new(
                "lets hits and kills fill the gauge twice as fast for 8 seconds and lights a lamp that fills it.",
                "AllVimraGainUp",
                8000,
                [("HitGainPer", 100), ("KillGainPer", 100)],
                Next: new("", "SetupObject", 1000, SetupObjectTables.SetsUp(SetupObjectTables.GaugeLamp))
            )
        ),
        // Grapnel
        (
            new(
                "The hook",
                "Sets up a hook for {0} seconds. What comes near it is gone.",
                "SetupObject",
                1000,
                [("SetupObjectID", SetupObjectTables.Hook), ("Distance", 200)],
                "Add_SetupObject_Time",
                300
            ),
            new(
                "Held fast",
                "A charge that draws enemies together. For {0} seconds it hits 30% harder.",
                "MissileGField",
                6000,
                [
                    ("Distance", 330),
                    ("Area", 160),
                    ("BombEffectGroup", 2),
                    ("NoHitPiercing", 1),
                    ("SkillBuffDataID", BuffTables.Firepower),
                ],
                "Add_Skill_Buff_Time",
                300,
                bomb with
                {
                    Rate = 600,
                }
            ),
            new(
                "sets up a bowl that swallows shots. After 20 hits it draws enemies together.",
                "SetupObject",
                1000,
                SetupObjectTables.SetsUp(SetupObjectTables.DrawingBowl)
            )
        ),
        // Avocet
        (
            new(
                "Needle light",
                "For {0} seconds its shots go through three enemies. At first its shots come 30% sooner and it aims farther.",
                "LaserPiercing",
                8000,
                [
                    ("MaxPiercingCount", 3),
                    ("SkillBuffDataID", BuffTables.QuickGuns),
                    ("SkillBuffDataID", BuffTables.FarSight),
                ],
                "Add_Time",
                400
            ),
            new(
                "The long second",
                "For {0} seconds all but your ships fly at a third of their speed.",
                "EnemySlowMotion",
                2500,
                [("EnemyTimeScale", 35), ("PCTimeScale", 100)],
                "Add_Time",
                150
            ),
            new(
                "lets a turret shoot for 8 seconds.",
                "IonCannonTurret",
                8000,
                [("AimArea", 120), ("TargetDistance", 600)],
                new("IonBeam", From: AllGuns, Speed: 1350, Delay: 120, Count: 4, Pause: 500, Rate: 500)
            )
        ),
        // Skua
        (
            new(
                "Long barrage",
                "Three volleys of five missiles. Each has {0}% of the firepower.",
                "Novadart",
                3000,
                [("FireCount", 5), ("FireGroupCount", 3), ("FireGroupIntervalTime", 600)],
                "Add_Rate_Power",
                100,
                seeker
            ),
            new(
                "Burning ground",
                "A bomb that leaves a net of fire. Each burn has {0}% of the firepower.",
                "MissileBombNet",
                1000,
                [
                    ("Distance", 450),
                    ("Area", 80),
                    ("AreaTime", 3000),
                    ("DotTime", 500),
                    ("BombEffectGroup", 1),
                    ("NoHitPiercing", 1),
                ],
                "Add_Rate_Power",
                40,
                bomb with
                {
                    Rate = 900,
                }
            ),
            new(
                "its missiles come 5% sooner for 8 seconds and 5% more for each change before this one&nbsp; up to 35%.",
                "TagStack",
                1000,
                [.. CountsFor(BuffTables.Again), ("SkillBuffDataID", BuffTables.AgainHeavy)]
            )
        ),
        // Dunlin
        (
            new(
                "Second wind",
                "Fills every shield by {0}%.",
                "ShieldRecovery",
                1000,
                [("ApplyTo", 2), ("ShieldRecoveryPer", 40)],
                "Add_ShieldRecoveryPer",
                4
            ),
            new(
                "Clear water",
                "Wipes out the shots around it. For {0} seconds its squad takes 30% less damage.",
                "AllBulletEraseArea",
                4000,
                [("Area", 220), ("SkillBuffDataID", BuffTables.Cover)],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "sets up a lamp that fills all shields by 4% a second for 10 seconds.",
                "SetupObject",
                1000,
                SetupObjectTables.SetsUp(SetupObjectTables.ShieldLamp)
            )
        ),
        // Petrel
        (
            new(
                "All who follow",
                "For {0} seconds the others bomb the field ahead.",
                "SupportBombing",
                3000,
                [("Distance", 380), ("Area", 150), ("DotTime", 500), ("SpeechCall", SpeechTables.BombsAway)],
                "Add_Time",
                200,
                Blow(2200)
            ),
            new(
                "Bow wave",
                "A wave strikes all around it. For {0} seconds it is 30% faster and ramming hurts it half as much.",
                "DamageWave",
                6000,
                [
                    ("Area", 600),
                    ("BombEffect", 139),
                    ("SkillBuffDataID", BuffTables.Wake),
                    ("SkillBuffDataID", BuffTables.Bow),
                ],
                "Add_Skill_Buff_Time",
                300,
                Blow(1800)
            ),
            new(
                "sets up a launcher that fires three missiles every four seconds.",
                "SetupObject",
                1000,
                SetupObjectTables.SetsUp(SetupObjectTables.Launcher)
            )
        ),
        // Burin
        (
            new(
                "Signed in light",
                "For {0} seconds its shots burst where they hit. At first they come 30% sooner and its guns aim farther.",
                "LaserBomb",
                8000,
                [
                    ("Area", 30),
                    ("DamageAreaRatePower", 100),
                    ("BombEffect", 156),
                    ("SkillBuffDataID", BuffTables.QuickGuns),
                    ("SkillBuffDataID", BuffTables.Sharp),
                ],
                "Add_Time",
                400
            ),
            new(
                "Noticed later",
                "For {0} seconds what it hits goes on burning.",
                "PowerUp",
                6000,
                [("SkillBuffDataID", BuffTables.Burning)],
                "Add_Time",
                300
            ),
            new("takes the will of the two nearest enemies.", "Hushveil", 1000, [("Area", 450), ("MaxVimraCount", 2)])
        ),
        // Swage
        (
            new(
                "Four sparks",
                "For {0} seconds lightning holds four enemies and strikes them.",
                "VimraLightning",
                4000,
                [("MaxVimraCount", 4), ("Area", 650), ("DotTime", 400)],
                "Add_Time",
                250,
                Blow(900)
            ),
            new(
                "Hammered flat",
                "A bomb that shakes its place for two seconds. Each shock has {0}% of the firepower.",
                "QuakeburstCharge",
                1000,
                [("Distance", 450), ("Area", 110), ("AreaTime", 2000), ("DotTime", 500), ("NoHitPiercing", 1)],
                "Add_Rate_Power",
                60,
                bomb with
                {
                    Model = "QuakeburstBomb",
                    Rate = 800,
                }
            ),
            new(
                "it hits 2% harder for 6 seconds and 2% more for each thing that it has found in this flight&nbsp; up to 14%.",
                "DebrisStack",
                1000,
                CountsFor(BuffTables.Kept)
            )
            {
                OfSpecial = true,
            }
        ),
        // Crucible
        (
            new(
                "Carried fire",
                "Sets up a lamp for {0} seconds. In its light all ships hit 40% harder.",
                "SetupObject",
                1000,
                [("SetupObjectID", SetupObjectTables.PowerLamp), ("Distance", 120)],
                "Add_SetupObject_Time",
                300
            ),
            new(
                "Into the fire",
                "A flare that blinds who looks at it. They do nothing for {0} seconds.",
                "MissileEMP",
                1000,
                [("Distance", 450), ("Area", 140), ("ApplyTime", 2500), ("NoHitPiercing", 1)],
                "Add_ApplyTime",
                150,
                bomb with
                {
                    Rate = 600,
                }
            ),
            new(
                "sets up a bowl that swallows shots. After 20 hits it stuns all around it.",
                "SetupObject",
                1000,
                SetupObjectTables.SetsUp(SetupObjectTables.StunningBowl)
            )
        ),
        // Mandrel
        (
            new(
                "Around the axis",
                "Lifts the enemies ahead and smashes them together. For {0} seconds it hits 50% harder.",
                "VimraStasis",
                6000,
                [
                    ("Distance", 410),
                    ("Area", 140),
                    ("WeightlessnessTime", 1500),
                    ("EnemyTimeScale", 40),
                    ("PCTimeScale", 100),
                    ("SkillBuffDataID", BuffTables.Swing),
                ],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "The bright line",
                "A beam that charges and burns for {0} seconds.",
                "ChargeBeam",
                2700,
                // The beam begins ahead of the ship, which takes so long to fly in.
                [("CastingTime", 700), ("DotTime", 200), ("Piercing", 1)],
                "Add_Time",
                100,
                new("beam_line", Rate: 900)
            ),
            new(
                "throws all enemies ahead away.",
                "VimraWave",
                1000,
                [("Area", 450), ("Distance", 90000), ("Speed", 90000), ("RateSpeed", 100), ("RateDistance", 100)],
                Blow(1500)
            )
        ),
    ];
}
