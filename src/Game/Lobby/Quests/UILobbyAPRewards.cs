using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>The gifts for power, shown as a road that leads up from gift to gift.</summary>
public sealed class UILobbyAPRewards : UILobbyPopupBase
{
    public SpriteImageLoader imgBgLoader;
    public Image imgSide;
    public UIReuseGrid grid;

    // How far the side has come on the road, now and at its best.
    public Rect rectImgFill_CurAP;
    public Rect rectImgFill_MaxAP;
    public Rect rectUserAP;
    public Text txtUserAP;

    /// <summary>Scrolls back to the player's place on the road; shown while it is out of sight.</summary>
    public ButtonObject btnMoveMyPos;

    /// <summary>Tells whether that place is further up or further down.</summary>
    public Image imgMoveMyPos;
    public UILobbyShipCardListAlign Align;

    /// <summary>The menu leads here only while a gift can be taken.</summary>
    public override MenuSign Sign =>
        PowerRoad.Next(SideType.LightSide) is null && PowerRoad.Next(SideType.DarkSide) is null
            ? new() { IsOver = true }
            : new() { HasNews = true };

    public override void Init()
    {
        base.Init();
        Align.Init(Show);
        grid.Made = it => ((UILobbyAPRewardItem)it).fncClick = OnClick;
        NetworkManager.Screens.Subscribe(ScreenEvent.Account, this, () => RefreshData());
        NetworkManager.Screens.Subscribe(ScreenEvent.Boards, this, () => RefreshData());
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.APRewardMove] = new()
        {
            Open = to => Show(to.Number == 0 ? PowerRoad.FirstSide() : to.Side),
        };
    }

    public override void Show() => Show(PowerRoad.FirstSide());

    public void Show(SideType side)
    {
        sideType = side;
        LobbyManager.ins.uiSideChange.SetSide(side);
        if (!IsOpen)
            base.Show();
        imgBgLoader.LoadGiftGround(side);
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, side);
        grid.ChangeItem(PowerRoad.StepsOf(side));
        RefreshData();
        grid.SetPosition(CurIndex, isMiddle: true);
        grid.PlayIntro();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, sideType));

    public override void Restore(BeforWindow from) =>
        Show(from.args is [SideType side, ..] ? side : PowerRoad.FirstSide());

    public void OnClickMoveLocaion() => grid.SetPosition(CurIndex, MoveSeconds, isMiddle: true);

    protected override void OnUpdate()
    {
        if (!IsOpen)
            return;
        bool isSeen = false,
            isBelow = false;
        int at = CurIndex;
        foreach (var cell in grid.CellListData)
        {
            isSeen |= cell.Index == at;
            isBelow |= cell.Index > at;
        }
        btnMoveMyPos.SetActive(!isSeen);
        btnMoveMyPos.Rect.Anchored = btnMoveMyPos.Rect.Anchored with { Y = isBelow ? LowerEnd : UpperEnd };
        imgMoveMyPos.SpriteName = isBelow ? "icon/down" : "icon/up";
    }

    const float MoveSeconds = 0.25f;

    // Where the button to the player's place stands, in canvas units.
    const float UpperEnd = -244;
    const float LowerEnd = -1068;

    SideType sideType = SideType.LightSide;

    /// <summary>The index of the step whose gift can be taken; otherwise that of the next step above the side's power.</summary>
    int CurIndex
    {
        get
        {
            var next = PowerRoad.Next(sideType);
            int power = PowerRoad.Power(sideType);
            return PowerRoad
                .StepsOf(sideType)
                .SkipLast(1)
                .TakeWhile(it => next is null ? it.AP <= power : it != next)
                .Count();
        }
    }

    void RefreshData()
    {
        if (!IsOpen)
            return;
        grid.VisibleCellAllUpdate();
        float now = HeightOf(PowerRoad.Power(sideType));
        rectImgFill_CurAP.Height = now;
        rectImgFill_MaxAP.Height = HeightOf(PowerRoad.Reach(sideType));
        rectUserAP.Anchored = rectUserAP.Anchored with { Y = now - rectUserAP.Height / 2 };
        txtUserAP.Value = $"{PowerRoad.Power(sideType):#,0}";
        Align.Show(LIST_MODE.ARCHIVE, sideType);
        Align.ShowNews(static side => PowerRoad.Next(side) is not null);
    }

    /// <summary>The height of the first step on the road. Each step stands in the middle of its cell.</summary>
    float FirstStop => grid.m_Gap.X + grid.cell.Rect.Height / 2;

    /// <summary>The height on the road for an amount of power, in canvas units. Between two steps it grows evenly.</summary>
    float HeightOf(int power)
    {
        float height = 0,
            next = FirstStop;
        int from = 0;
        foreach (var step in PowerRoad.StepsOf(sideType))
        {
            if (power < step.AP)
                return height + (next - height) * (power - from) / Math.Max(1, step.AP - from);
            height = next;
            next += grid.RowStep;
            from = step.AP;
        }
        return height;
    }

    void OnClick(AP_REWARDS_DATA step)
    {
        if (PowerRoad.StateOf(step) != UILobbyAPRewardItem.RewardState.cur)
            return;
        if (PowerRoad.Next(sideType) != step)
        {
            LobbyManager.ins.popup.Show(Text.Strings(PLAY_DATA.SM_APRewardBeforeGet), null);
            return;
        }
        NetworkManager.ins.beforWindowInvenMove = new BeforWindow(CURRENT_POPUP, sideType);
        NetworkManager.ins.SendAPReward(
            step.Id,
            () =>
            {
                RefreshData();
                if (IsOpen)
                    OnClickMoveLocaion();
            }
        );
    }
}

