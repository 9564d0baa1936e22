using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>A group of boost cards with one of them shown large. A press on the large card shows it alone.</summary>
public sealed class UILobbyCollectionBoostCardList : UILobbyPopupBase
{
    public UILobbyBoostCard bgLoader;

    /// <summary>The light behind the card, in the colour of its grade.</summary>
    public Image imgGlow;
    public Node big;

    /// <summary>Lets a finger move the card while it is shown alone.</summary>
    public UIImageDrag imgDrag;

    /// <summary>The description of the card, with the texts and pictures below.</summary>
    public Rect rectBoostInfo;
    public Text txtName;
    public Text txtKind;
    public Image imgBoostIcon;
    public Stars stars;

    /// <summary>The pilot for whom the card was made; hidden for the others.</summary>
    public SpriteImageLoader imgLoaderPilot;

    /// <summary>The upper part of the screen, hidden while the card is shown alone.</summary>
    public Group groupTop;
    public CollectionSteps steps;
    public UILobbyBoostCardList cardList;
    public ButtonObject btnBoostDetailViewClose;
    public UILobbyCollectionBoostCardDetailPopup uiBoostCardDetail;
    public UICollectionShipGroupRewardPopup uiCollectionShipGroupRewardPopup;

    /// <summary>The group on show; null before the first one.</summary>
    [NotCopied]
    public UICollectionGroupData? groupData;

    /// <summary>The record of the chosen card.</summary>
    public int selectBoostIndex => cardList.selectBoostIndex;

    public override void Init()
    {
        base.Init();
        stars.Of = PLAY_DATA.ins.dataSystem.GetInt("MaxBoostCardGrade", 5);
        cardList.fncClick = _ => SetShipInfo();
        cardList.fncClickShop = ClickShop;
        LobbyManager.ins.ShipLists[LIST_MODE.COLLECTION_BOOST] = new()
        {
            Ships = static _ => [],
            Grid = new() { Title = static () => Text.Strings("SM_BoostCard_All") },
            Collections = new(Of: static _ => PLAY_DATA.ins.alram.boostGroupList, Click: Show),
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, RefreshData);
    }

    public override void Show() => Show(groupData ?? PLAY_DATA.ins.alram.boostGroupList.First(), selectBoostIndex);

    /// <param name="idx">The record of the card to show; 0 for the first one.</param>
    public void Show(UICollectionGroupData data, int idx)
    {
        // The player can go from one group to the next through the grid.
        if (IsOpen)
            ResetNew();
        groupData = data.Now;
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        ResetDerailView();
        steps.SetData(groupData);
        cardList.SetData(groupData, idx);
        SetShipInfo();
    }

    public override void Hide()
    {
        if (IsOpen)
            ResetNew();
        base.Hide();
    }

