using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;
using Value = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Packer;

/// <summary>
/// Everything that ships can do: guns, missiles, special and change skills, what they always have, and how all of it grows.
/// </summary>
static partial class ShipSkillTables
{
    // Values of `ApplyTo`: whom a skill helps; 0 is the ship itself.
    public const int Fleet = 2,
        EnemiesNear = 3;

    // Values of `BombEffectGroup`: the lights of a bomb that goes on.
    public const int NetOfFire = 1,
        Vortex = 2;

    // Values of `From`: all guns at once, one gun after the other, one launcher after the other.
    public const int AllGuns = 1,
        GunAfterGun = 2,
        Launchers = 4;

    const int Levels = 10;

    // Name, text and icon of the skills that raise guns, missiles and heavy shots.
    static readonly (string Name, string Text, int Icon)[] shots =
    [
        ("Guns", "Each shot has {0}% of the firepower.", 1),
        ("Missiles", "Each missile has {0}% of the firepower.", 2),
        ("Heavy shots", "Each has {0}% of the firepower.", 10),
    ];

    readonly ref struct Tables
    {
        public readonly ComputedTable Skills = new("SkillData");
        public readonly ComputedTable Functions = new(
            "SkillFunctionData",
            "Id,Function,is_NormalSkill,is_Skill1,is_Skill2,Time,LastSPTime,DistanceRatio,AreaRatio,"
                + "Type1,Value1,Type2,Value2,Type3,Value3,Type4,Value4,Type5,Value5,Type6,Value6"
        );
        public readonly ComputedTable Buffs = new("SkillBuffData");
        public readonly ComputedTable Raised = new("ShipSkillData");
        public readonly ComputedTable Levels = new("ShipSkillLevelData");
        public readonly ComputedTable Texts = new("ShipSkillString", "id,Name_US,Title_US,Value_US,SkillText1_US");

        public Tables() { }
    }

    public static IEnumerable<ComputedTable> All()
    {
        var tables = new Tables();
        for (int group = 1; group <= ShipTables.Count; group++)
            AddShip(tables, group);
        foreach (var (id, name, shot) in EnemyGuns.All)
            shot.AddTo(
                tables.Skills,
                id,
                name,
                armour: shot.Follow > 0 ? DAMAGE_ARMOR_TYPE.Heavy_Armor : DAMAGE_ARMOR_TYPE.None,
                // A ring about the lead tells that something follows it.
                more: ("DangerAlarm", shot.Follow > 0 ? 1 : 0)
            );
        PatternTables.AddTo(tables.Skills, tables.Functions);
        BoostCards.AddTo(tables.Skills, tables.Functions);
        foreach (var buff in BuffTables.Rows)
            AddBuff(tables.Buffs, buff);
        var things = SetupObjectTables.Create(tables.Skills, tables.Functions);
        return [tables.Skills, tables.Functions, things, tables.Buffs, tables.Raised, tables.Levels, tables.Texts];
    }

    /// <summary>The skills of a ship, by the last digit of their ids.</summary>
    public enum Place
    {
        Guns = 1,
        Missiles,
        HeavyShots,
        Special,
        Change,
        ThirdGrade,
        AfterThirdGrade,

        /// <summary>
        /// The change skill, or the special skill, of those ships whose third grade counts something: see <see cref="Third"/>.
        /// </summary>
        Counting,
    }

    /// <summary>The id of a ship's skill.</summary>
    public static int Id(int group, Place place) => group * 100 + (int)place;

    /// <summary>The id of a buff that a ship always has.</summary>
    /// <param name="number">1 for that of its class, 2 for its own.</param>
    public static int PassiveId(int group, int number) => 1000 + group * 10 + number;

    // What players can raise: values of SkillKind.
    const int SpecialKind = 1,
        ChangeKind = 2,
        GunsKind = 3,
        FirstPassiveKind = 6;

