/*
 * Defines the buffs that ships' skills, enemies, boost cards, guilds and dropped things give, and
 * builds the tables of leaders' conditions and of buff texts. Rows lists the buffs and works out
 * those of leaders from each ship's gift and grade; Leaders then writes conditions that point at
 * the same ids, so both must count ships and grades alike. The private array of texts is gathered
 * from Rows once, when the class is initialised, and it numbers texts for both BuffTexts and
 * TextOf. Static fields are filled in the order in which they stand, so their places in the class
 * matter.
 */
using static Vimra.Game.BUFF_DATA_LIST;

namespace Vimra.Packer;

/// <summary>The buffs that don't belong to a single ship, with those of leaders and boost cards.</summary>
static class BuffTables
{
    // Buffs that ships' skills give. Swing is more firepower, Wake more speed.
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

    // Further ones: ramming hurts more, and missiles or heavy shots come later.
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

    // Further buffs of special and change skills.
    public const int Lee = 2031,
        Breath = 2032,
        Bow = 2033,
        FarSight = 2034,
        Mending = 2035,
        Sharp = 2042;

    // Buffs of third grades that grow with what the ship has counted since its last time in the lead: things found, enemies
    // brought down, hits taken.
    public const int ByFinds = 2036,
        ByKills = 2037,
        ByHits = 2038;

    // Those that grow with what was counted in the whole flight: changes, for missiles and heavy shots, and things found.
    public const int ByChanges = 2039,
        ByChangesHeavy = 2040,
        ByAllFinds = 2041;

    // Buffs that boost cards give.
    public const int Smoked = 2051,
        Applause = 2052,
        Pull = 2053,
        Light = 2054;

    // What a guild gives. GuildSkillData names these.
    const int GuildFirepower = 9001,
        GuildHull = 9002,
        GuildShield = 9003;

    // What enemies drop. ItemDropData names these.
    const int DroppedRepair = 9011,
        DroppedLight = 9012;

    // Where the ids of leaders' buffs begin.
    const int LeaderBuffs = 3000;

    /// <summary>
    /// The pattern for the rows that raise firepower. Copies made by "with" keep whatever they
    /// don't name, so a new Time here also changes Swing, ByFinds, ByKills, ByHits and ByAllFinds,
    /// while their own Id, Value1 and GrowsBy stay. They share the text "Firepower" too, and so its
    /// number. This field has to stand above the array of texts: filling that array runs Rows, and
    /// a copy of a pattern that is still null would throw and leave the whole class unusable.
    /// </summary>
    static readonly Buff hitsHarder = new(
        Firepower,
        BUFF_CODE.NormalPowerUpPer,
        Value1: 30,
        Time: 6000,
        Icon: BuffSign.Firepower,
        Text: "Firepower",
        Effect: BuffLight.Power
    );

