using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The armed side of every ship in battle: guns that fire in bursts, skills, buffs, and a clock of its own.</summary>
public partial class ShipSkill : FieldShip, IClock, ISlowed
{
    /// <summary>Receives the events of the ship's animations.</summary>
    public SkillSoundAnimatorEvent? AniEvent;

    /// <summary>The place of the ship across the field in the last frame.</summary>
    [NotCopied]
    public float beforeX;

    /// <summary>The target of the ship's skills; null for none.</summary>
    [NotCopied]
    public FieldShip? m_Target;

    /// <summary>A counter for skills. None counts at present, so it stays 0.</summary>
    [NotCopied]
    public int m_StackSkill;

    /// <summary>Whether a skill holds the ship where it is.</summary>
    [NotCopied]
    public bool m_MoveStop;

    /// <summary>Whether a skill draws the ship to the middle.</summary>
    [NotCopied]
    public bool m_CenterMove;

    /// <summary>Whether a skill keeps the ship from doing anything.</summary>
    [NotCopied]
    public bool m_AllStop;

    /// <summary>Plays the animations of skills.</summary>
    [NotCopied]
    public ShipAnimation? shipAni;

    /// <summary>Whether the ship takes no damage, because a skill begins.</summary>
    [NotCopied]
    public bool m_IsInvincible;

    // Values of m_IsLastSkillMode. Player.CheckLastLeaderSkill grants the last skill, SkillStart lets it run, and UpdateBulletShot
    // ends it.
    internal const int NoLastSkill = 0;

    /// <summary>The ship has fallen, and may use its special skill once more before it leaves.</summary>
    internal const int LastSkillGranted = 1;

    /// <summary>The ship does so now. It leaves when the skill ends.</summary>
    internal const int LastSkillRuns = 2;

    /// <summary>
    /// Whether the ship has fallen and has its last skill: <see cref="NoLastSkill"/>, <see cref="LastSkillGranted"/> or
    /// <see cref="LastSkillRuns"/>.
    /// </summary>
    [NotCopied]
    public int m_IsLastSkillMode;

    /// <summary>Whether the ship plays the animation of its special skill.</summary>
    [NotCopied]
    public bool m_IsPlaySkillAni;

    /// <summary>An action that is called once, as soon as the next skill has begun.</summary>
    [NotCopied]
    public Action? m_SkillAction;

    public bool IsPlaySkillAni => m_IsPlaySkillAni;

    public ShipSkill()
    {
        buffs = new(this);
        debuffs = new(this);
        // A skill can start another one while it starts itself, so two of these can run at once.
        warning = new(PrecursorLine);
        starting = new(CoSkillStart, atOnce: 2);
        moving = new(PlaySkillAni);
        shielding = new(FrontShield);
        viewing = new(ChangeCamera);
        RunningKinds = SkillKind.RunsOf(this);
    }

    double IClock.Now => GetTime();
    float IClock.Delta => GetDeltaTime();

    public override void Init()
    {
        base.Init();
        shipAni = new ShipAnimation();
        shipAni.Init(this);
        listSkillNext.Clear();
        is_possible_shot = m_IsPlaySkillAni = is_front_shield = false;
        ResetSkillData();
        m_SkillAction = null;
        m_LastBeamSound = default;
        HideChildEffect();
        m_StackSkill = 0;
        normal_type_edit = -1;
        ResetBuffFontData();
    }

    /// <summary>Releases all guns that a skill holds back.</summary>
    public void ResetSkillData()
    {
        normal_time_add = -1;
        ReleaseGuns();
        shipAni?.Reset();
    }

    /// <summary>
    /// The time of the ship's own clock if it has one, else that of the battle, which goes on while only the field is slow.
    /// </summary>
    public double GetTime() => Clock.Now;

    public float GetDeltaTime() => m_CustomTime?.GetDeltaTime() ?? Clock.Delta;

    /// <summary>Slows down this ship alone. If it is slow already, its speed stays as it is.</summary>
    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, tran, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public CustomTime? GetCustomtime() => m_CustomTime;

    /// <summary>Gives the ship's own clock back.</summary>
    public void HideTIme() => OwnClock.Release(ref m_CustomTime, tran);

    /// <summary>Sets the action that is called once, as soon as the next skill has begun; null for none.</summary>
    public void SetSkillAction(Action? action) => m_SkillAction = action;

    /// <summary>Holds the ship where it is for a second, then waits until it has come to the middle.</summary>
    public IEnumerator<Wait> CenterCheck()
    {
        m_AllStop = true;
        try
        {
            yield return Wait.Seconds(1, this);
        }
        finally
        {
            m_AllStop = false;
        }
        yield return Wait.Until(() => MathF.Abs(tran.LocalPosition.X) <= 1);
    }

    /// <summary>Applies the damage that a buff repeats.</summary>
    public virtual void DotDamage(float damage, DAMAGE_ARMOR_TYPE type) { }

    IClock Clock => m_CustomTime ?? PlayManager.ins?.mgrTime.m_BaseTime ?? Node.Clock;

    /// <summary>Whether the ship fights for the player.</summary>
    bool IsPlayerSide => data.is_player;

    /// <summary>The ship that the player leads now; null if it is gone.</summary>
    static Player? Lead => PlayManager.ins.player.OrNull();

    /// <summary>Plays a sound where the ship is.</summary>
    internal SoundHandle PlaySound(int id) => SoundManager.PlayAt(id, tran.Position);

    /// <summary>Whether a ship is before this one, or exactly beside it.</summary>
    bool IsAhead(FieldShip? ship) => ship != null && IsAhead(ship.tran.Position);

    /// <summary>Whether a place is before this ship, or exactly beside it.</summary>
    bool IsAhead(Vector3 place) =>
        Vector3.Dot(tran.Forward, Direction(place - tran.Position)) > PlayManager.ins.m_FrontCheck;

    /// <summary>The next enemy in the list that is ahead; null for none.</summary>
    /// <param name="next">The index from which to look for this one, and afterwards for another.</param>
    Enemy? NextAhead(ref int next) => BattleSides.NextAhead(this, static (it, enemy) => it.IsAhead(enemy), ref next);

    /// <summary>The way with a length of 1; no way stays none.</summary>
    static Vector3 Direction(Vector3 way) => way == Vector3.Zero ? way : Vector3.Normalize(way);

    /// <summary>Draws how far something that trembles is from its place.</summary>
    internal static Vector3 DrawTremble() => new(Either(0.6f), 0, Either(0.3f));

    /// <summary>Draws a distance to either side.</summary>
    static float Either(float far) => PlayManager.Dice.Between(-far, far);
}
