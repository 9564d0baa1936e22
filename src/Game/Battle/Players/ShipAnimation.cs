using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// Plays the animations of a ship in battle, as the animation table names them: the ship's own, else those of its model.
/// </summary>
public sealed class ShipAnimation
{
    /// <summary>
    /// The parameter of repeating animations: <see cref="MovesRight"/>, <see cref="MovesLeft"/>, or 0 when they end.
    /// </summary>
    public const string MOVE_SIDE = "MoveSide";
    public const string OUT_LEFT = "Normal_Exchange_LeftOut";
    public const string OUT_RIGHT = "Normal_Exchange_RightOut";
    public const string IN_LEFT = "Normal_Exchange_LeftIn";
    public const string IN_RIGHT = "Normal_Exchange_RightIn";
    public const string FT_SQUARD_IN_LEFT = "join_L";
    public const string FT_SQUARD_IN_RIGHT = "join_R";
    public const string WING_OPEN = ShipClips.WingOpen;
    public const string WING_CLOSE = ShipClips.WingClose;

    // Beginnings of the names; the kind of the hit follows.
    public const string HIT_L_00 = "HIT_L_00";
    public const string HIT_R_00 = "HIT_R_00";

    public ShipSkill ship = null!;

    public void Init(ShipSkill value)
    {
        ship = value;
        repeats = false;
        Reset();
    }

    public void Reset()
    {
        if (repeats)
            ship.aniFighter.OrNull()?.Set(MOVE_SIDE, 0);
        repeats = false;
        m_PlayTimeEnd = time_hit = -1;
    }

    /// <summary>Whether an animation plays.</summary>
    public bool isPlayAni() => m_PlayTimeEnd >= 0;

    /// <summary>Ends an animation whose time is over, and tells a repeating one to which side the ship flies.</summary>
    public void UpdateAni()
    {
        if (m_PlayTimeEnd < 0)
            return;
        if (m_PlayTimeEnd < ship.GetTime())
            Reset();
        else if (repeats)
            ship.aniFighter.OrNull()?.Set(MOVE_SIDE, ship.beforeX < ship.tran.LocalPosition.X ? MovesRight : MovesLeft);
    }

    /// <summary>Plays a row of the animation table.</summary>
    /// <param name="valueTime">Seconds for which a repeating animation plays.</param>
    /// <returns>The length of the animation in seconds; 0 if the ship has none of that name.</returns>
    public float SetAnimation(int value, float valueTime)
    {
        if (!PLAY_DATA.ins.dataAnimation.dic.TryGetValue(value, out var row))
            return 0;
        float length = Play(row.isCheckSide ? Utility.Interned($"{row.Key}{SideOfCamera}") : row.Key);
        if (row.IsRepeating)
        {
            repeats = true;
            m_PlayTimeEnd = ship.GetTime() + valueTime;
        }
        else if (length > 0 && !repeats)
            m_PlayTimeEnd = ship.GetTime() + length;
        return length;
    }

    /// <summary>Jerks the ship away from the side of a hit.</summary>
    /// <param name="value">The kind of the hit, which chooses the animation, unless the options name one for all hits.</param>
    public void SetHitAnimation(Node tranT, int value)
    {
        if (ship.GetTime() < time_hit || ship.data.hp <= 0)
            return;
        bool isFromLeft = ship.tran.Position.X > tranT.Position.X;
        int chosen = PLAY_DATA.ToCount(PLAY_DATA.ins.GetOption(OP_KEY.IS_HIT_ANI_PLAY));
        float length = chosen == 0 ? 0 : Play(NameOf(isFromLeft, chosen));
        if (length == 0)
            length = Play(NameOf(isFromLeft, value));
        if (length > 0)
            time_hit = ship.GetTime() + length;
    }

    // Values of MOVE_SIDE.
    const int MovesRight = 1;
    const int MovesLeft = 2;

    // The number of kinds of hits that have animations.
    const int HitKinds = 10;

    static readonly string[] hitsLeft = [.. Enumerable.Range(0, HitKinds).Select(static it => HIT_L_00 + it)];
    static readonly string[] hitsRight = [.. Enumerable.Range(0, HitKinds).Select(static it => HIT_R_00 + it)];

    /// <summary>The end of the animation that plays, by the ship's clock; -1 for none.</summary>
    double m_PlayTimeEnd = -1;

    /// <summary>The end of the last hit's animation, by the ship's clock; -1 for none. Until then other hits have none.</summary>
    double time_hit = -1;

    /// <summary>Whether the animation that plays is a repeating one.</summary>
    bool repeats;

    string SideOfCamera =>
        PlayManager.ins.mgrCam.tranCamStageChild.Position.X > ship.tran.Position.X
            ? ANIMATION_DATA_LIST.STR_RIGHT
            : ANIMATION_DATA_LIST.STR_LEFT;

    static string NameOf(bool isFromLeft, int kind) =>
        (isFromLeft ? hitsLeft : hitsRight)[Math.Clamp(kind, 0, HitKinds - 1)];

    float Play(string state)
    {
        if (ship.aniFighter.OrNull() is { } own && own.Has(state))
        {
            own.Speed = 1;
            own.Play(state);
            return own.LengthOf(state);
        }
        if (ship.shipModel.OrNull() is not { } model || !model.CheckAniBody(state))
            return 0;
        model.PlayBody(state);
        return model.aniBody!.LengthOf(state);
    }
}
