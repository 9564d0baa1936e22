using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A mine: thrown out, it drifts until an enemy comes near, and bursts a moment later. Mines of enemies do the same, and so
/// destroy other enemies.
/// </summary>
[Pooled]
public sealed class MineObject : Component, IClock
{
    public enum MineStep
    {
        /// <summary>The mine is thrown to its place.</summary>
        Move,

        /// <summary>The mine drifts and waits for enemies.</summary>
        Battle,

        /// <summary>An enemy has set the mine off. It bursts in a moment.</summary>
        Reaction,
    }

    [NotCopied]
    public MineStep m_ObjectStep;

    /// <summary>The mine's own clock, while something slows it.</summary>
    [NotCopied]
    public CustomTime? m_CustomTime;

    double IClock.Now => Clock.GetTime();
    float IClock.Delta => Clock.GetDeltaTime();

    public MineObject() => waiting = ReactAreaCheck();

    /// <summary>Gives the mine its values. The next updates throw it.</summary>
    /// <param name="parent">The object that has laid the mine.</param>
    /// <param name="move">The place to which the mine is thrown, in the space of its parent.</param>
    /// <param name="reactarea">The distance at which an enemy sets the mine off.</param>
    /// <param name="deamgearea">The radius of the burst.</param>
    /// <param name="movespeed">How fast the mine stays behind, in units a second.</param>
    /// <param name="reactexplosiontime">Seconds from an enemy's coming to the burst.</param>
    /// <param name="endeffect">The effect of a mine that goes without bursting.</param>
    public void SetData(
        SetupObject parent,
        Vector3 move,
        SKILL_DATA skill,
        float reactarea,
        float deamgearea,
        float movespeed,
        float reactexplosiontime,
        FIELD_SHIP_AIR_DATA data,
        string endeffect
    )
    {
        m_ObjectStep = MineStep.Move;
        m_Parent = parent;
        m_MovePos = move;
        m_Skill = skill;
        m_Power = data.power;
        m_ReactArea = reactarea;
        m_DeamgeArea = deamgearea;
        m_MoveSpeed = movespeed;
        m_ReactExplosionTime = reactexplosiontime;
        m_EndEffect = endeffect;
    }

    /// <summary>Moves the mine while it is thrown. Afterwards a routine does the rest.</summary>
    public void UpdateMineObject()
    {
        if (m_ObjectStep != MineStep.Move)
            return;
        var way = m_MovePos - Node.LocalPosition;
        float step = ThrowSpeed * Clock.GetDeltaTime();
        if (way.Length() > step)
        {
            Node.LocalPosition += Vector3.Normalize(way) * step;
            return;
        }
        Node.LocalPosition = m_MovePos;
        m_ObjectStep = MineStep.Battle;
        SoundManager.PlayAt(ArmedSound, Node.Position);
        StartRoutine(waiting);
    }

    /// <summary>Takes the mine out of the field.</summary>
    /// <param name="iseffect">Whether the mine goes without bursting, and shows its end effect.</param>
    public void Hide(bool iseffect)
    {
        if (iseffect && m_EndEffect.Length > 0)
        {
            PlayManager.ins.mgrEffect.ShowEffectBundle(m_EndEffect, Node.Position);
            SoundManager.PlayAt(EndSound, Node.Position);
        }
        m_Parent.OrNull()?.RemoveMine(this);
        HideTIme();
        SetActive(false);
    }

    public CustomTime? GetCustomtime() => m_CustomTime;

    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, Node, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public void HideTIme() => OwnClock.Release(ref m_CustomTime, Node);

    // Units a second.
    const float ThrowSpeed = 250;

    /// <summary>The most degrees by which a mine shakes before it bursts.</summary>
    const float Shake = 8;

    // Rows of the table of effects.
    const int BurstEffect = 198;
    const int ArmedEffect = 199;

    // Rows of the table of sounds.
    const int EndSound = 2017;
    const int ArmedSound = 2037;
    const int WarningSound = 2038;
    const int BurstSound = 2039;

    // The opponents near a mine. One list is enough, because no mine bursts within another burst.
    static readonly List<FieldShip> near = Scenes.ListOf<FieldShip>();

    // The values of SetData.
    SetupObject? m_Parent;
    SKILL_DATA m_Skill = new();
    Vector3 m_MovePos;
    float m_Power;
    float m_ReactArea;
    float m_DeamgeArea;
    float m_MoveSpeed;
    float m_ReactExplosionTime;
    string m_EndEffect = "";

    /// <summary>The steps of the mine at its place. They are made once, so that no mine leaves garbage.</summary>
    readonly IEnumerable<Wait> waiting;

    CustomTime Clock => m_CustomTime ?? PlayManager.ins.mgrTime.m_BaseTime;

    /// <summary>Waits for an enemy, then for the end of the fuse, and bursts.</summary>
    IEnumerable<Wait> ReactAreaCheck()
    {
        var light = ShownEffect.Request(this, ArmedEffect, Node);
        try
        {
            do
            {
                yield return Wait.Frame;
                Move();
                // Mines of both sides look for enemies.
                BattleSides.FindOpponents(isPlayer: true, Node.Position, m_ReactArea, near);
            } while (!near.Exists(static it => it is Enemy));
            m_ObjectStep = MineStep.Reaction;
            SoundManager.PlayAt(WarningSound, Node.Position);
            var still = Node.LocalRotation;
            for (float left = m_ReactExplosionTime; left > 0; left -= Clock.GetDeltaTime())
            {
                Move();
                ref var dice = ref PlayManager.Dice;
                Node.LocalRotation =
                    still * Rotations.FromEuler(dice.Between(-Shake, Shake), dice.Between(-Shake, Shake), 0);
                yield return Wait.Frame;
            }
        }
        finally
        {
            light.End();
        }
        Burst();
    }

    /// <summary>Lets the mine stay behind, because the squad flies on.</summary>
    void Move() => Node.LocalPosition -= Vector3.UnitZ * m_MoveSpeed * Clock.GetDeltaTime();

    /// <summary>Damages all opponents within the radius of the burst.</summary>
    void Burst()
    {
        var effects = PlayManager.ins.mgrEffect;
        effects.ShowEffectBundle(
            Utility.GetEffectName(BurstEffect),
            Node.Position,
            m_DeamgeArea,
            static (area, it) => it.OrNull()?.SetScale(area)
        );
        SoundManager.PlayAt(BurstSound, Node.Position);
        string flash = Utility.GetEffectTypeToString(Bullet.EFFECT_TYPE.EffectHitPlayer);
        BattleSides.FindOpponents(isPlayer: true, Node.Position, m_DeamgeArea, near);
        foreach (var it in near)
        {
            effects.ShowEffectBundle(flash, it.GetColTarget());
            it.Damage(m_Power, m_Parent, m_Skill.Damage_Armor_Type, bullet: null, DAMAGE_FONT_TYPE.DamageType);
        }
        Hide(iseffect: false);
    }
}
