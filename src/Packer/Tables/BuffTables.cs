using static Vimra.Packer.SetupObjectTables;
using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>
/// A buff: something good or bad that happens to ships. The code decides what its values mean; mostly they are percents.
/// </summary>
/// <param name="Time">Milliseconds; 0 for what a ship always has.</param>
/// <param name="ApplyTo">0 the ship itself, 1 those that it hits, 3 the whole fleet, 4 the ship and its wingmen.</param>
/// <param name="Type">0 good, 1 good and working in steps, 2 bad, 3 bad in steps.</param>
/// <param name="Text">The row in the texts of buffs; 0 for none.</param>
sealed record Buff(
    int Id,
    string Code,
    int Value1,
    int Value2,
    int Time,
    int Icon,
    int Text,
    int ApplyTo = 0,
    int Type = 0,
    int Effect = 0
)
{
    /// <summary>
    /// Whether the buff grows with what its giver has counted: since the last time ("Count"), in the whole flight ("Stack"), or
    /// not at all ("None").
    /// </summary>
    public string GrowsBy { get; init; } = "None";

    /// <summary>Heard as the buff begins to act, or as long as it does if the sound goes on; 0 for none.</summary>
    public int Sound { get; init; }

    /// <summary>Whether the edge of the hull shines, too: that of a ship that hits harder, and of one that is veiled.</summary>
    public bool LightsRim => Effect is 310 or 192;
}

/// <summary>The buffs that don't belong to a single ship, with those of leaders and boost cards.</summary>
static class BuffTables
{
    // Values of `ApplyTo`; 0 is the ship itself.
    const int WhomItHits = 1,
        Fleet = 3;
    public const int Squad = 4;

    // Values of `Type`; 0 is a good buff.
    const int InSteps = 1,
        Bad = 2,
        BadInSteps = 3;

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
    const int Smoked = 2051,
        Applause = 2052,
        Pull = 2053,
        Light = 2054;

    // Sounds of buffs. The sparks go on until the buff ends.
    const int Sparks = 2003,
        FieldOpens = 2010,
        ShieldGrows = 2021;

    // Where the ids of leaders' buffs, of cards' buffs and of cards' skills begin.
    const int LeaderBuffs = 3000,
        CardBuffs = 4000,
        CardSkills = 9100;

