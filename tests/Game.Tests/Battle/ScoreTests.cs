using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The score of a battle.</summary>
public sealed class ScoreTests : BattleRig
{
    /// <summary>With a usual score of 1, these percents make steps of 10 and 20 points.</summary>
    [Fact]
    public void Each_step_of_a_combo_brings_its_bonus_once()
    {
        Tables["ComboData"] = "Id,Condition1,Condition2,BonusScore1,BonusScore2\n5,1000,2000,300,7000";
        ins.dataCombo.Reload();
        var stage = ins.COMMON_STAGE_DATA!;
        stage.ComboID = 5;
        stage.StandardScore = 1;
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        Battle.mgrEnemy.AllHide(true);
        var status = Battle.mgrUI.status;
        status.Show();
        double before = status.dirScore;
        // The bonus comes when the line has reached its step.
        foreach (var (points, bonus) in new[] { (9, 0), (1, 300), (19, 300), (40, 7300), (50, 7300) })
        {
            status.AddComboCount(points);
            Pass(1);
            Assert.Equal(before + bonus, status.dirScore);
        }
        Assert.Equal(1, status.m_ComboLineImg.Fill);
        Assert.Equal($"{before + 7300:#,0}", status.txtScore.Value);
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
        Battle.m_ShipNoramlSkillsStop = true;
        var foe = Foes.Make(0, 300);
        foe.score_point = 100;
        double before = Battle.mgrUI.status.dirScore;
        foe.DamageBomb(null);
        Assert.Equal(before + paid, Battle.mgrUI.status.dirScore);
    }
}
