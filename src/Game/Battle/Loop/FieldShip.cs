using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Everything that can be hit and aimed at: the player's ships, enemies, and what skills set up.</summary>
public partial class FieldShip : FieldObject
{
    public const string ENVVolumeColor = "_ENVVolumeColor";

    /// <summary>The tint of the surroundings that the ship is turning to.</summary>
    public Color CurShaderColor;

    /// <summary>The ship's values in this battle: hull, shield, power and so on.</summary>
    [NotCopied]
    public FIELD_SHIP_AIR_DATA data;

    /// <summary>The row of the table from which <see cref="data"/> was copied. It never changes.</summary>
    [NotCopied]
    public AIR_DATA data_air;

    public Node objAniFigher;

    /// <summary>Flies the ship in clips, such as its arrival or a dodge.</summary>
    [AllowNull]
    public Animator aniFighter;

    /// <summary>The parent of the model, which <see cref="aniFighter"/> moves.</summary>
    public Node tranAni;

    // The body, which banks and floats. Both names are for the same node.
    public Node objBody;
    public Node tranBody;

    // The part that aims, and that skills move. Both names are for the same node, which enemies also have as their body.
    public Node objAct;
    public Node tranAct;

    /// <summary>The place that the head, the turrets, and shots without a target aim at.</summary>
    public Vector3 vecTarget;

    /// <summary>The radius of the ship's collision sphere.</summary>
    public float widthCol;

    /// <summary>Effects that fly with the ship.</summary>
    [NotCopied]
    public List<Node> childEffects = new(8);

    [NotCopied]
    public List<SHOT_DATA> shotData = [];

    /// <summary>The model of a ship; null for an object that was set up.</summary>
    public ShipModel? shipModel;

    /// <summary>The model of a ship or of an object that was set up.</summary>
    public ShipModelInterface? modelinterface;

    [NotCopied]
    public UIHP? uiHP;

    // The set-up objects that strengthen the ship now; null as long as there were none.
    [NotCopied]
    public List<SetupObject>? m_PowerUpObjects;

    [NotCopied]
    public List<SetupObject>? m_NormalSpeedUpObjects;

    [NotCopied]
    public List<SetupObject>? m_BuffObjects;

    /// <summary>The ship's own clock, while it has one.</summary>
    [NotCopied]
    public CustomTime? m_CustomTime;

    /// <summary>The times at which the flashes of hits on the ship end.</summary>
    [NotCopied]
    public List<double> listHitObject = new(16);

    /// <summary>
    /// The speed that a skill still takes from the ship after it has let go. It is below 0 at first, and rises to 0.
    /// </summary>
    public float m_CrowdControlReleaseSpeed;

    [NotCopied]
    public SoundHandle m_LastBeamSound;

    public override void Init()
    {
        vecTarget = Vector3.Zero;
        childEffects.Clear();
        FieldShipChallengeStageChangeInit();
    }

    /// <summary>Removes the tint of the last stage.</summary>
    public void FieldShipChallengeStageChangeInit()
    {
        if (Zones == null || shipModel == null)
            return;
        CurShaderColor = default;
        UpdateShaderValue(default);
    }

    public float GetTimeScale() => m_CustomTime is { m_Active: true } clock ? clock.m_Scale : 1;

    public virtual float GetSmoothDeltaTime() =>
        m_CustomTime is { m_Active: true } clock ? clock.GetSmoothDeltaTime() : Time.SmoothDelta;

    /// <summary>Takes damage of another ship. Only enemies care which one it was.</summary>
    public virtual void Damage(
        float value,
        FieldShip? agent,
        DAMAGE_ARMOR_TYPE type,
        Bullet? bullet,
        DAMAGE_FONT_TYPE fontType
    ) => Damage(value, type, bullet, fontType);

    public virtual void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) { }

    /// <summary>Whether hull and shield are both at 0.</summary>
    internal bool IsDown => data is { hp: <= 0, shield: <= 0 };

    /// <summary>Whether this is a set-up object that has not unfolded yet, and can't be aimed at.</summary>
    public bool IsHollow => data.type == AIR_DATA.PLAYER_TYPE.SetupObject && modelinterface == null;

    /// <summary>Takes the tint of the zone that the ship flies through, if the map has such zones.</summary>
    public void UpdateCollisionShaderChange()
    {
        if (Zones is not { } map || shipModel.OrNull()?.tranColSphere.OrNull() is not { } ball)
            return;
        found.Clear();
        Physics.InSphere(ball.Position, widthCol, PlayManager.ins.mgrEnemy.layer_shader_change, found);
        var wanted = map.BASE_SHADER_COLOR;
        map.shaderTriger = null;
        if (found is [var first, ..])
        {
            map.shaderTriger = first.Get<ObjShaderTriger>();
            // In a zone without a colour, the ship keeps the tint that it has.
            if (map.shaderTriger.OrNull() is not { } zone)
                return;
            wanted = zone.color;
        }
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
                // Ships without values of their own are drawn together.
                it.Values.Remove(ENVVolumeColor);
    }

    /// <summary>Gives back the effects that fly with the ship.</summary>
    public virtual void HideChildEffect()
    {
        foreach (var it in childEffects)
            it.OrNull()?.SetParent(PlayManager.ins.mgrEffect.tranParent);
        childEffects.Clear();
    }

    /// <summary>The place that others aim at: the middle of the collision sphere.</summary>
    public Vector3 GetTargetPos()
    {
        if (modelinterface != null)
            return modelinterface.GetColTran().ToWorld(modelinterface.vec_col_center);
        return shipModel == null
            ? tran.Position
            : shipModel.GetColTran().ToWorld(shipModel.col_sphere.OrNull()?.Center ?? Vector3.Zero);
    }

    /// <summary>The place of the collision sphere.</summary>
    public virtual Vector3 GetColTarget() =>
        (modelinterface.OrNull() ?? shipModel.OrNull())?.GetColTran().Position ?? tran.Position;

    /// <summary>Moves a place by chance, so that shots are spread over the ship's width.</summary>
    public void SetTargetRandomPos(ref Vector3 v)
    {
        float width = widthCol * PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.RANDOM_TARGET_RANGE);
        ref var dice = ref PlayManager.Dice;
        v += new Vector3(dice.Next(), dice.Next(), dice.Next()) * width - new Vector3(width * 0.5f);
    }

    const float TintSeconds = 0.5f;

    static readonly List<Collider> found = Scenes.ListOf<Collider>();

    // Only this tween ends when the next tint begins, because others size and move the ship.
    Tween tinting;
    Color shownTint;
    Color tintedFrom;

    /// <summary>The map, if it tints the ships that fly through it; else null.</summary>
    static BackgroundSpace? Zones => PlayManager.ins.OrNull()?.mgrStage.PlaceWithRoad;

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
}
