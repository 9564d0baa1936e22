/*
 * Measures how many bytes the parts of a battle's frame allocate, and writes the averages to a
 * text file; nothing is asserted. After 900 frames of warming up, 300 rounds each run a whole
 * frame and then call its parts once more by themselves. M adds up the bytes under the name of
 * each part. At the end the battle is paused and 100 more frames are measured.
 */
using System.Numerics;
using Vimra.Engine;
namespace Vimra.Game.Tests;
public sealed class DebugTests : BattleRig
{
    [Fact]
    public void Dbg()
    {
        Begin();
        for (int i = 0; i < 900; i++) World.Step(1 / 60f);
        var o = new System.Text.StringBuilder();
        var sums = new Dictionary<string, long>();
        var b = Battle;
        // Takes the difference of the thread's counter around the call. That counter only grows,
        // also when memory is collected, so d can't be negative. Work on other threads is not
        // counted.
        void M(string n, Action a) { long x = GC.GetAllocatedBytesForCurrentThread(); a(); long d = GC.GetAllocatedBytesForCurrentThread() - x; sums[n] = sums.GetValueOrDefault(n) + d; }
        // The names are the keys of the sums, so a name used twice would add two parts together.
        // Some entries may cover the same work, so their sum is not that of WHOLE.
        var acts = new (string, Action)[] {
            ("bg", () => b.mgrStage.UpdateBackground()), ("boss", () => b.mgrBoss.UpdateBoss(true)), ("sup", () => { b.mgrEffect.SuperpositionsRemove(); SoundManager.Instance.SuperpositionsRemove(); }),
            ("bullet", () => b.mgrBullet.UpdateBullet()), ("effect", () => b.mgrEffect.UpdateEffect()), ("dmg", () => b.mgrUI.damageManger.UpdateHUD()), ("buff", () => b.mgrUI.buffFontManager.UpdateHUD()),
            ("userhp", () => b.mgrUI.status.user.UpdateUserHP()), ("count", () => b.mgrUI.status.countdown.UpdateCountDown()), ("movemax", () => b.mgrCon.UpdateMoveMax()), ("land", () => b.mgrLand.UpdateLand()),
            ("press", () => b.mgrCon.UpdatePressPoint()), ("player", () => b.player!.UpdatePlayer()), ("squad", () => b.mgrIntro.UpdateWingSquard(false)), ("enemy", () => b.mgrEnemy.UpdateEnemy()),
            ("aimS", () => b.mgrUI.aim.CheckStartAim()), ("aimU", () => { foreach (var e in b.mgrEnemy.list) if (e.IsShown) b.mgrUI.aim.CheckUpdateAimList(e); }), ("aimE", () => b.mgrUI.aim.CheckEndAim(b.player)), ("move", () => b.player!.UpdateMove()), ("shot", () => b.player!.UpdateShot()), ("col", () => { b.player!.UpdateCollision(); b.player!.UpdateCollisionCrash(); }), ("enemies", () => { foreach (var e in b.mgrEnemy.list) if (e.IsShown) e.UpdateMove(); }), ("eshot", () => { foreach (var e in b.mgrEnemy.list) if (e.IsShown) e.UpdateShot(); }), ("eall", () => { foreach (var e in b.mgrEnemy.list) if (e.IsShown) e.UpdateEnemy(); }), ("obj", () => b.mgrObject.ObjectUpdate()), ("wave", () => b.mgrWave.UpdateWave()), ("change", () => b.mgrUI.change.UpdateChangeDelay()), ("engage", () => b.mgrUI.wingmanEngage.UpdateWingMainDamage()),
            ("stack", () => b.mgrUI.status.UpdateBuffAndStack()), ("mother", () => b.mgrUI.uiBoss.UpdateMother()), ("speech", () => b.mgrUI.change.wingmanSpeech.OrNull()?.UpdateSpeech()) };
        for (int i = 0; i < 300; i++)
        {
            M("WHOLE", () => World.Step(1 / 60f));
            foreach (var (n, a) in acts) M(n, a);
        }
        // Divides whole numbers: a part that allocates less than 300 bytes in all the rounds is
        // listed with 0.
        foreach (var (n, s) in sums.OrderByDescending(e => e.Value)) o.AppendLine($"{n} {s / 300}");
        // Comes last, since the figures above are meant for a battle that runs.
        b.is_Pause = true;
        long z = GC.GetAllocatedBytesForCurrentThread(); for (int i = 0; i < 100; i++) World.Step(1 / 60f); o.AppendLine($"paused {(GC.GetAllocatedBytesForCurrentThread() - z) / 100}");
        // Replaces the result of an earlier run. The directory has to exist already.
        File.WriteAllText("/tmp/l1/dbg.txt", o.ToString());
    }
}
