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

/// <summary>What a ship does by itself.</summary>
/// <param name="Special">Its special skill.</param>
/// <param name="Change">What it does as it takes the lead.</param>
/// <param name="Third">What comes with its third grade.</param>
sealed record Acts(Act Special, Act Change, Third Third);

/// <summary>The special skill, the change skill and the third grade of each ship.</summary>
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

    public static readonly Acts Tern = new(
        Special: new(
            "Eight ways home",
            "Eight missiles that find their own way. Each has {0}% of the firepower.",
            Function: "MultiGuidedMissileStep",
            Time: 2000,
            Values: [("FireCount", 4), ("FireGroupCount", 2), ("FireGroupIntervalTime", 700)],
            Raises: "Add_Rate_Power",
            Step: 100,
            Shot: seeker
        ),
        Change: new(
            "Running start",
            "For {0} seconds it flies 30% faster and its shots come 30% sooner.",
            Function: "AllSkillMoveSpeedUp",
            Time: 6000,
            Values: [("SkillBuffDataID", BuffTables.QuickGuns), ("SkillBuffDataID", BuffTables.Wake)],
            Raises: "Add_Skill_Buff_Time",
            Step: 300
        ),
        Third: new(
            "burns the engines for six missiles more. Then all guns fire at once for 4 seconds.",
            Function: "EngineBooster_Part1",
            Time: 1500,
            Values: [("FireCount1st", 3), ("FireCount2nd", 3)],
            Shot: seeker with
            {
                Rate = 1200,
            },
            Next: new("", Function: "EngineBooster_Part2", Time: 4000, Values: [("FireType", 1)])
        )
    );

    public static readonly Acts Gannet = new(
        Special: new(
            "Heavy load",
            "One bomb with {0}% of the firepower for all that stand near.",
            Function: "MissileBomb",
            Time: 1500,
            Values: [("Distance", 700), ("Area", 90), ("BombEffect", 157), ("NoHitPiercing", 1)],
            Raises: "Add_Rate_Power",
            Step: 500,
            Shot: bomb
        ),
        Change: new(
            "Dropped from above",
            "A bomb that finds its own way. It has {0}% of the firepower.",
            Function: "MissileGuidedBomb",
            Time: 1000,
            Values: [("Area", 60), ("BombEffect", 157), ("HomingLimitTime", 5)],
            Raises: "Add_Rate_Power",
            Step: 250,
            Shot: bomb with
            {
                Rate = 5000,
            }
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each thing that it has found since the last time&nbsp; up to 24%.",
            Function: "DebrisCount",
            Time: 1000,
            Values: CountsFor(BuffTables.Found)
        )
    );

    public static readonly Acts Plover = new(
        Special: new(
            "Open channel",
            "Mends every hull by {0}%.",
            Function: "HPRepair",
            Time: 1000,
            Values: [("ApplyTo", 2), ("HPRepairPer", 20)],
            Raises: "Add_HPRepairPer",
            Step: 2
        ),
        Change: new(
            "Handing over",
            "Mends the ship that it relieves by {0}%.",
            Function: "TagAllyHPRepair",
            Time: 1000,
            Values: [("HPRepairPer", 12)],
            Raises: "Add_HPRepairPer",
            Step: 1
        ),
        Third: new(
            "mends its squad by 1% a second for 8 seconds.",
            Function: "PowerUp",
            Time: 8000,
            Values: [("SkillBuffDataID", BuffTables.Mending)]
        )
    );

    public static readonly Acts Fulmar = new(
        Special: new(
            "Through the storm",
            "For {0} seconds nothing touches it&nbsp; and it hits 30% harder.",
            Function: "Invincible",
            Time: 5000,
            Values: [("SkillBuffDataID", BuffTables.Firepower), CloseBehind],
            Raises: "Add_Skill_Buff_Time",
            Step: 300
        ),
        Change: new(
            "In its lee",
            "Fills the shield of the ship that it relieves by {0}%. Its own takes 30% less for 6 seconds.",
            Function: "TagAllyShieldRecovery",
            Time: 1000,
            Values: [("ShieldRecoveryPer", 25), ("SkillBuffDataID", BuffTables.Lee)],
            Raises: "Add_ShieldRecoveryPer",
            Step: 2
        ),
        Third: new(
            "sets up a shield before the squad for 12 seconds.",
            Function: "SetupObject",
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.Shield)
        )
    );

    public static readonly Acts Adze = new(
        Special: new(
            "One stroke",
            "A charge that bursts ahead. Its splinters have {0}% of the firepower.",
            Function: "MissileShotGun",
            Time: 1000,
            Values: [("Distance", 160), ("Area", 800), ("AreaAngle", 30), ("BombEffect", 195), ("NoHitPiercing", 1)],
            Raises: "Add_Rate_Power",
            Step: 300,
            Shot: bomb with
            {
                Model = "BuckShot",
                Rate = 8000,
                Follow = 0,
            }
        ),
        Change: new(
            "First stroke",
            "It hits 30% harder for {0} seconds.",
            Function: "PowerUp",
            Time: 6000,
            Values: [("SkillBuffDataID", BuffTables.Firepower)],
            Raises: "Add_Skill_Buff_Time",
            Step: 300
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each enemy that it has brought down since the last time&nbsp; up to 21%.",
            Function: "KillCount",
            Time: 1000,
            Values: CountsFor(BuffTables.Fallen)
        )
    );

    public static readonly Acts Anvil = new(
        Special: new(
            "You first",
            "For {0} seconds a wall holds all shots. Then they go back as one.",
            Function: "Telekinetic",
            Time: 5000,
            Values: [("StopLine", 130), ("Area", 420), CloseBehind],
            Raises: "Add_Time",
            Step: 250,
            Shot: Blow(9000)
        ),
        Change: new(
            "The answer",
            "A missile for each enemy ahead and three at least. Each has {0}% of the firepower.",
            Function: "MultiGuidedMissile",
            Time: 1000,
            Values: [],
            Raises: "Add_Rate_Power",
            Step: 60,
            Shot: seeker with
            {
                Rate = 1200,
            }
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each hit that it has taken since the last time&nbsp; up to 21%.",
            Function: "IsHitCount",
            Time: 1000,
            Values: CountsFor(BuffTables.Taken)
        )
    );

    public static readonly Acts Bellows = new(
        Special: new(
            "The long breath",
            "Sets up a lamp for {0} seconds. In its light all shots come 40% sooner.",
            Function: "SetupObject",
            Time: 1000,
            Values: [("SetupObjectID", SetupObjectTables.Bellows), ("Distance", 120)],
            Raises: "Add_SetupObject_Time",
            Step: 300
        ),
        Change: new(
            "Rekindled",
            "The special skill gains {0}%. Who leaves the lead next is back 2 seconds sooner.",
            Function: "TagAllySPGain",
            Time: 1000,
            Values: [("SPGainPer", 8), ("SkillBuffDataID", BuffTables.Breath)],
            Raises: "Add_SPGainPer",
            Step: 1
        ),
        Third: new(
            "lets hits and kills fill the gauge twice as fast for 8 seconds and lights a lamp that fills it.",
            Function: "AllVimraGainUp",
            Time: 8000,
            Values: [("HitGainPer", 100), ("KillGainPer", 100)],
            Next: new(
                "",
                Function: "SetupObject",
                Time: 1000,
                Values: SetupObjectTables.SetsUp(SetupObjectTables.GaugeLamp)
            )
        )
    );

    public static readonly Acts Grapnel = new(
        Special: new(
            "The hook",
            "Sets up a hook for {0} seconds. What comes near it is gone.",
            Function: "SetupObject",
            Time: 1000,
            Values: [("SetupObjectID", SetupObjectTables.Hook), ("Distance", 200)],
            Raises: "Add_SetupObject_Time",
            Step: 300
        ),
        Change: new(
            "Held fast",
            "A charge that draws enemies together. For {0} seconds it hits 30% harder.",
            Function: "MissileGField",
            Time: 6000,
            Values:
            [
                ("Distance", 330),
                ("Area", 160),
                ("BombEffectGroup", 2),
                ("NoHitPiercing", 1),
                ("SkillBuffDataID", BuffTables.Firepower),
            ],
            Raises: "Add_Skill_Buff_Time",
            Step: 300,
            Shot: bomb with
            {
                Rate = 600,
            }
        ),
        Third: new(
            "sets up a bowl that swallows shots. After 20 hits it draws enemies together.",
            Function: "SetupObject",
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.DrawingBowl)
        )
    );

    public static readonly Acts Avocet = new(
        Special: new(
            "Needle light",
            "For {0} seconds its shots go through three enemies. At first its shots come 30% sooner and it aims farther.",
            Function: "LaserPiercing",
            Time: 8000,
            Values:
            [
                ("MaxPiercingCount", 3),
                ("SkillBuffDataID", BuffTables.QuickGuns),
                ("SkillBuffDataID", BuffTables.FarSight),
            ],
            Raises: "Add_Time",
            Step: 400
        ),
        Change: new(
            "The long second",
            "For {0} seconds all but your ships fly at a third of their speed.",
            Function: "EnemySlowMotion",
            Time: 2500,
            Values: [("EnemyTimeScale", 35), ("PCTimeScale", 100)],
            Raises: "Add_Time",
            Step: 150
        ),
        Third: new(
            "lets a turret shoot for 8 seconds.",
            Function: "IonCannonTurret",
            Time: 8000,
            Values: [("AimArea", 120), ("TargetDistance", 600)],
            Shot: new("IonBeam", From: AllGuns, Speed: 1350, Delay: 120, Count: 4, Pause: 500, Rate: 500)
        )
    );

    public static readonly Acts Skua = new(
        Special: new(
            "Long barrage",
            "Three volleys of five missiles. Each has {0}% of the firepower.",
            Function: "Novadart",
            Time: 3000,
            Values: [("FireCount", 5), ("FireGroupCount", 3), ("FireGroupIntervalTime", 600)],
            Raises: "Add_Rate_Power",
            Step: 100,
            Shot: seeker
        ),
        Change: new(
            "Burning ground",
            "A bomb that leaves a net of fire. Each burn has {0}% of the firepower.",
            Function: "MissileBombNet",
            Time: 1000,
            Values:
            [
                ("Distance", 450),
                ("Area", 80),
                ("AreaTime", 3000),
                ("DotTime", 500),
                ("BombEffectGroup", 1),
                ("NoHitPiercing", 1),
            ],
            Raises: "Add_Rate_Power",
            Step: 40,
            Shot: bomb with
            {
                Rate = 900,
            }
        ),
        Third: new(
            "its missiles come 5% sooner for 8 seconds and 5% more for each change before this one&nbsp; up to 35%.",
            Function: "TagStack",
            Time: 1000,
            Values: [.. CountsFor(BuffTables.Again), ("SkillBuffDataID", BuffTables.AgainHeavy)]
        )
    );

    public static readonly Acts Dunlin = new(
        Special: new(
            "Second wind",
            "Fills every shield by {0}%.",
            Function: "ShieldRecovery",
            Time: 1000,
            Values: [("ApplyTo", 2), ("ShieldRecoveryPer", 40)],
            Raises: "Add_ShieldRecoveryPer",
            Step: 4
        ),
        Change: new(
            "Clear water",
            "Wipes out the shots around it. For {0} seconds its squad takes 30% less damage.",
            Function: "AllBulletEraseArea",
            Time: 4000,
            Values: [("Area", 220), ("SkillBuffDataID", BuffTables.Cover)],
            Raises: "Add_Skill_Buff_Time",
            Step: 300
        ),
        Third: new(
            "sets up a lamp that fills all shields by 4% a second for 10 seconds.",
            Function: "SetupObject",
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.ShieldLamp)
        )
    );

    public static readonly Acts Petrel = new(
        Special: new(
            "All who follow",
            "For {0} seconds the others bomb the field ahead.",
            Function: "SupportBombing",
            Time: 3000,
            Values: [("Distance", 380), ("Area", 150), ("DotTime", 500), ("SpeechCall", SpeechTables.BombsAway)],
            Raises: "Add_Time",
            Step: 200,
            Shot: Blow(2200)
        ),
        Change: new(
            "Bow wave",
            "A wave strikes all around it. For {0} seconds it is 30% faster and ramming hurts it half as much.",
            Function: "DamageWave",
            Time: 6000,
            Values:
            [
                ("Area", 600),
                ("BombEffect", 139),
                ("SkillBuffDataID", BuffTables.Wake),
                ("SkillBuffDataID", BuffTables.Bow),
            ],
            Raises: "Add_Skill_Buff_Time",
            Step: 300,
            Shot: Blow(1800)
        ),
        Third: new(
            "sets up a launcher that fires three missiles every four seconds.",
            Function: "SetupObject",
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.Launcher)
        )
    );

    public static readonly Acts Burin = new(
        Special: new(
            "Signed in light",
            "For {0} seconds its shots burst where they hit. At first they come 30% sooner and its guns aim farther.",
            Function: "LaserBomb",
            Time: 8000,
            Values:
            [
                ("Area", 30),
                ("DamageAreaRatePower", 100),
                ("BombEffect", 156),
                ("SkillBuffDataID", BuffTables.QuickGuns),
                ("SkillBuffDataID", BuffTables.Sharp),
            ],
            Raises: "Add_Time",
            Step: 400
        ),
        Change: new(
            "Noticed later",
            "For {0} seconds what it hits goes on burning.",
            Function: "PowerUp",
            Time: 6000,
            Values: [("SkillBuffDataID", BuffTables.Burning)],
            Raises: "Add_Time",
            Step: 300
        ),
        Third: new(
            "takes the will of the two nearest enemies.",
            Function: "Hushveil",
            Time: 1000,
            Values: [("Area", 450), ("MaxVimraCount", 2)]
        )
    );

    public static readonly Acts Swage = new(
        Special: new(
            "Four sparks",
            "For {0} seconds lightning holds four enemies and strikes them.",
            Function: "VimraLightning",
            Time: 4000,
            Values: [("MaxVimraCount", 4), ("Area", 650), ("DotTime", 400)],
            Raises: "Add_Time",
            Step: 250,
            Shot: Blow(900)
        ),
        Change: new(
            "Hammered flat",
            "A bomb that shakes its place for two seconds. Each shock has {0}% of the firepower.",
            Function: "QuakeburstCharge",
            Time: 1000,
            Values: [("Distance", 450), ("Area", 110), ("AreaTime", 2000), ("DotTime", 500), ("NoHitPiercing", 1)],
            Raises: "Add_Rate_Power",
            Step: 60,
            Shot: bomb with
            {
                Model = "QuakeburstBomb",
                Rate = 800,
            }
        ),
        Third: new(
            "it hits 2% harder for 6 seconds and 2% more for each thing that it has found in this flight&nbsp; up to 14%.",
            Function: "DebrisStack",
            Time: 1000,
            Values: CountsFor(BuffTables.Kept)
        )
        {
            OfSpecial = true,
        }
    );

    public static readonly Acts Crucible = new(
        Special: new(
            "Carried fire",
            "Sets up a lamp for {0} seconds. In its light all ships hit 40% harder.",
            Function: "SetupObject",
            Time: 1000,
            Values: [("SetupObjectID", SetupObjectTables.PowerLamp), ("Distance", 120)],
            Raises: "Add_SetupObject_Time",
            Step: 300
        ),
        Change: new(
            "Into the fire",
            "A flare that blinds who looks at it. They do nothing for {0} seconds.",
            Function: "MissileEMP",
            Time: 1000,
            Values: [("Distance", 450), ("Area", 140), ("ApplyTime", 2500), ("NoHitPiercing", 1)],
            Raises: "Add_ApplyTime",
            Step: 150,
            Shot: bomb with
            {
                Rate = 600,
            }
        ),
        Third: new(
            "sets up a bowl that swallows shots. After 20 hits it stuns all around it.",
            Function: "SetupObject",
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.StunningBowl)
        )
    );

    public static readonly Acts Mandrel = new(
        Special: new(
            "Around the axis",
            "Lifts the enemies ahead and smashes them together. For {0} seconds it hits 50% harder.",
            Function: "VimraStasis",
            Time: 6000,
            Values:
            [
                ("Distance", 410),
                ("Area", 140),
                ("WeightlessnessTime", 1500),
                ("EnemyTimeScale", 40),
                ("PCTimeScale", 100),
                ("SkillBuffDataID", BuffTables.Swing),
            ],
            Raises: "Add_Skill_Buff_Time",
            Step: 300
        ),
        Change: new(
            "The bright line",
            "A beam that charges and burns for {0} seconds.",
            Function: "ChargeBeam",
            Time: 2700,
            // The beam begins ahead of the ship, which takes so long to fly in.
            Values: [("CastingTime", 700), ("DotTime", 200), ("Piercing", 1)],
            Raises: "Add_Time",
            Step: 100,
            Shot: new("beam_line", Rate: 900)
        ),
        Third: new(
            "throws all enemies ahead away.",
            Function: "VimraWave",
            Time: 1000,
            Values: [("Area", 450), ("Distance", 90000), ("Speed", 90000), ("RateSpeed", 100), ("RateDistance", 100)],
            Shot: Blow(1500)
        )
    );
}
