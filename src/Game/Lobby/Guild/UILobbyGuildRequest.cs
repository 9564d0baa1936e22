using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The items that members have requested. The player can give some, and request one when the waiting time is over.
/// </summary>
public sealed class UILobbyGuildRequest : UILobbyGuildPage
{
    public UIReuseGrid grid;
    public ButtonObject btnRequest;

    /// <summary>Shown instead of btnRequest until the player may request again, with the time left.</summary>
    public ButtonObject btnNone;
    public Text txtRemainTime;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.ItemRequest;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbyGuildRequestItem)it).screen = this;
        // Others have given the last piece, or the member has taken the request back.
        NetworkConnector.Answers.Subscribe(nameof(Result.SE_GuildSupportFullNot), this, TellFull);
    }

    public override void Show()
    {
        base.Show();
        // The list from the last visit may be out of date, so it isn't shown.
        isFirst = true;
        grid.ClearItem();
        grid.objEmpty.OrNull()?.SetActive(false);
        NetworkManager.ins.SendGuildRequestList(Take);
        Every(1, SetTime);
        Every(RefreshSeconds, AskAgain);
        SetTime();
    }

    public override void Hide()
    {
        CancelCalls();
        base.Hide();
    }

    public void OnClickRequest() => Screen.ShowContent(UILobbyGuild.GuildContent.ItemRequestSelect);

    public void OnClickSupport(P_GdWantedItem wish)
    {
        if (RowOf(wish) is not { } item)
            return;
        int have = Utility.GetItemCount(wish.RecordID);
        if (have < 1)
            LobbyManager.ins.popup.Show(Text.Strings("SM_GuildSupport_HaveNot"));
        else
            LobbyManager.ins.uiGuildContentPopup.ShowItem(
                "SM_GuildSupport_SupportTitle",
                "SM_GuildSupport_SupportText",
                "SM_GuildSupport_SupportBtn",
                item,
                have,
                requests: 0,
                () => NetworkManager.ins.SendGuildSupprotItem(MemberOf(wish), wish.RecordID, TakeFromTop)
            );
    }

    public void OnClickCancel(P_GdWantedItem wish)
    {
        if (RowOf(wish) is { } item)
            LobbyManager.ins.uiGuildContentPopup.ShowItem(
                "SM_GuildSupport_CancelTitle",
                "SM_GuildSupport_CancelText",
                "SM_Btn_OK",
                item,
                Utility.GetItemCount(wish.RecordID),
                requests: 0,
                () => NetworkManager.ins.SendGuildRequestCancel(wish.RecordID, TakeFromTop)
            );
    }

    internal static ITEM_DATA? RowOf(P_GdWantedItem wish) =>
        PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(Utility.ToId(wish.RecordID));

    /// <summary>The id of the member who has requested the item. The server sends it in place of the item's own id.</summary>
    internal static string MemberOf(P_GdWantedItem wish) => wish.ItemID;

    /// <summary>Whether the list hasn't come since the page opened.</summary>
    bool isFirst;

    /// <summary>Requests the list again, because other members give and ask while the player looks.</summary>
    void AskAgain()
    {
        if (!NetworkConnector.ins.IsAsking)
            NetworkManager.ins.SendGuildRequestList(Take, valueLoading: false)?.IsQuiet = true;
    }

    void Take(List<P_GdWantedItem> list)
    {
        if (!IsOpen)
            return;
        grid.ChangeItem(list, keepsPlace: !isFirst);
        if (isFirst)
            grid.PlayIntro();
        isFirst = false;
    }

    /// <summary>Shows the list after the player has given something or taken a request back.</summary>
    void TakeFromTop(List<P_GdWantedItem> list)
    {
        if (IsOpen)
            grid.ChangeItem(list, keepsPlace: false);
    }

    void TellFull()
    {
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(nameof(Result.SE_GuildSupportFullNot)));
        NetworkManager.ins.SendGuildRequestList(Take);
    }

    void SetTime()
    {
        var left = (PLAY_DATA.ins.pGuildData?.WantCool ?? default) - NetworkManager.ins.GetCurrentTime();
        btnRequest.SetActive(left <= TimeSpan.Zero);
        btnNone.SetActive(left > TimeSpan.Zero);
        Utility.WriteRemainTime(txtRemainTime, left);
    }
}

