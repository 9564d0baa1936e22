using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Hull and shield below a ship, its quick step aside, and the boost card at work.</summary>
public sealed class UIGameUserHP : Component
{
    public Node obj;
    public Rect rect;
    public Image imgHP;
    public Image imgShield;
    public Slider sliderHP;
    public Slider sliderShield;
    public Node objShield;
    public Group group;
    public Node objGroup;

    public UIObjectCanvas boost;
    public UILobbyBoostCardMini card;
    public UIObjectCanvas uiQuickMove;
    public Animator aniQuickMove;
    public Image imgQuickMoveCool;

    [NotCopied]
    public Player? player;

    /// <summary>The share of the shield that the display shows.</summary>
    public float shield = 1;

    /// <summary>The share of the hull that the display shows.</summary>
    public float hp = 1;

    /// <summary>Prepares the bars, hidden.</summary>
    /// <param name="above">The parent of the bars of all ships.</param>
    public void Init(Node above)
    {
        rect.Node.SetParent(above, keepPlace: false);
        obj.SetActive(false);
        boost.SetActive(false);
        hp = shield = 1;
        SetOptionData();
    }

    /// <summary>Sets whether the bars are seen: always, never, or only when something changes.</summary>
    public void SetOptionData()
    {
        Tween.Cancel(objGroup);
        CancelCall(hideBars);
        group.Alpha = Option(OP_KEY.IS_INGAME_HP_BAR) != 0 && Option(OP_KEY.IS_INGAME_HP_HIDE) == 0 ? 1 : 0;
    }

    /// <summary>Shows a share of the hull.</summary>
    public void UpdatePrintHP(float value)
    {
        if (hp != value)
            Appear();
        sliderHP.Value = hp = value;
        player.OrNull()?.printHP = value;
    }

    /// <summary>Shows a share of the shield.</summary>
    /// <param name="max">The points of the full shield. Ships with none have no bar for it.</param>
    public void UpdatePrintShild(float value, float max)
    {
        objShield.SetActive(max > 0);
        if (max <= 0)
            return;
        if (shield != value)
            Appear();
        sliderShield.Value = shield = value;
        player.OrNull()?.printShild = value;
    }

    /// <summary>Puts the sign of the quick step over the ship.</summary>
    public void SetQuickMovePos() => uiQuickMove.rect.Anchored = OverShip();

    /// <summary>Shows a boost card that does its work.</summary>
    /// <param name="id">The id of the card.</param>
    public void ShowBoost(int id)
    {
        card.SetData(id);
        boost.SetActive(false);
        boost.SetActive(true);
        boost.rect.Anchored = OverShip();
        boost.group.Alpha = 1;
        Tween.Cancel(boost.obj);
        Tween.Alpha(boost.obj, 0, 0.5f, delay: 1, done: hideBoost);
    }

    // Seconds in which bars that the player wants hidden come, and for which they then stay.
    const float ComeTime = 0.3f;
    const float StayTime = 0.15f;

    Action hideBoost = null!;
    Action hideBars = null!;

    static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);

    protected override void OnCreated()
    {
        hideBoost = () => boost.SetActive(false);
        hideBars = HideHP;
    }

    protected override void OnDisabled() => boost.SetActive(false);

    /// <summary>Shows bars for a moment when something changes, although the player wants them hidden.</summary>
    void Appear()
    {
        if (Option(OP_KEY.IS_INGAME_HP_BAR) == 0 || Option(OP_KEY.IS_INGAME_HP_HIDE) == 0)
            return;
        Tween.Cancel(objGroup);
        Tween.Alpha(group, 1, ComeTime, Ease.OutQuart);
        RestartCall(ComeTime + StayTime, hideBars);
    }

    /// <summary>Lets the bars fade again.</summary>
    void HideHP()
    {
        Tween.Cancel(objGroup);
        Tween.Alpha(group, 0, 0.5f, Ease.InQuart);
    }

    /// <summary>The place over the ship, relative to the bar below it.</summary>
    Vector2 OverShip()
    {
        if (player.OrNull()?.shipModel.OrNull()?.tranColSphere.OrNull() is not { } ball)
            return default;
        float radius = ball.Scale.X;
        var place = ball.Position + new Vector3(0, radius, radius);
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        return new Vector2(place.X, place.Y) - rect.Anchored;
    }
}
