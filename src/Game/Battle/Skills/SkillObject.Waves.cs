using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Waves that run out from where they begin.
public partial class SkillObject
{
    // Rows of the tables of effects and sounds.
    const int ErasesAll = 163;
    const int ErasesLight = 164;
    const int ErasesMissiles = 225;
    const int WideWave = 240;
    const int WaveSound = 2051;

    // Seconds in which a wave runs out.
    const float WaveTime = 0.5f;

    [SkillKind(FUNCTION.AllBulletEraseArea)]
    IEnumerable<Wait> AllBulletEraseArea() =>
        EraseWave(ErasesAll, static (it, place, radius, isPlayer) => it.AllEraseAreaHide(place, radius, isPlayer));

    [SkillKind(FUNCTION.LaserEraseArea)]
    IEnumerable<Wait> LaserEraseArea() =>
        EraseWave(ErasesLight, static (it, place, radius, isPlayer) => it.LaserEraseAreaHide(place, radius, isPlayer));

    [SkillKind(FUNCTION.MissileEraseArea)]
    IEnumerable<Wait> MissileEraseArea() =>
        EraseWave(
            ErasesMissiles,
            static (it, place, radius, isPlayer) => it.MissileEraseAreaHide(place, radius, isPlayer)
        );

    /// <summary>Runs a wave that removes bullets of the other side as it passes them.</summary>
    IEnumerable<Wait> EraseWave(int effect, Action<BulletManager, Vector3, float, bool> erase)
    {
        float length = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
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
        yield return Show(WideWave, m_BombRadius, WaveSound).Arrival;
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
}
