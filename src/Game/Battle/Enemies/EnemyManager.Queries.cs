using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Tells which enemies can be aimed at, hit or found. To be hit, an enemy must take part in the fight (CheckEnemyBase) and allow
// it (is_damage_doing); to be aimed at, it must also be shown as a target (is_target_doing).
public partial class EnemyManager
{
    /// <summary>Whether an enemy takes part in the fight, and so do all ships that carry it.</summary>
    public bool CheckEnemyBase(Enemy? value)
    {
        if (!CanTakePart(value))
            return false;
        // Beside a boss the squad flies in curves, so only enemies ahead count.
        if (!mgrBoss.HasPath)
            return true;
        var battle = PlayManager.ins;
        var place = value!.GetTargetPos();
        return CheckInDisplay(place, battle.mgrCam.camStage)
            && (IsMoveY || Angle(LeadPlace with { X = 0 }, place with { X = 0 }) <= WidestAhead);
    }

    /// <summary>Whether an enemy can be aimed at and hit.</summary>
    public bool CheckEnemy(Enemy? value) => CheckEnemyDamage(value) && value!.is_target_doing;

    /// <summary>Whether the enemy at an index in <see cref="list"/> can be aimed at and hit.</summary>
    public bool CheckEnemy(ref int value) => CheckEnemy(list[value]);

    /// <summary>Whether an enemy ahead of a ship can be aimed at.</summary>
    public bool CheckEnemy(Enemy? enemy, Player player) =>
        CheckEnemyBase(enemy)
        && IsHostile(enemy!)
        && enemy!.GetTargetPos().Z >= player.tran.Position.Z
        && !IsWaiting(enemy)
        && enemy.is_target_doing;

    /// <summary>Whether an enemy can be hit.</summary>
    public bool CheckEnemyDamage(Enemy? value) =>
        CheckEnemyBase(value) && IsHostile(value!) && IsFighting(value!) && value!.is_damage_doing;

    /// <summary>Whether the enemy at an index in <see cref="list"/> can be hit.</summary>
    public bool CheckEnemyDamage(ref int value) => CheckEnemyDamage(list[value]);

    /// <summary>Whether this is a volunteer, who fights on the player's side, and can be aimed at and hit by enemies.</summary>
    public bool CheckEnemyVoluntier(Enemy? value) => CheckEnemyVoluntierDamage(value) && value!.is_target_doing;

    /// <summary>Whether the enemy at an index in <see cref="list"/> is a volunteer that can be aimed at and hit.</summary>
    public bool CheckEnemyVoluntier(ref int value) => CheckEnemyVoluntier(list[value]);

    /// <summary>Whether this is a volunteer that enemies can hit.</summary>
    public bool CheckEnemyVoluntierDamage(Enemy? value) =>
        CheckEnemyBase(value) && !IsHostile(value!) && value!.is_damage_doing;

    /// <summary>Whether the enemy at an index in <see cref="list"/> is a volunteer that enemies can hit.</summary>
    public bool CheckEnemyVoluntierDamage(ref int value) => CheckEnemyVoluntierDamage(list[value]);

    /// <summary>Whether an enemy is within the width of a ship's aim, and beyond some depth.</summary>
    public bool CheckPositionEnemy(int idx, float min_z, Player player)
    {
        var battle = PlayManager.ins;
        float side = (battle.mgrCon.MAX_FLY_X + battle.mgrCam.ADD_MOVE_LENGHT + player.data.GetAimLength()) * 0.5f;
        var place = list[idx].GetTargetPos();
        float across = place.X;
        if (!PLAY_DATA.ins.IsOn(OP_KEY.AIM_3D_IS))
        {
            var camera = battle.mgrCam.camStage;
            float middle = camera.PixelArea.Width / 2;
            side = camera.ToScreen(player.tran.Position with { X = side }).X - middle;
            across = camera.ToScreen(place).X - middle;
        }
        return MathF.Abs(across) < side && place.Z > min_z;
    }

    /// <summary>The first enemy of this grade or a higher one that the lead can aim at; null for none.</summary>
    public Enemy? GetTargetEnemy(int valueGrade)
    {
        if (PlayManager.ins.player.OrNull() is not { } lead)
            return null;
        float nearest = PLAY_DATA.ins.GetOption(OP_KEY.AIM_MIN_Z);
        for (int i = 0; i < list.Count; i++)
            if (
                CheckEnemy(list[i])
                && list[i].actType != Enemy.ACT.INTRO
                && list[i].data_enemy!.Grade >= valueGrade
                && CheckPositionEnemy(i, nearest, lead)
            )
                return list[i];
        return null;
    }

