/*
 * Defines the boost cards and turns them into rows for the game's tables. Each entry of the list
 * either names a buff that raises a figure or holds an answer to an event, and that choice decides
 * which rows it gets. Tables writes the card, condition and text rows, Buffs yields the buffs of
 * the first sort, and AddTo writes the skills and functions of the second. These outputs meet only
 * through numbers worked out from a card's place in the list, so the same arithmetic has to hold
 * in all three. They share no state but read-only fields, and can be called in any order.
 */
using Vimra.Game;
using static Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST;
using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;
using static Vimra.Packer.BuffTables;
using static Vimra.Packer.SetupObjectTables;
using static Vimra.Packer.ShipSkillTables;
using Value = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Packer;

/// <summary>A boost card. It raises a figure, or answers an event.</summary>
/// <param name="Short">The text on the card.</param>
/// <param name="Long">The text that explains the card.</param>
/// <param name="Ship">The only ship that can take the card; empty for all.</param>
/// <param name="Raises">The buff that raises a figure; none for a card that answers an event.</param>
/// <param name="Start">The value at the first grade.</param>
/// <param name="Step">What each further grade adds to it.</param>
sealed record Card(
    string Name,
    BoostCardType Type,
    string Short,
    string Long,
    string Ship = "",
    BUFF_CODE Raises = BUFF_CODE.None,
    int Start = 0,
    int Step = 0,
    Answer? Answer = null
);

/// <summary>The event that a card answers, and the skill that it then uses: a shot, or a function.</summary>
/// <param name="Chances">By grade, in percents.</param>
/// <param name="Rest">The least milliseconds between two answers.</param>
/// <param name="Count">How often the event has to happen; milliseconds for "B_Event_Time".</param>
/// <param name="Time">Milliseconds for which the function acts.</param>
/// <param name="If">Further conditions, with their values.</param>
sealed record Answer(
    CODE_EVENT Event,
    int[] Chances,
    int Rest,
    int Count = 1,
    FUNCTION Function = FUNCTION.None,
    int Time = 0,
    (Value Type, int Amount)[]? Values = null,
    Shot? Shot = null,
    (CODE_CON Code, int Value)[]? If = null
);

/// <summary>
/// Keeps the list of cards, their prices and the number ranges together, because every id here is
/// computed and none is stored. A card must set exactly one of Raises and Answer: with neither, its
/// row would point to a condition that is never written; with both, it would count as passive and
/// nothing in its row would lead to the condition. For the ninth card, group 9, grade 3 has the id
/// 93 and its skill is 9109; for the first card the buff is 4001.
/// </summary>
static class BoostCards
{
    /// <summary>
    /// Has to stand above the list of cards, since static fields are set in the order of the text:
    /// below it, the cards would be built while this is still unset. "Echo" fires it as it is,
    /// while "Regular post" takes a copy with a rate of 1500, which leaves the 2500 here untouched.
    /// A change to any other value reaches both cards.
    /// </summary>
    static readonly Shot seeker = new("missile", From: Launchers, Speed: 1100, Rate: 2500, Follow: 900);

