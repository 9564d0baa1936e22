using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Packer.SetupObjectTables;
using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>
/// A buff: something good or bad that happens to ships. The code decides what its values mean; mostly they are percents.
/// </summary>
/// <param name="To">The ships that have the buff, such as <see cref="ApplyToSquad"/>; 0 for the ship itself.</param>
/// <param name="Type">Whether the buff is bad, and whether it works in steps.</param>
/// <param name="Time">Milliseconds; 0 for what a ship always has.</param>
/// <param name="Icon">The sign with the time left: a row of Res_SkillBuff; 0 for none.</param>
/// <param name="Text">The text that players see at the ship; empty for none.</param>
/// <param name="Effect">The light around the ship: a row of Res_Effect; 0 for none.</param>
/// <param name="GrowsBy">Whether the buff grows with what its giver has counted: since the last time ("Count"), in the whole
/// flight ("Stack"), or not at all ("None").</param>
/// <param name="Sound">Heard as the buff begins to act, or as long as it does if the sound goes on; 0 for none.</param>
sealed record Buff(
    int Id,
    BUFF_CODE Code,
    int Value1 = 0,
    int To = 0,
    int Type = 0,
    int Value2 = 0,
    int Time = 0,
    int Icon = 0,
    string Text = "",
    int Effect = 0,
    COUNT_TYPE GrowsBy = COUNT_TYPE.None,
    int Sound = 0
)
{
    /// <summary>Whether the edge of the hull shines, too: that of a ship that hits harder, and of one that is veiled.</summary>
    public bool LightsRim => Effect is 310 or 192;
}

/// <summary>The buffs that don't belong to a single ship, with those of leaders and boost cards.</summary>
static class BuffTables
{
    // Buffs that ships' skills give.
    public const int Firepower = 2001,
        QuickGuns = 2002,
        Burning = 2003,
        Cover = 2004,
        Swing = 2005,
        Wake = 2006;

    // Buffs that enemies' shots leave on a ship that they hit.
    public const int Cold = 2011,
        Deafened = 2012,
        Dimmed = 2013,
        Dazzled = 2014,
        Cracked = 2015,
        OnFire = 2016;

    public const int Brittle = 2017,
        Clogged = 2018,
        CloggedHeavy = 2019;

    // Buffs that enemies give themselves. Their rules name them.
    const int Rage = 2021,
        Braced = 2022,
        Frozen = 2023,
        Veiled = 2024,
        Sheltering = 2025,
        Alight = 2026;

    // Further buffs of change skills, and those of third grades.
    public const int Lee = 2031,
        Breath = 2032,
        Bow = 2033,
        FarSight = 2034,
        Mending = 2035,
        Found = 2036,
        Fallen = 2037,
        Taken = 2038,
        Again = 2039,
        AgainHeavy = 2040,
        Kept = 2041,
        Sharp = 2042;

    // Buffs that boost cards give.
    public const int Smoked = 2051,
        Applause = 2052,
        Pull = 2053,
        Light = 2054;

    // Sounds of buffs. The sparks go on until the buff ends.
    const int Sparks = 2003,
        FieldOpens = 2010,
        ShieldGrows = 2021;

    // Where the ids of leaders' buffs begin.
    const int LeaderBuffs = 3000;

