/*
 * Checks when a boost card may be fitted to the lead, and when a fitted card works. Works fits a
 * card to a ship with a single weapon and tells whether the card stayed in the list. Card empties
 * that list and fits one card, and Add puts further ones beside it; both store a condition row in
 * the shared tables before the card is added. The tests then report events by hand or step the
 * clock, and read how often each card was used.
 */
using CODE_CON = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_CON;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game.Tests;

/// <summary>Boost cards in a fight: the ships on which they work, and the events that they count.</summary>
public sealed class FittedCardTests : BattleRig
{
    public FittedCardTests()
    {
        Open();
        Battle.is_play = true;
        Battle.mgrIntro.is_intro = false;
        HoldScript();
    }

    [Fact]
    public void Boost_cards_count_their_events()
    {
        const int Missiles = 2,
            Others = 1;
        var cards = Card(CODE_EVENT.B_Event_MyAttackHit, 3, static it => it.CallEventType = Missiles);
        for (int i = 0; i < 2; i++)
        {
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, Missiles);
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, Others);
        }
        // Four events have come, but only two of the type that the card asks for, so it still
        // waits. The third missile makes it work once.
        Assert.Equal(0, cards.listData[0].m_UseCnt);
        cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, Missiles);
        Assert.Equal(1, cards.listData[0].m_UseCnt);
    }

    [Fact]
    public void A_shot_of_one_card_counts_for_the_others()
    {
        var cards = Card(CODE_EVENT.B_Event_MyAttackHit, 1);
        Add(998, CODE_EVENT.B_Event_MyAttack, 1);
        Add(997, CODE_EVENT.B_Event_MyAttack, 1);
        cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 1);
        // Only one hit is reported, yet the two cards that wait for attacks must have worked as
        // well, so the shot that a card fires is itself an event. The upper bound catches cards
        // that set each other off without end.
        Assert.All(cards.listData, static it => Assert.InRange(it.m_UseCnt, 1, 4));
    }

    [Theory]
    [InlineData("tail", true)]
    [InlineData("missile", false)]
    [InlineData("beam", false)]
    public void A_card_for_missiles_needs_shots_with_a_tail(string weapon, bool works) =>
        Assert.Equal(works, Works(new() { IsMissile = true }, weapon));

    [Theory]
    [InlineData("tail", false)]
    [InlineData("missile", true)]
    [InlineData("beam", false)]
    public void A_card_for_torpedoes_needs_heavy_missiles(string weapon, bool works) =>
        Assert.Equal(works, Works(new() { IsTorpedo = true }, weapon));

    [Theory]
    [InlineData(100, true)]
    [InlineData(0, false)]
    public void A_card_for_shields_needs_a_shield(int shield, bool works) =>
        Assert.Equal(works, Works(new() { IsShield = true }, shield: shield));

    [Fact]
    public void Other_cards_work_on_every_ship() => Assert.True(Works(new()));

    /// <summary>Whether a boost card works on a ship with only this weapon and this shield.</summary>
    static bool Works(BOOSTCARD_SKILL_DATA card, string weapon = "beam", int shield = 0)
    {
        const int Weapon = 990001;
        PLAY_DATA.ins.dataSkill.dic[Weapon] = new() { id = Weapon, model = weapon };
        var row = Lead.data_ship;
        // The other two weapon slots are emptied, or a weapon of the ship's own could satisfy the
        // card.
        row.normal_skill = 0;
        row.skill1 = 0;
        row.skill2 = Weapon;
        row.StandardShieldmax = shield;
        PLAY_DATA.ins.dataBoostCardCondition.dic[FirstCard] = new() { Id = FirstCard };
        card.skillId = FirstCard;
        // The answer is read from the length of this list, so a card left in it would make every
        // result true.
        Lead.boost!.listData.Clear();
        Lead.AddBoostcard(card, 1);
        return Lead.boost.listData.Count > 0;
    }

    const int FirstCard = 999;

    [Fact]
    public void Boost_cards_work_by_the_clock_and_as_often_as_they_may()
    {
        const int Milliseconds = 500;
        // For this event the count is a time. The condition allows one use, so the card must not
        // work again when the time comes round once more.
        var cards = Card(
            CODE_EVENT.B_Event_Time,
            Milliseconds,
            it => (it.ConditionCodes, it.ConditionValues) = ([CODE_CON.B_ActivateCount], [1])
        );
        Step(20);
        Assert.Equal(0, cards.listData[0].m_UseCnt);
        Step(180);
        Assert.Equal(1, cards.listData[0].m_UseCnt);
    }

    /// <summary>Gives the lead a boost card, and no other.</summary>
    /// <param name="count">The number of events after which the card works.</param>
    /// <param name="more">Changes the rest of the card's row.</param>
    static PlayerBoostCard Card(CODE_EVENT on, int count, Action<BOOSTCARD_CONDITION_DATA>? more = null)
    {
        Lead.boost!.listData.Clear();
        Add(FirstCard, on, count, more);
        return Lead.boost;
    }

    static void Add(int id, CODE_EVENT on, int count, Action<BOOSTCARD_CONDITION_DATA>? more = null)
    {
        // The card fires a skill that the lead has already, so no further skill row is needed.
        var row = new BOOSTCARD_CONDITION_DATA
        {
            Id = id,
            CallEventCode = on,
            CallEventValue = count,
            SkillId = Lead.data_ship.skill1,
        };
        // The changes are made before the row is stored and the card is added, so both see the
        // finished row.
        more?.Invoke(row);
        PLAY_DATA.ins.dataBoostCardCondition.dic[row.Id] = row;
        Lead.AddBoostcard(new BOOSTCARD_SKILL_DATA { skillId = row.Id }, 1);
    }
}
