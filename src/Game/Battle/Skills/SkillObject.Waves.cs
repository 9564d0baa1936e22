using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Waves that run out from where they begin.
public partial class SkillObject
{
    // Rows of the table of effects.
    const int EraseAllEffect = 163;
    const int EraseBeamsEffect = 164;
    const int EraseMissilesEffect = 225;
    const int DamageWaveEffect = 240;

    /// <summary>A row of the table of sounds.</summary>
    const int WaveSound = 2051;

    // Seconds in which a wave runs out.
    const float WaveTime = 0.5f;

    [SkillKind(FUNCTION.AllBulletEraseArea)]
    IEnumerable<Wait> AllBulletEraseArea() =>
        EraseWave(EraseAllEffect, static (it, place, radius, isPlayer) => it.AllEraseAreaHide(place, radius, isPlayer));

    [SkillKind(FUNCTION.LaserEraseArea)]
    IEnumerable<Wait> LaserEraseArea() =>
        EraseWave(
            EraseBeamsEffect,
            static (it, place, radius, isPlayer) => it.LaserEraseAreaHide(place, radius, isPlayer)
        );

    [SkillKind(FUNCTION.MissileEraseArea)]
    IEnumerable<Wait> MissileEraseArea() =>
        EraseWave(
            EraseMissilesEffect,
            static (it, place, radius, isPlayer) => it.MissileEraseAreaHide(place, radius, isPlayer)
        );

    /// <summary>Runs a wave that removes bullets of the other side as it passes them.</summary>
    /// <param name="erase">Takes the bullets, the middle of the wave, its present radius, and whether it is the player's.</param>
    IEnumerable<Wait> EraseWave(int effect, Action<BulletManager, Vector3, float, bool> erase)
    {
        float length = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        // The wave that removes all bullets reaches as far in every view.
        if (m_Func.Func != FUNCTION.AllBulletEraseArea)
            length = SeenFromAbove(length);
        AddLevelAbility(ref length, SKILLFNC_VALUE_TYPE.Area);
        yield return Show(effect, length, WaveSound).Arrival;
        double start = GetTime();
        for (float share = 0; share < 1; )
        {
            yield return Wait.Frame;
            share = (float)(GetTime() - start) / WaveTime;
            erase(PlayManager.ins.mgrBullet, tran.Position, MathF.Min(share, 1) * length, m_IsPlayer);
        }
    }

    /// <summary>Damages the enemies that the wave has reached. Only ships of the player make such a wave.</summary>
    [SkillKind(FUNCTION.DamageWave)]
    IEnumerable<Wait> DamageWave()
    {
        if (!m_IsPlayer)
            yield break;
        m_BombRadius = SeenFromAbove(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area));
        AddLevelAbility(ref m_BombRadius, SKILLFNC_VALUE_TYPE.Area);
        yield return Show(DamageWaveEffect, m_BombRadius, WaveSound).Arrival;
        yield return Wait.Seconds(WaveTime / 2, Clock);
        string burst = Utility.GetEffectName(GetSkillFncValue(SKILLFNC_VALUE_TYPE.BombEffect));
        BattleSides.FindOpponents(isPlayer: true, tran.Position, m_BombRadius, near);
        foreach (var it in near)
        {
            if (burst.Length > 0)
                PlayManager.ins.mgrEffect.ShowEffectBundle(burst, it.tran.Position);
            Hurt(it);
        }
    }
}