/// <summary>A request, with a gauge of how much has been given.</summary>
public sealed class UILobbyGuildRequestItem : UIReuseScrollViewCell<P_GdWantedItem>
{
    public ProfileImage profile;
    public Text txtLv;
    public PolygonGraphic ring;
    public Image imgRank;
    public Text txtName;
    public Text txtContrib;
    public Slider sliderCount;
    public Image imgCount;
    public Text txtCount;
    public UILobbyItemIcon itemIcon;
    public Text txtItemName;
    public Text txtRequestTime;
    public Text txtRemainTime;

    /// <summary>The number that the player has of the item. Hidden for the player's own request.</summary>
    public Text txtItemCount;
    public Node objMyRequest;
    public ButtonObject btnSupport;
    public ButtonObject btnCancel;

    /// <summary>Shown if nothing can be given: the request is full, or the player has already given something.</summary>
    public Node btnNone;
    public Text txtNone;

    public UILobbyGuildRequest? screen;

    public override void ResetData()
    {
        ShowMember();
        ShowItem();
        ShowButtons();
    }

    public void OnClickSupport() => screen!.OnClickSupport(m_Data);

    public void OnClickCancel() => screen!.OnClickCancel(m_Data);

    bool IsMine => UILobbyGuildRequest.MemberOf(m_Data) == NetworkManager.ins.userData._id;

    bool IsFull => m_Data.Stack >= m_Data.MaxStack;

    // Whether the tables have the item.
    bool IsKnown => UILobbyGuildRequest.RowOf(m_Data) is not null;

    /// <summary>Shows who has requested the item, and for how long.</summary>
    void ShowMember()
    {
        var data = PLAY_DATA.ins;
        profile.SetPortrait(m_Data.Thumnail);
        txtLv.Value = $"{m_Data.Lev}";
        txtName.Value = m_Data.Name;
        ring.Color = IsMine ? Color.Accent : GuildDisplay.Unlit;
        imgRank.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(data.GuildRankOf(m_Data.Grade)?.Icon ?? "");
        txtContrib.Write(data.dataGuildContribute.LevelOf(m_Data.Contrib));
        txtRequestTime.Value = LastSeen.Words(m_Data.WantTime);
        var end = m_Data.WantTime.AddMinutes(data.dataSystem.GetValue("GuildItemRequestRemove", 480));
        txtRemainTime.Value = Utility.TimeLeft(LastSeen.Rounded(end - NetworkManager.ins.GetCurrentTime()));
    }

    void ShowItem()
    {
        sliderCount.SetRange(0, Math.Max(1, m_Data.MaxStack), IsKnown ? m_Data.Stack : 0);
        imgCount.Color = IsFull ? Color.Named("good") : Color.Accent;
        txtCount.Value = IsKnown ? $"{m_Data.Stack:#,0}/{m_Data.MaxStack:#,0}" : "";
        itemIcon.SetItemID(Utility.ToId(m_Data.RecordID), 0);
        txtItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, m_Data.RecordID);
    }

    void ShowButtons()
    {
        bool isOpen = IsKnown && !IsFull;
        objMyRequest.SetActive(IsMine);
        txtItemCount.SetActive(isOpen && !IsMine);
        int have = Utility.GetItemCount(m_Data.RecordID);
        txtItemCount.Value =
            have > 0
                ? Utility.Fill(Text.Strings("SM_Item_Have"), $"{have:#,0}")
                : Text.Strings("SM_GuildSupport_HaveNot");
        txtItemCount.Color = Color.Named(have > 0 ? "paper" : "soft");
        btnSupport.txt!.Color = have > 0 ? Color.Accent : Color.Named("paper");
        btnSupport.Get<ButtonLook>()!.IsClosed = have < 1;
        btnSupport.SetActive(isOpen && !IsMine && !m_Data.isGive);
        btnCancel.SetActive(isOpen && IsMine);
        btnNone.SetActive(!btnSupport.obj.IsActive && !btnCancel.obj.IsActive);
        txtNone.Value = Text.Strings(IsFull ? "SM_Supply_Enough" : "SM_Guild_Given");
    }
}
