/*
 * Shows how much the player has donated to the guild today, and offers the items that can be
 * given. SetCredit writes the totals and SetItem fills the sorted grid. A press on the button or
 * on a cell checks the day's limit first, then opens the one popup that both kinds of donation
 * share. The page keeps no amounts of its own, so its callbacks and Refresh read them again from
 * the player's and the guild's data.
 */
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

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.Donate;

    public override void Init()
    {
        base.Init();
        sortDropDown.AddBtn(ItemOrders.Names);
        sortDropDown.Change.Add(_ => SetItem(keepsPlace: false));
        m_GridItem.Made = it =>
        {
            var cell = (UIGuildItemCell)it;
            cell.Clicked = OnClickItem;
            // A function rather than a value, so the limit is looked up whenever it is called.
            // OnClickItem checks the limit itself and tells the player why.
            cell.IsClosed = static () => GuildDonations.ItemsLeft <= 0;
        };
    }

    public override void Show()
    {
        base.Show();
        sortDropDown.Select((int)ItemOrder.MostFirst);
        SetCredit();
        SetItem(keepsPlace: false);
        m_GridItem.PlayIntro();
    }

    /// <summary>
    /// UILobbyGuild calls this when the guild, goods or limits change. It leaves the list's items
    /// and order alone, so cells don't move under the player's finger.
    /// </summary>
    public override void Refresh()
    {
        SetCredit();
        m_GridItem.VisibleCellAllUpdate();
    }

    public void OnClickDonation()
    {
        if (GuildDonations.WhyNoMore(0) is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else
        {
            popup.Show(GuildDonations.MaxCredit, CreditGiven);
            // Starts over from the check, so the limit and the largest amount are worked out anew.
            popup.RenewOnNewDay(OnClickDonation);
        }
    }

    void OnClickItem(P_ItemData chosen)
    {
        if (GuildDonations.ItemsLeft <= 0)
            LobbyManager.ins.popup.Show(Text.Strings("SM_GuildDona_DonationNot"));
        else if (PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(chosen.RecordID), out var row))
        {
            // With 3 donations left and a stack of 10, the popup gets 3; with a stack of 2, it
            // gets 2.
            popup.Show(chosen, row, Math.Min(GuildDonations.ItemsLeft, chosen.Stack), ItemGiven);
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
        sortDropDown.Select((int)ItemOrder.MostFirst);
        SetItem(keepsPlace: true);
    }

    void SetCredit()
    {
        var today = NetworkManager.ins.userData.DailyData;
        txtGuildMoney.Value = $"{Guild?.Money ?? 0:#,0}";
        txtDnationCreditCount.Value = $"{today.GuildDonationMoney:#,0}/{GuildDonations.CreditsPerDay:#,0}";
        // The 1 keeps the slider's range from being empty if the limit is 0.
        sliderCredit.SetRange(0, Math.Max(1, GuildDonations.CreditsPerDay), today.GuildDonationMoney);
        txtDationItemCount.Value = $"{today.GuildDonationItem}/{GuildDonations.ItemsPerDay}";
        btnDonation.Get<ButtonLook>()!.IsClosed = GuildDonations.WhyNoMore(0).Length > 0;
    }

    void SetItem(bool keepsPlace)
    {
        // An item without a row in the table gives null here, which isn't true, so it is left out.
        P_ItemData[] items =
        [
            .. NetworkManager.ins.userData.ItemList.Values.Where(static it =>
                PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.Is_GuildDonation == true
            ),
        ];
        m_GridItem.ChangeItem(((ItemOrder)sortDropDown.curSel).Sort(items), keepsPlace);
    }
}
