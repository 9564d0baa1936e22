using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Skills that take hold of an enemy: they draw it to a point, wash it away, or lift and smash it.
public partial class Enemy
{
    /// <summary>The skill that has hold of the enemy.</summary>
    public enum CrowdControlState
    {
        None,
        GravityField,
        VimraWave,
        VimraStasis,
    }

    public CrowdControlState m_CrowdControlState;

    /// <summary>The step of that skill: one of the values below, which each skill has of its own.</summary>
    public int m_CrowdControlStep;

    /// <summary>The time at which the present step ends, or at the latest the flight of an enemy under mind control.</summary>
    public double m_CrowdControlDelay;

    /// <summary>The ship that uses the skill.</summary>
    [NotCopied]
    public Player? m_CrowdControlAgent;

    /// <summary>
    /// The place to which the enemy is thrown or sent. For an item, the way that it slides from where it was dropped.
    /// </summary>
    public Vector3 m_FieldPos;

    /// <summary>The place from which the enemy is thrown.</summary>
    public Vector3 m_FieldStartPos;

    /// <summary>The way in a second, towards m_FieldPos.</summary>
    public Vector3 m_Movement;

    /// <summary>The seconds for which a gravity field holds the enemy, or in which an item slides.</summary>
    public float m_Time;

    /// <summary>The time at which a gravity field lets go.</summary>
    public double m_EndTime;

    /// <summary>All enemies that the same gravity field has caught.</summary>
    [NotCopied]
    public List<Enemy>? m_CheckColList;

    /// <summary>The speed at which a wave washes the enemy along.</summary>
    public float m_VimraWaveSpeed;

    /// <summary>Half of the way that a wave washes the enemy along.</summary>
    public float m_CrowdControlDistanceHalf;

    /// <summary>The rotation to which the enemy turns on the way.</summary>
    public Quaternion m_CrowdControlRot = Quaternion.Identity;

    /// <summary>The rotation of the model before it trembles.</summary>
    public Quaternion m_OriginRotation = Quaternion.Identity;

    /// <summary>How strongly the model trembles; 0 for not at all.</summary>
    public float m_ShakeIntensity;

    /// <summary>Draws the enemy to a point, holds it there, and flings it off the field.</summary>
    /// <param name="checkcollist">All enemies that the field has caught. They pile up around the point.</param>
    public void SetGravityField(Vector3 gravityfieldpos, float time, List<Enemy> checkcollist)
    {
        if (!TakeHold(CrowdControlState.GravityField, gravityfieldpos))
            return;
        m_Time = time;
        m_CheckColList = checkcollist;
        m_CrowdControlStep = Pull;
        m_CrowdControlDelay = GetTime() + SecondsToPull;
        m_EndTime = m_CrowdControlDelay + time;
        SetShake();
    }

    /// <summary>Washes the enemy along, so that it rams others, and flings it off the field.</summary>
    public void SetVimraWave(Vector3 pos, float speed, Quaternion rot, Player player)
    {
        if (!TakeHold(CrowdControlState.VimraWave, pos))
            return;
        ShowOnShip(WaveEffect, it => waveEffect = it);
        m_VimraWaveSpeed = MathF.Max(speed, SlowestWave);
        m_Movement = WayTo(m_FieldPos) * m_VimraWaveSpeed;
        m_CrowdControlRot = rot;
        rot_cur = tran.Rotation;
        m_CrowdControlAgent = player;
        m_CrowdControlDistanceHalf = Vector3.Distance(m_FieldPos, m_FieldStartPos) * 0.5f;
        m_CrowdControlStep = Caught;
        m_CrowdControlDelay = GetTime() + SecondsCaught;
    }

    /// <summary>Lifts the enemy, which spins there until <see cref="SetVimraStasisBoom"/>.</summary>
    public void SetVimraStasis(Player player)
    {
        if (!TakeHold(CrowdControlState.VimraStasis, tran.Position + new Vector3(0, LiftHeight, 0)))
            return;
        m_CrowdControlStep = Lifted;
        m_CrowdControlAgent = player;
        m_Movement = new Vector3(0, LiftSpeed, 0);
        spinAxis = PlayManager.Dice.Direction();
    }

