using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The large card of a ship: in lists, results and popups. At its foot it tells the level, or what a new ship still needs.</summary>
public sealed class UILobbyShipCard : ShipCard
{
    public Node obj;
    public Rect rect;
    public Image img;
    public Image imgSide;
    public UIObjectTxt objLv;

    /// <summary>Dims a ship that isn't owned.</summary>
    public Node objBlackPlane;
    public Node objSelectBlue;
    public Node objNew;

    /// <summary>Something can be done for it.</summary>
    public Node objBubble;

    // The tapes that there are and that it takes.
    public Node objDataTape;
    public Text txtSlider;
    public Node objTextNotFound;

    /// <summary>It can be built now.</summary>
    public Node objGet;
    public ButtonObject btnGet;

    /// <summary>A click on the card; gets the ship's id.</summary>
    [Fresh]
    public Action<int, UILobbyShipCard>? fncBtnClick;

    /// <summary>A click on the button that builds it.</summary>
    [Fresh]
    public Action<int>? fncGetClick;

    /// <summary>A ship by its row, with what the player has of it.</summary>
    /// <param name="isOriginal">In the paint that it comes with.</param>
    public void SetData(int value, bool isOriginal = false)
    {
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(value, out var ship))
            SetDataScroll(new UIShipCardData(ship, Own(value)) { IsOriginal = isOriginal }, isPlain: true);
    }

    /// <summary>A ship of a list, with all that the list tells of it.</summary>
    public void SetDataScroll(UIShipCardData data) => SetDataScroll(data, isPlain: false);

    /// <summary>The chosen one stands higher than the others.</summary>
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

    /// <param name="isPlain">Nothing is said of a ship that the player doesn't have: it is won, or belongs to an enemy.</param>
    void SetDataScroll(UIShipCardData data, bool isPlain)
    {
        var ship = data.tData;
        data.LookUp();
        if (!Draw(ship.id, data.Own, data.IsOriginal))
            return;
        bool isMissing = data.Own is null && !isPlain,
            showsTapes = data.IsDateTape || isMissing && !data.IsGet && data.dateTapeNowCnt > 0;
        imgSide.Sprite = UIModelThumbs.Current?.GetSpriteCardSideMark(ship.Era_Type, ship.type_side, isSmall: true);
        objBlackPlane.SetActive(isMissing && !data.IsGet);
        objSelectBlue.SetActive(data.IsSelect);
        objNew.SetActive(data.IsNew);
        objBubble.SetActive(data.IsBubble || data.IsGet);
        objGet.SetActive(data.IsGet);
        objDataTape.SetActive(showsTapes);
        objTextNotFound.SetActive(isMissing && !data.IsGet && !showsTapes);
        objLv.txt!.Value = LevelOf(data.Own);
        objLv.obj.SetActive((isPlain || data.Own is not null) && !showsTapes);
        // A ship that a battle lends brings none of the player's boost cards.
        if (isPlain)
            objBoostIcon.OrNull()?.SetActive(false);
        if (showsTapes)
            TapeDriveSlider(data);
    }

    void TapeDriveSlider(UIShipCardData data)
    {
        bool isEnough = !data.IsMaxGrade && data.dateTapeNowCnt >= data.dateTapeMaxCnt;
        txtSlider.Value = data.IsMaxGrade ? $"{data.dateTapeNowCnt}" : $"{data.dateTapeNowCnt}/{data.dateTapeMaxCnt}";
        txtSlider.Color = isEnough ? Color.Accent : Color.Named("soft");
    }
}
