using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The guild's page for donations: credits and items, up to a limit for each day.</summary>
public sealed class UILobbyGuildDonation : UILobbyGuildPage
{
    public Text txtGuildMoney;
    public Slider sliderCredit;
    public Text txtDnationCreditCount;
    public Text txtDationItemCount;
    public UIReuseGrid m_GridItem;
    public UIDropDown sortDropDown;

    /// <summary>Looks closed if the player can't give credits now, and tells why when pressed.</summary>
    public ButtonObject btnDonation;
    public UIGuildItemDonation popup;

    /// <summary>Credits are given in steps of this size. Only the last one can be smaller.</summary>
    public const int CreditStep = 100;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.Donate;

    /// <summary>The most items that the player can give on a day.</summary>
    public static int ItemsPerDay => Tuning.GetInt("GuildItemDonationMax", 20);

    /// <summary>The number of credits that the player can give now.</summary>
    public static int MaxCredit
    {
        get
        {
            if (Room < CreditStep)
                return 0;
            var account = NetworkManager.ins.userData;
            int leftToday = CreditsPerDay - account.DailyData.GuildDonationMoney;
            long owned = account.Money / CreditStep * CreditStep;
            return (int)Math.Clamp(Math.Min(leftToday, owned), 0, Room);
        }
    }

    /// <summary>Why the player can't give more credits than chosen, in one or two lines; empty if it is possible.</summary>
    public static string WhyNoMore(int chosen)
    {
        var account = NetworkManager.ins.userData;
        List<string> reasons = [];
        if (Room - chosen < CreditStep)
            reasons.Add("SM_GuildDona_Tool_Max");
        if (account.DailyData.GuildDonationMoney + chosen >= CreditsPerDay)
            reasons.Add("SM_GuildDona_Tool_Fin");
        if (reasons.Count == 0 && account.Money - chosen < CreditStep)
            reasons.Add(chosen == 0 ? "SM_GuildDona_Tool_CreditCho" : "SM_GuildDona_DonationNot");
        return string.Join('\n', reasons.Select(Text.Strings));
    }

    public override void Init()
    {
        base.Init();
        sortDropDown.AddBtn(UIGuildItemCell.OrderNames);
        sortDropDown.Change.Add(_ => SetItem(keepsPlace: false));
        m_GridItem.Made = it =>
        {
            var cell = (UIGuildItemCell)it;
            cell.Clicked = OnClickItem;
            cell.IsClosed = static () => ItemsLeft <= 0;
        };
    }

    public override void Show()
    {
        base.Show();
        sortDropDown.Select((int)GuildItemOrder.MostFirst);
        SetCredit();
        SetItem(keepsPlace: false);
        m_GridItem.PlayIntro();
    }

    public override void Refresh()
    {
        SetCredit();
        m_GridItem.VisibleCellAllUpdate();
    }

    public void OnClickDonation()
    {
        if (WhyNoMore(0) is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else
        {
            popup.Show(MaxCredit, CreditGiven);
            popup.RenewOnNewDay(OnClickDonation);
        }
    }

    /// <summary>The most credits that the player can give on a day.</summary>
    static int CreditsPerDay => Tuning.GetInt("GuildCreditDonationMax", 20000);

    /// <summary>The credits that the guild can still hold.</summary>
    static int Room => Tuning.MostGuildCredits - (Guild?.Money ?? 0);

    static int ItemsLeft => ItemsPerDay - NetworkManager.ins.userData.DailyData.GuildDonationItem;

    void OnClickItem(P_ItemData chosen)
    {
        if (ItemsLeft <= 0)
            LobbyManager.ins.popup.Show(Text.Strings("SM_GuildDona_DonationNot"), null);
        else if (PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(chosen.RecordID), out var row))
        {
            popup.Show(chosen, row, Math.Min(ItemsLeft, chosen.Stack), ItemGiven);
            popup.RenewOnNewDay(() => OnClickItem(chosen));
        }
    }

    void CreditGiven()
    {
        if (IsOpen)
            SetCredit();
    }

    void ItemGiven()
    {
        if (!IsOpen)
            return;
        SetCredit();
        sortDropDown.Select((int)GuildItemOrder.MostFirst);
        SetItem(keepsPlace: true);
    }

    void SetCredit()
    {
        var today = NetworkManager.ins.userData.DailyData;
        txtGuildMoney.Value = $"{Guild?.Money ?? 0:#,0}";
        txtDnationCreditCount.Value = $"{today.GuildDonationMoney:#,0}/{CreditsPerDay:#,0}";
        sliderCredit.SetRange(0, Math.Max(1, CreditsPerDay), today.GuildDonationMoney);
        txtDationItemCount.Value = $"{today.GuildDonationItem}/{ItemsPerDay}";
        btnDonation.Get<ButtonLook>()!.IsClosed = WhyNoMore(0).Length > 0;
    }

    void SetItem(bool keepsPlace)
    {
        P_ItemData[] items =
        [
            .. NetworkManager.ins.userData.ItemList.Values.Where(static it =>
                PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.Is_GuildDonation == true
            ),
        ];
        m_GridItem.ChangeItem(UIGuildItemCell.Sorted(items, (GuildItemOrder)sortDropDown.curSel), keepsPlace);
    }
}