    public static IEnumerable<Buff> Rows =>
        [
            new(Firepower, "NormalPowerUpPer", 30, 0, 6000, 13, 1, Effect: 310),
            new(QuickGuns, "NormalDelayUpPer", 30, 30, 6000, 27, 2, Effect: 311),
            // Percents of the hit that brings it, every half second. Guns bring it too often for a text.
            new(Burning, "DotTimeDamagePer", 80, 500, 3000, 21, 0, WhomItHits, BadInSteps, 313),
            new(Swing, "NormalPowerUpPer", 50, 0, 6000, 13, 1, Effect: 310),
            new(Wake, "MoveSpeedUpPer", 30, 0, 6000, 14, 20, Effect: 311),
            new(Cover, "DamageDownPer", 30, 0, 4000, 12, 5, Squad, Effect: 314),
            new(Cold, "MoveSpeedDownPer", 30, 0, 3000, 22, 6, WhomItHits, Bad, 315),
            new(Deafened, "NormalDelayDownPer", 40, 40, 4000, 23, 7, WhomItHits, Bad, 316) { Sound = Sparks },
            new(Dimmed, "NormalPowerDownPer", 25, 0, 4000, 24, 8, WhomItHits, Bad, 317),
            new(Dazzled, "Aim_Length_All", -50, 0, 5000, 25, 9, WhomItHits, Bad, 318),
            new(Cracked, "DamageUpPer", 25, 0, 4000, 26, 10, WhomItHits, Bad, 319),
            new(OnFire, "DotTimeDamagePer", 12, 500, 3000, 21, 11, WhomItHits, BadInSteps, 313),
            new(Rage, "Enemy_BerserkerMode", 20, 25, 30000, 13, 12, Effect: 321),
            new(Braced, "DamageDownPer", 60, 0, 6000, 12, 13, Effect: 314) { Sound = FieldOpens },
            new(Frozen, "ShieldRecoveryPer", 1500, 500, 8000, 12, 14, 0, InSteps, 315) { Sound = ShieldGrows },
            // Other ships can hide behind an enemy with this buff, as long as it flies.
            new(Sheltering, "OnlyForIcon", 0, 0, 600000, 12, 0, Effect: 320),
            new(Alight, "OnlyForIcon", 0, 0, 600000, 12, 0, Effect: 322),
            new(Brittle, "CrashDamageUpPer", 50, 0, 5000, 31, 15, WhomItHits, Bad, 319),
            new(Clogged, "Skill1DelayDownPer", 40, 40, 5000, 29, 16, WhomItHits, Bad, 316) { Sound = Sparks },
            // The other missile place. One sign tells of both.
            new(CloggedHeavy, "Skill2DelayDownPer", 40, 40, 5000, 0, 0, WhomItHits, Bad),
            // About every second shot at the ship misses it, by the height that is the value.
            new(Veiled, "TargetMissAll", 70, 0, 5000, 12, 17, Effect: 192) { Sound = FieldOpens },
            new(Lee, "InShieldDamageDownPer", 30, 0, 6000, 12, 0, Effect: 314),
            new(Breath, "TagCoolTimeDownAdd", 2000, 0, 12000, 15, 0),
            new(Bow, "CrashDamageDownPer", 50, 0, 6000, 30, 0),
            new(FarSight, "AllAimLengthPer", 30, 0, 8000, 33, 0),
            new(Sharp, "LaserAimLengthPer", 30, 0, 8000, 33, 0),
            // Thousandths of a percent, every second
            new(Mending, "HPRepairPer", 1000, 1000, 8000, 11, 3, Squad, InSteps),
            new(Found, "NormalPowerUpPer", 3, 0, 6000, 13, 1, Effect: 310) { GrowsBy = "Count" },
            new(Fallen, "NormalPowerUpPer", 3, 0, 6000, 13, 1, Effect: 310) { GrowsBy = "Count" },
            new(Taken, "NormalPowerUpPer", 3, 0, 6000, 13, 1, Effect: 310) { GrowsBy = "Count" },
            new(Again, "Skill1DelayUpPer", 5, 5, 8000, 28, 18, Effect: 311) { GrowsBy = "Stack" },
            new(AgainHeavy, "Skill2DelayUpPer", 5, 5, 8000, 0, 0) { GrowsBy = "Stack" },
            new(Kept, "NormalPowerUpPer", 2, 0, 6000, 13, 1, Effect: 310) { GrowsBy = "Stack" },
            new(Smoked, "LaserDamageDownPer", 40, 0, 5000, 32, 5, Effect: 314),
            new(Applause, "KillScoreUpPer", 30, 0, 8000, 19, 19),
            new(Pull, "DebrisGetAreaPer", 100, 0, 8000, 34, 0),
            new(Light, "SPGainPer", 1000, 1000, 6000, 16, 4, 0, InSteps),
            new(9001, "PS_PowerUpPer", 3, 0, 0, 13, 0, Fleet),
            new(9002, "PS_MaxHPUpPer", 3, 0, 0, 11, 0, Fleet),
            new(9003, "PS_MaxShieldUpPer", 3, 0, 0, 12, 0, Fleet),
            // Thousandths of a percent, every half second.
            new(9011, "HPRepairPer", 4000, 500, 1800, 11, 3, 0, InSteps),
            new(9012, "SPGainPer", 4000, 500, 1800, 16, 4, 0, InSteps),
            .. from it in Ships.All.Index()
            from grade in ShipTables.Grades
            let gift = it.Item.InLead
            let value = gift.Start + gift.Step * (grade - 1)
            select new Buff(LeaderBuffs + ShipTables.Id(it.Index + 1, grade), gift.Code, value, 0, 0, 0, 0),
            .. cards
                .Where(it => it.Code.Length > 0)
                .Select(it => new Buff(CardBuffs + it.Group, it.Code, 0, 0, 0, 0, 0)),
        ];