    public static IEnumerable<Buff> Rows =>
        [
            new(
                Firepower,
                BUFF_CODE.NormalPowerUpPer,
                Value1: 30,
                Time: 6000,
                Icon: 13,
                Text: "Firepower",
                Effect: 310
            ),
            new(
                QuickGuns,
                BUFF_CODE.NormalDelayUpPer,
                Value1: 30,
                Value2: 30,
                Time: 6000,
                Icon: 27,
                Text: "Quick guns",
                Effect: 311
            ),
            // Percents of the hit that brings it, every half second. Guns bring it too often for a text.
            new(
                Burning,
                BUFF_CODE.DotTimeDamagePer,
                Value1: 80,
                ApplyToEnemies,
                TYPE_DEBUFF_DOT,
                Value2: 500,
                Time: 3000,
                Icon: 21,
                Effect: 313
            ),
            new(Swing, BUFF_CODE.NormalPowerUpPer, Value1: 50, Time: 6000, Icon: 13, Text: "Firepower", Effect: 310),
            new(Wake, BUFF_CODE.MoveSpeedUpPer, Value1: 30, Time: 6000, Icon: 14, Text: "Speed", Effect: 311),
            new(
                Cover,
                BUFF_CODE.DamageDownPer,
                Value1: 30,
                ApplyToSquad,
                Time: 4000,
                Icon: 12,
                Text: "Cover",
                Effect: 314
            ),
            new(
                Cold,
                BUFF_CODE.MoveSpeedDownPer,
                Value1: 30,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 3000,
                Icon: 22,
                Text: "Slowed",
                Effect: 315
            ),
            new(
                Deafened,
                BUFF_CODE.NormalDelayDownPer,
                Value1: 40,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Value2: 40,
                Time: 4000,
                Icon: 23,
                Text: "Slow guns",
                Effect: 316,
                Sound: Sparks
            ),
            new(
                Dimmed,
                BUFF_CODE.NormalPowerDownPer,
                Value1: 25,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 4000,
                Icon: 24,
                Text: "Weak guns",
                Effect: 317
            ),
            new(
                Dazzled,
                BUFF_CODE.Aim_Length_All,
                Value1: -50,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 5000,
                Icon: 25,
                Text: "Dazzled",
                Effect: 318
            ),
            new(
                Cracked,
                BUFF_CODE.DamageUpPer,
                Value1: 25,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 4000,
                Icon: 26,
                Text: "Cracked hull",
                Effect: 319
            ),
            new(
                OnFire,
                BUFF_CODE.DotTimeDamagePer,
                Value1: 12,
                ApplyToEnemies,
                TYPE_DEBUFF_DOT,
                Value2: 500,
                Time: 3000,
                Icon: 21,
                Text: "On fire",
                Effect: 313
            ),
            new(
                Rage,
                BUFF_CODE.Enemy_BerserkerMode,
                Value1: 20,
                Value2: 25,
                Time: 30000,
                Icon: 13,
                Text: "Rage",
                Effect: 321
            ),
            new(
                Braced,
                BUFF_CODE.DamageDownPer,
                Value1: 60,
                Time: 6000,
                Icon: 12,
                Text: "Braced",
                Effect: 314,
                Sound: FieldOpens
            ),
            new(
                Frozen,
                BUFF_CODE.ShieldRecoveryPer,
                Value1: 1500,
                Value2: 500,
                Time: 8000,
                Icon: 12,
                Text: "New ice",
                Type: TYPE_BUFF_DOT,
                Effect: 315,
                Sound: ShieldGrows
            ),
            // Other ships can hide behind an enemy with this buff, as long as it flies.
            new(Sheltering, BUFF_CODE.OnlyForIcon, Time: 600000, Icon: 12, Effect: 320),
            new(Alight, BUFF_CODE.OnlyForIcon, Time: 600000, Icon: 12, Effect: 322),
            new(
                Brittle,
                BUFF_CODE.CrashDamageUpPer,
                Value1: 50,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 5000,
                Icon: 31,
                Text: "Brittle",
                Effect: 319
            ),
            new(
                Clogged,
                BUFF_CODE.Skill1DelayDownPer,
                Value1: 40,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Value2: 40,
                Time: 5000,
                Icon: 29,
                Text: "Slow missiles",
                Effect: 316,
                Sound: Sparks
            ),
            // The other missile place. One sign tells of both.
            new(
                CloggedHeavy,
                BUFF_CODE.Skill2DelayDownPer,
                Value1: 40,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Value2: 40,
                Time: 5000
            ),
            // About every second shot at the ship misses it, by the height that is the value.
            new(
                Veiled,
                BUFF_CODE.TargetMissAll,
                Value1: 70,
                Time: 5000,
                Icon: 12,
                Text: "Veiled",
                Effect: 192,
                Sound: FieldOpens
            ),
            new(Lee, BUFF_CODE.InShieldDamageDownPer, Value1: 30, Time: 6000, Icon: 12, Effect: 314),
            new(Breath, BUFF_CODE.TagCoolTimeDownAdd, Value1: 2000, Time: 12000, Icon: 15),
            new(Bow, BUFF_CODE.CrashDamageDownPer, Value1: 50, Time: 6000, Icon: 30),
            new(FarSight, BUFF_CODE.AllAimLengthPer, Value1: 30, Time: 8000, Icon: 33),
            new(Sharp, BUFF_CODE.LaserAimLengthPer, Value1: 30, Time: 8000, Icon: 33),
            // Thousandths of a percent, every second
            new(
                Mending,
                BUFF_CODE.HPRepairPer,
                Value1: 1000,
                ApplyToSquad,
                TYPE_BUFF_DOT,
                Value2: 1000,
                Time: 8000,
                Icon: 11,
                Text: "Repair"
            ),
            new(
                Found,
                BUFF_CODE.NormalPowerUpPer,
                Value1: 3,
                Time: 6000,
                Icon: 13,
                Text: "Firepower",
                Effect: 310,
                GrowsBy: COUNT_TYPE.Count
            ),
            new(
                Fallen,
                BUFF_CODE.NormalPowerUpPer,
                Value1: 3,
                Time: 6000,
                Icon: 13,
                Text: "Firepower",
                Effect: 310,
                GrowsBy: COUNT_TYPE.Count
            ),
            new(
                Taken,
                BUFF_CODE.NormalPowerUpPer,
                Value1: 3,
                Time: 6000,
                Icon: 13,
                Text: "Firepower",
                Effect: 310,
                GrowsBy: COUNT_TYPE.Count
            ),
            new(
                Again,
                BUFF_CODE.Skill1DelayUpPer,
                Value1: 5,
                Value2: 5,
                Time: 8000,
                Icon: 28,
                Text: "Quick missiles",
                Effect: 311,
                GrowsBy: COUNT_TYPE.Stack
            ),
            new(AgainHeavy, BUFF_CODE.Skill2DelayUpPer, Value1: 5, Value2: 5, Time: 8000, GrowsBy: COUNT_TYPE.Stack),
            new(
                Kept,
                BUFF_CODE.NormalPowerUpPer,
                Value1: 2,
                Time: 6000,
                Icon: 13,
                Text: "Firepower",
                Effect: 310,
                GrowsBy: COUNT_TYPE.Stack
            ),
            new(Smoked, BUFF_CODE.LaserDamageDownPer, Value1: 40, Time: 5000, Icon: 32, Text: "Cover", Effect: 314),
            new(Applause, BUFF_CODE.KillScoreUpPer, Value1: 30, Time: 8000, Icon: 19, Text: "Applause"),
            new(Pull, BUFF_CODE.DebrisGetAreaPer, Value1: 100, Time: 8000, Icon: 34),
            new(
                Light,
                BUFF_CODE.SPGainPer,
                Value1: 1000,
                Value2: 1000,
                Time: 6000,
                Icon: 16,
                Text: "Light",
                Type: TYPE_BUFF_DOT
            ),
            // What a guild gives
            new(9001, BUFF_CODE.PS_PowerUpPer, Value1: 3, ApplyToFleet, Icon: 13),
            new(9002, BUFF_CODE.PS_MaxHPUpPer, Value1: 3, ApplyToFleet, Icon: 11),
            new(9003, BUFF_CODE.PS_MaxShieldUpPer, Value1: 3, ApplyToFleet, Icon: 12),
            // What enemies drop: thousandths of a percent, every half second
            new(
                9011,
                BUFF_CODE.HPRepairPer,
                Value1: 4000,
                Value2: 500,
                Time: 1800,
                Icon: 11,
                Text: "Repair",
                Type: TYPE_BUFF_DOT
            ),
            new(
                9012,
                BUFF_CODE.SPGainPer,
                Value1: 4000,
                Value2: 500,
                Time: 1800,
                Icon: 16,
                Text: "Light",
                Type: TYPE_BUFF_DOT
            ),
            .. from it in Ships.All.Index()
            from grade in ShipTables.Grades
            let gift = it.Item.InLead
            let value = gift.Start + gift.Step * (grade - 1)
            select new Buff(LeaderBuffs + ShipTables.Id(it.Index + 1, grade), gift.Code, value),
            .. BoostCards.Buffs,
        ];

