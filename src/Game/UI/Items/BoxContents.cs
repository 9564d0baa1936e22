using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The contents of a box: those that a lucky box may hold, those of a package, or those to choose from.</summary>
public static class BoxContents
{
    /// <summary>Lists them; items that are no box have none.</summary>
    public static IReadOnlyList<P_RewardData> Of(int itemID)
    {
        var data = PLAY_DATA.ins;
        if (data.dataItem.GetRewardDatas(itemID) is { } rewards)
        {
            var item = data.dataItem.dic[itemID];
            return ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType)
                ? EachOnce(rewards)
                : [.. rewards.Select(static it => Of(it, it.Stack))];
        }
        if (!data.dataItem.dicSelectBoxItem.TryGetValue(itemID, out var box))
            return [];
        return
        [
            .. data
                .dataSelectBox.OffersOf(box.Value)
                .Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack)),
        ];
    }

    /// <summary>
    /// The contents of a lucky box. It can have the same thing in several rows, with different chances, which is listed once.
    /// </summary>
    static P_RewardData[] EachOnce(IEnumerable<REWARD_DATA> rows) =>
        [.. rows.GroupBy(static it => (it.RewardType, it.RecordId)).Select(static it => Of(it.First(), NumberIn(it)))];

    /// <summary>The number that all rows of a thing have; 0 if they differ.</summary>
    static int NumberIn(IEnumerable<REWARD_DATA> rows) =>
        rows.Select(static it => it.Stack).Distinct().ToArray() is [var number] ? number : 0;

    static P_RewardData Of(REWARD_DATA row, int count) => P_RewardData.Of(row.RewardType, row.RecordId, count);
}

/// <summary>Something in a box, with its name; for a ship the pilot stands above it.</summary>
public sealed class UIRandomBoxListItem : UIReuseScrollViewCell<P_RewardData>
{
    public UILobbyItemIcon item;
    public Text txtExplain;
    public Text txtExplain2;

    public override void ResetData()
    {
        item.SetData(m_Data);
        string name = UILobbyItemIcon.NameOf(m_Data);
        bool isShip = m_Data.Type == RewardType.Ship;
        txtExplain.Value = isShip ? UILobbyItemIcon.KindOf(m_Data) : name;
        txtExplain2.SetActive(isShip);
        txtExplain2.Value = isShip ? name : "";
    }
}
