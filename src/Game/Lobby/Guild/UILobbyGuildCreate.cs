using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Founds a guild, with its side, its name and who may join. The same screen shows an existing guild that the player can join.
/// </summary>
public sealed class UILobbyGuildCreate : UILobbyPopupBase
{
    enum UIGuildCreateType
    {
        SideSelect,
        InfoSelect,
        Result,
        Join,
    }

    // The pictures of the sides. They share the screen until one is chosen.
    public UIGuildEmblem objLight;
    public UIGuildEmblem objDark;

    /// <summary>Darkens the picture, so that the words on it can be read.</summary>
    public Node objVeil;

    public Node objSideSelect;

    public Group objInfoSelect;
    public Image imgSide;
    public InputFocus inputGuildName;
    public Text txtLetters;

    /// <summary>The buttons for who may join, in the order of <see cref="GuildJoinType"/>.</summary>
    public ButtonObject[] btnJoinTypes = [];

    /// <summary>The marks of the chosen button, in the same order.</summary>
    public Node[] objJoinSelects = [];
    public Text txtLvCondition;
    public ButtonObject btnCreate;
    public PriceTag tagPrice;

    public Node objResult;
    public Text txtGuildName;
    public Text txtGuildMaster;
    public ButtonObject btnConfirm;

    public Node objJoin;
    public Text txtJoinGuildTitle;
    public Text txtJoinGuildName;
    public Text txtJoinGuildMaster;
    public Text txtJoinGuildLevel;
    public Text txtJoinGuildDesc;
    public ButtonObject btnJoin;
    public ButtonObject btnCancel;