    /// <summary>A boost card: what it raises at its first grade, and how much more with each further one.</summary>
    /// <param name="Type">The card's purpose: <c>BoostCardType</c>.</param>
    /// <param name="Ship">The only ship group that can take it; 0 for all.</param>
    /// <param name="Code">The buff's code; empty for a card that answers an event.</param>
    sealed record Card(
        int Group,
        string Name,
        string Type,
        int Ship,
        string Code,
        int Value,
        int Step,
        string Picture,
        string Short,
        string Long
    )
    {
        public Answer? Answer { get; init; }
    }

    /// <summary>The event that a card answers, and the skill that it then uses.</summary>
    /// <param name="Count">How often the event has to happen; milliseconds for "B_Event_Time".</param>
    /// <param name="Chances">By grade, in percents.</param>
    /// <param name="Rest">The least milliseconds between two answers.</param>
    sealed record Answer(
        string Event,
        int Count,
        int[] Chances,
        int Rest,
        string Function,
        int Time,
        (string Type, int Value)[] Values,
        Shot? Shot = null
    )
    {
        /// <summary>Further conditions, with their values.</summary>
        public (string Code, int Value)[] If { get; init; } = [];
    }

    static readonly Shot seeker = new("missile", From: Launchers, Speed: 1100, Rate: 2500, Follow: 900);

