using Vimra.Engine;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game;

/// <summary>
/// The hangar's page for a ship's grade: what the next grade brings, and the data tapes and credits that it costs.
/// </summary>
public sealed class UILobbyShipGradeInfo : UILobbyShipsPage
{
    /// <summary>A star for each grade, lit up to the ship's grade.</summary>
    public Image[] imgStars;

    /// <summary>The line between the stars, lit up to the ship's grade.</summary>
    public Image imgWay;

    /// <summary>The ring around the star of the next grade.</summary>
    public Graphic imgStarLine;
    public Animator aniStars;
    public UILobbyShipGradeStatus[] status;
    public UILobbyItemIcon item;
    public Animator aniItem;

    /// <summary>The tapes that the player has.</summary>
    public Text txtGauge;

    /// <summary>The number of tapes that the next grade takes.</summary>
    public Text txtNeed;
    public Slider sliderGauge;

    /// <summary>The level that the ship must reach first.</summary>
    public Text txtLimit;
    public LeaderBuffLine leaderBuff;
    public Rect panel;

    /// <summary>The cost of the next grade, and the button that pays it.</summary>
    public Node objCost;
    public ButtonObject btnUpgrade;
    public PriceTag price;

    /// <summary>Shown instead of the button at the highest grade.</summary>
    public Node objMax;

    public override ShipsCenterViewMode Mode => ShipsCenterViewMode.Grade;

    public override UNLOCK_CONTENTS Contents => UNLOCK_CONTENTS.Hanger_Grade;

