using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// The screen of the ship that the player lends to the guild. It earns credits over time, and for each flight with another
/// member.
/// </summary>
public sealed class UILobbyGuildShare : UILobbyPopupBase
{
    // The main page, with what the lent ship has earned.
    public Node objMain;
    public Node objShipInfo;
    public Text txtFlagShip;
    public Text txtPilot;
    public Image imgMark;
    public Text txtAP;
    public Node objNonShare;
    public Node objShare;
    public Text txtTimeReward;
    public Slider sliderReward;
    public Text txtTimeMax;
    public Text txtShareCount;
    public Text txtShareReward;

    /// <summary>The buttons for the two rewards. They look closed if there is nothing to collect.</summary>
    public ButtonObject[] btnReward = [];
    public ButtonObject btnChangeFlagShip;

    // The page to choose another ship.
    public Node objShipList;
    public Node objShipListInfo;
    public UILobbyShipNameInfo shipNameInfo;
    public Text txtMarkNameSelect;
    public Text txtEraSelect;
    public Node objTxtNoneSelectShip;
    public Rect rectShipList;

    /// <summary>Lends the chosen ship.</summary>
    public ButtonObject btnLend;

    public override bool HasStepInside => objShipList.IsActive;

    public override void Init()
    {
        base.Init();
        LobbyManager.ins.ShipLists[LIST_MODE.GUILD_SHARE] = new()
        {
            Cell = "ships/cell-change",
            Mark = static it => it.strEquip = $"{it.tData.id}" == LentShip ? Text.Strings("SM_Ship_Lent") : "",
            First = _ => chosen,
            Click = it =>
            {
                Choose(it.tData.id);
                return true;
            },
            Grid = new() { Take = btnLend },
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, FollowGuild);
    }

    public override void Show()
    {
        if (UILobbyGuildList.ShowInstead())
            return;
        base.Show();
        LobbyManager.ins.Find<UILobbyGuild>()!.EnterHall();
        ShowMain();
        // Here the rewards are only estimated.
        if (LentShip.Length > 0)
            RequestReward();
        Every(RefreshSeconds, RefreshReward);
    }

    public override bool Back(bool isHome)
    {
        if (isHome || !HasStepInside)
            return base.Back(isHome);
        Crossfade.Begin();
        ShowMain();
        return false;
    }

    public override void Hide()
    {
        CancelCalls();
        LobbyManager.ins.uiShipList.Return();
        base.Hide();
        if (!LobbyManager.ins.Find<UILobbyGuild>()!.IsOpen)
            LobbyManager.ins.lobbyShips.guild.Hide();
    }

    public void ClickChangeFlagShip()
    {
        Crossfade.Begin();
        SetView(isList: true);
        LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.lobbyShips.MoveMyInfoChange();
        LobbyManager.ins.lobbyShips.guild.ShowShip(isShow: false);
        chosen = Utility.ToId(LentShip);
        // A guild borrows only ships of its own side.
        LobbyManager.ins.uiShipList.SetDataList(
            LIST_MODE.GUILD_SHARE,
            rectShipList,
            PLAY_DATA.ins.pGuildData?.GuildData?.SideType ?? SideType.Max,
            Choose
        );
        Choose(chosen > 0 ? chosen : LobbyManager.ins.uiShipList.m_Select);
    }

    public void ClickLend() => NetworkManager.ins.SendGuildShareShipChange($"{chosen}", _ => ShipChanged());

