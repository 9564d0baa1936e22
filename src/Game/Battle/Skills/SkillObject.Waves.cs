using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Waves that run out from where they begin.
public partial class SkillObject
{
    [SkillKind(FUNCTION.AllBulletEraseArea)]
    IEnumerator<Wait> AllBulletEraseArea() =>
        EraseWave(163, GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area), PlayManager.ins.mgrBullet.AllEraseAreaHide);

    [SkillKind(FUNCTION.LaserEraseArea)]
    IEnumerator<Wait> LaserEraseArea() =>
        EraseWave(
            164,
            SeenFromAbove(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area)),
            PlayManager.ins.mgrBullet.LaserEraseAreaHide
        );

    [SkillKind(FUNCTION.MissileEraseArea)]
    IEnumerator<Wait> MissileEraseArea() =>
        EraseWave(
            225,
            SeenFromAbove(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area)),
            PlayManager.ins.mgrBullet.MissileEraseAreaHide
        );

    /// <summary>Wipes out bullets of the other side as it passes them.</summary>
    IEnumerator<Wait> EraseWave(int effect, float length, Action<Vector3, float, bool> erase)
    {
        AddLevelAbility(ref length, SKILLFNC_VALUE_TYPE.Area);
        yield return Wait.For(Show(effect, length, WaveSound));
        double start = GetTime();
        for (float share = 0; share < 1; )
        {
            yield return Wait.Frame;
            share = (float)(GetTime() - start) / WaveTime;
            erase(tran.Position, MathF.Min(share, 1) * length, m_IsPlayer);
        }
    }

    /// <summary>Hurts the enemies that it has reached. Only ships of the player make it.</summary>
    [SkillKind(FUNCTION.DamageWave)]
    IEnumerator<Wait> DamageWave()
    {
        if (!m_IsPlayer)
            yield break;
        m_BombRadius = SeenFromAbove(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area));
        AddLevelAbility(ref m_BombRadius, SKILLFNC_VALUE_TYPE.Area);
        yield return Wait.For(Show(240, m_BombRadius, WaveSound));
        yield return Wait.Seconds(WaveTime / 2, Clock);
        string burst = Utility.GetEffectName(GetSkillFncValue(SKILLFNC_VALUE_TYPE.BombEffect));
        BattleSides.FindOpponents(true, tran.Position, m_BombRadius, near);
        foreach (var it in near)
        {
            if (burst.Length > 0)
                PlayManager.ins.mgrEffect.ShowEffectBundle(burst, it.tran.Position);
            Hurt(it);
        }
    }

    const int WaveSound = 2051;

    // Seconds in which one runs out.
    const float WaveTime = 0.5f;
}