    /// <summary>The first enemy in the picture that a ship can aim at, other than its target; null for none.</summary>
    public Enemy? GetTargetEnemy(Player player, Enemy? target)
    {
        for (int i = 0; i < list.Count; i++)
            if (
                list[i] != target
                && CheckEnemy(list[i], player)
                && CheckInDisplay(list[i].GetTargetPos(), PlayManager.ins.mgrCam.camStage)
                && CheckPositionEnemy(i, player.tran.LocalPosition.Z, player)
            )
                return list[i];
        return null;
    }

    /// <summary>The first enemy within the reach of a beam; null for none.</summary>
    public Enemy? GetTargetEnemy(float valueX, float valueZ)
    {
        foreach (var it in list)
            if (CheckTargetEnemy(it, valueX, valueZ))
                return it;
        return null;
    }

    /// <summary>Whether an enemy is within the reach of a beam.</summary>
    /// <param name="valueX">Half of the beam's width.</param>
    /// <param name="valueZ">The depth up to which the beam reaches.</param>
    public bool CheckTargetEnemy(Enemy? valueE, float valueX, float valueZ)
    {
        if (!CheckEnemy(valueE))
            return false;
        var place = valueE!.GetTargetPos();
        return place.Z < valueZ
            && place.Z > PLAY_DATA.ins.GetOption(OP_KEY.AIM_MIN_Z)
            && (
                !PLAY_DATA.ins.IsOn(OP_KEY.AIM_3D_IS)
                || PlayManager.ins.player.OrNull() is { } lead
                    && MathF.Abs(place.X - lead.tran.LocalPosition.X) < valueX
            );
    }

    /// <summary>Whether an enemy is within the angles of the lead's guns. Those far ahead always are.</summary>
    public bool CheckEnemyEdge(Enemy value)
    {
        if (IsMoveY || PlayManager.ins.player.OrNull() is not { } lead)
            return true;
        var place = value.GetTargetPos();
        if (place.Z - lead.GetTargetPos().Z >= PlayerAttackAngleActiveDistance)
            return true;
        var own = lead.tran.Position;
        return Angle(own with { X = 0 }, place with { X = 0 }) <= PlayerVerticalAttackAngleMax
            && Angle(own with { Y = 0 }, place with { Y = 0 }) <= PlayerHorizontalAttackAngleMax;
    }

    /// <summary>The first enemy of a row that takes part in the fight; null for none.</summary>
    public Enemy? GetBattleEnemyIndex(int value)
    {
        int from = 0;
        return GetBattleEnemyIndexs(value, ref from);
    }

    /// <summary>The next enemy of a row that takes part in the fight, from an index on; null for none.</summary>
    /// <param name="count">The index to begin at, then that of the enemy found.</param>
    public Enemy? GetBattleEnemyIndexs(int value, ref int count)
    {
        for (int i = Math.Max(0, count); i < list.Count; i++)
            if (CanTakePart(list[i]) && list[i].ENEMY_ID == value)
            {
                count = i;
                return list[i];
            }
        return null;
    }

    /// <summary>
    /// The enemy of a row that others belong to, even while it waits: the last one that comes at this moment, else the one nearest
    /// to the lead. Null for none.
    /// </summary>
    public Enemy? GetBattleEnemyMotherIndex(int value)
    {
        double now = PlayManager.ins.mgrTime.GetTime();
        Enemy? newest = null;
        Enemy? found = null;
        float nearest = float.PositiveInfinity;
        foreach (var it in InUse)
        {
            if (it.actType == Enemy.ACT.NONE || it.ENEMY_ID != value || it.is_hide_delay)
                continue;
            // Carriers of earlier waves have loads of their own.
            if (it.CalledAt == now && (newest == null || it.WAVE_ID > newest.WAVE_ID))
                newest = it;
            float distance = Vector3.DistanceSquared(it.tran.Position, LeadPlace);
            if (distance < nearest)
            {
                found = it;
                nearest = distance;
            }
        }
        return newest == null ? found : newest;
    }

