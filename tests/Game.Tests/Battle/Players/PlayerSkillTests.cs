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
        Battle.mgrEpic.IS_EPIC = true;
    }

    [Theory]
    [InlineData(1, 0, new[] { 1 })]
    [InlineData(1, 4, new[] { 1, 6, 7 })]
    [InlineData(9, 4, new[] { 2, 8, 9 })]
    [InlineData(0, 3, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9 })]
    [InlineData(3, 3, new int[0])]
    public void Passive_effects_reach_the_ships_that_they_are_for(int from, int applyTo, int[] reached)
    {
        var buff = new BUFF_DATA
        {
            BuffCode = BUFF_CODE.PS_MaxHPUpPer,
            Value1 = 3,
            Value2 = 7,
        };
        // Each of its two values can be the one that grows.
        foreach (var (pos, figures) in new[] { (0, new[] { 20, 7 }), (1, new[] { 6, 20 }) })
        {
            var table = Enumerable.Range(0, 10).Select(static _ => new Dictionary<BUFF_CODE, int[]>()).ToList();
            for (int i = 0; i < 2; i++)
                PlayerSkillLevel.SetPassiveBuff(buff, table, 5, from, pos, applyTo, 2);
            Assert.Equal(reached, Enumerable.Range(0, 10).Where(it => table[it].Count > 0));
            Assert.All(reached, it => Assert.Equal(figures, table[it][BUFF_CODE.PS_MaxHPUpPer]));
        }
    }

    [Fact]
    public void The_special_gauge_fills_slot_by_slot()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 250;
        gauge.m_PrintVimra = 250;
        gauge.m_Count = 2;
        gauge.AddVimra(80);
        Assert.Equal(302, gauge.m_Vimra);
        gauge.AddVimra(80);
        Assert.Equal(302, gauge.m_Vimra);
        gauge.m_PrintVimra = 302;
        gauge.SetCount(false);
        Assert.True(gauge.IsFullCount() && gauge.IsShotSkill());
        gauge.ShotSkill();
        Assert.Equal((2, 202), (gauge.GetSpecialCount(), gauge.m_Vimra));
        Assert.False(gauge.IsShotSkill());
        Until(gauge.IsShotSkill, "The pause after a use never ends.");
    }

    [Fact]
    public void Boost_cards_count_their_events()
    {
        var cards = Card(CODE_EVENT.B_Event_MyAttackHit, 3, it => it.CallEventType = 2);
        for (int i = 0; i < 2; i++)
        {
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 2);
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 1);
        }
        Assert.Equal(0, cards.listData[0].m_UseCnt);
        cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 2);
        Assert.Equal(1, cards.listData[0].m_UseCnt);
    }

    [Fact]
    public void A_shot_of_one_card_counts_for_the_others()
    {
        var cards = Card(CODE_EVENT.B_Event_MyAttackHit, 1, static _ => { });
        Add(998, CODE_EVENT.B_Event_MyAttack, 1, static _ => { });
        Add(997, CODE_EVENT.B_Event_MyAttack, 1, static _ => { });
        cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, 1);
        Assert.All(cards.listData, static it => Assert.InRange(it.m_UseCnt, 1, 4));
    }

    [Theory]
    [InlineData("tail", 0, "none missile")]
    [InlineData("missile", 0, "none torpedo")]
    [InlineData("beam", 100, "none shield")]
    public void Boost_cards_work_only_on_ships_that_have_what_they_need(string weapon, int shield, string fitting)
    {
        var row = Lead.data_ship;
        PLAY_DATA.ins.dataSkill.dic[990001] = new() { id = 990001, model = weapon };
        row.normal_skill = 0;
        row.skill1 = 0;
        row.skill2 = 990001;
        row.StandardShieldmax = shield;
        PLAY_DATA.ins.dataBoostCardCondition.dic[999] = new() { Id = 999 };
        List<string> working = [];
        foreach (string need in (string[])["none", "shield", "missile", "torpedo"])
        {
            Lead.boost!.listData.Clear();
            Lead.AddBoostcard(
                new()
                {
                    skillId = 999,
                    IsShield = need == "shield",
                    IsMissile = need == "missile",
                    IsTorpedo = need == "torpedo",
                },
                1
            );
            if (Lead.boost.listData.Count > 0)
                working.Add(need);
        }
        Assert.Equal(fitting, string.Join(' ', working));
    }

    [Fact]
    public void Boost_cards_work_by_the_clock_and_as_often_as_they_may()
    {
        var cards = Card(
            CODE_EVENT.B_Event_Time,
            500,
            it => (it.ConditionCodes, it.ConditionValues) = ([CODE_CON.B_ActivateCount], [1])
        );
        Step(20);
        Assert.Equal(0, cards.listData[0].m_UseCnt);
        Step(180);
        Assert.Equal(1, cards.listData[0].m_UseCnt);
    }

    /// <summary>Gives the lead a boost card, and no other.</summary>
    static PlayerBoostCard Card(CODE_EVENT on, int count, Action<BOOSTCARD_CONDITION_DATA> more)
    {
        Lead.boost!.listData.Clear();
        Add(999, on, count, more);
        return Lead.boost;
    }

    static void Add(int id, CODE_EVENT on, int count, Action<BOOSTCARD_CONDITION_DATA> more)
    {
        var row = new BOOSTCARD_CONDITION_DATA
        {
            Id = id,
            CallEventCode = on,
            CallEventValue = count,
            SkillId = Lead.data_ship.skill1,
        };
        more(row);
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
        Lead.AddBuff(PLAY_DATA.ins.dataBuff.m_Dic.Values.First(it => it.BuffCode == code).id, Lead.data);
        Assert.Equal(
            [guns, guns, missiles],
            Enumerable.Range(0, 3).Select(static it => Lead.GetTargetDistanceMax(it) / 10 - 100)
        );
    }
}