    public override void Init()
    {
        btnUpgrade.btn.Click.Add(OnClickUpgrade);
        // Opens the popup that tells where to find more tapes.
        item.SetBtnClick(static it => LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(it.GetRewardRecordID()));
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshCost);
    }

    public override bool HasNews(int ship) => PLAY_DATA.ins.alram.CanUpgrade(ship, ShipUpgradeType.Grade);

    public override void Look(LobbyShips ships) => ships.MoveHangarGrade();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        CancelCall(LightStar);
        (own, row) = found;
        next = row.NextGrade;
        ShowStars(row.Grade);
        bool isVisit = IsVisit;
        CutForVisit(CostHeight, panel);
        objCost.SetActive(!isVisit);
        var now = (isVisit ? Hangar.Value : null) ?? TOTAL_AP_VALUE.Preview(row, own);
        var then = next is null || isVisit ? null : TOTAL_AP_VALUE.Preview(next, own);
        ShowTapes();
        leaderBuff.SetData(row);
        btnUpgrade.SetActive(next is not null);
        objMax.SetActive(next is null);
        txtLimit.Value = Limit ?? "";
        bool isOpen = !isVisit && WhyNot().Length == 0;
        btnUpgrade.Get<ButtonLook>()!.IsClosed = !isOpen;
        imgStarLine.Color = isOpen ? Color.Accent : Color.Named("soft");
        foreach (var stat in status)
            stat.SetStat(now, then, isOpen, isMax: next is null);
        RefreshCost();
    }

    public void OnClickUpgrade()
    {
        if (next is null)
            return;
        if (!ShipUpgrade.Check(WhyNot(), price))
            return;
        var before = Hangar.Value;
        LobbyManager.ins.uiTooltip.WatchAP(row.type_side);
        NetworkManager.ins.SendUserShipUpgrade(
            row.ShipGroupId,
            TapesHeld,
            ship => ShowGrade(ship, before, () => GradeUpAni(ship))
        );
    }

    public void ClickLeaderBuffInfo() => LobbyManager.ins.uiLeaderBuffInfoPopup.Show(row.ShipGroupId, row.Grade);

    const int StarSound = 90083;

    // The height of the panel's lower part with the cost.
    const float CostHeight = 216;

    // The sprite of a star that the ship hasn't reached.
    const string Unlit = "icon_star_02";

    SHIP_DATA row;

    /// <summary>The ship at its next grade; null at the highest one.</summary>
    SHIP_DATA? next;
    P_ShipData own;

    /// <summary>The row whose tapes are shown: those for the next grade, or for the highest one once the ship has it.</summary>
    SHIP_DATA Shown => next ?? row;

    /// <summary>The tapes that the player has for this ship.</summary>
    int TapesHeld => Utility.GetItemCount(Shown.TapeDriveItemId);

    /// <summary>Tells the level that the ship must reach before its next grade; null if it has.</summary>
    string? Limit => next is null ? null : ShipUpgrade.LevelLimit(own, next.Condition_ShipLevel);

    /// <summary>Why the ship can't have the next grade, apart from credits; empty if it can.</summary>
    string WhyNot()
    {
        if (next is null)
            return Text.Strings(PLAY_DATA.SM_ShipGradeMax);
        List<string> reasons = [];
        if (TapesHeld < next.TapeDriveItemCount)
            reasons.Add(Text.Strings(PLAY_DATA.SM_TapeDriveLack));
        if (Limit is { } limit)
            reasons.Add(limit);
        return string.Join('\n', reasons);
    }

    void RefreshCost()
    {
        if (next is null)
            return;
        price.SetData(RewardType.Money, next.Cost);
        price.txtVerb!.Value = Utility.Fill(Text.Strings("SM_Hanger_GradeUp"), next.Grade);
    }

    /// <summary>Lights the stars up to a grade, and puts the ring around the next one.</summary>
    void ShowStars(int grade)
    {
        int top = Math.Min(imgStars.Length, PLAY_DATA.ins.dataSystem.GetInt("MaxShipGrade", imgStars.Length));
        for (int i = 0; i < imgStars.Length; i++)
        {
            imgStars[i].SpriteName = i < grade ? ShipRarity.StarOf(row) : Unlit;
            imgStars[i].Node.Parent!.SetActive(i < top);
        }
        imgWay.Fill = Math.Min(1, grade / Math.Max(1f, imgStars.Length - 1));
        imgStarLine.SetActive(grade < top);
        if (grade < top)
            PlaceOn(imgStarLine.Node, grade);
    }

    void ShowTapes()
    {
        int need = Shown.TapeDriveItemCount;
        item.SetItemID(Shown.TapeDriveItemId, 0);
        sliderGauge.Value = next is null ? 1 : (float)TapesHeld / Math.Max(1, need);
        PLAY_DATA.ins.WriteQuantity(txtGauge, "MaxCurrency_Item", TapesHeld);
        txtGauge.Color = Color.Named(
            next is null ? "paper"
            : TapesHeld >= need ? "good"
            : "danger"
        );
        txtNeed.Value = $"/{need:#,0}";
        txtNeed.Color = Color.Named(next is null ? "dim" : "soft");
    }

    /// <summary>Plays the effects of the new grade, once its presentation has closed.</summary>
    void GradeUpAni(P_ShipData ship)
    {
        if (!IsOpen || own.RecordID != ship.RecordID)
            return;
        SoundManager.Instance.UIPlaySound(StarSound);
        aniItem.Play("UIFX_Card_Upgrade");
        LobbyManager.ins.lobbyShips.ShowEffectLevelup();
        Hangar.aniSubBg.Play("ShipInfoPanelFX_Upgrade");
        // The new star lights up only after the effect on the tapes.
        imgStars[row.Grade - 1].SpriteName = Unlit;
        After(aniItem.LengthOf("UIFX_Card_Upgrade"), LightStar);
        LobbyManager.ins.uiTooltip.ShowAP(PowerHeight);
    }

    /// <summary>Lights the star of the new grade.</summary>
    void LightStar()
    {
        ShowStars(row.Grade);
        PlaceOn(aniStars.Node, row.Grade - 1);
        aniStars.Play("UIFX_StarRank_Upgrade");
    }

    void PlaceOn(Node what, int star) => what.Position = imgStars[star].Node.Position;
}
