using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Skills that slow the whole field, but for the side that casts them.
public partial class SkillObject
{
    /// <summary>The number of areas that slow the battle down now.</summary>
    public static int m_TimeScaleCount;

    // Rows of the table of effects.
    const int StasisEnd = 165;
    const int Stasis = 166;
    const int StasisAura = 183;

    // Rows of the table of sounds.
    const int StasisSound = 2026;
    const int StasisEndSound = 2027;
    const int SlowStartSound = 2030;
    const int SlowLoopSound = 2031;
    const int SlowEndSound = 2032;

    // The radius that reaches all of the field.
    const float Everywhere = 20000;

    /// <summary>Tells of all that is in the field and comes into it while time is slow.</summary>
    TriggerVolume? m_Col;

    /// <summary>All that this area slows down. The room avoids garbage in the middle of a fight.</summary>
    readonly List<ISlowed> slowed = new(256);

    /// <summary>The enemies that are lifted.</summary>
    readonly List<Enemy> caught = new(16);

    /// <summary>The speed of all but the caster's side; 1 is the usual one.</summary>
    float m_EnemySlowMotionVal;

    /// <summary>The speed of the caster's own bullets; 1 is the usual one.</summary>
    float m_PlayerSlowMotionVal;

    /// <summary>Slows the field down for the time of the skill.</summary>
    [SkillKind(FUNCTION.EnemySlowMotion)]
    IEnumerable<Wait> EnemySlowMotion()
    {
        double end = GetTime() + Duration;
        var edge = PlayManager.ins.mgrUI.m_X1PanelEffect;
        var start = PlaySound(SlowStartSound);
        var loop = PlaySound(SlowLoopSound);
        loop.OrNull()?.SetStartDelay(start.OrNull()?.m_AudioSource.Clip?.Length ?? 0);
        SlowDown();
        try
        {
            while (GetTime() < end)
            {
                if (m_AgentShip == PlayManager.ins.player)
                    edge.OrNull()?.ShowEffect();
                else
                    edge.OrNull()?.HideEffect();
                yield return Wait.Frame;
            }
        }
        finally
        {
            SpeedUp();
            loop.OrNull()?.Hide();
            edge.OrNull()?.HideEffect();
            PlaySound(SlowEndSound);
        }
    }

    /// <summary>Lifts the enemies before the ship, and smashes them in the end.</summary>
    [SkillKind(FUNCTION.VimraStasis)]
    IEnumerable<Wait> VimraStasis()
    {
        var battle = PlayManager.ins;
        float radius = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        PlaceAhead(SeenFromAbove(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Distance)));
        var light = ShowLoop(Utility.GetEffectName(Stasis), radius);
        PlaySound(StasisSound);
        var caster = m_AgentShip as Player;
        var aura = ShowAura(StasisAura);
        if (caster != null)
            caster.m_Target = null;
        battle.mgrUI.aim.targetEnemy = battle.mgrUI.aim.targetEnemy2 = null;
        SlowDown();
        caught.Clear();
        try
        {
            if (caster != null)
                Lift(caster, radius);
            float time = GetSeconds(SKILLFNC_VALUE_TYPE.WeightlessnessTime);
            if (time > 0)
                yield return Wait.Seconds(time, Clock);
        }
        finally
        {
            SpeedUp();
            light.End(runsOut: true);
            EndAura(aura);
            foreach (var it in caught)
                it.OrNull()?.SetVimraStasisBoom(tran.Position);
        }
        if (caught.Count > 0)
            yield return Show(StasisEnd, radius, StasisEndSound).Arrival;
    }

    protected override void OnCreated()
    {
        m_Col = Node.Add<TriggerVolume>();
        m_Col.Enabled = false;
        m_Col.Radius = Everywhere;
        m_Col.Entered.Add(Slow);
    }

    /// <summary>Lifts the enemies within a radius that are ahead of the caster.</summary>
    void Lift(Player caster, float radius)
    {
        var battle = PlayManager.ins;
        battle.mgrEnemy.GetFieldSelFrontList(
            tran.Position,
            radius,
            caster.tran,
            battle.m_FrontCheck,
            EnemyManager.VIMRASTASIS,
            caught
        );
        foreach (var it in caught)
        {
            it.SetVimraStasis(caster);
            ShipSkill.SetHitSipBuff(it, m_Func);
        }
    }

    /// <summary>Slows the clocks of battle and effects, and lets the trigger slow single objects.</summary>
    void SlowDown()
    {
        m_EnemySlowMotionVal = MathF.Max(GetSkillFncValue(SKILLFNC_VALUE_TYPE.EnemyTimeScale) * 0.01f, 0);
        m_PlayerSlowMotionVal = MathF.Max(GetSkillFncValue(SKILLFNC_VALUE_TYPE.PCTimeScale) * 0.01f, 0);
        m_TimeScaleCount++;
        PlayManager.ins.mgrTime.StartSkillTimeScale(m_EnemySlowMotionVal);
        PlayManager.ins.mgrEffect.Clock.StartSkillTimeScale(m_EnemySlowMotionVal);
        m_Col!.Enabled = true;
    }

    /// <summary>Ends the slow time, as far as no other area wants it.</summary>
    void SpeedUp()
    {
        m_Col!.Enabled = false;
        m_TimeScaleCount = Math.Max(m_TimeScaleCount - 1, 0);
        if (m_TimeScaleCount == 0 && PlayManager.ins.OrNull() is { } battle)
        {
            battle.mgrTime.EndSkillTimeScale();
            battle.mgrEffect.Clock.EndSkillTimeScale();
        }
        // Things that another area slows down too stay slow until that one ends.
        foreach (var it in slowed)
            if (!IsSlowedElsewhere(it))
                it.EndTimeScale();
        slowed.Clear();
    }

    bool IsSlowedElsewhere(ISlowed it)
    {
        foreach (var other in PlayManager.ins.OrNull()?.mgrObject.OrNull()?.m_SkillObjList ?? [])
            if (other != this && other.slowed.Contains(it))
                return true;
        return false;
    }

    /// <summary>Slows something down that is in the field.</summary>
    void Slow(Collider body)
    {
        if (body.GetAbove<ISlowed>() is not { } it || ScaleOf(it) is not { } scale)
            return;
        it.StartTimeScale(scale);
        slowed.Add(it);
        ShipSkill.SetHitSipBuff(it as ShipSkill, m_Func);
    }

    /// <summary>The speed of something in this area; null if the area spares it.</summary>
    float? ScaleOf(ISlowed it) =>
        it switch
        {
            Bullet bullet => IsOwn(bullet) ? m_PlayerSlowMotionVal : m_EnemySlowMotionVal,
            Enemy enemy when !m_IsPlayer && enemy == m_AgentShip => null,
            SummonPlayer => m_EnemySlowMotionVal,
            Player when m_IsPlayer => null,
            _ => m_EnemySlowMotionVal,
        };

    /// <summary>
    /// Whether a bullet counts as the caster's own. For the player's side all do but those of the companion, for enemies only
    /// those of the caster.
    /// </summary>
    bool IsOwn(Bullet bullet) =>
        bullet.is_player == m_IsPlayer
        && (m_IsPlayer ? bullet.fieldAgent?.data.type != PLAYER_TYPE.Friend : bullet.fieldAgent == m_AgentShip);
}
