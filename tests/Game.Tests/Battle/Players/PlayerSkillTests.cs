/*
 * Checks the passive effects, the special gauge, the boost cards and the buffs on range of the
 * player's ships. The tests of passive effects work on tables of their own and only call a static
 * method, while the others use the lead and the gauge of the battle that the constructor opens.
 * For boost cards, Works tells whether a card can be fitted, and Card and Add fit cards whose use
 * counts are then read. Rows for made-up skills and cards go into the shared tables under ids that
 * the tests choose.
 */
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using CODE_CON = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_CON;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game.Tests;

/// <summary>Passive effects, the special gauge and boost cards of ships.</summary>
public sealed class PlayerSkillTests : BattleRig
{
    public PlayerSkillTests()
    {
        Open();
        Battle.is_play = true;
        Battle.mgrIntro.is_intro = false;
        HoldScript();
    }

    /// <summary>Leads have the places 0 to 2, the companion has 3, and then come two wingmen of each lead.</summary>
    /// <param name="from">The place of the ship that gives the effect.</param>
    [Theory]
    [InlineData(1, ToItself, new[] { 1 })]
    [InlineData(1, BUFF_DATA_LIST.ApplyToSquad, new[] { 1, 6, 7 })]
    [InlineData(9, BUFF_DATA_LIST.ApplyToSquad, new[] { 2, 8, 9 })]
    [InlineData(0, BUFF_DATA_LIST.ApplyToFleet, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9 })]
    [InlineData(3, BUFF_DATA_LIST.ApplyToFleet, new int[0])]
    public void Passive_effects_reach_the_ships_that_they_are_for(int from, int applyTo, int[] reached)
    {
        // The wingmen of a lead are at 4 plus twice its place and the one after, so lead 1 has 6
        // and 7, and ship 9 belongs to lead 2. An effect for the squad reaches the lead and both
        // wingmen, whichever of them gives it. The companion receives effects for the fleet, but
        // its own reach nobody.
        var table = EmptyPassives();
        PlayerSkillLevel.SetPassiveBuff(hullAndMore, table, value: 5, from, pos: 0, applyTo, count: 1);
        Assert.Equal(reached, Enumerable.Range(0, table.Count).Where(it => table[it].Count > 0));
    }

    const int ToItself = 0;

    /// <summary>An effect has two values. One of them grows with each gift, and the other one is that of its row.</summary>
    /// <param name="pos">The value that grows.</param>
    [Theory]
    [InlineData(0, new[] { 20, 7 })]
    [InlineData(1, new[] { 6, 20 })]
    public void Passive_effects_that_come_twice_add_up(int pos, int[] figures)
    {
        var table = EmptyPassives();
        // Each gift adds the value times its count, 5 * 2, so two gifts make 20 at the chosen
        // place. The other places behave differently: the first value of the row comes to 6, twice
        // its 3, while the second one stays at 7.
        for (int gift = 0; gift < 2; gift++)
            PlayerSkillLevel.SetPassiveBuff(hullAndMore, table, value: 5, idx: 0, pos, ToItself, count: 2);
        Assert.Equal(figures, table[0][BUFF_CODE.PS_MaxHPUpPer]);
    }

    /// <summary>
    /// The two values differ, so that a mix-up of their places shows in the sums.
    /// </summary>
    static readonly BUFF_DATA hullAndMore = new()
    {
        BuffCode = BUFF_CODE.PS_MaxHPUpPer,
        Value1 = 3,
        Value2 = 7,
    };

    /// <summary>
    /// Each of the ten places gets a dictionary of its own. With a shared one, an effect for a
    /// single ship would seem to reach all of them.
    /// </summary>
    static List<Dictionary<BUFF_CODE, int[]>> EmptyPassives() =>
        [.. Enumerable.Range(0, 10).Select(static _ => new Dictionary<BUFF_CODE, int[]>())];

    // The gauge has three slots of 100, and takes a little more.
    const float MostInGauge = 302;

    [Fact]
    public void The_special_gauge_takes_no_more_than_three_uses()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 250;
        // 250 and 80 would make 330, which is cut to the most that the gauge takes. Filling it
        // again must change nothing.
        gauge.AddVimra(80);
        Assert.Equal(MostInGauge, gauge.m_Vimra);
        gauge.AddVimra(80);
        Assert.Equal(MostInGauge, gauge.m_Vimra);
    }

    [Fact]
    public void A_full_gauge_fires_one_slot_and_then_pauses()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = MostInGauge;
        gauge.m_PrintVimra = MostInGauge;
        // The display has just filled the third slot.
        gauge.m_Count = 2;
        // The slots are counted only after both values of the gauge are set, since the full count
        // and the readiness to fire checked next rest on them.
        gauge.SetCount(false);
        Assert.True(gauge.IsFullCount());
        Assert.True(gauge.IsShotSkill());
        gauge.ShotSkill();
        Assert.Equal(2, gauge.GetSpecialCount());
        Assert.Equal(MostInGauge - 100, gauge.m_Vimra);
        // 202 are left, enough for two more uses, so only the pause can be what holds the gauge
        // back.
        Assert.False(gauge.IsShotSkill());
        Until(gauge.IsShotSkill, "The pause after a use never ends.");
    }

    [Fact]
    public void Boost_cards_count_their_events()
    {
        const int Missiles = 2,
            Others = 1;
        // The card asks for three events of one type. Each round below also reports one of another
        // type, which must not bring it nearer to its use.
        var cards = Card(CODE_EVENT.B_Event_MyAttackHit, 3, static it => it.CallEventType = Missiles);
        for (int i = 0; i < 2; i++)
        {
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, Missiles);
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, Others);
        }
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
        // This hit sets off the first card, and the shot it fires has to set off the other two,
        // which wait for attacks. A count above 4 would mean that the cards keep firing each
        // other.
        cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 1);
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
        // With these slots empty, the made-up weapon is the only one that can meet what the card
        // needs.
        row.normal_skill = 0;
        row.skill1 = 0;
        row.skill2 = Weapon;
        row.StandardShieldmax = shield;
        // The condition row is stored under the card's id before the card is added, because a
        // fitted card is looked up by it.
        PLAY_DATA.ins.dataBoostCardCondition.dic[FirstCard] = new() { Id = FirstCard };
        card.skillId = FirstCard;
        // The list must start empty, as any card in it counts as a success at the end.
        Lead.boost!.listData.Clear();
        Lead.AddBoostcard(card, 1);
        return Lead.boost.listData.Count > 0;
    }

    const int FirstCard = 999;

    [Fact]
    public void Boost_cards_work_by_the_clock_and_as_often_as_they_may()
    {
        const int Milliseconds = 500;
        var cards = Card(
            CODE_EVENT.B_Event_Time,
            Milliseconds,
            it => (it.ConditionCodes, it.ConditionValues) = ([CODE_CON.B_ActivateCount], [1])
        );
        // The first wait is shorter than the half second that the card needs. The second is long
        // enough for several such spans, and the limit of one use keeps the count at 1.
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
        // Other cards would take the first place in the list, which the tests read, and could fire
        // shots that count as events.
        Lead.boost!.listData.Clear();
        Add(FirstCard, on, count, more);
        return Lead.boost;
    }

    static void Add(int id, CODE_EVENT on, int count, Action<BOOSTCARD_CONDITION_DATA>? more = null)
    {
        var row = new BOOSTCARD_CONDITION_DATA
        {
            Id = id,
            CallEventCode = on,
            CallEventValue = count,
            SkillId = Lead.data_ship.skill1,
        };
        // A caller's changes come last and so win over the values above, and they are made before
        // the card is added.
        more?.Invoke(row);
        PLAY_DATA.ins.dataBoostCardCondition.dic[row.Id] = row;
        Lead.AddBoostcard(new BOOSTCARD_SKILL_DATA { skillId = row.Id }, 1);
    }

    /// <summary>The cases tell by how many percent guns and missiles reach farther.</summary>
    [Theory]
    [InlineData(BUFF_CODE.AllAimLengthPer, 30, 30)]
    [InlineData(BUFF_CODE.LaserAimLengthPer, 30, 0)]
    public void Buffs_let_weapons_find_targets_farther_away(BUFF_CODE code, int guns, int missiles)
    {
        Lead.data.TargetDistanceMax = 1000;
        // The buff is found by its code and not by an id, and how far it reaches comes from the
        // first row with that code. If that row changes, the percentages in the cases must change
        // too.
        Lead.AddBuff(PLAY_DATA.ins.dataBuff.m_Dic.Values.First(it => it.BuffCode == code).id, Lead.data);
        // Kinds 0 and 1 are guns and 2 is missiles. From 1000 the distance turns straight into
        // percent: 1300 / 10 - 100 makes 30, and an unchanged 1000 makes 0.
        Assert.Equal(
            [guns, guns, missiles],
            Enumerable.Range(0, 3).Select(static it => Lead.GetTargetDistanceMax(it) / 10 - 100)
        );
    }
}
