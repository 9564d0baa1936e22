/*
 * Holds, as plain data, what the ships do by themselves: a special skill, a change skill and a
 * third-grade skill, bundled per ship in one Acts value. Nothing is computed here beyond small
 * helpers that build value lists and shots; other tables supply the ids of buffs, set-up objects
 * and speech. An entry pairs a FUNCTION with the Values it reads, and Raises names the one figure
 * that grows with the levels and fills {0} in the text. The other figures in a text are typed by
 * hand, so they must be kept in step with Values, Time and the tables referred to. Static fields
 * are filled from top to bottom, so the shared shots and CloseBehind have to stand above the ships
 * that use them.
 */
using static Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;
using static Vimra.Packer.ShipSkillTables;
using Value = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Packer;

/// <summary>A special or change skill.</summary>
/// <param name="Text">The text for players; {0} is the value at a level.</param>
/// <param name="Time">Milliseconds.</param>
/// <param name="Values">The values that the function reads. A type can stand there twice, such as that for buffs.</param>
/// <param name="Raises">The value that each level raises by <see cref="Step"/>.</param>
sealed record Act(
    string Name,
    string Text,
    FUNCTION Function,
    int Time,
    (Value Type, int Amount)[] Values,
    STATCODE Raises,
    int Step,
    Shot? Shot = null
);

