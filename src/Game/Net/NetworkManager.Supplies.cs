namespace Vimra.Game;

// The supplies: stores with a few goods, which are replaced after some time.
public sealed partial class NetworkManager
{
    /// <summary>The goods of the supplies, by tab.</summary>
    public OrderedDictionary<string, P_SuppliesGroupData> SupplliesGroupList = [];

    /// <param name="valueLoading">Whether the loading indicator shows.</param>
    public RequestInfo? SendSuppliesGroupList(bool valueLoading = true) =>
        Send<S2C_SuppliesGroupList>(
            new C2S_SuppliesGroupList(),
            reply =>
            {
                SupplliesGroupList = reply.SuppliesGroupList;
                // If the time of goods is over already, the clock is wrong.
                if (SupplliesGroupList.Values.Any(it => it.NextResetTime < GetCurrentTime()))
                    SendServerTime();
                Screens.Publish(ScreenEvent.Supplies);
            },
            valueLoading
        );

    /// <summary>Pays for other goods in a store.</summary>
    public void SendResetSuppliesGroup(string tabID, Action? done = null) =>
        Send<S2C_ResetSuppliesGroup>(
            new C2S_ResetSuppliesGroup { TabID = tabID },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                TakeSupplies(reply.SuppliesGroupData);
                done?.Invoke();
            }
        );

    /// <param name="valueIndex">The good's place in its store.</param>
    /// <param name="valueGUID">The id of the store's present set of goods.</param>
    /// <param name="done">Runs when the goods are there and shown.</param>
    public void SendBuySupplies(string valueRecord, int valueIndex, long valueGUID, Action? done = null) =>
        Send<S2C_BuySupplies>(
            new C2S_BuySupplies
            {
                TabID = valueRecord,
                Index = valueIndex,
                GUID = valueGUID,
            },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: false);
                SetRewardData(reply.RewardedList);
                TakeSupplies(reply.SuppliesGroupData);
                ShowRewardData(reply.RewardedList);
                done?.Invoke();
            }
        );

    void TakeSupplies(P_SuppliesGroupData? group)
    {
        if (group is null)
            return;
        SupplliesGroupList[group.TabID] = group;
        Screens.Publish(ScreenEvent.Supplies);
    }
}