    /// <summary>
    /// All cards. New ones join at the end: the place of a card is its group, from 1, which accounts remember. Its picture has
    /// its name, as in content/sprites/kit/card/ground-lens.
    /// </summary>
    static readonly Card[] All =
    [
        new(
            "Ground lens",
            BoostCardType.Attack,
            "Guns +{0}%",
            "Guns hit {0}% harder.",
            Raises: BUFF_CODE.PS_LaserRatePowerUpPer,
            Start: 6,
            Step: 4
        ),
        new(
            "Long fuse",
            BoostCardType.Attack,
            "Missiles +{0}%",
            "Missiles hit {0}% harder.",
            Raises: BUFF_CODE.PS_MissileRatePowerUpPer,
            Start: 8,
            Step: 5
        ),
        new(
            "Echo",
            BoostCardType.Attack,
            "Every {0} hits: {1}% for a missile",
            "After every {0} hits it fires a missile, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_MyAttackHit,
                Count: 20,
                Chances: [20, 30, 40, 55, 75],
                Rest: 1000,
                Shot: seeker
            )
        ),
        new(
            "Spare ribs",
            BoostCardType.Armor,
            "Hull +{0}%",
            "Hull +{0}%",
            Raises: BUFF_CODE.PS_MaxHPUpPer,
            Start: 6,
            Step: 4
        ),
        new(
            "Warm glow",
            BoostCardType.Armor,
            "Shield +{0}%",
            "Shield +{0}%",
            Raises: BUFF_CODE.PS_MaxShieldUpPer,
            Start: 8,
            Step: 5
        ),
        new(
            "Tail wind",
            BoostCardType.Util,
            "Score +{0}%",
            "Enemies that it brings down score {0}% more.",
            Raises: BUFF_CODE.PS_KillScoreUpPer,
            Start: 5,
            Step: 5
        ),
        new(
            "Home for supper",
            BoostCardType.Hero,
            "Firepower +{0}%",
            "Firepower +{0}%",
            Ship: nameof(Tern),
            Raises: BUFF_CODE.PS_PowerUpPer,
            Start: 12,
            Step: 6
        ),
        new(
            "No second thought",
            BoostCardType.Hero,
            "Firepower +{0}%",
            "Firepower +{0}%",
            Ship: nameof(Adze),
            Raises: BUFF_CODE.PS_PowerUpPer,
            Start: 12,
            Step: 6
        ),
        new(
            "Magpie",
            BoostCardType.Armor,
            "{0} finds: {1}% for some shield",
            "After every {0} things that it picks up its shield fills by 12% and others fly to it from twice as far, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_FragmentGet,
                Count: 2,
                Chances: [40, 55, 70, 85, 100],
                Rest: 1000,
                Function: FUNCTION.ShieldRecovery,
                Values: [(Value.ShieldRecoveryPer, 12), (Value.SkillBuffDataID, Pull)]
            )
        ),
        new(
            "Good riddance",
            BoostCardType.Armor,
            "{0} down: {1}% for a lamp that mends",
            "After every {0} enemies that it brings down, a lamp mends all hulls by 4% in 8 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetDeath,
                Count: 5,
                Chances: [25, 35, 50, 70, 100],
                Rest: 8000,
                Function: FUNCTION.SetupObject,
                Time: 1000,
                Values: SetsUp(RepairLamp)
            )
        ),
        new(
            "Flinch",
            BoostCardType.Armor,
            "{0} hits taken: {1}% to clear the air",
            "After every {0} hits that it takes, a lamp before it wipes out shots for 2 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetHit,
                Count: 3,
                Chances: [25, 35, 50, 70, 100],
                Rest: 4000,
                Function: FUNCTION.SetupObject,
                Time: 1000,
                Values: SetsUp(Duster)
            )
        ),
        new(
            "Thick skull",
            BoostCardType.Util,
            "Rammed: {1}% to be out of reach",
            "When it has rammed something nothing touches it for 2 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_Collision,
                Chances: [30, 45, 60, 80, 100],
                Rest: 5000,
                Function: FUNCTION.Invincible,
                Time: 2000
            )
        ),
        new(
            "Static",
            BoostCardType.Attack,
            "{0} shots: {1}% for lightning",
            "After every {0} shots lightning strikes two enemies, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_MyAttack,
                Count: 60,
                Chances: [25, 35, 50, 70, 100],
                Rest: 3000,
                Function: FUNCTION.VimraLightning,
                Time: 900,
                Values: [(Value.MaxVimraCount, 2), (Value.Area, 600), (Value.DotTime, 300)],
                Shot: Unarmed with
                {
                    Rate = 700,
                }
            )
        ),
        new(
            "Encore",
            BoostCardType.Attack,
            "After the special skill: {1}% for quick guns",
            "After its special skill its shots come 30% sooner for 6 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_SpecialSkillUse,
                Chances: [30, 45, 60, 80, 100],
                Rest: 1000,
                Function: FUNCTION.NormalSkillSpeedUp,
                Time: 6000,
                Values: [(Value.SkillBuffDataID, QuickGuns)]
            )
        ),
        new(
            "Regular post",
            BoostCardType.Attack,
            "Every 12 seconds: {1}% for missiles",
            "Every 12 seconds it fires three missiles, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_Time,
                Count: 11000,
                Chances: [30, 45, 60, 80, 100],
                Rest: 1000,
                Function: FUNCTION.MultiGuidedMissileStep,
                Time: 600,
                Values: [(Value.FireCount, 3), (Value.FireGroupCount, 1), (Value.FireGroupIntervalTime, 500)],
                Shot: seeker with
                {
                    Rate = 1500,
                }
            )
        ),
        new(
            "Last candle",
            BoostCardType.Armor,
            "Nearly down: {1}% for half a shield",
            "Once in a flight a hit on a nearly broken hull fills half its shield, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetHit,
                Chances: [20, 30, 45, 65, 100],
                Rest: 1000,
                Function: FUNCTION.ShieldRecovery,
                Values: [(Value.ShieldRecoveryPer, 50)],
                If: [(CODE_CON.B_MyHPCheckDown, 33), (CODE_CON.B_ActivateCount, 1)]
            )
        ),
        new(
            "Wrong address",
            BoostCardType.Armor,
            "{0} hits taken: {1}% to be lost",
            "After every {0} hits that it takes missiles lose it for 5 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetHit,
                Count: 3,
                Chances: [25, 35, 50, 70, 100],
                Rest: 6000,
                Function: FUNCTION.Jamming,
                Time: 5000,
                Values: [(Value.IsFollowCancel, 1)]
            )
        ),
        new(
            "All at once",
            BoostCardType.Attack,
            "Every 15 seconds: {1}% for all guns",
            "Every 15 seconds all its guns fire at once for 2 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_Time,
                Count: 14000,
                Chances: [25, 35, 50, 70, 100],
                Rest: 1000,
                Function: FUNCTION.NormalTypeChange,
                Time: 2000,
                Values: [(Value.FireType, AllGuns)]
            )
        ),
        new(
            "Smoked glass",
            BoostCardType.Armor,
            "{0} hits taken: {1}% against beams",
            "After every {0} hits that it takes it wipes out the beams around it. For 5 seconds beams hurt it 40% less, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetHit,
                Count: 4,
                Chances: [25, 35, 50, 70, 100],
                Rest: 6000,
                Function: FUNCTION.LaserEraseArea,
                Time: 5000,
                Values: [(Value.Area, 160), (Value.SkillBuffDataID, Smoked)]
            )
        ),
        new(
            "Scarecrow",
            BoostCardType.Armor,
            "Every 10 seconds: {1}% against missiles",
            "Every 10 seconds it wipes out the missiles around it, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_Time,
                Count: 9000,
                Chances: [30, 45, 60, 80, 100],
                Rest: 1000,
                Function: FUNCTION.MissileEraseArea,
                Values: [(Value.Area, 260)]
            )
        ),
        new(
            "Second entrance",
            BoostCardType.Util,
            "After the special skill: {1}% for its change skill",
            "After its special skill it does once more what it does as it takes the lead, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_SpecialSkillUse,
                Chances: [20, 30, 45, 65, 100],
                Rest: 1000,
                Function: FUNCTION.TagSkillActivate
            )
        ),
        new(
            "Curtain call",
            BoostCardType.Util,
            "{0} down: {1}% for applause",
            "After every {0} enemies that it brings down kills score 30% more for 8 seconds and light gathers, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetDeath,
                Count: 8,
                Chances: [25, 35, 50, 70, 100],
                Rest: 8000,
                Function: FUNCTION.PowerUp,
                Time: 8000,
                Values: [(Value.SkillBuffDataID, Applause), (Value.SkillBuffDataID, Light)]
            )
        ),
        new(
            "Spare key",
            BoostCardType.Util,
            "Changes {0} s sooner",
            "It is ready to take the lead again {0} seconds sooner.",
            Raises: BUFF_CODE.PS_TagCoolTimeDownAdd,
            Start: 1000,
            Step: 500
        ),
        new(
            "Last will",
            BoostCardType.Armor,
            "Lost, it mends others by {0}%",
            "When it is lost it mends all others by {0}% of hull and shield for each ship of its squad.",
            Raises: BUFF_CODE.PS_LastAllyRecoveryPer,
            Start: 4,
            Step: 2
        ),
        new(
            "Forwarding address",
            BoostCardType.Util,
            "Lost, it leaves {0}% of a special skill",
            "When it is lost the special skill gains {0}% for each ship of its squad.",
            Raises: BUFF_CODE.PS_LastAllySPUpPer,
            Start: 20,
            Step: 10
        ),
        new(
            "Plus one",
            BoostCardType.Util,
            "{0} down: {1}% for another ship",
            "After every {0} enemies that it brings down another ship helps for 10 seconds, {1} times out of a hundred.",
            Answer: new(
                CODE_EVENT.B_Event_TargetDeath,
                Count: 20,
                Chances: [25, 35, 50, 70, 100],
                Rest: 20000,
                Function: FUNCTION.CallAllyHelp,
                Time: 10000
            )
        ),
    ];

    // By grade: the credits for the next one, and the points that the card is sold for.
    static readonly (int Cost, int Worth)[] grades =
    [
        (Cost: 2000, Worth: 10),
        (8000, 30),
        (30000, 100),
        (100000, 300),
        (0, 1000),
    ];

    // Where the ids of the cards' buffs and skills begin.
    const int BuffIds = 4000,
        Skills = 9100;

    /// <summary>
    /// The buffs behind the cards that raise a figure, built anew each time they are enumerated.
    /// Index runs before the filter, so a card keeps the number of its place in the whole list and
    /// answering cards leave gaps: the first two cards give 4001 and 4002, the third answers an
    /// event, and the fourth gives 4004. Filtering first would close the gaps, and the ids would no
    /// longer match those that AddCard writes.
    /// </summary>
    public static IEnumerable<Buff> Buffs =>
        All.Index()
            .Where(static it => it.Item.Raises != BUFF_CODE.None)
            .Select(static it => new Buff(BuffIds + it.Index + 1, it.Item.Raises));

    /// <summary>
    /// Builds the three tables in one walk over the list: one text row for each card, one card row
    /// for each of its grades, and as many condition rows again if it answers an event. The skills
    /// and buffs that these rows name are not among them; they come from AddTo and Buffs, so the
    /// rows are only complete together with those.
    /// </summary>
    public static ComputedTable[] Tables()
    {
        // The three tables refer to one another by number. StringId in a card row is the id of a
        // text row, and SkillId1 of an active card is the Id of a condition row. A change to how
        // one of these numbers is made has to be made on the other side too.
        var rows = new ComputedTable("BoostCardData");
        var conditions = new ComputedTable(
            "BoostCardConditionData",
            "Id,CoolTimeMS,CallEventCode,CallEventType,CallEventValue,SkillId,ConditionCode1,ConditionValue1,"
                + "ConditionCode2,ConditionValue2,ConditionCode3,ConditionValue3"
        );
        // Keyed by group and not by grade, so all grades of a card share one row and its texts
        // can't name a figure that changes with the grade; they hold places such as {0} for it
        // instead. The values of a row are given by position and must keep the order of these
        // columns.
        var texts = new ComputedTable("BoostCardString", "id,Name_US,SkillText1_US,SkillText1Detail_US");
        foreach (var (i, card) in All.Index())
        {
            // Groups count from 1 while the list counts from 0. Buffs and AddTo add the same 1 on
            // their own, so all three must change together.
            int group = i + 1;
            texts.Row(group, card.Name, card.Short, card.Long);
            for (int grade = 1; grade <= grades.Length; grade++)
            {
                // Both calls get the same group and grade and so arrive at the same id, which is
                // what ties an active card to its condition. The number of grades comes from the
                // price list: a sixth price would also need a sixth chance in every answer, or
                // reading the chances would run past their end.
                AddCard(rows, card, group, grade);
                if (card.Answer is { } answer)
                    AddCondition(conditions, answer, group, grade);
            }
        }
        return [rows, conditions, texts];
    }

    /// <summary>The id of a card at one of its grades, and of the condition on which it acts.</summary>
    static int Id(int group, int grade) => group * 10 + grade;

    /// <summary>
    /// Writes one grade of a card. Grades count from 1 and the price list from 0, hence the grade
    /// less one. The value grows in even steps from the first grade: "Ground lens" starts at 6 and
    /// gains 4 each time, so grade 5 gives 6 + 4 * 4 = 22. Cards that answer an event leave Start
    /// and Step at 0 and get 0 here; their grades differ in the chance that AddCondition writes.
    /// The picture follows from the name, "Ground lens" becoming card/ground-lens, so renaming a
    /// card means renaming its picture.
    /// </summary>
    static void AddCard(ComputedTable rows, Card card, int group, int grade)
    {
        // Decides what SkillId1 means. For a passive card it is the id of a buff, the same for all
        // grades, as the strength is in Value1. For an active one it is the id of this grade's own
        // condition, and only that row leads on to the skill.
        bool isPassive = card.Raises != BUFF_CODE.None;
        rows.Row(
            ("Id", Id(group, grade)),
            ("BoostGroup", group),
            ("Grade", grade),
            ("Card_Type", card.Type),
            ("ShipGroupId", ShipTables.GroupOf(card.Ship)),
            ("Cost", grades[grade - 1].Cost),
            ("ChangePoint", grades[grade - 1].Worth),
            ("SkillType1", isPassive ? "Passive" : "Active"),
            ("SkillId1", isPassive ? BuffIds + group : Id(group, grade)),
            ("Value1", card.Start + card.Step * (grade - 1)),
            ("Image", $"card/{card.Name.ToLowerInvariant().Replace(' ', '-')}"),
            ("StringId", group)
        );
    }

    /// <summary>
    /// Writes when one grade of an answering card acts. The chance always comes first and the
    /// card's own conditions follow. With three pairs of condition columns in the table, an answer
    /// can have two further conditions at most. A chance of 20 percent becomes 200000, and 100
    /// percent becomes 1000000.
    /// </summary>
    static void AddCondition(ComputedTable conditions, Answer answer, int group, int grade)
    {
        // Chances are written in millionths.
        (CODE_CON Code, int Value)[] all = [(CODE_CON.B_Rate, answer.Chances[grade - 1] * 10000), .. answer.If ?? []];
        // The row is as long as its conditions need: "Echo" has only its chance and fills 8 of the
        // 12 columns, "Last candle" adds two conditions and fills all 12. For cards that act by
        // time, Count and Rest add up to the seconds in their text: 11000 + 1000 for "Every 12
        // seconds". Changing one of them calls for a look at the other and at the text.
        conditions.ShortRow([
            ("Id", Id(group, grade)),
            ("CoolTimeMS", answer.Rest),
            ("CallEventCode", answer.Event),
            ("CallEventType", 0),
            ("CallEventValue", answer.Count),
            ("SkillId", Skills + group),
            .. all.SelectMany(
                (it, i) =>
                    new (string, object)[] { ($"ConditionCode{i + 1}", it.Code), ($"ConditionValue{i + 1}", it.Value) }
            ),
        ]);
    }

    /// <summary>Adds the skills with which cards answer events.</summary>
    public static void AddTo(ComputedTable skills, ComputedTable functions)
    {
        // Goes by card and not by grade: all grades of a card use one skill, and only their
        // chances differ. Cards that raise a figure are passed over, but still take up their
        // number.
        foreach (var (i, card) in All.Index())
            if (card.Answer is { } it)
            {
                // Must equal the SkillId that AddCondition writes, which is the same base plus the
                // group.
                int id = Skills + i + 1;
                // An answer without a function is a plain shot, as with "Echo": its skill gets 0
                // for a function and no function row. An answer with a function may bring a shot
                // as well, as "Static" does, and that shot then carries the function's id. If it
                // brings none, Unarmed takes its place, so there is a skill row in every case.
                bool isShot = it.Function == FUNCTION.None;
                (it.Shot ?? Unarmed).AddTo(
                    skills,
                    id,
                    $"Boost card: {card.Name}",
                    function: isShot ? 0 : id,
                    more: HeardOnEnemies(it.Function)
                );
                // The function takes the id of its skill, which is how the skill written above
                // finds it. Values stay a list of pairs because a type may occur twice: "Curtain
                // call" hands over two buffs under SkillBuffDataID, and a dictionary would not
                // hold both. Answers without values, such as "Thick skull", pass an empty list.
                if (!isShot)
                    AddFunction(functions, id, it.Function, it.Time, it.Values ?? []);
            }
    }
}