    /// <summary>Smashes the lifted enemy into a point.</summary>
    public void SetVimraStasisBoom(Vector3 pos)
    {
        if (m_CrowdControlState != CrowdControlState.VimraStasis)
            return;
        m_FieldPos = pos;
        m_FieldStartPos = tran.Position;
        m_CrowdControlStep = Smashed;
        m_Movement = WayTo(pos) * SmashSpeed;
    }

    /// <summary>
    /// Destroys this enemy and the first other one that it touches. The other one survives if no ship can ram it.
    /// </summary>
    public void UpdateCollisionCrash()
    {
        if (data_enemy!.Grade == ENEMY_DATA.Greatest || PlayManager.ins.is_clear)
            return;
        touched.Clear();
        Physics.InSphere(
            shipModel!.GetColTran().Position,
            widthCol,
            PlayManager.ins.mgrEnemy.layer_enemy_crash,
            touched
        );
        foreach (var it in touched)
        {
            if (it.Node.Tag != Utility.ENEMY || Of(it).OrNull()?.Whole is not { } other || other == this)
                continue;
            if (other.data_enemy!.Type_enemy == Item || other.data.hp <= 0)
                continue;
            if (other.data_enemy.CanBeRammed)
                other.Crash(m_CrowdControlAgent);
            Crash(m_CrowdControlAgent);
            return;
        }
    }

    /// <summary>Makes the model tremble for a moment.</summary>
    public void SetShake()
    {
        m_OriginRotation = shipModel!.tran.Rotation;
        m_ShakeIntensity = ShakeStart;
    }

    public void ShakeUpdate()
    {
        var model = shipModel!.tran;
        if (m_ShakeIntensity <= 0)
        {
            model.Rotation = m_OriginRotation;
            return;
        }
        float most = m_ShakeIntensity * ShakeTurn;
        model.Rotation = Quaternion.Normalize(
            m_OriginRotation + new Quaternion(Shake(most), Shake(most), Shake(most), Shake(most))
        );
        m_ShakeIntensity -= GetDeltaTime() * ShakeDecay;
        if (m_ShakeIntensity <= 0)
            model.Rotation = m_OriginRotation;

        static float Shake(float most) => PlayManager.Dice.Between(-most, most);
    }

    /// <summary>The enemy that a collision sphere belongs to; null for none.</summary>
    internal static Enemy? Of(Collider ball) =>
        ball.Node.Get<EnemyCollider>()?.shipModel.OrNull()?.enemy.OrNull()
        ?? ball.Node.Parent.OrNull()?.Get<Enemy>()
        ?? ball.Node.Parent.OrNull()?.Parent.OrNull()?.Get<Enemy>();

    // The effect on an enemy that a wave washes away: a row of its table.
    const int WaveEffect = 168;

    // Seconds: in which a gravity field draws the enemy, before its own time begins; for which the enemy trembles as the field
    // ends; until a wave carries the caught enemy along; and at most until the enemy has slowed down after the wave.
    const double SecondsToPull = 1;
    const double SecondsToTremble = 0.5;
    const double SecondsCaught = 0.5;
    const double SecondsToSlow = 1;

    /// <summary>How fast the enemy tumbles and rights itself in a wave: times the seconds, the share of the turn.</summary>
    const float TumbleRate = 5;

    /// <summary>The share of both widths within which two enemies lean on each other.</summary>
    const float Leaning = 0.8f;

    /// <summary>How far behind the lead enemies leave that are flung off or sent away.</summary>
    const float BehindLead = 300;

    // Steps of a gravity field.
    const int Pull = 1;
    const int Hold = 2;
    const int Tremble = 3;
    const int FlingOut = 4;

    // Steps of a wave.
    const int Caught = 0;
    const int Washed = 1;
    const int SlowsDown = 2;
    const int FliesOff = 3;

