namespace Vimra.Packer;

/// <summary>Something good or bad that happens to ships. Its values count as its code wants: mostly percents.</summary>
/// <param name="Time">Milliseconds; 0 for what a ship always has.</param>
/// <param name="ApplyTo">0 the ship itself, 1 those that it hits, 3 the whole fleet, 4 the ship and its wingmen.</param>
/// <param name="Type">0 good, 1 good and working in steps, 2 bad, 3 bad in steps.</param>
/// <param name="Text">Its row in the texts of buffs; 0 for none.</param>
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
);

/// <summary>The buffs that don't belong to a single ship, and what leaders and boost cards make of them.</summary>
static class BuffTables
{
    const int Fleet = 3,
        InSteps = 1;

    // What boost cards and leaders raise: code, picture on the skill, and what players read.
    const int LeaderBuffs = 3000,
        CardBuffs = 4000;

    public static IEnumerable<Buff> Rows =>
        [
            new(2001, "NormalPowerUpPer", 30, 0, 6000, 13, 1, Effect: 310),
            new(2002, "NormalDelayUpPer", 30, 30, 6000, 14, 2, Effect: 311),
            new(9001, "PS_PowerUpPer", 3, 0, 0, 13, 0, Fleet),
            new(9002, "PS_MaxHPUpPer", 3, 0, 0, 11, 0, Fleet),
            new(9003, "PS_MaxShieldUpPer", 3, 0, 0, 12, 0, Fleet),
            // Thousandths of a percent, every half second.
            new(9011, "HPRepairPer", 4000, 500, 1800, 11, 3, 0, InSteps),
            new(9012, "SPGainPer", 4000, 500, 1800, 16, 4, 0, InSteps),
            .. leaders.Select((it, i) => new Buff(LeaderBuffs + i + 1, it.Code, it.Value, 0, 0, 0, 0)),
            .. cards
                .Where(it => it.Code.Length > 0)
                .Select(it => new Buff(CardBuffs + it.Group, it.Code, 0, 0, 0, 0, 0)),
        ];

    // By ship group: which ships of the squad gain, what, and how much. Only ships of the leader's kind gain much.
    static readonly (string Condition, int Which, string Code, int Value, int Icon, string Text)[] leaders =
    [
        ("Class", 2, "PS_PowerUpPer", 12, 5, "Interceptors: firepower +{0}%"),
        ("Class", 3, "PS_MissileRatePowerUpPer", 15, 2, "Bombers: missiles hit {0}% harder"),
        ("None", 0, "PS_MaxShieldUpPer", 8, 7, "All: shield +{0}%"),
        ("None", 0, "PS_MaxHPUpPer", 8, 6, "All: hull +{0}%"),
        ("Class", 2, "PS_LaserRatePowerUpPer", 14, 1, "Interceptors: guns hit {0}% harder"),
        ("Class", 3, "PS_PowerUpPer", 12, 5, "Bombers: firepower +{0}%"),
        ("None", 0, "PS_PowerUpPer", 6, 5, "All: firepower +{0}%"),
        ("None", 0, "PS_MaxHPUpPer", 8, 6, "All: hull +{0}%"),
        ("Era", 2, "PS_LaserRatePowerUpPer", 15, 1, "Afterglow: guns hit {0}% harder"),
        ("Class", 3, "PS_MissileRatePowerUpPer", 20, 2, "Bombers: missiles hit {0}% harder"),
        ("Era", 2, "PS_MaxShieldUpPer", 15, 7, "Afterglow: shield +{0}%"),
        ("None", 0, "PS_PowerUpPer", 10, 5, "All: firepower +{0}%"),
        ("Class", 2, "PS_PowerUpPer", 18, 5, "Interceptors: firepower +{0}%"),
        ("Era", 2, "PS_MaxHPUpPer", 15, 6, "Afterglow: hull +{0}%"),
        ("Era", 2, "PS_PowerUpPer", 12, 5, "Afterglow: firepower +{0}%"),
        ("None", 0, "PS_MaxHPUpPer", 14, 6, "All: hull +{0}%"),
    ];

    /// <summary>A boost card: what it raises at its first grade, and how much more with each further one.</summary>
    /// <param name="Type">What it is good for: <c>BoostCardType</c>.</param>
    /// <param name="Ship">The only ship group that can take it; 0 for all.</param>
    /// <param name="Code">None for a card that does something now and then.</param>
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
    );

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
        ),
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
    ];

    // By grade: what the next one costs, and what the card is sold for.
    static readonly int[] cardCost = [2000, 8000, 30000, 100000, 0];
    static readonly int[] cardWorth = [10, 30, 100, 300, 1000];

    // The missile of the card "Echo", and its chance at each grade in percent.
    public const int EchoShot = 9101;
    static readonly int[] echoChance = [20, 30, 40, 55, 75];

    public static IEnumerable<ComputedTable> All() => [.. Leaders(), .. Cards(), BuffTexts()];

    static ComputedTable[] Leaders()
    {
        var rows = new ComputedTable(
            "LeaderBuffConditionData",
            "Id,Condition_Type1,Condition_Value1,Condition_Type2,Condition_Type3,SkillBuffID,Icon,WingManMultiple_is,StringID"
        );
        var texts = new ComputedTable("LeaderBuffConditionString", "id,Name_US,Title_US,Value_US");
        for (int i = 0; i < leaders.Length; i++)
        {
            var it = leaders[i];
            rows.Row(i + 1, it.Condition, it.Which, "NotUsed", "NotUsed", LeaderBuffs + i + 1, it.Icon, 0, i + 1);
            // Some screens look for the sentence under the one name, some under the other.
            texts.Row(i + 1, it.Text, "In the lead", it.Text);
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
            "Id,CoolTimeMS,CallEventCode,CallEventType,CallEventValue,ConditionCode1,ConditionValue1,SkillId"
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
                if (!isPassive)
                    conditions.Row(
                        id,
                        1000,
                        "B_Event_MyAttackHit",
                        0,
                        20,
                        "B_Rate",
                        echoChance[grade - 1] * 10000,
                        EchoShot
                    );
            }
        }
        return [rows, conditions, texts];
    }

    static ComputedTable BuffTexts()
    {
        var texts = new ComputedTable("SkillBuffString", "id,Name_US,Value_US");
        string[] names = ["Firepower", "Quick guns", "Repair", "Light"];
        for (int i = 0; i < names.Length; i++)
            texts.Row(i + 1, names[i], names[i]);
        return texts;
    }
}