    static void AddShip(Tables tables, int group)
    {
        var ship = ShipTables.Of(group);
        var kit = kits[ship.Class];
        var (special, change, third) = ship.Acts;
        string when = third.Counts
            ? "From grade 3 on "
            : $"From grade 3 on a special skill within {ShipActs.RightAfter / 1000} seconds also ";
        AddAct(tables, group, SpecialKind, special, third.OfSpecial ? when + third.Text : "");
        AddAct(tables, group, ChangeKind, change, third.OfSpecial ? "" : when + third.Text);
        AddThird(tables, group, third.OfSpecial ? special : change, third);
        // In the order of their places, and of `shots`
        Shot[] armed = [kit.Guns, kit.Missiles, kit.Heavy];
        for (int i = 0; i < armed.Length; i++)
        {
            var (name, text, icon) = shots[i];
            int id = Id(group, Place.Guns + i);
            armed[i]
                .AddTo(
                    tables.Skills,
                    id,
                    name,
                    armour: i == 0 && ship.Side == Side.Solace
                        ? DAMAGE_ARMOR_TYPE.Light_Armor
                        : DAMAGE_ARMOR_TYPE.Medium_Armor
                );
            // About a twentieth of the damage, in whole percents
            int step = Math.Max(10, armed[i].Rate / 200 * 10);
            AddRaised(tables, group, new(GunsKind + i, id, name, text, STATCODE.Add_Rate_Power, icon, Start: 0, step));
        }
        Passive[] always = [kit.First, ship.Always];
        for (int i = 0; i < always.Length; i++)
        {
            var it = always[i];
            int buff = PassiveId(group, i + 1);
            // The buff itself has no value: the row of a level has all of it.
            AddBuff(tables.Buffs, new(buff, it.Code, Value2: it.Every, To: it.ForSquad ? ApplyToSquad : 0));
            AddRaised(
                tables,
                group,
                new(FirstPassiveKind + i, buff, it.Name, it.Text, STATCODE.Add_Buff_Value1, it.Icon, it.Start, it.Step)
                {
                    Grade = it.Grade,
                    Mission = it.IsTaught ? ShipMissionTables.First(group) : 0,
                }
            );
        }
    }

    /// <summary>The id of what players can raise.</summary>
    static int RaisedId(int group, int kind) => group * 10 + kind;

    /// <summary>The skill that the first mission of a ship teaches, by its row in ShipSkillData; 0 for most ships.</summary>
    public static int TaughtTo(int group) =>
        ShipTables.Of(group).Always.IsTaught ? RaisedId(group, FirstPassiveKind + 1) : 0;

    static void AddThird(Tables tables, int group, Act before, Third third)
    {
        int id = Id(group, Place.ThirdGrade),
            after = Id(group, Place.AfterThirdGrade);
        AddSkill(
            tables,
            id,
            "Third grade",
            third.Function,
            third.Time,
            third.Values,
            third.Shot,
            third.Next is null ? [] : FollowedBy(after)
        );
        if (third.Next is { } next)
            AddSkill(tables, after, "Third grade", next.Function, next.Time, next.Values, next.Shot);
        // The skill before it once more, with what counts behind it.
        if (third.Counts)
            (before.Shot ?? Unarmed).AddTo(
                tables.Skills,
                Id(group, Place.Counting),
                before.Name,
                function: Id(group, third.OfSpecial ? Place.Special : Place.Change),
                more: [.. MotionOf(third.OfSpecial), .. FollowedBy(id), .. HeardOnEnemies(before.Function)]
            );
    }

    /// <summary>
    /// The cells for the sounds of ships that a burst or an area strikes, with and without a shield. Hits of single shots have a
    /// table of their own.
    /// </summary>
    public static (string, object)[] HeardAs(int shield, int hull) =>
        [("Sound_Damage_Shield", shield), ("Sound_Damage_Durability", hull)];

    /// <summary>The sounds of enemies that a skill strikes. A guided bomb that hits has no other sound, so it bursts there.</summary>
    public static (string, object)[] HeardOnEnemies(FUNCTION function) =>
        function == FUNCTION.MissileGuidedBomb
            ? HeardAs(SoundIds.MediumExplosion, SoundIds.MediumExplosion)
            : HeardAs(SoundIds.EnemyShieldHit, SoundIds.EnemyHullHit);

    /// <summary>The cells of a skill that another one follows at once.</summary>
    static (string, object)[] FollowedBy(int skill) => [("LinkCount", 1), ("LinkSkill_Id", skill)];

    /// <summary>Stands for the shot of skills that have none.</summary>
    public static readonly Shot Unarmed = new("0");

    /// <summary>Adds what a skill does besides shooting.</summary>
    /// <param name="time">Milliseconds.</param>
    public static void AddFunction(
        ComputedTable functions,
        int id,
        FUNCTION function,
        int time,
        params IEnumerable<(Value Type, int Amount)> values
    ) =>
        functions.ShortRow([
            ("Id", id),
            ("Function", function),
            ("is_NormalSkill", 1),
            ("is_Skill1", 1),
            ("is_Skill2", 1),
            ("Time", time),
            ("LastSPTime", -1),
            ("DistanceRatio", 1000),
            ("AreaRatio", 1000),
            .. values.SelectMany(
                (it, i) => new (string, object)[] { ($"Type{i + 1}", it.Type), ($"Value{i + 1}", it.Amount) }
            ),
        ]);

