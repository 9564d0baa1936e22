using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>A special or change skill.</summary>
/// <param name="Text">What players read; {0} is its value at a level.</param>
/// <param name="Raises">What a level adds to, and how much a level.</param>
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

/// <summary>What each ship alone can do.</summary>
static class ShipActs
{
    static readonly Shot seeker = new("missile", 4, 1100, 0, 0, 0, 3200, 900);
    static readonly Shot bomb = new("missile_heavy", 4, 1000, 0, 0, 0, 12000, 300);

    // Things without a shot of their own that hurt.
    static Shot Blow(int rate) => new("0", 2, 0, 0, 0, 0, rate);

    /// <summary>By ship group, from 1: its special skill, and what it does as it takes the lead.</summary>
    public static readonly (Act Special, Act Change)[] All =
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
                "Its guns are 30% faster for {0} seconds.",
                "NormalSkillSpeedUp",
                6000,
                [("SkillBuffDataID", BuffTables.QuickGuns)],
                "Add_Skill_Buff_Time",
                300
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
                "A bomb with {0}% of the firepower.",
                "MissileBomb",
                1000,
                [("Distance", 600), ("Area", 60), ("BombEffect", 157), ("NoHitPiercing", 1)],
                "Add_Rate_Power",
                250,
                bomb with
                {
                    Rate = 5000,
                }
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
            )
        ),
        // Fulmar
        (
            new(
                "Through the storm",
                "For {0} seconds nothing touches it&nbsp; and it hits 30% harder.",
                "Invincible",
                5000,
                [("SkillBuffDataID", BuffTables.Firepower)],
                "Add_Skill_Buff_Time",
                300
            ),
            new(
                "In its lee",
                "Fills the shield of the ship that it relieves by {0}%.",
                "TagAllyShieldRecovery",
                1000,
                [("ShieldRecoveryPer", 25)],
                "Add_ShieldRecoveryPer",
                2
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
            )
        ),
        // Anvil
        (
            new(
                "You first",
                "For {0} seconds a wall holds all shots. Then they go back as one.",
                "Telekinetic",
                5000,
                [("StopLine", 130), ("Area", 420)],
                "Add_Time",
                250,
                Blow(9000)
            ),
            new(
                "The answer",
                "Three missiles. Each has {0}% of the firepower.",
                "MultiGuidedMissileStep",
                1000,
                [("FireCount", 3), ("FireGroupCount", 1), ("FireGroupIntervalTime", 500)],
                "Add_Rate_Power",
                80,
                seeker with
                {
                    Rate = 1800,
                }
            )
        ),
        // Bellows
        (
            new(
                "The long breath",
                "Sets up a lamp for {0} seconds. In its light all guns are 40% faster.",
                "SetupObject",
                1000,
                [("SetupObjectID", SetupObjectTables.Bellows), ("Distance", 120)],
                "Add_SetupObject_Time",
                300
            ),
            new(
                "Rekindled",
                "The special skill gains {0}%.",
                "TagAllySPGain",
                1000,
                [("SPGainPer", 8)],
                "Add_SPGainPer",
                1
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
            new("Held fast", "Nothing touches it for {0} seconds.", "Invincible", 2000, [], "Add_Time", 100)
        ),
        // Avocet
        (
            new(
                "Needle light",
                "For {0} seconds its shots go through three enemies. At first its guns are 30% faster.",
                "LaserPiercing",
                8000,
                [("MaxPiercingCount", 3), ("SkillBuffDataID", BuffTables.QuickGuns)],
                "Add_Time",
                400
            ),
            new(
                "The long second",
                "For {0} seconds all but its fleet fly at a third of their speed.",
                "EnemySlowMotion",
                2500,
                [("EnemyTimeScale", 35), ("PCTimeScale", 100)],
                "Add_Time",
                150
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
                "A wave strikes all around it. For {0} seconds it is 30% faster.",
                "DamageWave",
                6000,
                [("Area", 600), ("BombEffect", 139), ("SkillBuffDataID", BuffTables.Wake)],
                "Add_Skill_Buff_Time",
                300,
                Blow(1800)
            )
        ),
        // Burin
        (
            new(
                "Signed in light",
                "For {0} seconds its shots burst where they hit. At first its guns are 30% faster.",
                "LaserBomb",
                8000,
                [
                    ("Area", 30),
                    ("DamageAreaRatePower", 100),
                    ("BombEffect", 101),
                    ("SkillBuffDataID", BuffTables.QuickGuns),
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
            )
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
                    Rate = 800,
                }
            )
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
                2400,
                [("CastingTime", 400), ("DotTime", 200), ("Piercing", 1)],
                "Add_Time",
                100,
                new("beam", 2, 1000, 0, 0, 0, 900)
            )
        ),
    ];
}