    public override void Init()
    {
        base.Init();
        inputGuildName.Limit = LongestName;
        inputGuildName.Change.Add(_ => CountLetters());
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshCost);
        foreach (var (why, text) in refusals)
            NetworkConnector.Answers.Subscribe($"{why}", obj.Rect, () => Refuse(why, text));
    }

    /// <summary>Opens with the choice of the new guild's side.</summary>
    public override void Show()
    {
        base.Show();
        ShowSideSelect();
    }

    /// <summary>Opens with an existing guild that the player can join.</summary>
    public void ShowJoin(P_GuildBase data)
    {
        base.Show();
        guildData = data;
        Open(UIGuildCreateType.Join);
        ShowSide(data.SideType, seconds: 0);
        txtJoinGuildName.Value = data.Name;
        txtJoinGuildMaster.Value = data.Master;
        txtJoinGuildLevel.Value = $"{data.Lev}";
        bool asks = data.JoinType == GuildJoinType.Accept;
        txtJoinGuildTitle.Value = Text.Strings(asks ? "SM_Guild_RequestJoinSend" : "SM_Guild_Join");
        txtJoinGuildDesc.Value = asks ? "" : Text.Strings("SM_Guild_24HourJoinNot");
        btnJoin.txt!.Value = Text.Strings(asks ? "SM_Guild_AskBtn" : "SM_Guild_JoinBtn");
    }

    /// <summary>Opens the same page again, for example after the player has bought credits.</summary>
    public override void Restore(BeforWindow from)
    {
        base.Show();
        Open(page);
        if (page != UIGuildCreateType.SideSelect)
            ShowSide(sideType, seconds: 0);
        RefreshCost();
    }

    public override void Hide()
    {
        LobbyManager.ins.uiTop.ShowTop();
        base.Hide();
    }

    public void ClickLightSide() => ShowInfoSelect(SideType.LightSide);

    public void ClickDarkSide() => ShowInfoSelect(SideType.DarkSide);

    public void ClickJoinType(ButtonObject button) => SetJoinType((GuildJoinType)Array.IndexOf(btnJoinTypes, button));

    /// <summary>Founds the guild, or tells what is wrong with its name or missing for it.</summary>
    public void ClickCharge()
    {
        string name = inputGuildName.Value;
        if (WhyNot(name) is { Length: > 0 } why)
            LobbyManager.ins.popup.Show(Text.Strings(why));
        else if (NetworkManager.ins.userData.Money < Cost)
            Purchase.OfferMore(RewardType.Money);
        else if (NetworkManager.ins.userData.Level < NeededLevel)
            LobbyManager.ins.popup.Show(Utility.Fill(Text.Strings("SM_Guild_AccountLevel"), NeededLevel));
        else
            NetworkManager.ins.SendGuildOpen(name, sideType, selectJoinType, ShowResult);
    }

    public void ClickConfirm() => LobbyManager.ins.uiTop.Arrive(EnterGuild);

    public void ClickCancel() => LobbyManager.ins.uiTop.ClickBack();

    public void ClickJoin()
    {
        if (guildData is not { } guild)
            return;
        if (NetworkManager.ins.GuildRejoinTime is { } until)
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(until, Text.Strings("SM_Guild_WithdrawalCoolTime"), title: "");
        else
            NetworkManager.ins.SendGuildJoin(guild.Name, how => Joined(guild, how));
    }

    protected override void OnUpdate()
    {
        if (IsOpen)
            btnJoin.Get<ButtonLook>()!.IsClosed = NetworkManager.ins.GuildRejoinTime is not null;
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyGuildList>()!.Show();

    // The seconds in which the picture of a side grows, and then those in which the page appears over it.
    const float aniTime = 0.3f;

    /// <summary>The reasons why the player can't join this guild, with their texts.</summary>
    static readonly Dictionary<Result, string> refusals = new()
    {
        [Result.SE_JoinNotExistGuild] = "SM_Guild_JoinNotExistNot",
        [Result.SE_MaxGuildMember] = "SM_Guild_GuildMaxNotJoin",
        [Result.SE_AlreadyGuildRequest] = "SM_GuildJoinRequestNot",
        [Result.SE_MaxGuildRequestUser] = "SM_Guild_RequestMsgMax",
        [Result.SE_MaxGuildRequest] = "SM_Guild_RequestMsgNot",
        // Another guild has accepted the player meanwhile.
        [Result.SE_AlreadyGuild] = "SM_Guild_JoinNotAlready",
    };

    UIGuildCreateType page;

    /// <summary>The side of the guild that is founded or joined.</summary>
    SideType sideType;
    GuildJoinType selectJoinType;

    /// <summary>The guild that the player can join; null when a new one is founded.</summary>
    P_GuildBase? guildData;

    static int Cost => Tuning.GetInt("GuildMakeCost", 50000);

    /// <summary>The most letters of a guild's name.</summary>
    internal static int LongestName => Tuning.GetInt("GuildNameMaxCount", 12);

    static int NeededLevel => Tuning.GetInt("GuildAccountLevel", 10);

    static SYSTEM_VALUE_DATA_LIST Tuning => PLAY_DATA.ins.dataSystem;

    /// <summary>The key of the text that tells what is wrong with a guild's name; empty for a good one.</summary>
    static string WhyNot(string name) =>
        name.Length < Tuning.GetInt("GuildNameMinCount", 2) ? "SM_Guild_NameLack"
        : name.Length > LongestName ? "SM_Guild_NameExcess"
        : PLAY_DATA.ins.dataFiltering.BadTextIncludeAfterRemovingSpaces(name)
        || Utility.CheckSpecialStringAfterRemovingSpaces(name)
        || Utility.HangleCheck(name)
            ? "SM_WordUseNot"
        : "";

    static void EnterGuild() => LobbyManager.ins.Find<UILobbyGuildList>()!.ShowList();

    void Open(UIGuildCreateType to)
    {
        page = to;
        objSideSelect.SetActive(to == UIGuildCreateType.SideSelect);
        objInfoSelect.SetActive(to == UIGuildCreateType.InfoSelect);
        objResult.SetActive(to == UIGuildCreateType.Result);
        objJoin.SetActive(to == UIGuildCreateType.Join);
        objVeil.SetActive(to != UIGuildCreateType.SideSelect);
        btnCreate.SetActive(to == UIGuildCreateType.InfoSelect);
        btnConfirm.SetActive(to == UIGuildCreateType.Result);
        btnJoin.SetActive(to == UIGuildCreateType.Join);
        btnCancel.SetActive(to == UIGuildCreateType.Join);
        // Only this page has a price, so only it shows the player's money.
        if (to == UIGuildCreateType.InfoSelect)
            LobbyManager.ins.uiTop.ShowTop();
        else
            LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.uiTop.ChangeBottom(to is UIGuildCreateType.SideSelect or UIGuildCreateType.InfoSelect);
    }

    void ShowSideSelect()
    {
        Open(UIGuildCreateType.SideSelect);
        objLight.ShowHalf();
        objDark.ShowHalf();
    }

    /// <summary>Lets the picture of a side fill the screen.</summary>
    void ShowSide(SideType side, float seconds)
    {
        sideType = side;
        var (shown, other) = side == SideType.DarkSide ? (objDark, objLight) : (objLight, objDark);
        other.SetActive(false);
        shown.FillScreen(seconds);
        imgSide.Sprite = GuildDisplay.SignOf(side);
        LobbyManager.ins.uiSideChange.SetSide(side);
    }

    void ShowInfoSelect(SideType side)
    {
        Open(UIGuildCreateType.InfoSelect);
        ShowSide(side, aniTime);
        objInfoSelect.Alpha = 0;
        Tween.Cancel(objInfoSelect.Node);
        Tween.Alpha(objInfoSelect, 1, aniTime, delay: aniTime);
        SetJoinType(GuildJoinType.Immediate);
        inputGuildName.SetQuietly("");
        CountLetters();
        txtLvCondition.Value = Utility.Fill(Text.Strings("SM_Guild_AccountLevelCon"), NeededLevel);
        txtLvCondition.Color = Color.Named(NetworkManager.ins.userData.Level < NeededLevel ? "danger" : "soft");
        RefreshCost();
    }

    void SetJoinType(GuildJoinType type)
    {
        selectJoinType = type;
        for (int i = 0; i < objJoinSelects.Length; i++)
            objJoinSelects[i].SetActive(i == (int)type);
    }

    void CountLetters() => txtLetters.Value = $"{inputGuildName.Value.Length}/{inputGuildName.Limit}";

    void RefreshCost() => tagPrice.SetData(RewardType.Money, Cost);

    void ShowResult(S2C_GuildCreate reply)
    {
        if (!IsOpen || reply.GuildData is not { } guild)
            return;
        Crossfade.Begin();
        Open(UIGuildCreateType.Result);
        txtGuildName.Value = guild.Name;
        txtGuildMaster.Value = guild.Master;
    }

    void Joined(P_GuildBase guild, GuildJoinType how)
    {
        if (how == GuildJoinType.Immediate)
            NetworkManager.ins.SendGuild(() =>
            {
                if (IsOpen)
                    LobbyManager.ins.uiTop.Arrive(EnterGuild);
            });
        else if (IsOpen)
        {
            LobbyManager.ins.uiTop.ClickBack();
            LobbyManager.ins.popup.Show(Utility.Fill(Text.Strings("SM_GuildJoinRequestCom"), guild.Name));
        }
    }

    /// <summary>
    /// Tells why the player can't join, then leads back to the list, or to the main menu if the player is in a guild already.
    /// </summary>
    static void Refuse(Result why, string text)
    {
        if (why == Result.SE_JoinNotExistGuild)
            LobbyManager.ins.Find<UILobbyGuildList>()!.Forget();
        var top = LobbyManager.ins.uiTop;
        LobbyManager.ins.popup.Show(
            Text.Strings(text),
            why == Result.SE_AlreadyGuild ? () => top.MoveLobbyMain() : top.ClickBack
        );
    }
}