    /// <summary>
    /// Builds the list anew at each reading. The first reading can come while the class is still
    /// being initialised, so nothing called from here may use TextOf, whose array is null until
    /// then. Ids must not meet: a leader's is 3000 plus the ship's id, so a ship's id of 6001 would
    /// take 9001 from GuildFirepower. A leader's value is Start at grade 1 and one Step more for
    /// each further grade: with Start 10 and Step 5, grade 3 gets 20. In repeating buffs Value2 is
    /// the pause in milliseconds: DroppedRepair lasts 1800 with a pause of 500, which leaves room
    /// for three repairs of 4 percent.
    /// </summary>
    public static IEnumerable<Buff> Rows =>
        [
            hitsHarder,
            new(
                QuickGuns,
                BUFF_CODE.NormalDelayUpPer,
                Value1: 30,
                Value2: 30,
                Time: 6000,
                Icon: BuffSign.QuickGuns,
                Text: "Quick guns",
                Effect: BuffLight.Quick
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
                Icon: BuffSign.Burning,
                Effect: BuffLight.Burning
            ),
            hitsHarder with
            {
                Id = Swing,
                Value1 = 50,
            },
            new(
                Wake,
                BUFF_CODE.MoveSpeedUpPer,
                Value1: 30,
                Time: 6000,
                Icon: BuffSign.Speed,
                Text: "Speed",
                Effect: BuffLight.Quick
            ),
            new(
                Cover,
                BUFF_CODE.DamageDownPer,
                Value1: 30,
                ApplyToSquad,
                Time: 4000,
                Icon: BuffSign.Shield,
                Text: "Cover",
                Effect: BuffLight.Guard
            ),
            new(
                Cold,
                BUFF_CODE.MoveSpeedDownPer,
                Value1: 30,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 3000,
                Icon: BuffSign.Slowed,
                Text: "Slowed",
                Effect: BuffLight.Cold
            ),
            new(
                Deafened,
                BUFF_CODE.NormalDelayDownPer,
                Value1: 40,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Value2: 40,
                Time: 4000,
                Icon: BuffSign.SlowGuns,
                Text: "Slow guns",
                Effect: BuffLight.Deafened,
                Sound: SoundIds.Sparks
            ),
            new(
                Dimmed,
                BUFF_CODE.NormalPowerDownPer,
                Value1: 25,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 4000,
                Icon: BuffSign.WeakGuns,
                Text: "Weak guns",
                Effect: BuffLight.Dimmed
            ),
            new(
                Dazzled,
                BUFF_CODE.Aim_Length_All,
                Value1: -50,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 5000,
                Icon: BuffSign.Dazzled,
                Text: "Dazzled",
                Effect: BuffLight.Dazzled
            ),
            new(
                Cracked,
                BUFF_CODE.DamageUpPer,
                Value1: 25,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 4000,
                Icon: BuffSign.Cracked,
                Text: "Cracked hull",
                Effect: BuffLight.Cracked
            ),
            new(
                OnFire,
                BUFF_CODE.DotTimeDamagePer,
                Value1: 12,
                ApplyToEnemies,
                TYPE_DEBUFF_DOT,
                Value2: 500,
                Time: 3000,
                Icon: BuffSign.Burning,
                Text: "On fire",
                Effect: BuffLight.Burning
            ),
            new(
                Rage,
                BUFF_CODE.Enemy_BerserkerMode,
                Value1: 20,
                Value2: 25,
                Time: 30000,
                Icon: BuffSign.Firepower,
                Text: "Rage",
                Effect: BuffLight.Fury
            ),
            new(
                Braced,
                BUFF_CODE.DamageDownPer,
                Value1: 60,
                Time: 6000,
                Icon: BuffSign.Shield,
                Text: "Braced",
                Effect: BuffLight.Guard,
                Sound: SoundIds.FieldOpens
            ),
            new(
                Frozen,
                BUFF_CODE.ShieldRecoveryPer,
                Value1: 1500,
                Value2: 500,
                Time: 8000,
                Icon: BuffSign.Shield,
                Text: "New ice",
                Type: TYPE_BUFF_DOT,
                Effect: BuffLight.Cold,
                Sound: SoundIds.ShieldGrows
            ),
            // Other ships can hide behind an enemy with this buff, as long as it flies.
            new(Sheltering, BUFF_CODE.OnlyForIcon, Time: 600000, Icon: BuffSign.Shield, Effect: BuffLight.Shelter),
            new(Alight, BUFF_CODE.OnlyForIcon, Time: 600000, Icon: BuffSign.Shield, Effect: BuffLight.Lamplight),
            new(
                Brittle,
                BUFF_CODE.CrashDamageUpPer,
                Value1: 50,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Time: 5000,
                Icon: BuffSign.Brittle,
                Text: "Brittle",
                Effect: BuffLight.Cracked
            ),
            new(
                Clogged,
                BUFF_CODE.Skill1DelayDownPer,
                Value1: 40,
                ApplyToEnemies,
                TYPE_DEBUFF,
                Value2: 40,
                Time: 5000,
                Icon: BuffSign.SlowMissiles,
                Text: "Slow missiles",
                Effect: BuffLight.Deafened,
                Sound: SoundIds.Sparks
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
                Icon: BuffSign.Shield,
                Text: "Veiled",
                Effect: BuffLight.HullGlow,
                Sound: SoundIds.FieldOpens
            ),
            new(
                Lee,
                BUFF_CODE.InShieldDamageDownPer,
                Value1: 30,
                Time: 6000,
                Icon: BuffSign.Shield,
                Effect: BuffLight.Guard
            ),
            new(Breath, BUFF_CODE.TagCoolTimeDownAdd, Value1: 2000, Time: 12000, Icon: BuffSign.Time),
            new(Bow, BUFF_CODE.CrashDamageDownPer, Value1: 50, Time: 6000, Icon: BuffSign.RamsUnharmed),
            new(FarSight, BUFF_CODE.AllAimLengthPer, Value1: 30, Time: 8000, Icon: BuffSign.AimsFarther),
            new(Sharp, BUFF_CODE.LaserAimLengthPer, Value1: 30, Time: 8000, Icon: BuffSign.AimsFarther),
            // Thousandths of a percent, every second. The eighth comes only if the buff lasts a moment longer.
            new(
                Mending,
                BUFF_CODE.HPRepairPer,
                Value1: 1000,
                ApplyToSquad,
                TYPE_BUFF_DOT,
                Value2: 1000,
                Time: 8100,
                Icon: BuffSign.Hull,
                Text: "Repair"
            ),
            hitsHarder with
            {
                Id = ByFinds,
                Value1 = 3,
                GrowsBy = COUNT_TYPE.Count,
            },
            hitsHarder with
            {
                Id = ByKills,
                Value1 = 3,
                GrowsBy = COUNT_TYPE.Count,
            },
            hitsHarder with
            {
                Id = ByHits,
                Value1 = 3,
                GrowsBy = COUNT_TYPE.Count,
            },
            new(
                ByChanges,
                BUFF_CODE.Skill1DelayUpPer,
                Value1: 5,
                Value2: 5,
                Time: 8000,
                Icon: BuffSign.QuickMissiles,
                Text: "Quick missiles",
                Effect: BuffLight.Quick,
                GrowsBy: COUNT_TYPE.Stack
            ),
            new(
                ByChangesHeavy,
                BUFF_CODE.Skill2DelayUpPer,
                Value1: 5,
                Value2: 5,
                Time: 8000,
                GrowsBy: COUNT_TYPE.Stack
            ),
            hitsHarder with
            {
                Id = ByAllFinds,
                Value1 = 2,
                GrowsBy = COUNT_TYPE.Stack,
            },
            new(
                Smoked,
                BUFF_CODE.LaserDamageDownPer,
                Value1: 40,
                Time: 5000,
                Icon: BuffSign.Polished,
                Text: "Cover",
                Effect: BuffLight.Guard
            ),
            new(Applause, BUFF_CODE.KillScoreUpPer, Value1: 30, Time: 8000, Icon: BuffSign.Score, Text: "Applause"),
            new(Pull, BUFF_CODE.DebrisGetAreaPer, Value1: 100, Time: 8000, Icon: BuffSign.DrawsFinds),
            new(
                Light,
                BUFF_CODE.SPGainPer,
                Value1: 1000,
                Value2: 1000,
                Time: 6000,
                Icon: BuffSign.Skill,
                Text: "Light",
                Type: TYPE_BUFF_DOT
            ),
            new(GuildFirepower, BUFF_CODE.PS_PowerUpPer, Value1: 3, ApplyToFleet, Icon: BuffSign.Firepower),
            new(GuildHull, BUFF_CODE.PS_MaxHPUpPer, Value1: 3, ApplyToFleet, Icon: BuffSign.Hull),
            new(GuildShield, BUFF_CODE.PS_MaxShieldUpPer, Value1: 3, ApplyToFleet, Icon: BuffSign.Shield),
            // Thousandths of a percent, every half second
            new(
                DroppedRepair,
                BUFF_CODE.HPRepairPer,
                Value1: 4000,
                Value2: 500,
                Time: 1800,
                Icon: BuffSign.Hull,
                Text: "Repair",
                Type: TYPE_BUFF_DOT
            ),
            new(
                DroppedLight,
                BUFF_CODE.SPGainPer,
                Value1: 4000,
                Value2: 500,
                Time: 1800,
                Icon: BuffSign.Skill,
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

    /// <summary>
    /// Gives the two tables of leaders and the one of buff texts, made anew at each call. The buffs
    /// themselves are not among them: they have to be taken from Rows, with TextOf for the number
    /// of each text. Without those rows, SkillBuffID in the leaders' table would point at nothing.
    /// </summary>
    public static IEnumerable<ComputedTable> All() => [.. Leaders(), BuffTexts()];

    /// <summary>
    /// Writes, for each ship and grade, when the gift of a leader acts and which buff it is, and
    /// for each ship one sentence about it. How strong the gift is doesn't appear here, since that
    /// depends on the grade and stands in the buff that Rows makes. A change to Start or Step
    /// therefore needs nothing in this method, but a change to how ids are made has to be done in
    /// both places.
    /// </summary>
    static ComputedTable[] Leaders()
    {
        // This table is given no list of columns, so its rows name each value themselves. A
        // misspelt name here is only a string to the compiler, which can't catch it.
        var rows = new ComputedTable("LeaderBuffConditionData");
        // Here the columns are listed once and the rows give bare values, which have to keep this
        // order: id, name, title, value.
        var texts = new ComputedTable("LeaderBuffConditionString", "id,Name_US,Title_US,Value_US");
        // Groups count from 1 up to and including Count. Rows makes its ids from a ship's index in
        // Ships.All plus 1, so the first ship is group 1 in both. Counting from 0 here would tie
        // conditions to the buffs of the wrong ships and leave out the last one.
        for (int group = 1; group <= ShipTables.Count; group++)
        {
            // Rows reaches InLead through Ships.All and takes the code and the values from it;
            // here it gives the condition, the icon and the sentence. The two halves fit only as
            // long as Of(group) is the ship at index group - 1 of that list.
            var it = ShipTables.Of(group).InLead;
            // The name of the condition and its number are chosen together, as the number means
            // nothing without the name. The class is asked first, so a gift that had both a class
            // and an era would be bound to the class alone, and its era would be dropped silently.
            // A gift with neither gets "None" and 0, which sets no condition.
            var (condition, which) =
                it.Class is { } only ? ("Class", (int)only)
                : it.Era is { } era ? ("Era", (int)era)
                : ("None", 0);
            // This chance is given for each ship of the squad. A revival counts them by itself.
            int counts = it.Code == BUFF_CODE.PS_LastSPUsePer ? 1 : 0;
            // One row for each grade. Only Id and SkillBuffID differ between them: the row with id
            // n points at buff 3000 + n, which holds the value for that grade. Condition, icon and
            // StringID are the same for the whole group, which is why one row of text after this
            // loop is enough. A sentence that named a percent would thus be shown unchanged at
            // every grade.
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
        // Both tables are filled in the same pass over the groups, so each StringID in the first
        // has its row in the second.
        return [rows, texts];
    }

    /// <summary>
    /// Writes the texts that buffs show, each once, however many buffs share it: Cover and Smoked
    /// both use row 5, "Cover". Texts in the fixed list keep their numbers when buffs in Rows are
    /// moved. A text that is only in Rows comes after those twenty, from 21 on, in the order of the
    /// buffs, so its number can shift unless it is added to the end of that list.
    /// </summary>
    static ComputedTable BuffTexts()
    {
        var table = new ComputedTable("SkillBuffString", "id,Name_US,Value_US");
        // The index counts from 0 and ids from 1, so "Firepower" gets 1 and "Speed" 20. TextOf
        // adds the same 1, which turns the -1 of a text that isn't found into 0. The empty text is
        // kept out of the array, so a buff without a text gets that 0, and no row may ever have
        // it. Whoever changes the sum in one place must change it in the other, or ships show the
        // texts of other buffs.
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
