using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What players see of an attack is where, when and how far it strikes.</summary>
public sealed class SeenTests : EnemyRig
{
    [Fact]
    public void An_attack_leaves_from_where_its_line_began()
    {
        // Its guns and its launchers are far apart.
        var great = Foes.Make(0, 300, "Pharos");
        foreach (var skill in PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it.SignAlarm).ToArray())
        {
            great.SetSkill(skill, Lead, AtTarget);
            Step(30);
            var line = Shown<WarringLine>().Single().m_Line;
            Bullet? shot = null;
            Until(() => (shot = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
            var (from, way) = (line.Points[0], Vector3.Normalize(line.Points[1] - line.Points[0]));
            float beside = Vector3.Cross(shot!.tran.Position - from, way).Length();
            Assert.True(beside < 5, $"{skill.name}: {beside}");
            Battle.mgrBullet.SetResult();
        }
    }

    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(1.4f, false)]
    public void A_beam_hurts_a_ship_as_near_as_shots_do(float radii, bool isHurt)
    {
        var foe = Foes.Make(0, 300, "Pharos");
        var skill = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it.model == BulletManager.BEAM_DUNMAUL);
        foe.SetSkill(skill, Lead, AtTarget);
        Bullet? beam = null;
        Until(() => (beam = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
        Step(2);
        (Lead.data.hp, Lead.data.hpmax, Lead.data.shield) = (1e6f, 1e6f, 0);
        for (int frame = 0; frame < 60; frame++, Step())
        {
            var (from, way) = (beam!.tran.Position, beam.tran.Forward);
            var nearest = from + way * Vector3.Dot(Lead.GetTargetPos() - from, way);
            Lead.tran.Position += nearest + radii * Lead.widthCol * Vector3.UnitX - Lead.GetTargetPos();
        }
        Assert.Equal(isHurt, Lead.data.hp < 1e6f);
    }

    // The aim type of enemies that aim at their target.
    const int AtTarget = 1;

    static IEnumerable<T> Shown<T>()
        where T : Component => Battle.Node.Root.GetAllBelow<T>().Where(static it => it.IsShown);

    static IEnumerable<Bullet> ShotsOf(SKILL_DATA skill) => Shown<Bullet>().Where(it => it.shotData?.data == skill);
}
