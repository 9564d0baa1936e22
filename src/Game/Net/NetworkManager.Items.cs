namespace Vimra.Game;

// Requests to use and sell items.
public sealed partial class NetworkManager
{
    /// <summary>Uses some of an item, and shows what it brings, ships first. Fuel is shown by the top bar alone.</summary>
    /// <param name="done">Runs when the server has agreed, before anything is shown.</param>
    public void SendUseItem(string recordID, int count, Action? done = null)
    {
        bool isFuel =
            PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(recordID), out var item)
            && ITEM_DATA_LIST.IsZentrite(item.MainType, item.SubType);
        Send<S2C_UseItem>(
            new C2S_UseItem
            {
                UseItemList = new()
                {
                    [recordID] = new() { CurStack = Utility.GetItemCount(recordID), Stack = count },
                },
            },
            reply =>
            {
                SetRewardData(reply.RewardedList);
                SetRewardData(reply.UseList);
                done?.Invoke();
                if (!isFuel)
                    ShowShips(reply.RewardedList, () => ShowRewardData(reply.RewardedList));
            }
        );
    }

    /// <summary>Sells things, or turns data tapes into points.</summary>
    /// <param name="counts">The number of each, by record id.</param>
    public void SendItemSell(IReadOnlyDictionary<string, int> counts, Action? done = null)
    {
        var request = new C2S_SellItem();
        foreach (var (id, count) in counts)
            request.SellItemList[id] = new() { CurStack = Utility.GetItemCount(id), Stack = count };
        Send<S2C_SellItem>(
            request,
            reply =>
            {
                SetRewardData(reply.SellList);
                SetRewardData(reply.RewardedList);
                done?.Invoke();
            }
        );
    }
}
