using Vimra.Engine;
namespace Vimra.Game.Tests;
public sealed class DebugTests : BattleRig
{
    [Fact]
    public void Dbg()
    {
        Open();
        var o = new System.Text.StringBuilder();
        for (int i = 0; i < 12; i++)
        {
            Step(60);
            var c = Battle.mgrCam.camStage;
            o.AppendLine($"{i} play {Battle.is_play} intro {Battle.mgrIntro.is_intro} type {Battle.mgrIntro.introType} cam shown {c.IsShown} on {c.Enabled} at {c.Node.Position} {c.Node.Euler} near {c.Near} far {c.Far} fov {c.FieldOfView} mask {c.Mask} clear {c.Clear} blur {Battle.mgrCam.blurCam.Enabled} lead {Lead.tran.Position} {Lead.IsShown} hp {Lead.data.hp}/{Lead.data.hpmax} sh {Lead.data.shield} enemies {Battle.mgrEnemy.list.Count(e => e != null && e.IsShown)} wave {Battle.mgrWave.cur} look {Battle.mgrCam.tranCamStageLook.Position} {Battle.mgrCam.tranCamStageLook.Parent?.Path}");
        }
        File.WriteAllText("/tmp/l1/dbg.txt", o.ToString());
    }
}
