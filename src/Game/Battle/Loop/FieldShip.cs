using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whatever can be hit and aimed at: the player's ships, enemies, and what skills set up.</summary>
public partial class FieldShip : FieldObject
{
    public const string ENVVolumeColor = "_ENVVolumeColor";

    /// <summary>The tint of its surroundings that it is turning to.</summary>
    public Color CurShaderColor;

    // Its figures in this battle, and the table's from which they were copied.
    [Fresh]
    public FIELD_SHIP_AIR_DATA data;

    [Fresh]
    public AIR_DATA data_air;

    public Node objAniFigher;

    [AllowNull]
    public Animator aniFighter;

    // From its template: where the model hangs, the body, and the part that skills move.
    public Node tranAni;
    public Node objBody;
    public Node tranBody;
    public Node objAct;
    public Node tranAct;

    /// <summary>Where its head and turrets aim, and shots that have no target.</summary>
    public Vector3 vecTarget;

    /// <summary>Its half width.</summary>
    public float widthCol;

    /// <summary>Effects that fly with it.</summary>
    [Fresh]
    public List<Node> childEffects = [];

    [Fresh]
    public List<SHOT_DATA> shotData = [];

    /// <summary>Its model; of things set up it is the other one.</summary>
    public ShipModel? shipModel;
    public ShipModelInterface? modelinterface;

    [Fresh]
    public UIHP? uiHP;

    // What is set up and strengthens it now.
    [Fresh]
    public List<SetupObject>? m_PowerUpObjects;

    [Fresh]
    public List<SetupObject>? m_NormalSpeedUpObjects;

    [Fresh]
    public List<SetupObject>? m_BuffObjects;

    /// <summary>Its own clock, while it has one.</summary>
    [Fresh]
    public CustomTime? m_CustomTime;

    /// <summary>When each hit that is shown on it ends.</summary>
    [Fresh]
    public List<double> listHitObject = [];

    /// <summary>How fast it gets free again.</summary>
    public float m_CrowdControlReleaseSpeed;

    [Fresh]
    public SoundHandle m_LastBeamSound;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public void FieldShipChallengeStageChangeInit() { }

    public float GetTimeScale() => m_CustomTime is { m_Active: true } clock ? clock.m_Scale : 1;

    public float GetSmoothDeltaTime() =>
        m_CustomTime is { m_Active: true } clock ? clock.GetSmoothDeltaTime() : Time.SmoothDelta;

    /// <summary>It is hit by somebody.</summary>
    public virtual void Damage(
        float value,
        FieldShip? agent,
        DAMAGE_ARMOR_TYPE type,
        Bullet? bullet,
        DAMAGE_FONT_TYPE fontType
    ) { }

    public virtual void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) { }

    /// <summary>Takes the tint of the zone that it flies through.</summary>
    [ToBuild]
    public void UpdateCollisionShaderChange() { }

    [ToBuild]
    public void UpdateShaderValue(Color value) { }

    /// <summary>Sends the effects that fly with it home.</summary>
    [ToBuild]
    public virtual void HideChildEffect() { }

    /// <summary>Where others aim.</summary>
    [ToBuild]
    public Vector3 GetTargetPos() => default;

    /// <summary>The place of the ball that is hit.</summary>
    [ToBuild]
    public virtual Vector3 GetColTarget() => default;

    [ToBuild]
    public void SetTargetRandomPos(ref Vector3 v) { }
}