    /// <summary>Whether an enemy of another row can be aimed at.</summary>
    public bool IsRemindEnemy(int targetEnemy)
    {
        foreach (var it in InUse)
            if (it.IsOnField && it.is_target_doing && it.ENEMY_ID != targetEnemy)
                return true;
        return false;
    }

    public Enemy? GetActiveEnemy(int id) => GetActiveCheckEnemy(id);

    /// <summary>The first enemy of a row that is in use, even while it waits; null for none.</summary>
    public Enemy? GetActiveCheckEnemy(int id)
    {
        foreach (var it in InUse)
            if (it.ENEMY_ID == id)
                return it;
        return null;
    }

    /// <summary>The enemies around a point that a skill can catch, the nearest first; null for none.</summary>
    /// <param name="noneSelectkey">Enemies with this in their <see cref="ENEMY_DATA.Skill_Control"/> are proof against the
    /// skill.</param>
    /// <param name="into">The list to fill. It is returned even if it stays empty; without it a new list is made.</param>
    public List<Enemy>? GetFieldSelList(Vector3 pos, float len, string noneSelectkey, List<Enemy>? into = null) =>
        Around(pos, len, noneSelectkey, before: null, cosine: 0, into);

    /// <summary>The enemies around a point that a skill can catch ahead of a node, the nearest first; null for none.</summary>
    /// <param name="fornt">The cosine of the largest angle between the enemy and the node's forward direction.</param>
    public List<Enemy>? GetFieldSelFrontList(
        Vector3 pos,
        float len,
        Node t,
        float fornt,
        string noneSelectkey,
        List<Enemy>? into = null
    ) => Around(pos, len, noneSelectkey, t, fornt, into);

    // In a flight beside a boss: the degrees above and below the lead within which enemies are ahead.
    const float WidestAhead = 30;

    static Vector3 LeadPlace => PlayManager.ins.player.OrNull()?.tran.Position ?? default;

    static bool IsMoveY => PlayManager.ins.mgrCam.IsMoveY;

    static bool IsHostile(Enemy it) => !it.data_enemy!.IsVolunteer;

    static bool IsFighting(Enemy it) => it.actType is not (Enemy.ACT.STANBY or Enemy.ACT.WAIT or Enemy.ACT.NONE);

    /// <summary>The angle between two directions, in degrees.</summary>
    static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = a.Length() * b.Length();
        return lengths > 0 ? MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * 180 / MathF.PI : 0;
    }

    bool CanTakePart(Enemy? it) =>
        it != null
        && it.IsOnField
        && !it.is_hide_delay
        && mgrBoss.CheckBossWepon(it)
        && (it.enemy_mother == null || CanTakePart(it.enemy_mother))
        && (it.target_mother == null || CanTakePart(it.target_mother));

    /// <summary>Whether a skill can take hold of an enemy.</summary>
    /// <param name="exception">Enemies with this in their Skill_Control are proof against the skill.</param>
    static bool CanBeCaught(Enemy it, string exception) =>
        it.target_mother == null
        && it.actType == Enemy.ACT.BATTLE
        && CountsForWave(it)
        && !it.data_enemy!.IsItem
        && it.data.hp > 0
        && it.m_CrowdControlState == Enemy.CrowdControlState.None
        && !it.data_enemy.Skill_Control.Contains(exception);

    List<Enemy>? Around(
        Vector3 middle,
        float reach,
        string exception,
        Node? before,
        float cosine,
        List<Enemy>? found = null
    )
    {
        found?.Clear();
        foreach (var it in InUse)
        {
            if (!CanBeCaught(it, exception))
                continue;
            var place = it.shipModel!.GetColTran().Position;
            if (Vector3.Distance(place, middle) >= reach)
                continue;
            if (before != null)
            {
                var way = place - before.Position;
                if (way == default || Vector3.Dot(before.Forward, Vector3.Normalize(way)) <= cosine)
                    continue;
            }
            found ??= [];
            int at = found.Count;
            while (at > 0 && DistanceOf(found[at - 1]) > DistanceOf(it))
                at--;
            found.Insert(at, it);
        }
        return found;

        float DistanceOf(Enemy it) => Vector3.DistanceSquared(it.shipModel!.GetColTran().Position, middle);
    }
}
