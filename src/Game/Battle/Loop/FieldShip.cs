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
    public List<Node> childEffects = new(8);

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
    public List<double> listHitObject = new(16);

    /// <summary>How fast it gets free again.</summary>
    public float m_CrowdControlReleaseSpeed;

    [Fresh]
    public SoundHandle m_LastBeamSound;

    public override void Init()
    {
        vecTarget = Vector3.Zero;
        childEffects.Clear();
        FieldShipChallengeStageChangeInit();
    }

    /// <summary>Loses the tint of the last stage.</summary>
    public void FieldShipChallengeStageChangeInit()
    {
        if (Zones == null || shipModel == null)
            return;
        CurShaderColor = default;
        UpdateShaderValue(default);
    }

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

    /// <summary>Something set up that has not unfolded: nobody can aim at it.</summary>
    public bool IsHollow => data.type == AIR_DATA.PLAYER_TYPE.SetupObject && modelinterface == null;

    /// <summary>Takes the tint of the zone that it flies through, if the map has such zones.</summary>
    public void UpdateCollisionShaderChange()
    {
        if (Zones is not { } map || shipModel.OrNull()?.tranColSphere.OrNull() is not { } ball)
            return;
        found.Clear();
        Physics.InSphere(ball.Position, widthCol, PlayManager.ins.mgrEnemy.layer_shader_change, found);
        if (found.Count > 0)
            map.shaderTriger = found[0].Get<ObjShaderTriger>();
        else
            map.shaderTriger = null;
        if (found.Count > 0 && map.shaderTriger == null)
            return;
        var wanted = map.shaderTriger.OrNull()?.color ?? map.BASE_SHADER_COLOR;
        if (wanted != CurShaderColor)
            TintTo(wanted);
    }

    public void UpdateShaderValue(Color value)
    {
        shownTint = value;
        foreach (var it in shipModel.OrNull()?.renderers ?? [])
            if (value.A > 0)
                it.Values.Set(ENVVolumeColor, value);
            else
                // Ships without any value of their own are drawn at once.
                it.Values.Remove(ENVVolumeColor);
    }

    /// <summary>Sends the effects that fly with it home.</summary>
    public virtual void HideChildEffect()
    {
        foreach (var it in childEffects)
            it.OrNull()?.SetParent(PlayManager.ins.mgrEffect.tranParent);
        childEffects.Clear();
    }

    /// <summary>Where others aim: the middle of the ball that is hit.</summary>
    public Vector3 GetTargetPos()
    {
        if (modelinterface != null)
            return modelinterface.GetColTran().ToWorld(modelinterface.vec_col_center);
        return shipModel == null
            ? tran.Position
            : shipModel.GetColTran().ToWorld(shipModel.col_sphere.OrNull()?.Center ?? Vector3.Zero);
    }

    /// <summary>The place of that ball.</summary>
    public virtual Vector3 GetColTarget() =>
        (modelinterface.OrNull() ?? shipModel.OrNull())?.GetColTran().Position ?? tran.Position;

    /// <summary>Spreads shots over its width.</summary>
    public void SetTargetRandomPos(ref Vector3 v)
    {
        float width = widthCol * PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.RANDOM_TARGET_RANGE);
        ref var dice = ref PlayManager.Dice;
        v += new Vector3(dice.Next(), dice.Next(), dice.Next()) * width - new Vector3(width * 0.5f);
    }

    const float TintSeconds = 0.5f;

    void TintTo(Color wanted)
    {
        tintedFrom = shownTint;
        CurShaderColor = wanted;
        tinting.Cancel();
        tinting = Tween.Value(
            obj,
            0,
            1,
            TintSeconds,
            this,
            static (it, share) => it.UpdateShaderValue(Color.Between(it.tintedFrom, it.CurShaderColor, share))
        );
    }

    static readonly List<Collider> found = Scenes.ListOf<Collider>();

    // Only this one ends when the next begins: others size and move the ship.
    Tween tinting;
    Color shownTint;
    Color tintedFrom;

    /// <summary>The map, where it tints the ships that fly through it.</summary>
    static BackgroundSpace? Zones =>
        PlayManager.ins.OrNull()?.mgrStage.bgSpace.OrNull() is { mapType: BackgroundSpace.MAP_TYPE.LEVEL } map
            ? map
            : null;
}
