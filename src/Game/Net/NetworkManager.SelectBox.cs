namespace Vimra.Game;

public sealed partial class NetworkManager
{
    /// <summary>Opens boxes whose content the player can choose.</summary>
    /// <param name="selectList">The number of each, by the id of the offer.</param>
    public void SendSelectBox(string itemID, OrderedDictionary<string, int> selectList, Action? done = null) =>
        Send(
            new C2S_SelectBox { ItemID = itemID, SelectList = selectList },
            (S2C_SelectBox reply) =>
            {
                SetRewardData(reply.RewardList);
                done?.Invoke();
                // The opened boxes are among them, with a count of 0.
                var got = reply.RewardList.Where(static it => it.Stack > 0).ToList();
                // Rewards without room in the account come by mail.
                if (got.Count > 0)
                    ShowRewardData(got);
                else if (reply.RewardList.Count > 0)
                    NetworkConnector.ins.popup?.Show(Engine.Text.Strings("SM_Inven_MaxMailMove"), null);
            }
        );
}