    static readonly Card[] cards =
    [
        new(
            1,
            "Ground lens",
            "Attack",
            0,
            "PS_LaserRatePowerUpPer",
            6,
            4,
            "card/ground-lens",
            "Guns +{0}%",
            "Guns hit {0}% harder."
        ),
        new(
            2,
            "Long fuse",
            "Attack",
            0,
            "PS_MissileRatePowerUpPer",
            8,
            5,
            "card/long-fuse",
            "Missiles +{0}%",
            "Missiles hit {0}% harder."
        ),
        new(
            3,
            "Echo",
            "Attack",
            0,
            "",
            0,
            0,
            "card/echo",
            "Every {0} hits: {1}% for a missile",
            "After every {0} hits it fires a missile&nbsp; {1} times out of a hundred."
        )
        {
            Answer = new("B_Event_MyAttackHit", 20, [20, 30, 40, 55, 75], 1000, "None", 0, [], seeker),
        },
        new(4, "Spare ribs", "Armor", 0, "PS_MaxHPUpPer", 6, 4, "card/spare-ribs", "Hull +{0}%", "Hull +{0}%"),
        new(5, "Warm glow", "Armor", 0, "PS_MaxShieldUpPer", 8, 5, "card/warm-glow", "Shield +{0}%", "Shield +{0}%"),
        new(
            6,
            "Tail wind",
            "Util",
            0,
            "PS_KillScoreUpPer",
            5,
            5,
            "card/tail-wind",
            "Score +{0}%",
            "Enemies that it brings down score {0}% more."
        ),
        new(
            7,
            "Home for supper",
            "Hero",
            1,
            "PS_PowerUpPer",
            12,
            6,
            "card/home-for-supper",
            "Firepower +{0}%",
            "Firepower +{0}%"
        ),
        new(
            8,
            "No second thought",
            "Hero",
            5,
            "PS_PowerUpPer",
            12,
            6,
            "card/no-second-thought",
            "Firepower +{0}%",
            "Firepower +{0}%"
        ),
        Answering(
            9,
            "Magpie",
            "Armor",
            "card/magpie",
            "{0} finds: {1}% for some shield",
            "After every {0} things that it picks up its shield fills by 12% and others fly to it from twice as far&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_FragmentGet",
                2,
                [40, 55, 70, 85, 100],
                1000,
                "ShieldRecovery",
                0,
                [("ShieldRecoveryPer", 12), ("SkillBuffDataID", Pull)]
            )
        ),
        Answering(
            10,
            "Good riddance",
            "Armor",
            "card/good-riddance",
            "{0} down: {1}% for a lamp that mends",
            "After every {0} enemies that it brings down&nbsp; a lamp mends all hulls by 4% in 8 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_TargetDeath", 5, [25, 35, 50, 70, 100], 8000, "SetupObject", 1000, SetsUp(RepairLamp))
        ),
        Answering(
            11,
            "Flinch",
            "Armor",
            "card/flinch",
            "{0} hits taken: {1}% to clear the air",
            "After every {0} hits that it takes&nbsp; a lamp before it wipes out shots for 2 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_TargetHit", 3, [25, 35, 50, 70, 100], 4000, "SetupObject", 1000, SetsUp(Duster))
        ),
        Answering(
            12,
            "Thick skull",
            "Util",
            "card/thick-skull",
            "Rammed: {1}% to be out of reach",
            "When it has rammed something nothing touches it for 2 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_Collision", 1, [30, 45, 60, 80, 100], 5000, "Invincible", 2000, [])
        ),
        Answering(
            13,
            "Static",
            "Attack",
            "card/static",
            "{0} shots: {1}% for lightning",
            "After every {0} shots lightning strikes two enemies&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_MyAttack",
                60,
                [25, 35, 50, 70, 100],
                3000,
                "VimraLightning",
                900,
                [("MaxVimraCount", 2), ("Area", 600), ("DotTime", 300)],
                Unarmed with
                {
                    Rate = 700,
                }
            )
        ),
        Answering(
            14,
            "Encore",
            "Attack",
            "card/encore",
            "After the special skill: {1}% for quick guns",
            "After its special skill its shots come 30% sooner for 6 seconds&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_SpecialSkillUse",
                1,
                [30, 45, 60, 80, 100],
                1000,
                "NormalSkillSpeedUp",
                6000,
                [("SkillBuffDataID", QuickGuns)]
            )
        ),
        Answering(
            15,
            "Regular post",
            "Attack",
            "card/regular-post",
            "Every 12 seconds: {1}% for missiles",
            "Every 12 seconds it fires three missiles&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_Time",
                11000,
                [30, 45, 60, 80, 100],
                1000,
                "MultiGuidedMissileStep",
                600,
                [("FireCount", 3), ("FireGroupCount", 1), ("FireGroupIntervalTime", 500)],
                seeker with
                {
                    Rate = 1500,
                }
            )
        ),
        Answering(
            16,
            "Last candle",
            "Armor",
            "card/last-candle",
            "Nearly down: {1}% for half a shield",
            "Once in a flight a hit on a nearly broken hull fills half its shield&nbsp; {1} times out of a hundred.",
            new("B_Event_TargetHit", 1, [20, 30, 45, 65, 100], 1000, "ShieldRecovery", 0, [("ShieldRecoveryPer", 50)])
            {
                If = [("B_MyHPCheckDown", 33), ("B_ActivateCount", 1)],
            }
        ),
        Answering(
            17,
            "Wrong address",
            "Armor",
            "card/wrong-address",
            "{0} hits taken: {1}% to be lost",
            "After every {0} hits that it takes missiles lose it for 5 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_TargetHit", 3, [25, 35, 50, 70, 100], 6000, "Jamming", 5000, [("IsFollowCancel", 1)])
        ),
        Answering(
            18,
            "All at once",
            "Attack",
            "card/all-at-once",
            "Every 15 seconds: {1}% for all guns",
            "Every 15 seconds all its guns fire at once for 2 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_Time", 14000, [25, 35, 50, 70, 100], 1000, "NormalTypeChange", 2000, [("FireType", 1)])
        ),
        Answering(
            19,
            "Smoked glass",
            "Armor",
            "card/smoked-glass",
            "{0} hits taken: {1}% against beams",
            "After every {0} hits that it takes it wipes out the beams around it. For 5 seconds beams hurt it 40% less&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_TargetHit",
                4,
                [25, 35, 50, 70, 100],
                6000,
                "LaserEraseArea",
                5000,
                [("Area", 160), ("SkillBuffDataID", Smoked)]
            )
        ),
        Answering(
            20,
            "Scarecrow",
            "Armor",
            "card/scarecrow",
            "Every 10 seconds: {1}% against missiles",
            "Every 10 seconds it wipes out the missiles around it&nbsp; {1} times out of a hundred.",
            new("B_Event_Time", 9000, [30, 45, 60, 80, 100], 1000, "MissileEraseArea", 0, [("Area", 260)])
        ),
        Answering(
            21,
            "Second entrance",
            "Util",
            "card/second-entrance",
            "After the special skill: {1}% for its change skill",
            "After its special skill it does once more what it does as it takes the lead&nbsp; {1} times out of a hundred.",
            new("B_Event_SpecialSkillUse", 1, [20, 30, 45, 65, 100], 1000, "TagSkillActivate", 0, [])
        ),
        Answering(
            22,
            "Curtain call",
            "Util",
            "card/curtain-call",
            "{0} down: {1}% for applause",
            "After every {0} enemies that it brings down kills score 30% more for 8 seconds and light gathers&nbsp; {1} times out of a hundred.",
            new(
                "B_Event_TargetDeath",
                8,
                [25, 35, 50, 70, 100],
                8000,
                "PowerUp",
                8000,
                [("SkillBuffDataID", Applause), ("SkillBuffDataID", Light)]
            )
        ),
        new(
            23,
            "Spare key",
            "Util",
            0,
            "PS_TagCoolTimeDownAdd",
            1000,
            500,
            "card/spare-key",
            "Changes {0} s sooner",
            "It is ready to take the lead again {0} seconds sooner."
        ),
        new(
            24,
            "Last will",
            "Armor",
            0,
            "PS_LastAllyRecoveryPer",
            4,
            2,
            "card/last-will",
            "Lost&nbsp; it mends others by {0}%",
            "When it is lost it mends all others by {0}% of hull and shield for each ship of its squad."
        ),
        new(
            25,
            "Forwarding address",
            "Util",
            0,
            "PS_LastAllySPUpPer",
            20,
            10,
            "card/forwarding-address",
            "Lost&nbsp; it leaves {0}% of a special skill",
            "When it is lost the special skill gains {0}% for each ship of its squad."
        ),
        Answering(
            26,
            "Plus one",
            "Util",
            "card/plus-one",
            "{0} down: {1}% for another ship",
            "After every {0} enemies that it brings down another ship helps for 10 seconds&nbsp; {1} times out of a hundred.",
            new("B_Event_TargetDeath", 20, [25, 35, 50, 70, 100], 20000, "CallAllyHelp", 10000, [])
        ),
    ];

    static Card Answering(
        int group,
        string name,
        string type,
        string picture,
        string brief,
        string text,
        Answer answer
    ) => new(group, name, type, 0, "", 0, 0, picture, brief, text) { Answer = answer };

    // By grade: the cost of the next one, and what the card is sold for.
    static readonly int[] cardCost = [2000, 8000, 30000, 100000, 0];
    static readonly int[] cardWorth = [10, 30, 100, 300, 1000];

    public static IEnumerable<ComputedTable> All() => [.. Leaders(), .. Cards(), BuffTexts()];

    static ComputedTable[] Leaders()
    {
        var rows = new ComputedTable(
            "LeaderBuffConditionData",
            "Id,Condition_Type1,Condition_Value1,Condition_Type2,Condition_Type3,SkillBuffID,Icon,WingManMultiple_is,StringID"
        );
        var texts = new ComputedTable("LeaderBuffConditionString", "id,Name_US,Title_US,Value_US");
        for (int group = 1; group <= ShipTables.Count; group++)
        {
            var it = ShipTables.Of(group).InLead;
            var (condition, which) =
                it.Class is { } only ? ("Class", (int)only)
                : it.Era is { } era ? ("Era", (int)era)
                : ("None", 0);
            // This chance is given for each ship of the squad. A revival counts them by itself.
            int counts = it.Code == "PS_LastSPUsePer" ? 1 : 0;
            foreach (int id in ShipTables.Grades.Select(grade => ShipTables.Id(group, grade)))
                rows.Row(id, condition, which, "NotUsed", "NotUsed", LeaderBuffs + id, it.Icon, counts, group);
            // Some screens look for the sentence under the one name, some under the other.
            texts.Row(group, it.Text, "In the lead", it.Text);
        }
        return [rows, texts];
    }

    static ComputedTable[] Cards()
    {
        var rows = new ComputedTable(
            "BoostCardData",
            "Id,BoostGroup,Grade,Card_Type,ShipGroupId,Cost,ChangePoint,SkillType1,SkillId1,Value1,Image,StringId"
        );
        var conditions = new ComputedTable(
            "BoostCardConditionData",
            "Id,CoolTimeMS,CallEventCode,CallEventType,CallEventValue,SkillId,ConditionCode1,ConditionValue1,"
                + "ConditionCode2,ConditionValue2,ConditionCode3,ConditionValue3"
        );
        var texts = new ComputedTable("BoostCardString", "id,Name_US,SkillText1_US,SkillText1Detail_US");
        foreach (var card in cards)
        {
            texts.Row(card.Group, card.Name, card.Short, card.Long);
            for (int grade = 1; grade <= cardCost.Length; grade++)
            {
                int id = card.Group * 10 + grade;
                bool isPassive = card.Code.Length > 0;
                rows.Row(
                    id,
                    card.Group,
                    grade,
                    card.Type,
                    card.Ship,
                    cardCost[grade - 1],
                    cardWorth[grade - 1],
                    isPassive ? "Passive" : "Active",
                    isPassive ? CardBuffs + card.Group : id,
                    card.Value + card.Step * (grade - 1),
                    card.Picture,
                    card.Group
                );
                if (card.Answer is { } answer)
                {
                    object[] more = [.. answer.If.SelectMany(it => new object[] { it.Code, it.Value })];
                    conditions.Row([
                        id,
                        answer.Rest,
                        answer.Event,
                        0,
                        answer.Count,
                        CardSkills + card.Group,
                        "B_Rate",
                        answer.Chances[grade - 1] * 10000,
                        .. more,
                    ]);
                }
            }
        }
        return [rows, conditions, texts];
    }

    /// <summary>Adds the skills with which cards answer events.</summary>
    public static void AddTo(ComputedTable skills, ComputedTable functions)
    {
        foreach (var card in cards)
            if (card.Answer is { } it)
            {
                int id = CardSkills + card.Group;
                bool isShot = it.Function == "None";
                (it.Shot ?? Unarmed).AddTo(
                    skills,
                    id,
                    $"Boost card: {card.Name}",
                    isShot ? 0 : id,
                    1,
                    more: HeardOnEnemies(it.Function)
                );
                if (!isShot)
                    AddFunction(functions, id, it.Function, it.Time, it.Values);
            }
    }

    static ComputedTable BuffTexts()
    {
        var texts = new ComputedTable("SkillBuffString", "id,Name_US,Value_US");
        string[] names =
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
        for (int i = 0; i < names.Length; i++)
            texts.Row(i + 1, names[i], names[i]);
        return texts;
    }
}