    public void OnClickReward(ButtonObject button)
    {
        bool isForTime = button == btnReward[ForTime];
        if (button.Get<ButtonLook>()!.IsClosed)
        {
            if (!isForTime && GuildShareCredit.IsSupportOver)
                LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_Share_Dailymax"));
            return;
        }
        NetworkManager.ins.SendGuildShareShipGetReward(isForTime, RequestReward);
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyGuild>()!.Show();

    // The buttons for the rewards: credits for the time, and for the flights of others with the ship.
    const int ForTime = 0;
    const int ForFlights = 1;

    // The names of the eras, indexed by their numbers.
    static readonly string[] eras = ["", PLAY_DATA.SM_Era_Classic, PLAY_DATA.SM_Era_Sequel, PLAY_DATA.SM_Era_Prequel];

    // The id of the ship chosen in the list.
    int chosen;

    /// <summary>The id of the lent ship; empty for none.</summary>
    static string LentShip =>
        PLAY_DATA.ins.pGuildData?.ShareShip?.ShipID is { } id && NetworkManager.ins.userData.ShipList.ContainsKey(id)
            ? id
            : "";

    void SetView(bool isList)
    {
        objMain.SetActive(!isList);
        btnChangeFlagShip.SetActive(!isList);
        objShipList.SetActive(isList);
        btnLend.SetActive(isList);
    }

    void ShowMain()
    {
        SetView(isList: false);
        LobbyManager.ins.uiShipList.Return();
        LobbyManager.ins.uiTop.ShowTop();
        var ships = LobbyManager.ins.lobbyShips;
        // Without a lent ship, the hall is seen as a whole.
        if (LentShip.Length > 0)
            ships.MoveMyInfo();
        else
            ships.ReturnToHangar();
        ships.guild.ShowShip(isShow: true);
        ships.SetShip(Utility.ToId(LentShip));
        var row = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(LentShip));
        objShipInfo.SetActive(row is not null);
        objShare.SetActive(row is not null);
        objNonShare.SetActive(row is null);
        btnChangeFlagShip.txt!.Value = Text.Strings(row is null ? "SM_Guild_LendWhich" : "SM_Guild_LendChange");
        if (row is not null)
        {
            txtFlagShip.Value = row.ShipName;
            txtPilot.Value = row.PilotName;
            imgMark.Sprite = UIModelThumbs.Current?.GetPlayLobbySpriteFormAndClassMark(row.Era_Type, row.type_side);
            txtAP.Value = $"{NetworkManager.ins.userData.ShipList[LentShip].AP:#,0}";
        }
        SetReward();
    }

    /// <summary>Asks the server for what the ship has earned. It answers so when the same ship is lent again.</summary>
    void RequestReward() => NetworkManager.ins.SendGuildShareShipChange(LentShip, _ => SetReward());

    /// <summary>Shows what the ship has earned by now.</summary>
    void SetReward()
    {
        if (!IsOpen || GuildShareCredit.Now is not { } credit)
            return;
        txtTimeReward.Value = $"{credit.Count:#,0}";
        txtTimeMax.Value = $"{credit.Max:#,0}";
        sliderReward.SetRange(0, Math.Max(1, credit.Max), credit.Count);
        txtShareCount.Value = $"{PLAY_DATA.ins.pGuildData!.ShareShip!.SupCount}";
        txtShareReward.Value = $"{credit.Support:#,0}";
        SetCollectable(btnReward[ForTime], credit.Count > 0);
        SetCollectable(btnReward[ForFlights], credit.Support > 0 && !GuildShareCredit.IsSupportOver);
    }

    static void SetCollectable(ButtonObject button, bool canCollect)
    {
        button.Get<ButtonLook>()!.IsClosed = !canCollect;
        button.objAni.OrNull()?.SetActive(canCollect);
    }

    void ShipChanged()
    {
        if (!IsOpen || !HasStepInside)
            return;
        Crossfade.Begin();
        LobbyManager.ins.uiShipGridList.Hide();
        ShowMain();
    }

    void Choose(int ship)
    {
        chosen = ship;
        bool isKnown = PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row);
        objShipListInfo.SetActive(isKnown);
        objTxtNoneSelectShip.SetActive(!isKnown);
        btnLend.btn.IsInteractable = isKnown && $"{ship}" != LentShip;
        if (!isKnown)
            return;
        LobbyManager.ins.lobbyShips.SetShip(ship);
        shipNameInfo.SetShipInfo(row!, OnClickShipDetail);
        txtMarkNameSelect.Value = Utility.GetSideText(row!.type_side, 0, is_check_setting: true);
        txtEraSelect.Value = Text.Strings(eras[row.Era_Type]);
    }

    static void OnClickShipDetail(SHIP_DATA ship) => LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true);

    /// <summary>Counts the credits for the time, and asks whether others have flown with the ship meanwhile.</summary>
    void RefreshReward()
    {
        SetReward();
        LobbyManager.ins.Find<UILobbyGuild>()!.SendGuildData();
    }

    /// <summary>Updates the rewards, or leaves the screen if the player isn't a member any more.</summary>
    void FollowGuild()
    {
        if (IsOpen && PLAY_DATA.ins.pGuildData is null)
            LobbyManager.ins.uiTop.MoveLobbyMain();
        else
            SetReward();
    }
}