    /// <param name="more">Further cells, such as those of a skill that follows.</param>
    static void AddSkill(
        Tables tables,
        int id,
        string name,
        FUNCTION function,
        int time,
        (Value Type, int Amount)[] values,
        Shot? shot,
        params (string, object)[] more
    )
    {
        (shot ?? Unarmed).AddTo(tables.Skills, id, name, function: id, more: [.. more, .. HeardOnEnemies(function)]);
        AddFunction(tables.Functions, id, function, time, values);
    }

    static void AddAct(Tables tables, int group, int kind, Act act, string third)
    {
        bool isSpecial = kind == SpecialKind;
        int id = Id(group, isSpecial ? Place.Special : Place.Change);
        AddSkill(tables, id, act.Name, act.Function, act.Time, act.Values, act.Shot, MotionOf(isSpecial));
        AddRaised(
            tables,
            group,
            new(kind, id, act.Name, act.Text, act.Raises, IconOf(group, kind), Start: 0, act.Step)
            {
                Third = third,
                Sign = SignOf(act.Shot),
            }
        );
    }

    /// <summary>The row of Res_ShipSkill_Icon for a ship's special skill or change skill.</summary>
    static int IconOf(int group, int kind) => 20 * kind + group;

    // The row of AnimationData with which ships use their special skill.
    const int RearsUp = 9;

    static (string, object)[] MotionOf(bool isSpecial) => isSpecial ? [("Ani_Id", RearsUp)] : [];

    /// <summary>The sign that tells what a skill fires: that of the guns, missiles or heavy shots; 0 for none.</summary>
    static int SignOf(Shot? shot) =>
        shot?.Model switch
        {
            "missile" => shots[1].Icon,
            "missile_heavy" or "BuzzBomb" or "BuckShot" or "QuakeburstBomb" => shots[2].Icon,
            { } model when model.StartsWith("beam") => shots[0].Icon,
            _ => 0,
        };

    /// <summary>A skill of a ship that players can raise.</summary>
    /// <param name="Kind">Such as <see cref="SpecialKind"/>.</param>
    /// <param name="Skill">Its row in the table of skills, or that of buffs.</param>
    /// <param name="Raises">What grows with its level, from <see cref="Start"/> on.</param>
    sealed record Raised(int Kind, int Skill, string Name, string Text, STATCODE Raises, int Icon, int Start, int Step)
    {
        /// <summary>What the third grade adds.</summary>
        public string Third { get; init; } = "";

        /// <summary>The sign that tells what it fires; 0 for none.</summary>
        public int Sign { get; init; }

        /// <summary>The grade at which the ship learns it.</summary>
        public int Grade { get; init; } = 1;

        /// <summary>The mission that teaches it; 0 for none.</summary>
        public int Mission { get; init; }
    }

    static void AddRaised(Tables tables, int group, Raised it)
    {
        int id = RaisedId(group, it.Kind);
        bool isGiven = it is { Grade: 1, Mission: 0 };
        tables.Raised.Row(
            ("Id", id),
            ("ShipGroupId", group),
            ("SkillId", it.Skill),
            ("SkillKind", it.Kind),
            ("SkillType", it.Kind),
            ("StatCode1", it.Raises),
            ("Is_ShipGetUnlock", isGiven ? 1 : 0),
            ("StringId", id),
            ("Icon", it.Icon),
            ("ProjectileIcon", it.Sign)
        );
        tables.Texts.Row(id, it.Name, it.Text, it.Text, it.Third);
        for (int level = 1; level <= Levels; level++)
        {
            // What a mission teaches doesn't wait for a level of the ship.
            bool isTaught = level == 1 && it.Mission > 0;
            tables.Levels.Row(
                ("Id", id * 100 + level),
                ("ShipGroupId", group),
                ("SkillType", it.Kind),
                ("Level", level),
                ("Cost", 400 * level * level),
                ("Condition_ShipLevel", isTaught ? 1 : level * 4),
                ("Condition_Grade", Math.Max(it.Grade, (level + 1) / 2)),
                ("Condition_MissionId", isTaught ? it.Mission : 0),
                ("Value1", it.Start + it.Step * (level - 1))
            );
        }
    }

    static void AddBuff(ComputedTable buffs, Buff buff) =>
        buffs.Row(
            ("id", buff.Id),
            ("BuffCode", buff.Code),
            ("ApplyTo", buff.To),
            ("Time", buff.Time),
            ("Value1", buff.Value1),
            ("Value2", buff.Value2),
            ("IconID", (int)buff.Icon),
            ("Group", buff.Id),
            ("Priority", 1),
            ("Type", buff.Type),
            ("CountType", buff.GrowsBy),
            ("effectID", (int)buff.Effect),
            ("effectType", buff.LightsRim ? 1 : 0),
            ("effectSoundID", buff.Sound),
            ("StringID", BuffTables.TextOf(buff))
        );
}
