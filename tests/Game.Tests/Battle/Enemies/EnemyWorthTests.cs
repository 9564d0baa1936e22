using Vimra.Engine;
using static Vimra.Game.DAMAGE_ARMOR_TYPE;

namespace Vimra.Game.Tests;

/// <summary>The points that hits and kills bring to the squad.</summary>
public sealed class EnemyWorthTests : BattleRig
{
    /// <summary>With a companion in the field, wingmen don't fill the gauge, and the companion does so in part.</summary>
    [Theory]
    [InlineData("lead", false, 2, 50)]
    [InlineData("wingman", false, 2, 50)]
    [InlineData("turret", false, 0, 0)]
    [InlineData("lead", true, 2, 50)]
    [InlineData("wingman", true, 0, 0)]
    [InlineData("companion", true, 0, 15)]
    public void Hits_and_kills_fill_the_special_gauge_and_each_kill_scores(
        string by,
        bool hasCompanion,
        float ofHit,
        float ofKill
    )
    {
        var data = PLAY_DATA.ins;
        if (hasCompanion)
            data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        Battle.m_PlayerLeaderData.m_LeaderBuffData = null;
        Battle.playerFriend.OrNull()?.SetActive(true);
        FieldShip shooter = by switch
        {
            "wingman" => Battle.list_squad[0]!,
            "companion" => Battle.playerFriend!,
            "turret" => Turret(),
            _ => Lead,
        };
        Lead.data_ship.vimra_recoveryHit = 2;
        var foe = Foes.Make(0, 300);
        foe.vimra_point = 50;
        foe.score_point = 70;
        Assert.Equal((ofHit, 0), Gain(1));
        Assert.Equal((ofKill, 70), Gain(2e6f));
        Assert.Equal((0, 0), Gain(2e6f));

        (float Gauge, double Score) Gain(float power)
        {
            double score = Battle.mgrUI.status.dirScore;
            Battle.m_PlayerSpecialSkill.m_Vimra = 0;
            foe.Damage(power, shooter, None, null, DAMAGE_FONT_TYPE.DamageType);
            return (MathF.Round(Battle.m_PlayerSpecialSkill.m_Vimra), Battle.mgrUI.status.dirScore - score);
        }
    }

    [Fact]
    public void Enemies_that_leave_with_a_boss_score_too()
    {
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        Battle.mgrEnemy.AllHide(true);
        Enemy great = Foes.Make(0, 400, "Garland"),
            guest = Foes.Make(60, 300);
        great.score_point = 1000;
        guest.score_point = 70;
        double score = Battle.mgrUI.status.dirScore;
        Battle.mgrEnemy.AllHideAddScore(great.ENEMY_ID);
        Assert.Equal(70, Battle.mgrUI.status.dirScore - score);
        Until(() => !guest.IsShown, "It stays.", 5);
        Assert.True(great.IsShown);
    }

    static SetupObject Turret()
    {
        var thing = Battle.mgrObject.GetSetupObject();
        thing.SetData(PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(static it => it.Is_target), Lead, 200, -1);
        return thing;
    }
}
