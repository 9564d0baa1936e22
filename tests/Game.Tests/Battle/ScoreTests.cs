using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The score of a battle, and the combo that raises it.</summary>
public sealed class ScoreTests : BattleRig
{
    const int Combo = 5;

    /// <summary>Gives the stage a combo with two steps.</summary>
    /// <param name="steps">The rest of its row: both steps in percent of the usual score, which is 1, and their bonuses.</param>
    void UseCombo(string steps)
    {
        Tables["ComboData"] = $"Id,Condition1,Condition2,BonusScore1,BonusScore2\n{Combo},{steps}";
        ins.dataCombo.Reload();
        ins.COMMON_STAGE_DATA!.ComboID = Combo;
        ins.COMMON_STAGE_DATA.StandardScore = 1;
    }

    [Fact]
    public void Each_step_of_a_combo_brings_its_bonus_once()
    {
        UseCombo("1000,2000,300,7000");
        Begin();
        HoldFire();
        Battle.mgrEnemy.AllHide(true);
        var status = Battle.mgrUI.status;
        status.Show();
        double before = status.dirScore;
        // The steps are reached at 10 and at 30 points.
        (int More, int Bonus)[] course = [(9, 0), (1, 300), (19, 300), (40, 300 + 7000), (50, 300 + 7000)];
        foreach (var (more, bonus) in course)
        {
            status.AddComboCount(more);
            // The bonus comes when the line on the display has reached its step.
            Pass(1);
            Assert.Equal(before + bonus, status.dirScore);
        }
        Assert.Equal(1, status.m_ComboLineImg.Fill);
        Assert.Equal($"{before + 7300:#,0}", status.txtScore.Value);
    }

    [Fact]
    public void Steps_of_a_combo_round_to_the_even_neighbour()
    {
        UseCombo("250,350,1,2");
        Open();
        Assert.Equal([2, 4], Battle.m_ComboCountMaxs.Take(2));
    }

    [Fact]
    public void A_combo_that_is_missing_has_no_steps()
    {
        UseCombo("250,350,1,2");
        ins.COMMON_STAGE_DATA!.ComboID = Combo + 1;
        Open();
        Assert.Null(Battle.m_ComboData);
        Assert.Equal(0, Battle.m_ComboTotalCountMax);
    }

    /// <summary>The league gives half as much again, and its harder runs a share of that.</summary>
    [Theory]
    [InlineData(0, 150)]
    [InlineData(1, 187)]
    [InlineData(2, 225)]
    public void Harder_runs_of_the_league_pay_more(int difficulty, int paid)
    {
        SampleBattle.Choose(PLAYMODE.CHALLENGE, ins.dataChallengeBattleListData.m_Dic.GetAt(0).Value);
        ins.m_ChallengeLod = difficulty;
        ins.dataChallengeLeaue.GetData(SideType.LightSide, 1)!.GetBonusScorePer = 1.5f;
        ins.dataSystem.dic["ChallengeScoreBonusPer_Hard"] = new() { Value = 25 };
        ins.dataSystem.dic["ChallengeScoreBonusPer_Extreme"] = new() { Value = 50 };
        Begin();
        HoldFire();
        var foe = Foes.Make(0, 300);
        foe.score_point = 100;
        double before = Battle.mgrUI.status.dirScore;
        foe.DamageBomb(null);
        Assert.Equal(before + paid, Battle.mgrUI.status.dirScore);
    }
}
