using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The target that a bullet follows.
public partial class Bullet
{
    /// <summary>The ship that the bullet follows; null for none.</summary>
    [NotCopied]
    public FieldShip? fieldTartget;

    /// <summary>The ship at which the player's side has fired the bullet; null for none.</summary>
    [NotCopied]
    public FieldShip? aimedAt;

    /// <summary>Above 0 the bullet is guided, and lets a target go that is nearer than this.</summary>
    [NotCopied]
    public int value_target;

    /// <summary>The time until which the bullet follows its target in any case.</summary>
    [NotCopied]
    public double follow_time;

    /// <summary>The time at which a bullet that has lost its target ends itself; 0 for never.</summary>
    [NotCopied]
    public double m_SuicideTime;

    /// <summary>How fast the bullet turns after its target; 1 is the usual speed.</summary>
    [NotCopied]
    public float m_GuidedRotSpeedRatio = 1;

    /// <summary>Chooses one of the player's ships for a bullet of an enemy.</summary>
    public void CheckEnemyTarget()
    {
        drawn.Clear();
        foreach (var it in PlayManager.ins.m_TopMainTargetPlayer)
            if (it != null && Vector3.Dot(tran.Forward, it.tran.Position - tran.Position) > 0)
                drawn.Add(it);
        fieldTartget = drawn.Count > 0 ? drawn[PlayManager.Dice.Whole(0, drawn.Count)] : BattleSides.DrawTarget();
    }

    // Cosines of 50 and 30 degrees: for targets ahead in the field, and for those that the nose points at.
    const float frontCheck = 0.6427876f;
    const float angleCheck = 0.8660254f;

    /// <summary>The distance below which a guided bullet takes no new target, because it could not turn in time.</summary>
    const float NearestTarget = 100;

    /// <summary>Seconds from one search for a target to the next.</summary>
    const float SearchSeconds = 0.5f;

    /// <summary>The ships from which a target is drawn. One list is enough, because it is used within one call.</summary>
    static readonly List<FieldShip> drawn = Scenes.ListOf<FieldShip>();

    /// <summary>The number of targets that the bullet has found by itself.</summary>
    int retarget_count;

    /// <summary>The time of the next search for a target.</summary>
    double m_GuidedSearchTime;

    /// <summary>In a flight around a boss, whether the bullet turns to the lead once more.</summary>
    bool is_boss_follow;

    /// <summary>In a flight around a boss, the place of the lead that the bullet still follows; null for none.</summary>
    Vector3? player_vec;

    /// <summary>Keeps the target, or looks for another one. A bullet that finds none sets the time of its end.</summary>
    void Seek(SKILL_DATA row, double now)
    {
        if (fieldTartget.OrNull() is { } target)
            CheckTarget(target, now);
        if (fieldTartget != null)
            return;
        if (IsGuided && retarget_count < row.Retargeting_count && m_GuidedSearchTime <= now)
            Search(row, now);
        if (row.Retargeting_SuicideTime > 0 && m_SuicideTime == 0 && fieldTartget == null)
            m_SuicideTime = now + row.Retargeting_SuicideTime;
    }

    /// <summary>Lets the target go if it is gone, passed, or too near to turn after.</summary>
    void CheckTarget(FieldShip target, double now)
    {
        var way = target.tran.Position - vec_before;
        float distance = way.Length();
        if (target.data.m_IsFollowCancel)
        {
            fieldTartget = null;
            value_target = 0;
        }
        else if (!target.obj.IsActive)
            fieldTartget = null;
        else if (mgr.IsBossFlight && !is_player)
        {
            if (distance < value_target)
            {
                fieldTartget = null;
                is_boss_follow = true;
            }
        }
        else if (
            (distance < value_target || Vector3.Dot(tran.Forward, way) <= frontCheck * distance)
            && follow_time < now
        )
            fieldTartget = null;
    }

    /// <summary>Takes the nearest enemy ahead as the target.</summary>
    void Search(SKILL_DATA row, double now)
    {
        m_GuidedSearchTime = now + SearchSeconds;
        var enemies = PlayManager.ins.mgrEnemy;
        var nose = tran.Forward;
        float nearest = row.Retargeting_area;
        Enemy? best = null;
        foreach (var enemy in enemies.list)
        {
            if (!enemies.CheckEnemyDamage(enemy) || !enemy.is_target_doing)
                continue;
            var way = enemy.tran.Position - vec_before;
            float distance = way.Length();
            if (
                distance < NearestTarget
                || distance > nearest
                || Vector3.Dot(nose, way) <= angleCheck * distance
                || way.Z <= frontCheck * distance
            )
                continue;
            nearest = distance;
            best = enemy;
        }
        if (best == null)
            return;
        fieldTartget = best;
        retarget_count++;
        m_SuicideTime = 0;
        best.uiHP.OrNull()?.ShowAim(delay: 0);
    }
}