/// <summary>
/// The skill of the third grade. One that counts follows the change skill, or the special skill; any other goes with a special
/// skill that is used right after a change.
/// </summary>
/// <param name="Text">The text for players, below that of the skill that it follows, or else of the change skill.</param>
/// <param name="Time">Milliseconds.</param>
/// <param name="Next">A skill that follows at once; null for none.</param>
sealed record Third(
    string Text,
    FUNCTION Function,
    int Time,
    (Value Type, int Amount)[] Values,
    Shot? Shot = null,
    Third? Next = null
)
{
    /// <summary>Whether the skill grows with something that the ship has counted.</summary>
    public bool Counts =>
        Function
            is FUNCTION.KillCount
                or FUNCTION.IsHitCount
                or FUNCTION.DebrisCount
                or FUNCTION.DebrisStack
                or FUNCTION.TagStack;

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

    /// <summary>
    /// The base for homing missiles. Tern and Skua use it unchanged in their special skills; Tern's
    /// third grade and Anvil's change skill copy it by "with" and replace just Rate, so a new Speed
    /// or Follow here reaches all four. It must stay above the ships: a static initializer that
    /// runs earlier would find this field still at its default, and the compiler would not
    /// complain.
    /// </summary>
    static readonly Shot seeker = new("missile", From: Launchers, Speed: 1100, Rate: 3200, Follow: 900);
    /// <summary>
    /// The base for charges that burst. Gannet's special skill is the one that takes its Rate of
    /// 12000; the other users set their own Rate through "with" but keep its launchers and Speed.
    /// Follow stays at 300 except for Adze, and the model changes for Adze and Swage. Like seeker,
    /// it has to be initialized before the ships.
    /// </summary>
    static readonly Shot bomb = new("BuzzBomb", From: Launchers, Speed: 1000, Rate: 12000, Follow: 300);

    // Rows of Res_Effect.
    const int GreenHit = 139,
        ShotBurst = 156,
        LargeExplosion = 157,
        ScatterBurst = 195;

    // The view as long as a skill runs: a row of CameraData.
    static readonly (Value Type, int Amount) CloseBehind = (Value.Op_CameraDataID, 2);

    // The damage of a skill that hurts without a shot.
    static Shot Blow(int rate) => Unarmed with { Rate = rate };

    /// <summary>The values of a skill that counts up to five things for a buff.</summary>
    static (Value Type, int Amount)[] CountsFor(int buff) => [(Value.MaxStackCount, 5), (Value.SkillBuffDataID, buff)];

    /// <summary>
    /// Four missiles in each of two groups make the eight of the text, the groups 700 ms apart and
    /// so well within the 2000 ms of the skill. A level adds 100 to the Rate of 3200 that one
    /// missile has, not to a sum for all eight. The change skill lists SkillBuffDataID twice, one
    /// buff for the guns and one for the speed, so Values can't be turned into a dictionary by
    /// type. The third grade fires 3 + 3 missiles, then its Next runs for 4000 ms; Next has an
    /// empty text because the first text already tells of both.
    /// </summary>
    public static readonly Acts Tern = new(
        Special: new(
            "Eight ways home",
            "Eight missiles that find their own way. Each has {0}% of the firepower.",
            Function: FUNCTION.MultiGuidedMissileStep,
            Time: 2000,
            Values: [(Value.FireCount, 4), (Value.FireGroupCount, 2), (Value.FireGroupIntervalTime, 700)],
            Raises: STATCODE.Add_Rate_Power,
            Step: 100,
            Shot: seeker
        ),
        Change: new(
            "Running start",
            "For {0} seconds it flies 30% faster and its shots come 30% sooner.",
            Function: FUNCTION.AllSkillMoveSpeedUp,
            Time: 6000,
            Values: [(Value.SkillBuffDataID, BuffTables.QuickGuns), (Value.SkillBuffDataID, BuffTables.Wake)],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300
        ),
        Third: new(
            "burns the engines for six missiles more. Then all guns fire at once for 4 seconds.",
            Function: FUNCTION.EngineBooster_Part1,
            Time: 1500,
            Values: [(Value.FireCount1st, 3), (Value.FireCount2nd, 3)],
            Shot: seeker with
            {
                Rate = 1200,
            },
            Next: new("", Function: FUNCTION.EngineBooster_Part2, Time: 4000, Values: [(Value.FireType, AllGuns)])
        )
    );

    /// <summary>
    /// The special and the change skill drop the same kind of bomb, but the second replaces the
    /// Rate of 12000 with 5000, and its Step is 250 instead of 500. Distance stands only with the
    /// first, which bursts at a set place, while the guided one has a HomingLimitTime instead.
    /// DebrisCount makes Counts true and OfSpecial stays false, so the third grade follows the
    /// change skill and does not depend on a special skill used within RightAfter.
    /// </summary>
    public static readonly Acts Gannet = new(
        Special: new(
            "Heavy load",
            "One bomb with {0}% of the firepower for all that stand near.",
            Function: FUNCTION.MissileBomb,
            Time: 1500,
            Values:
            [
                (Value.Distance, 700),
                (Value.Area, 90),
                (Value.BombEffect, LargeExplosion),
                (Value.NoHitPiercing, 1),
            ],
            Raises: STATCODE.Add_Rate_Power,
            Step: 500,
            Shot: bomb
        ),
        Change: new(
            "Dropped from above",
            "A bomb that finds its own way. It has {0}% of the firepower.",
            Function: FUNCTION.MissileGuidedBomb,
            Time: 1000,
            Values: [(Value.Area, 60), (Value.BombEffect, LargeExplosion), (Value.HomingLimitTime, 5)],
            Raises: STATCODE.Add_Rate_Power,
            Step: 250,
            Shot: bomb with
            {
                Rate = 5000,
            }
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each thing that it has found since the last time, up to 24%.",
            Function: FUNCTION.DebrisCount,
            Time: 1000,
            Values: CountsFor(BuffTables.ByFinds)
        )
    );

    /// <summary>
    /// Nothing here does damage, so no skill has a Shot. The repair figures are whole percents: a
    /// level takes the special skill from 20 to 22 and the change skill from 12 to 13. ApplyTo
    /// widens the special skill to the fleet; the change skill needs no such value, as its function
    /// is about the ship that is relieved. PowerUp does not count, so the third grade goes with a
    /// special skill used within 6000 ms after a change. Its 1% a second over 8 seconds comes to
    /// 8%.
    /// </summary>
    public static readonly Acts Plover = new(
        Special: new(
            "Open channel",
            "Mends every hull by {0}%.",
            Function: FUNCTION.HPRepair,
            Time: 1000,
            Values: [(Value.ApplyTo, Fleet), (Value.HPRepairPer, 20)],
            Raises: STATCODE.Add_HPRepairPer,
            Step: 2
        ),
        Change: new(
            "Handing over",
            "Mends the ship that it relieves by {0}%.",
            Function: FUNCTION.TagAllyHPRepair,
            Time: 1000,
            Values: [(Value.HPRepairPer, 12)],
            Raises: STATCODE.Add_HPRepairPer,
            Step: 1
        ),
        Third: new(
            "mends its squad by 1% a second for 8 seconds.",
            Function: FUNCTION.PowerUp,
            Time: 8000,
            Values: [(Value.SkillBuffDataID, BuffTables.Mending)]
        )
    );

    /// <summary>
    /// In the change skill just the 25% of shield grows, by 2 a level. The 30% and the 6 seconds
    /// belong to the Lee buff: the skill's own Time is only 1000 ms, so changing that would not
    /// make the text's 6 seconds longer. In the same way the 12 seconds of the third grade's shield
    /// are not set in this entry but go with the object that SetsUp names. CloseBehind in the
    /// special skill holds the nearer view while it runs.
    /// </summary>
    public static readonly Acts Fulmar = new(
        Special: new(
            "Through the storm",
            "For {0} seconds nothing touches it, and it hits 30% harder.",
            Function: FUNCTION.Invincible,
            Time: 5000,
            Values: [(Value.SkillBuffDataID, BuffTables.Firepower), CloseBehind],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300
        ),
        Change: new(
            "In its lee",
            "Fills the shield of the ship that it relieves by {0}%. Its own takes 30% less for 6 seconds.",
            Function: FUNCTION.TagAllyShieldRecovery,
            Time: 1000,
            Values: [(Value.ShieldRecoveryPer, 25), (Value.SkillBuffDataID, BuffTables.Lee)],
            Raises: STATCODE.Add_ShieldRecoveryPer,
            Step: 2
        ),
        Third: new(
            "sets up a shield before the squad for 12 seconds.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.Shield)
        )
    );

    /// <summary>
    /// The charge is a copy of bomb that keeps the launchers and the Speed of 1000. Follow = 0
    /// takes away the turning towards a target that bomb has, since this charge bursts at a
    /// Distance of 160 straight ahead and throws its splinters from there. Rate is that of the
    /// splinters, as the text says. The third grade follows the change skill because KillCount
    /// counts; CountsFor stops at five, so the text's limit is 6 + 5 × 3 = 21%. The text and that
    /// limit have to change together.
    /// </summary>
    public static readonly Acts Adze = new(
        Special: new(
            "One stroke",
            "A charge that bursts ahead. Its splinters have {0}% of the firepower.",
            Function: FUNCTION.MissileShotGun,
            Time: 1000,
            Values:
            [
                (Value.Distance, 160),
                (Value.Area, 800),
                (Value.AreaAngle, 30),
                (Value.BombEffect, ScatterBurst),
                (Value.NoHitPiercing, 1),
            ],
            Raises: STATCODE.Add_Rate_Power,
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
            Function: FUNCTION.PowerUp,
            Time: 6000,
            Values: [(Value.SkillBuffDataID, BuffTables.Firepower)],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each enemy that it has brought down since the last time, up to 21%.",
            Function: FUNCTION.KillCount,
            Time: 1000,
            Values: CountsFor(BuffTables.ByKills)
        )
    );

    /// <summary>
    /// Blow gives the special skill a Rate without a missile: the wall itself sends the damage
    /// back, once, at the end. A level adds 250 ms to the time that the wall stands, not to the
    /// 9000 of that blow. The change skill has an empty Values, not null, because its function
    /// takes no settings from here; the least count of three in the text therefore can't be changed
    /// in this entry. The third grade counts hits taken: two of them give 6 + 2 × 3 = 12%.
    /// </summary>
    public static readonly Acts Anvil = new(
        Special: new(
            "You first",
            "For {0} seconds a wall holds all shots. Then they go back as one.",
            Function: FUNCTION.Telekinetic,
            Time: 5000,
            Values: [(Value.StopLine, 130), (Value.Area, 420), CloseBehind],
            Raises: STATCODE.Add_Time,
            Step: 250,
            Shot: Blow(9000)
        ),
        Change: new(
            "The answer",
            "A missile for each enemy ahead and three at least. Each has {0}% of the firepower.",
            Function: FUNCTION.MultiGuidedMissile,
            Time: 1000,
            Values: [],
            Raises: STATCODE.Add_Rate_Power,
            Step: 60,
            Shot: seeker with
            {
                Rate = 1200,
            }
        ),
        Third: new(
            "it hits 6% harder for 6 seconds and 3% more for each hit that it has taken since the last time, up to 21%.",
            Function: FUNCTION.IsHitCount,
            Time: 1000,
            Values: CountsFor(BuffTables.ByHits)
        )
    );

    /// <summary>
    /// Time is 1000 ms for setting up the lamp, not for its light. How long the lamp lasts belongs
    /// to the object, which is why the special skill raises Add_SetupObject_Time and not Add_Time.
    /// In the change skill {0} is the gain of 8%, one more for each level; the 12 and 2 seconds are
    /// fixed text that goes with the Breath buff. Gains of 100 in the third grade are added to the
    /// usual ones, hence "twice as fast". Its Next lights the lamp and has no text of its own, as
    /// the first text covers it.
    /// </summary>
    public static readonly Acts Bellows = new(
        Special: new(
            "The long breath",
            "Sets up a lamp for {0} seconds. In its light all shots come 40% sooner.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: [(Value.SetupObjectID, SetupObjectTables.Bellows), (Value.Distance, 120)],
            Raises: STATCODE.Add_SetupObject_Time,
            Step: 300
        ),
        Change: new(
            "Rekindled",
            "The special skill gains {0}%. Who leaves the lead within 12 seconds is back 2 seconds sooner.",
            Function: FUNCTION.TagAllySPGain,
            Time: 1000,
            Values: [(Value.SPGainPer, 8), (Value.SkillBuffDataID, BuffTables.Breath)],
            Raises: STATCODE.Add_SPGainPer,
            Step: 1
        ),
        Third: new(
            "lets hits and kills fill the gauge twice as fast for 8 seconds and lights a lamp that fills it.",
            Function: FUNCTION.AllVimraGainUp,
            Time: 8000,
            Values: [(Value.HitGainPer, 100), (Value.KillGainPer, 100)],
            Next: new(
                "",
                Function: FUNCTION.SetupObject,
                Time: 1000,
                Values: SetupObjectTables.SetsUp(SetupObjectTables.GaugeLamp)
            )
        )
    );

    /// <summary>
    /// The {0} of the change skill is the time of the Firepower buff, 6000 ms and 300 more for each
    /// level, not how long enemies are drawn together. The charge also does damage, with a Rate of
    /// 600 that neither grows nor shows in the text. Fulmar and Adze use the same Firepower buff
    /// and also promise 30%, so a change to it touches three ships and their texts. The 20 hits of
    /// the bowl are not set here either.
    /// </summary>
    public static readonly Acts Grapnel = new(
        Special: new(
            "The hook",
            "Sets up a hook for {0} seconds. What comes near it is gone.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: [(Value.SetupObjectID, SetupObjectTables.Hook), (Value.Distance, 200)],
            Raises: STATCODE.Add_SetupObject_Time,
            Step: 300
        ),
        Change: new(
            "Held fast",
            "A charge that draws enemies together. For {0} seconds it hits 30% harder.",
            Function: FUNCTION.MissileGField,
            Time: 6000,
            Values:
            [
                (Value.Distance, 330),
                (Value.Area, 160),
                (Value.BombEffectGroup, Vortex),
                (Value.NoHitPiercing, 1),
                (Value.SkillBuffDataID, BuffTables.Firepower),
            ],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300,
            Shot: bomb with
            {
                Rate = 600,
            }
        ),
        Third: new(
            "sets up a bowl that swallows shots. After 20 hits it draws enemies together.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.DrawingBowl)
        )
    );

    /// <summary>
    /// Add_Time lengthens the piercing alone, 8000 ms and 400 more for each level. The two buffs
    /// run for their own time, so the text says "at first" of them and gives no number. The special
    /// skill has no Shot because it alters the shots that the ship fires anyway. In the change
    /// skill a scale of 35 is the "third of their speed", and 100 leaves the player's ships at full
    /// speed. The turret brings its own beam, built afresh because it leaves from AllGuns and not
    /// from the launchers.
    /// </summary>
    public static readonly Acts Avocet = new(
        Special: new(
            "Needle light",
            "For {0} seconds its shots go through three enemies. At first its shots come 30% sooner and it aims farther.",
            Function: FUNCTION.LaserPiercing,
            Time: 8000,
            Values:
            [
                (Value.MaxPiercingCount, 3),
                (Value.SkillBuffDataID, BuffTables.QuickGuns),
                (Value.SkillBuffDataID, BuffTables.FarSight),
            ],
            Raises: STATCODE.Add_Time,
            Step: 400
        ),
        Change: new(
            "The long second",
            "For {0} seconds all but your ships fly at a third of their speed.",
            Function: FUNCTION.EnemySlowMotion,
            Time: 2500,
            Values: [(Value.EnemyTimeScale, 35), (Value.PCTimeScale, 100)],
            Raises: STATCODE.Add_Time,
            Step: 150
        ),
        Third: new(
            "lets a turret shoot for 8 seconds.",
            Function: FUNCTION.IonCannonTurret,
            Time: 8000,
            Values: [(Value.AimArea, 120), (Value.TargetDistance, 600)],
            Shot: new("IonBeam", From: AllGuns, Speed: 1350, Delay: 120, Count: 4, Pause: 500, Rate: 500)
        )
    );

    /// <summary>
    /// Five missiles in three groups make fifteen; with 600 ms between groups the last one starts
    /// 1200 ms after the first, within the 3000 ms of the skill. More groups or longer gaps need a
    /// look at Time. The net of fire burns every 500 ms for 3000 ms, about six burns of Rate 900
    /// each, so the Step of 40 counts several times over. The third grade spreads the list of
    /// CountsFor and adds a second buff for the same count; both have to be named, or one group of
    /// its missiles would go without.
    /// </summary>
    public static readonly Acts Skua = new(
        Special: new(
            "Long barrage",
            "Three volleys of five missiles. Each has {0}% of the firepower.",
            Function: FUNCTION.Novadart,
            Time: 3000,
            Values: [(Value.FireCount, 5), (Value.FireGroupCount, 3), (Value.FireGroupIntervalTime, 600)],
            Raises: STATCODE.Add_Rate_Power,
            Step: 100,
            Shot: seeker
        ),
        Change: new(
            "Burning ground",
            "A bomb that leaves a net of fire. Each burn has {0}% of the firepower.",
            Function: FUNCTION.MissileBombNet,
            Time: 1000,
            Values:
            [
                (Value.Distance, 450),
                (Value.Area, 80),
                (Value.AreaTime, 3000),
                (Value.DotTime, 500),
                (Value.BombEffectGroup, NetOfFire),
                (Value.NoHitPiercing, 1),
            ],
            Raises: STATCODE.Add_Rate_Power,
            Step: 40,
            Shot: bomb with
            {
                Rate = 900,
            }
        ),
        Third: new(
            "its missiles come 5% sooner for 8 seconds and 5% more for each change before this one, up to 35%.",
            Function: FUNCTION.TagStack,
            Time: 1000,
            Values: [.. CountsFor(BuffTables.ByChanges), (Value.SkillBuffDataID, BuffTables.ByChangesHeavy)]
        )
    );

    /// <summary>
    /// The special skill gives whole percents of the shield, 40 and then 44 with one level more. In
    /// the change skill {0} is the time of the Cover buff; the wiping out of shots has just an Area
    /// of 220, which does not grow. The lamp of the third grade gives 4% a second for 10 seconds,
    /// 40% in all, as much as the special skill without its levels; its numbers belong to the
    /// object.
    /// </summary>
    public static readonly Acts Dunlin = new(
        Special: new(
            "Second wind",
            "Fills every shield by {0}%.",
            Function: FUNCTION.ShieldRecovery,
            Time: 1000,
            Values: [(Value.ApplyTo, Fleet), (Value.ShieldRecoveryPer, 40)],
            Raises: STATCODE.Add_ShieldRecoveryPer,
            Step: 4
        ),
        Change: new(
            "Clear water",
            "Wipes out the shots around it. For {0} seconds its squad takes 30% less damage.",
            Function: FUNCTION.AllBulletEraseArea,
            Time: 4000,
            Values: [(Value.Area, 220), (Value.SkillBuffDataID, BuffTables.Cover)],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300
        ),
        Third: new(
            "sets up a lamp that fills all shields by 4% a second for 10 seconds.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.ShieldLamp)
        )
    );

    /// <summary>
    /// The others strike every 500 ms, so 3000 ms hold about six strikes, each with the Rate of
    /// 2200 from Blow. A level adds 200 ms, less than the time between two strikes, so it does not
    /// bring a whole strike by itself. Of the change skill only the buff time grows; the Rate of
    /// the wave stays at 1800. Wake is also the buff of Tern's change skill, and both texts promise
    /// 30% more speed.
    /// </summary>
    public static readonly Acts Petrel = new(
        Special: new(
            "All who follow",
            "For {0} seconds the others bomb the field ahead.",
            Function: FUNCTION.SupportBombing,
            Time: 3000,
            Values:
            [
                (Value.Distance, 380),
                (Value.Area, 150),
                (Value.DotTime, 500),
                (Value.SpeechCall, SpeechTables.BombsAway),
            ],
            Raises: STATCODE.Add_Time,
            Step: 200,
            Shot: Blow(2200)
        ),
        Change: new(
            "Bow wave",
            "A wave strikes all around it. For {0} seconds it is 30% faster and ramming hurts it half as much.",
            Function: FUNCTION.DamageWave,
            Time: 6000,
            Values:
            [
                (Value.Area, 600),
                (Value.BombEffect, GreenHit),
                (Value.SkillBuffDataID, BuffTables.Wake),
                (Value.SkillBuffDataID, BuffTables.Bow),
            ],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300,
            Shot: Blow(1800)
        ),
        Third: new(
            "sets up a launcher that fires three missiles every four seconds.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.Launcher)
        )
    );

    /// <summary>
    /// As with Avocet, Add_Time lengthens only the bursting of the shots, while the two buffs end
    /// by their own time. QuickGuns is shared with Avocet and Tern, whose texts give the same 30%.
    /// ShotBurst names the effect to show, and Area and DamageAreaRatePower set how far and how
    /// hard a burst reaches. The third grade has no Shot, as it does no damage, and MaxVimraCount
    /// has to match the "two" in its text.
    /// </summary>
    public static readonly Acts Burin = new(
        Special: new(
            "Signed in light",
            "For {0} seconds its shots burst where they hit. At first they come 30% sooner and its guns aim farther.",
            Function: FUNCTION.LaserBomb,
            Time: 8000,
            Values:
            [
                (Value.Area, 30),
                (Value.DamageAreaRatePower, 100),
                (Value.BombEffect, ShotBurst),
                (Value.SkillBuffDataID, BuffTables.QuickGuns),
                (Value.SkillBuffDataID, BuffTables.Sharp),
            ],
            Raises: STATCODE.Add_Time,
            Step: 400
        ),
        Change: new(
            "Noticed later",
            "For {0} seconds what it hits goes on burning.",
            Function: FUNCTION.PowerUp,
            Time: 6000,
            Values: [(Value.SkillBuffDataID, BuffTables.Burning)],
            Raises: STATCODE.Add_Time,
            Step: 300
        ),
        Third: new(
            "takes the will of the two nearest enemies.",
            Function: FUNCTION.Hushveil,
            Time: 1000,
            Values: [(Value.Area, 450), (Value.MaxVimraCount, 2)]
        )
    );

    /// <summary>
    /// Lightning strikes every 400 ms for 4000 ms, about ten times at a Rate of 900, so each enemy
    /// held takes roughly 9000 in all. The bomb of the change skill shakes for 2000 ms in beats of
    /// 500, about four shocks of 800, and a Step of 60 applies to each of them. This is the one
    /// ship that sets OfSpecial: its third grade counts, and without the flag it would follow the
    /// change skill instead of the special one. OfSpecial is a property and not a parameter, so it
    /// is set in braces after the call.
    /// </summary>
    public static readonly Acts Swage = new(
        Special: new(
            "Four sparks",
            "For {0} seconds lightning holds four enemies and strikes them.",
            Function: FUNCTION.VimraLightning,
            Time: 4000,
            Values: [(Value.MaxVimraCount, 4), (Value.Area, 650), (Value.DotTime, 400)],
            Raises: STATCODE.Add_Time,
            Step: 250,
            Shot: Blow(900)
        ),
        Change: new(
            "Hammered flat",
            "A bomb that shakes its place for two seconds. Each shock has {0}% of the firepower.",
            Function: FUNCTION.QuakeburstCharge,
            Time: 1000,
            Values:
            [
                (Value.Distance, 450),
                (Value.Area, 110),
                (Value.AreaTime, 2000),
                (Value.DotTime, 500),
                (Value.NoHitPiercing, 1),
            ],
            Raises: STATCODE.Add_Rate_Power,
            Step: 60,
            Shot: bomb with
            {
                Model = "QuakeburstBomb",
                Rate = 800,
            }
        ),
        Third: new(
            "it hits 2% harder for 6 seconds and 2% more for each thing that it has found in this flight, up to 14%.",
            Function: FUNCTION.DebrisStack,
            Time: 1000,
            Values: CountsFor(BuffTables.ByAllFinds)
        )
        {
            OfSpecial = true,
        }
    );

    /// <summary>
    /// In the change skill {0} comes from ApplyTime, 2500 ms and 150 more for each level; Time is
    /// only the 1000 ms of the skill itself. That is why it raises Add_ApplyTime: Add_Time would
    /// not keep enemies blinded longer. The flare is a copy of bomb with its Rate cut to 600, a
    /// small damage that the text leaves out. The third grade does not count, so it needs a special
    /// skill soon after a change.
    /// </summary>
    public static readonly Acts Crucible = new(
        Special: new(
            "Carried fire",
            "Sets up a lamp for {0} seconds. In its light all ships hit 40% harder.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: [(Value.SetupObjectID, SetupObjectTables.PowerLamp), (Value.Distance, 120)],
            Raises: STATCODE.Add_SetupObject_Time,
            Step: 300
        ),
        Change: new(
            "Into the fire",
            "A flare that blinds who looks at it. They do nothing for {0} seconds.",
            Function: FUNCTION.MissileEMP,
            Time: 1000,
            Values: [(Value.Distance, 450), (Value.Area, 140), (Value.ApplyTime, 2500), (Value.NoHitPiercing, 1)],
            Raises: STATCODE.Add_ApplyTime,
            Step: 150,
            Shot: bomb with
            {
                Rate = 600,
            }
        ),
        Third: new(
            "sets up a bowl that swallows shots. After 20 hits it stuns all around it.",
            Function: FUNCTION.SetupObject,
            Time: 1000,
            Values: SetupObjectTables.SetsUp(SetupObjectTables.StunningBowl)
        )
    );

    /// <summary>
    /// The special skill raises the time of the Swing buff, while the lifting stays at 1500 ms.
    /// Time scales of 40 and 100 slow the enemies and leave the player's ships as they are. In the
    /// change skill {0} covers charging and burning together: of 2700 ms, 700 are CastingTime,
    /// which leaves 2000 ms, or about ten beats of 200 ms with a Rate of 900 each. Lengthening
    /// CastingTime alone therefore costs beats. The wave of the third grade needs no missile, so
    /// Blow supplies its Rate.
    /// </summary>
    public static readonly Acts Mandrel = new(
        Special: new(
            "Around the axis",
            "Lifts the enemies ahead and smashes them together. For {0} seconds it hits 50% harder.",
            Function: FUNCTION.VimraStasis,
            Time: 6000,
            Values:
            [
                (Value.Distance, 410),
                (Value.Area, 140),
                (Value.WeightlessnessTime, 1500),
                (Value.EnemyTimeScale, 40),
                (Value.PCTimeScale, 100),
                (Value.SkillBuffDataID, BuffTables.Swing),
            ],
            Raises: STATCODE.Add_Skill_Buff_Time,
            Step: 300
        ),
        Change: new(
            "The bright line",
            "A beam that charges and burns for {0} seconds.",
            Function: FUNCTION.ChargeBeam,
            Time: 2700,
            // The beam begins ahead of the ship, which takes so long to fly in.
            Values: [(Value.CastingTime, 700), (Value.DotTime, 200), (Value.Piercing, 1)],
            Raises: STATCODE.Add_Time,
            Step: 100,
            // With less speed it would still turn to its target while it strikes.
            Shot: new("beam_line", Speed: 1500, Rate: 900)
        ),
        Third: new(
            "throws all enemies ahead away.",
            Function: FUNCTION.VimraWave,
            Time: 1000,
            Values:
            [
                (Value.Area, 450),
                (Value.Distance, 90000),
                (Value.Speed, 90000),
                (Value.RateSpeed, 100),
                (Value.RateDistance, 100),
            ],
            Shot: Blow(1500)
        )
    );
}
