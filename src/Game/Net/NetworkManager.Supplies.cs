namespace Vimra.Game;

/// <summary>The supplies: each store deals a few goods, and others when their time is over.</summary>
public sealed partial class NetworkManager
{
    /// <param name="valueLoading">The player waits for it.</param>
    public RequestInfo? SendSuppliesGroupList(bool valueLoading = true) =>
        Send<S2C_SuppliesGroupList>(
            new C2S_SuppliesGroupList(),
            reply =>
            {
                SupplliesGroupList = reply.SuppliesGroupList;
                // Goods that are past already: the clock here is wrong.
                if (SupplliesGroupList.Values.Any(it => it.NextResetTime < GetCurrentTime()))
                    SendServerTime();
                Screens.Tell(ScreenCall.Supplies);
            },
            valueLoading
        );

    /// <summary>Has a store deal anew, for money.</summary>
    public void SendResetSuppliesGroup(string tabID, Action? done = null) =>
        Send<S2C_ResetSuppliesGroup>(
            new C2S_ResetSuppliesGroup { TabID = tabID },
            reply =>
            {
                SetRewardData(reply.Pay, true);
                TakeSupplies(reply.SuppliesGroupData);
                done?.Invoke();
            }
        );

    /// <param name="valueIndex">The good's place in its store.</param>
    /// <param name="valueGUID">Which deal of goods it belongs to.</param>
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
                SetRewardData(reply.Pay, false);
                SetRewardData(reply.RewardedList);
                TakeSupplies(reply.SuppliesGroupData);
                ShowShips(
                    reply.RewardedList,
                    () =>
                    {
                        ShowRewardData(reply.RewardedList);
                        done?.Invoke();
                    }
                );
            }
        );

    void TakeSupplies(P_SuppliesGroupData? group)
    {
        if (group is null)
            return;
        SupplliesGroupList[group.TabID] = group;
        Screens.Tell(ScreenCall.Supplies);
    }
}