    public static IEnumerable<ComputedTable> All() => [.. Leaders(), BuffTexts()];

    static ComputedTable[] Leaders()
    {
        var rows = new ComputedTable("LeaderBuffConditionData");
        var texts = new ComputedTable("LeaderBuffConditionString", "id,Name_US,Title_US,Value_US");
        for (int group = 1; group <= ShipTables.Count; group++)
        {
            var it = ShipTables.Of(group).InLead;
            var (condition, which) =
                it.Class is { } only ? ("Class", (int)only)
                : it.Era is { } era ? ("Era", (int)era)
                : ("None", 0);
            // This chance is given for each ship of the squad. A revival counts them by itself.
            int counts = it.Code == BUFF_CODE.PS_LastSPUsePer ? 1 : 0;
            foreach (int id in ShipTables.Grades.Select(grade => ShipTables.Id(group, grade)))
                rows.Row(
                    ("Id", id),
                    ("Condition_Type1", condition),
                    ("Condition_Value1", which),
                    ("Condition_Type2", "NotUsed"),
                    ("Condition_Type3", "NotUsed"),
                    ("SkillBuffID", LeaderBuffs + id),
                    ("Icon", it.Icon),
                    ("WingManMultiple_is", counts),
                    ("StringID", group)
                );
            // Some screens look for the sentence under the one name, some under the other.
            texts.Row(group, it.Text, "In the lead", it.Text);
        }
        return [rows, texts];
    }

    static ComputedTable BuffTexts()
    {
        var table = new ComputedTable("SkillBuffString", "id,Name_US,Value_US");
        foreach (var (i, text) in texts.Index())
            table.Row(i + 1, text, text);
        return table;
    }

    /// <summary>The row of a buff's text; 0 for none.</summary>
    public static int TextOf(Buff buff) => Array.IndexOf(texts, buff.Text) + 1;

    // Texts whose ids don't go by the order of the buffs.
    static readonly string[] first =
    [
        "Firepower",
        "Quick guns",
        "Repair",
        "Light",
        "Cover",
        "Slowed",
        "Slow guns",
        "Weak guns",
        "Dazzled",
        "Cracked hull",
        "On fire",
        "Rage",
        "Braced",
        "New ice",
        "Brittle",
        "Slow missiles",
        "Veiled",
        "Quick missiles",
        "Applause",
        "Speed",
    ];
    static readonly string[] texts = [.. first.Union(Rows.Select(static it => it.Text)).Except([""])];
}