    public override void Restore(BeforWindow from)
    {
        if (from.args is [UICollectionGroupData group, int card, ..])
            Show(group, card);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, groupData!, selectBoostIndex));

    public void ClickReward() => uiCollectionShipGroupRewardPopup.Show(groupData!);

    public void ClickDetail()
    {
        if (PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(selectBoostIndex, out var card))
            uiBoostCardDetail.Show(card.GroupId);
    }

    public void OpenView() => ClickBoostDetailView(isAlone: true);

    public void CloseView() => ClickBoostDetailView(isAlone: false);

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyCollection>()?.BaseShow(side: null, UILobbyCollection.CollectionType.BoosterCard);

    const float ViewSeconds = 0.2f;

    // The scale and the offsets, in canvas units, while the card is shown alone.
    const float Larger = 1.25f;
    const float Lower = -80;
    const float InfoBelow = -760;

    // How much wider than the screen the picture is then.
    const float Overhang = 240;

    void ClickBoostDetailView(bool isAlone) => SetView(isAlone, ViewSeconds);

    void ResetDerailView() => SetView(isAlone: false, 0);

    /// <summary>Shows the card alone, or with the rest of the screen.</summary>
    /// <param name="seconds">How long the change takes; 0 for at once.</param>
    void SetView(bool isAlone, float seconds)
    {
        btnBoostDetailViewClose.SetActive(isAlone);
        foreach (var moved in (Node[])[groupTop.Node, cardList.groupList.Node, big, rectBoostInfo.Node])
            Tween.Cancel(moved);
        groupTop.TakesPresses = cardList.groupList.TakesPresses = !isAlone;
        cardList.btnSlideOrTab!.SetActive(!isAlone);
        imgDrag.Content.Rect.Width = imgDrag.Rect.Width + (isAlone ? Overhang : 0);
        imgDrag.SetMoveRange();
        Tween.Alpha(groupTop, isAlone ? 0 : 1, seconds, Ease.OutQuart);
        Tween.Alpha(cardList.groupList, isAlone ? 0 : 1, seconds, Ease.OutQuart);
        Tween.Scale(big, isAlone ? new Vector3(Larger, Larger, 1) : Vector3.One, seconds, Ease.OutQuart);
        Tween.Anchored(big, isAlone ? new Vector2(0, Lower) : Vector2.Zero, seconds, Ease.OutQuart);
        Tween.Anchored(rectBoostInfo.Node, new Vector2(0, isAlone ? InfoBelow : 0), seconds, Ease.OutQuart);
    }

    void SetShipInfo()
    {
        var data = PLAY_DATA.ins;
        if (!data.dataBoostCard.m_Dic.TryGetValue(selectBoostIndex, out var card))
            return;
        bgLoader.IS_GRAY = true;
        bgLoader.SetDataRecordID(card.Id);
        imgGlow.Color = Color.Named($"g{card.Grade}").WithAlpha(imgGlow.Alpha);
        txtName.Value = Utility.GetString(card.StringId, data.strBoostCard, isName: true);
        imgBoostIcon.Sprite = UIModelThumbs.Current?.GetSpriteBoostCardIcon(card.Card_Type, isSmall: false);
        stars.Count = card.Grade;
        var ship = card.ShipGroupId > 0 ? data.dataShip.GetShipDataToGroupID(card.ShipGroupId) : null;
        txtKind.Value = Text.Strings($"SM_BoostType_{card.Card_Type}");
        imgLoaderPilot.SetActive(ship is not null);
        if (ship is null)
            return;
        txtKind.Value += $" · {ship.PilotName}";
        imgLoaderPilot.ShowPilot(ship);
    }

    /// <summary>Opens the shop at the case that may hold boost cards.</summary>
    void ClickShop() =>
        PLAY_DATA.ins.RaderMove(
            new(
                RADER_DATA_LIST.RaderCode.ShopMove,
                $"{ShopTabType.LuckyBox}",
                "",
                CURRENT_POPUP,
                Select: PLAY_DATA.ins.dataSystem.GetInt("Default_LuckyBox_Boost", 0)
            )
        );

    /// <summary>New cards on show count as seen. The marks of their other grades stay, until the hangar's page shows those.</summary>
    void ResetNew()
    {
        var cards = (groupData?.BoostCards ?? []).Select(static it => $"{it}").ToHashSet();
        if (NetworkManager.ins.newBoostCard.RemoveAll(it => cards.Contains(it.RecordID)) > 0)
            PLAY_DATA.ins.alram.SetAlarm();
    }

    void RefreshData()
    {
        if (!IsOpen || groupData is null)
            return;
        groupData = groupData.Now;
        steps.SetData(groupData);
        cardList.grid.VisibleCellAllUpdate();
    }
}

/// <summary>The effects of a boost card at each of its grades.</summary>
public sealed class UILobbyCollectionBoostCardDetailPopup : UIPopupBase
{
    public Text txtTitle;
    public UIBoostCardInfo[] list = [];

    /// <param name="groupId">The group of the card, which holds all its grades.</param>
    public void Show(int groupId)
    {
        var grades = PLAY_DATA.ins.dataBoostCard.m_Dic.Values.Where(it => it.GroupId == groupId).ToArray();
        if (grades.Length == 0)
            return;
        Show();
        txtTitle.Value = Utility.GetString(grades[0].StringId, PLAY_DATA.ins.strBoostCard, isName: true);
        list.ShowEach(grades, static (place, grade) => place.SetData(grade));
    }
}
