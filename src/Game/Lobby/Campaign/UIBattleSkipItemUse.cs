using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks for the number of quick flights that are paid with tickets; each also costs some of a currency. No stage of the lobby
/// takes tickets at present, so only the samples open this popup.
/// </summary>
public sealed class UIBattleSkipItemUse : UIPopupBase
{
    /// <summary>The icon of the ticket, with the player's number of them.</summary>
    public UILobbyItemIcon Icon;
    public Text txtItemName;
    public CountStepper count;
    public Text txtEnterCount;
    public Text txtConsumeFuelValue;
    public UIGoodsIconBgRect playCountBg;

    /// <param name="TicketID">The id of the ticket's item.</param>
    /// <param name="max">The highest number of flights.</param>
    /// <param name="consumebase">The price of a flight in <paramref name="tokenType"/>.</param>
    /// <param name="enterCount">The number of flights left today.</param>
    /// <param name="action">Called once with the number of flights.</param>
    /// <param name="cancel">Called instead of closing the popup when the player cancels. It has to close the popup.</param>
    public void SetInfo(
        int TicketID,
        int max,
        int consumebase,
        int enterCount,
        RewardType tokenType,
        Action<int> action,
        Action? cancel = null
    )
    {
        pricePerFlight = consumebase;
        m_OnClick = action;
        m_OnClickCancel = cancel;
        Show();
        Icon.SetItemID(TicketID, Utility.GetItemCount(TicketID));
        txtItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{TicketID}");
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), enterCount);
        playCountBg.SetIcon(tokenType);
        count.SetRange(1, max, 1);
        PrintFuelValue();
    }

    public void OnClickOk()
    {
        var send = m_OnClick;
        m_OnClick = null;
        m_OnClickCancel = null;
        Hide();
        send?.Invoke(count.Count);
    }

    /// <summary>Closes the popup. If there is an action for cancelling, it runs instead, once, and calls this again.</summary>
    public override void Hide()
    {
        var cancel = m_OnClickCancel;
        m_OnClickCancel = null;
        if (cancel is null)
            base.Hide();
        else
            cancel();
    }

    protected override void CreateList() => count.Change.Add(_ => PrintFuelValue());

    // The widest ground of the price, and what its currency's sign and edges take of it, in canvas units.
    const float WidestPrice = 600;
    const float PriceSignWidth = 92;

    int pricePerFlight;
    Action<int>? m_OnClick;
    Action? m_OnClickCancel;

    void PrintFuelValue()
    {
        txtConsumeFuelValue.Value = Utility.Fill(
            Text.Strings("SM_EnterCostCount"),
            $"{(long)pricePerFlight * count.Count:#,0}"
        );
        playCountBg.SetRectSizeX(txtConsumeFuelValue.PreferredWidth, WidestPrice, PriceSignWidth);
    }
}