    // Steps of an enemy that a skill lifts and smashes.
    const int Lifted = 0;
    const int Smashed = 1;
    const int Shattered = 2;

    // Metres a second.
    const float SlowestWave = 500;
    const float LiftSpeed = 100;
    const float SmashSpeed = 2000;

    /// <summary>How high an enemy is lifted.</summary>
    const float LiftHeight = 80;

    /// <summary>Degrees a second by which a lifted enemy spins.</summary>
    const float LiftedSpin = 200;

    // How strongly a model trembles at first, the share of that by which it turns at most, and how fast the trembling ends.
    const float ShakeStart = 0.3f;
    const float ShakeTurn = 0.3f;
    const float ShakeDecay = 0.5f;

    static readonly List<Collider> touched = Scenes.ListOf<Collider>();

    EffectObject? waveEffect;
    Vector3 spinAxis;

    bool TakeHold(CrowdControlState state, Vector3 goal)
    {
        if (m_CrowdControlState != CrowdControlState.None)
            return false;
        m_CrowdControlState = state;
        m_FieldPos = goal;
        m_FieldStartPos = tran.Position;
        return true;
    }

    void Crash(FieldShip? by)
    {
        data.hp = 0;
        DamageBomb(by);
    }

    Vector3 WayTo(Vector3 goal)
    {
        var way = goal - tran.Position;
        return way == default ? default : Vector3.Normalize(way);
    }

    /// <summary>Flies on to m_FieldPos. Returns true when it is reached.</summary>
    bool Advance()
    {
        var step = m_Movement * GetDeltaTime();
        bool isThere = Vector3.Distance(tran.Position, m_FieldPos) <= step.Length();
        tran.Position = isThere ? m_FieldPos : tran.Position + step;
        return isThere;
    }

    void GravityMove()
    {
        MoveMarkerAlong();
        double now = GetTime();
        switch (m_CrowdControlStep)
        {
            case Pull when Vector3.Distance(tran.Position, m_FieldPos) <= widthCol || LeansOnOthers():
                m_CrowdControlStep = Hold;
                break;
            case Pull:
                float speed = Vector3.Distance(m_FieldPos, m_FieldStartPos) / MathF.Max(0.1f, m_Time) / 60;
                tran.Position = Vector3.Lerp(tran.Position, m_FieldPos, MathF.Min(1, GetDeltaTime() * speed));
                EndHold(now);
                break;
            case Hold:
                EndHold(now);
                break;
            case Tremble:
                ShakeUpdate();
                if (m_CrowdControlDelay > now)
                    break;
                m_CrowdControlStep = FlingOut;
                ChooseExit();
                break;
            case FlingOut:
                FlyOff();
                break;
        }
    }

    void EndHold(double now)
    {
        if (m_EndTime > now)
            return;
        m_CrowdControlStep = Tremble;
        m_CrowdControlDelay = now + SecondsToTremble;
        SetShake();
    }

    /// <summary>Whether the enemy touches another one that the same field already holds.</summary>
    bool LeansOnOthers()
    {
        if (m_CheckColList is null)
            return false;
        foreach (var it in m_CheckColList)
            if (it != null && it != this && it.IsHeldByGravity && Touches(it))
                return true;
        return false;
    }

    bool IsHeldByGravity =>
        IsShown && m_CrowdControlState == CrowdControlState.GravityField && m_CrowdControlStep >= Hold;

    bool Touches(Enemy other)
    {
        float distance = Vector3.Distance(other.shipModel!.tran.Position, shipModel!.tran.Position);
        return distance <= (widthCol + other.widthCol) * Leaning;
    }

