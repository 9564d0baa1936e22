using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how often a stage is to be flown without flying it, where each flight takes a ticket and something else.</summary>
public sealed class UIBattleSkipItemUse : UIPopupBase
{
    /// <summary>The ticket, with how many there are.</summary>
    public UILobbyItemIcon Icon;
    public Text txtItemName;
    public CountStepper count;
    public Text txtEnterCount;
    public Text txtConsumeFuelValue;
    public UIGoodsIconBgRect playCountBg;

    /// <param name="TicketID">The item that is taken.</param>
    /// <param name="max">Flights that can be asked for.</param>
    /// <param name="consumebase">What one flight takes of <paramref name="tokenType"/>.</param>
    /// <param name="enterCount">Flights that are left today.</param>
    /// <param name="action">Gets the number of flights, once.</param>
    /// <param name="cancel">Runs instead of closing when the player gives up; it closes the popup.</param>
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
        (consume, m_OnClick, m_OnClickCancel) = (consumebase, action, cancel);
        Show();
        Icon.SetItemID(TicketID, Utility.GetItemCount($"{TicketID}"));
        txtItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{TicketID}");
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), enterCount);
        playCountBg.SetIcon(tokenType);
        count.SetRange(1, max, 1);
        PrintFuelValue();
    }

    public void OnClickOk()
    {
        var send = m_OnClick;
        (m_OnClick, m_OnClickCancel) = (null, null);
        Hide();
        send?.Invoke(count.Count);
    }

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

    int consume;
    Action<int>? m_OnClick;
    Action? m_OnClickCancel;

    void PrintFuelValue()
    {
        txtConsumeFuelValue.Value = Utility.Fill(
            Text.Strings("SM_EnterCostCount"),
            $"{(long)consume * count.Count:#,0}"
        );
        playCountBg.SetRectSizeX(txtConsumeFuelValue.PreferredWidth, 600, 92);
    }
}
