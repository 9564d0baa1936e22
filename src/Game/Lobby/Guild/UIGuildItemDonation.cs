using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how much the player gives to the guild, and shows what that brings to both.</summary>
public sealed class UIGuildItemDonation : UIPopupBase
{
    public Text txtTitle;
    public CountStepper amount;

    // Shown for credits, which are given in hundreds.
    public Node objCredits;
    public Text txtCreditCount;
    public Slider moneySilder;

    // Shown for an item.
    public Node objItem;
    public UILobbyItemIcon item;
    public Text txtName;
    public Text txtDonationCount;
    public Text txtCount;

    public Text txtGuildExp;
    public Text txtGuildContirb;
    public ButtonObject btnDonation;

    /// <summary>Asks for credits.</summary>
    /// <param name="most">The credits that the player can give now.</param>
    /// <param name="done">Called after the donation.</param>
    public void Show(int most, Action done)
    {
        pData = null;
        maxCredit = most;
        guildExp = Tuning.GetInt("GuildDonationExp", 1);
        guildContrib = Tuning.GetInt("GuildDonationCon", 1);
        given = done;
        txtTitle.Value = Text.Strings("SM_GuildDona_CreditTitle");
        int steps = (most + GuildDonations.CreditStep - 1) / GuildDonations.CreditStep;
        Open(least: 0, most: steps, first: 0);
    }

    /// <summary>Asks for an item.</summary>
    /// <param name="max">How many of the item the player can give now.</param>
    /// <inheritdoc cref="Show(int, Action)"/>
    public void Show(P_ItemData neworkData, ITEM_DATA tableData, int max, Action done)
    {
        pData = neworkData;
        guildExp = Tuning.GetInt($"GuildDonationGrade{tableData.Grade}Lv", 1);
        guildContrib = Tuning.GetInt($"GuildDonationGrade{tableData.Grade}Con", 1);
        given = done;
        txtTitle.Value = Text.Strings("SM_GuildDona_ItemTitle");
        item.SetData(neworkData);
        txtName.Value = UILobbyItemIcon.NameOf(RewardType.Item, neworkData.RecordID);
        txtDonationCount.Value =
            $"{NetworkManager.ins.userData.DailyData.GuildDonationItem}/{GuildDonations.ItemsPerDay}";
        Open(least: 1, most: max, first: 1);
    }

    public void OnClickDonation()
    {
        var hub = NetworkManager.ins;
        if (amount.Count == 0)
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_GuildDona_Tool_CreditCho"));
        else if (pData is { } chosen)
            hub.SendGuildDonation(money: 0, chosen.RecordID, amount.Count, Given);
        else if (Credits <= GuildDonations.MaxCredit)
        {
            Hide();
            hub.SendGuildDonation(Credits, itemRecordId: "0", itemStack: 0, Given);
        }
        else
        {
            // Others have given credits meanwhile, and the guild can't hold all of these.
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_GuildDona_Tool_Max"));
            Show(GuildDonations.MaxCredit, given!);
        }
    }

    protected override void CreateList()
    {
        amount.Change.Add(_ => Refresh());
        amount.Refused.Add(way =>
        {
            if (way > 0)
                LobbyManager.ins.uiTooltip.Refuse(
                    pData is null ? GuildDonations.WhyNoMore(Credits) : Text.Strings("SM_GuildDona_DonationNot")
                );
        });
    }

    /// <summary>The item to give; null for credits.</summary>
    P_ItemData? pData;

    // What the guild and the player gain for each item, or for each whole step of credits.
    int guildExp;
    int guildContrib;

    /// <summary>The credits that the player can give now.</summary>
    int maxCredit;
    Action? given;

    /// <summary>The chosen credits. For them the player chooses the number of steps.</summary>
    int Credits => Math.Min(amount.Count * GuildDonations.CreditStep, maxCredit);

    static SYSTEM_VALUE_DATA_LIST Tuning => PLAY_DATA.ins.dataSystem;

    void Open(int least, int most, int first)
    {
        objCredits.SetActive(pData is null);
        objItem.SetActive(pData is not null);
        moneySilder.SetActive(pData is null);
        Show();
        amount.SetRange(least, most, first);
        Refresh();
    }

    void Given()
    {
        Hide();
        given?.Invoke();
    }

    void Refresh()
    {
        int count = pData is null ? Credits / GuildDonations.CreditStep : amount.Count;
        txtGuildExp.Value = count > 0 ? $"+{count * guildExp:#,0}" : "-";
        txtGuildContirb.Value = count > 0 ? $"+{count * guildContrib:#,0}" : "-";
        txtCreditCount.Value = $"{Credits:#,0}";
        txtCount.Value = $"{amount.Count}";
        btnDonation.Get<ButtonLook>()!.IsClosed = amount.Count == 0;
    }
}