/// <summary>A step of the road and its gift.</summary>
public sealed class UILobbyAPRewardItem : UIReuseScrollViewCell<AP_REWARDS_DATA>
{
    public enum RewardState
    {
        /// <summary>The step needs more power.</summary>
        none,

        /// <summary>The gift has been taken.</summary>
        receive,

        /// <summary>The gift can be taken.</summary>
        cur,
    }

    /// <summary>The light behind the gift that can be taken now.</summary>
    public Node objCur;
    public PolygonGraphic stop;

    /// <summary>Shown if the gift has been taken.</summary>
    public Node objConfirmLabel;

    /// <summary>Dims the gift if it can't be taken now.</summary>
    public Node objConfirmBg;
    public UILobbyItemIcon item;
    public UILobbyShipCardM ship;
    public UILobbyBoostCard boost;

    public Text txtAP;
    public Text txtItemName;
    public Text txtItemExplain;

    /// <summary>Tells that the gift can be taken.</summary>
    public Text txtTake;
    public Action<AP_REWARDS_DATA>? fncClick;

    public override void ResetData()
    {
        var state = PowerRoad.StateOf(m_Data);
        bool isNext = state == RewardState.cur && PowerRoad.Next(m_Data.SideType) == m_Data;
        txtAP.Value = $"{m_Data.AP:#,0}";
        txtAP.Color = state == RewardState.cur ? Color.Accent : Color.Named("paper");
        stop.Color = isNext ? Color.Accent : ground;
        objCur.SetActive(isNext);
        objConfirmLabel.SetActive(state == RewardState.receive);
        objConfirmBg.SetActive(state != RewardState.cur);
        txtTake.SetActive(state == RewardState.cur);
        txtTake.Color = isNext ? Color.Accent : Color.Named("dim");
        ShowGift(P_RewardData.Of(GiftType, m_Data.RecordId, m_Data.Stack));
    }

    /// <summary>Takes the gift, or tells more about one that isn't reached yet.</summary>
    public void OnClick()
    {
        var data = PLAY_DATA.ins;
        var lobby = LobbyManager.ins;
        if (PowerRoad.StateOf(m_Data) != RewardState.none)
            fncClick?.Invoke(m_Data);
        else if (GiftType == RewardType.Item)
            lobby.uiItemDescPopup.ShowItemIndex(m_Data.RecordId);
        else if (GiftType == RewardType.Ship && data.dataShip.dic.TryGetValue(m_Data.RecordId, out var row))
            lobby.uiPopupShipDetail.Show(row, isUserShip: false);
        else if (
            GiftType == RewardType.BoostCard
            && data.dataBoostCard.m_Dic.TryGetValue(m_Data.RecordId, out var card)
        )
            lobby.uiBoostCardSkillDetailPopup.Show(card);
    }

    protected override void OnCreated() => ground = stop.Color;

    // The colour of the step in the layout.
    Color ground;

    RewardType GiftType =>
        m_Data.APRewardType switch
        {
            AP_REWARDS_DATA_LIST.APREWARD_TYPE.Ship => RewardType.Ship,
            AP_REWARDS_DATA_LIST.APREWARD_TYPE.BoostCard => RewardType.BoostCard,
            _ => RewardType.Item,
        };

    void ShowGift(P_RewardData gift)
    {
        bool isShip = gift.Type == RewardType.Ship,
            isCard = gift.Type == RewardType.BoostCard;
        ship.SetActive(isShip);
        boost.SetActive(isCard);
        item.SetActive(!isShip && !isCard);
        if (isShip)
            ship.SetData(m_Data.RecordId, isUserShip: false, isOriginal: true);
        else if (isCard)
            boost.SetDataRecordID(m_Data.RecordId);
        else
            item.SetData(gift);
        txtItemName.Value = UILobbyItemIcon.NameOf(gift);
        txtItemExplain.Value = isCard ? Text.Strings("SM_BoostCard_Title") : UILobbyItemIcon.KindOf(gift);
    }
}
