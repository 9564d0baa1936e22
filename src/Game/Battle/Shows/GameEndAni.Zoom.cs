using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Enemies of one kind that are shown from near, so that the player gets to know them.
public partial class GameEndAni
{
    /// <summary>The row of the enemies that are being shown from near; -1 for none.</summary>
    [NotCopied]
    public int ShowZoomEnemyID = -1;

    /// <summary>Shows enemies of one kind from near.</summary>
    /// <param name="vAni">The clip, by its id in the table of cut scenes.</param>
    /// <param name="enemyid">The row of the enemies.</param>
    /// <param name="vShip">Not needed: no names are shown.</param>
    /// <param name="showcount">The number of enemies that are shown. If fewer are there, the battle goes on at once.</param>
    public void ShowEnemyZoom(int vAni, int enemyid, int vShip, int showcount)
    {
        ShowZoomEnemyID = enemyid;
        m_ShowAniCount = showcount;
        isZoom = true;
        strPlayAni = ClipOf(vAni);
        StopRoutines();
        After(BeforeShow, this, presentEnemies);
    }

    /// <summary>
    /// The number of enemies to show. Only the first two have places in the clip, the others are seen where they are.
    /// </summary>
    int m_ShowAniCount;

    /// <summary>Begins the show after the pause before it, unless the battle has been decided meanwhile.</summary>
    void DelayShowEnemy()
    {
        if (HasEnded)
            return;
        Battle.is_Boss_CutScene = true;
        SetShow();
        m_EndEnemyList.Clear();
        before.Clear();
        for (int at = 0; m_EndEnemyList.Count < m_ShowAniCount; at++)
        {
            if (Battle.mgrEnemy.GetBattleEnemyIndexs(ShowZoomEnemyID, ref at).OrNull() is not { } enemy)
                break;
            m_EndEnemyList.Add(enemy);
        }
        show = StartRoutine(showEnemies);
    }

    IEnumerable<Wait> DoShowEnemy()
    {
        HoldBattle();
        if (m_EndEnemyList.Count < m_ShowAniCount)
        {
            Log.Warning($"Fewer than {m_ShowAniCount} enemies {ShowZoomEnemyID} are there to be shown.");
            EndBossEnemy(isIntro: true);
            yield break;
        }
        PutOnStage(m_EndEnemyList);
        yield return Wait.Seconds(GetAniTime());

        ani.Enabled = false;
        ReturnEye(isCut: true);
        for (int i = 0; i < m_EndEnemyList.Count; i++)
            if (m_EndEnemyList[i].OrNull() is { } enemy)
                GlideBack(enemy, before[i]);
        yield return Wait.Seconds(AfterWayBack);
        EndBossEnemy(isIntro: true);
    }

    void PutOnStage(List<Enemy> enemies)
    {
        HideBattleUI();
        SoundManager.Instance.UIPlaySound(LargeOneSound);
        ani.Play(strPlayAni);
        tran!.Position = enemies[0].tran.Position;
        tran.LocalRotation = enemies[0].tran.LocalRotation;
        before.Clear();
        foreach (var it in enemies)
        {
            before.Add((it.tran.Position, it.tran.Euler));
            Present(it);
        }
        SetEndEnemy(enemies[0], tranDefenceShip, is_middle: true);
        if (enemies.Count > 1)
            SetEndEnemy(enemies[1], tranShipParents[FriendPlace], is_middle: true);
    }

    static void GlideBack(Enemy enemy, (Vector3 Place, Vector3 Turn) to)
    {
        enemy.tran.SetParent(Battle.mgrEnemy.tranParent);
        enemy.SetNextAITime();
        enemy.PlayIntroMotion();
        Tween.Move(enemy.obj, Battle.mgrEnemy.tranParent.ToLocal(to.Place), WayBack, Ease.OutQuart);
        Tween.Rotate(enemy.obj, to.Turn, WayBack, Ease.OutQuart);
    }

    /// <summary>Puts the enemies that were shown from near back to where they were, even if the show was broken off.</summary>
    void ReturnEnemies()
    {
        for (int i = 0; i < m_EndEnemyList.Count && i < before.Count; i++)
            if (m_EndEnemyList[i].OrNull() is { } it)
            {
                Tween.Cancel(it.obj);
                it.tran.SetParent(Battle.mgrEnemy.tranParent);
                it.tran.Position = before[i].Place;
                it.tran.Euler = before[i].Turn;
            }
    }
}
