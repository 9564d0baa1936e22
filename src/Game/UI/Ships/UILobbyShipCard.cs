using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The large card of a ship, in lists, results and popups. Its foot tells the level, or how a new ship is got.
/// </summary>
public sealed class UILobbyShipCard : ShipCard
{
    public Node obj;
    public Rect rect;
    public Image img;
    public UIObjectTxt objLv;

    /// <summary>Dims a ship that isn't owned.</summary>
    public Node objBlackPlane;
    public Node objSelectBlue;
    public Node objNew;

    /// <summary>Shown if something can be done for the ship.</summary>
    public Node objBubble;

    /// <summary>Tells below the card how many data tapes the player has, and how many the next grade takes.</summary>
    public Node objDataTape;
    public Text txtSlider;
    public Image barTape;
    public Node objTextNotFound;

    /// <summary>Shown if the ship can be built now.</summary>
    public Node objGet;
    public ButtonObject btnGet;

    /// <summary>Called on a click on the card, with the ship's id.</summary>
    [NotCopied]
    public Action<int, UILobbyShipCard>? fncBtnClick;

    /// <summary>Called on a click on the button that builds the ship, with its id.</summary>
    [NotCopied]
    public Action<int>? fncGetClick;

    /// <summary>Shows a ship by its id, with the player's data of it.</summary>
    /// <param name="isOriginal">Whether to show the paint that the ship comes with.</param>
    public void SetData(int value, bool isOriginal = false)
    {
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(value, out var ship))
            SetDataScroll(
                new UIShipCardData(ship, NetworkManager.ins.userData.FindShip(value)) { IsOriginal = isOriginal },
                isPlain: true
            );
    }

    /// <summary>Shows a ship of a list, with all that the list tells of it.</summary>
    public void SetDataScroll(UIShipCardData data) => SetDataScroll(data, isPlain: false);

    /// <summary>Raises the card of the chosen ship, or lowers it again.</summary>
    public void SelectAni(bool select)
    {
        Tween.Cancel(objLayout);
        Tween.Anchored(objLayout, new Vector2(0, select ? Raised : 0), 0.2f, Ease.OutQuart);
    }

    protected override Image Picture => img;

    protected override void OnCreated()
    {
        btn.btn.Click.Add(ClickShip);
        btnGet.btn.Click.Add(ClickGetShip);
    }

    const float Raised = 17;

    void ClickShip() => fncBtnClick?.Invoke(shipdata?.id ?? 0, this);

    void ClickGetShip() => fncGetClick?.Invoke(shipdata?.id ?? 0);

    /// <param name="isPlain">Whether the card doesn't tell that the player lacks the ship, because it is a reward or an
    /// enemy's.</param>
    void SetDataScroll(UIShipCardData data, bool isPlain)
    {
        var ship = data.tData;
        data.LookUp();
        if (!Draw(ship.id, data.Own, data.IsOriginal))
            return;
        bool isMissing = data.Own is null && !isPlain;
        objBlackPlane.SetActive(isMissing);
        SetGrayMaterial(isMissing);
        objSelectBlue.SetActive(data.IsSelect);
        objNew.SetActive(data.IsNew);
        objBubble.SetActive(data.IsBubble);
        objGet.SetActive(data.IsGet);
        objDataTape.SetActive(data.IsDateTape);
        objTextNotFound.SetActive(data.IsTextNotFound);
        objLv.txt!.Value = LevelOf(data.Own);
        objLv.obj.SetActive(isPlain || data.Own is not null);
        // A ship that a battle lends brings none of the player's boost cards, and the collection doesn't tell them.
        if (isPlain || data.IsCollection)
            objBoostIcon.OrNull()?.SetActive(false);
        if (data.IsDateTape)
            TapeDriveSlider(data);
    }

    /// <summary>Shows the tapes for the next grade below the card.</summary>
    internal void TapeDriveSlider(UIShipCardData data)
    {
        objDataTape.SetActive(true);
        txtSlider.Value = data.Tapes;
        txtSlider.Color = data.HasEnoughTapes ? Color.Accent : Color.Named("soft");
        barTape.Fill = data.TapeShare;
    }
}