    void VimraWaveMove()
    {
        MoveMarkerAlong();
        double now = GetTime();
        switch (m_CrowdControlStep)
        {
            case Caught:
                if (m_CrowdControlDelay <= now)
                    m_CrowdControlStep = Washed;
                break;
            case Washed:
                FlyWithWave(now);
                break;
            case SlowsDown:
                End(ref waveEffect);
                m_CrowdControlReleaseSpeed += (data.move_speed + data.add_move_speed) * GetDeltaTime();
                if (m_CrowdControlReleaseSpeed < 0 && m_CrowdControlDelay > now)
                    break;
                m_CrowdControlReleaseSpeed = 0;
                m_CrowdControlStep = FliesOff;
                ChooseExit();
                break;
            default:
                FlyOff();
                break;
        }
        if (m_CrowdControlStep < SlowsDown)
            UpdateCollisionCrash();
    }

    /// <summary>
    /// Flies on with the wave. The enemy tumbles on the first half of the way, and rights itself on the second.
    /// </summary>
    void FlyWithWave(double now)
    {
        if (Advance())
        {
            m_CrowdControlStep = SlowsDown;
            m_CrowdControlDelay = now + SecondsToSlow;
            m_CrowdControlReleaseSpeed = -(data.move_speed + data.add_move_speed);
        }
        bool isFirstHalf = Vector3.Distance(tran.Position, m_FieldStartPos) < m_CrowdControlDistanceHalf;
        tran.Rotation = Rotations.Blend(
            tran.Rotation,
            isFirstHalf ? m_CrowdControlRot : rot_cur,
            GetDeltaTime() * TumbleRate
        );
    }

    void VimraStasisMove()
    {
        MoveMarkerAlong();
        switch (m_CrowdControlStep)
        {
            case Lifted:
                Advance();
                tran.LocalRotation *= Rotations.About(spinAxis, LiftedSpin * GetSmoothDeltaTime());
                break;
            case Smashed:
                if (Advance() || Vector3.Distance(tran.Position, m_FieldPos) <= widthCol)
                    m_CrowdControlStep = Shattered;
                break;
            default:
                Crash(m_CrowdControlAgent);
                break;
        }
    }

    /// <summary>Chooses a point to the side, on that half of the field where the enemy is.</summary>
    void ChooseExit()
    {
        var lead = PlayManager.ins.player!.tran.Position;
        // Within 10 degrees of straight left or right.
        int yaw = PlayManager.Dice.Whole(0, 20) + (tran.Position.X <= lead.X ? 260 : 80);
        m_FieldPos = lead - new Vector3(0, 0, BehindLead) + Aside(yaw) * PlayManager.Dice.Whole(100, 150);
        m_Movement = WayTo(m_FieldPos) * SpeedOut;
    }

    /// <summary>The speed at which the enemy leaves. If it stood still, this is the speed at which it came.</summary>
    float SpeedOut => MathF.Max(intro_speed, data.move_speed + data.add_move_speed);

    /// <summary>The direction across the field: left for 270 degrees, right for 90, up for 0.</summary>
    static Vector3 Aside(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector3(sin, cos, 0);
    }

    void FlyOff()
    {
        if (Advance())
        {
            m_CrowdControlState = CrowdControlState.None;
            Hide(true);
            return;
        }
        var from = tran.LocalRotation;
        tran.LookAt(m_FieldPos);
        float share = data.move_speed * rot_speed * GetSmoothDeltaTime();
        tran.LocalRotation = Rotations.Blend(from, tran.LocalRotation, share);
    }

    void MoveMarkerAlong()
    {
        if (uiHP != null && uiHP.IsShown)
            SetPositionUI();
    }

    /// <summary>Shows an effect on the whole hull.</summary>
    /// <param name="take">Gets the effect, if the ship is still there when it is loaded, and hides it later. Without this the
    /// effect ends by itself.</param>
    void ShowOnShip(int effect, Action<EffectObject>? take = null) =>
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            Utility.GetEffectName(effect),
            shipModel!.GetColTran().Position,
            it =>
            {
                if (it.OrNull() is not { } shown)
                    return;
                if (!IsShown || is_hide_delay)
                {
                    shown.Hide(true);
                    return;
                }
                double end = shown.time_hide;
                shown.CoverHull(this);
                shown.Restart();
                if (take is null)
                    shown.time_hide = end;
                else
                    take(shown);
            }
        );
}
