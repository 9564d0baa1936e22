using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The contents of a box: those that a lucky box may hold, those of a package, or those to choose from.</summary>
public sealed class UIBoxList : Component
{
    public UIReuseGrid grid;

    /// <summary>The chance of each thing in a lucky box, in percent; none for other boxes.</summary>
    public Dictionary<(RewardType, string), double> Chances { get; } = [];

    /// <summary>Shows the contents of a box; other items have none.</summary>
    public void SetItemID(int itemID)
    {
        var items = PLAY_DATA.ins.dataItem;
        Chances.Clear();
        if (
            items.GetRewardDatas(itemID) is { } rows
            && ITEM_DATA_LIST.IsRandomBox(items.dic[itemID].MainType, items.dic[itemID].SubType)
        )
        {
            double all = rows.Sum(static it => (double)it.Rate);
            foreach (var it in rows.GroupBy(static it => (it.RewardType, $"{it.RecordId}")))
                Chances[it.Key] = it.Sum(static it => (double)it.Rate) / all * 100;
        }
        grid.ChangeItem(ContentsOf(itemID));
    }

    public static IReadOnlyList<P_RewardData> ContentsOf(int itemID)
    {
        var data = PLAY_DATA.ins;
        if (data.dataItem.GetRewardDatas(itemID) is { } rewards)
        {
            var item = data.dataItem.dic[itemID];
            // A lucky box can have the same thing in several rows, with different chances. It is listed once.
            return ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType)
                ?
                [
                    .. rewards
                        .GroupBy(static it => (it.RewardType, it.RecordId))
                        .Select(static it => Of(it.First(), NumberIn(it))),
                ]
                : [.. rewards.Select(static it => Of(it, it.Stack))];
        }
        if (!data.dataItem.dicSelectBoxItem.TryGetValue(itemID, out var box))
            return [];
        return
        [
            .. data
                .dataSelectBox.dicGroup.GetValueOrDefault(box.Value, [])
                .OrderByDescending(static it => it.Id)
                .Select(static it => Reward(it.RewardType, it.RecordId, it.Stack)),
        ];
    }

    protected override void OnCreated() => grid.Made = it => ((UIRandomBoxListItem)it).box = this;

    /// <summary>The number that all rows of a thing have; 0 if they differ.</summary>
    static int NumberIn(IEnumerable<REWARD_DATA> rows) =>
        rows.Select(static it => it.Stack).Distinct().ToArray() is [var number] ? number : 0;

    static P_RewardData Of(REWARD_DATA row, int count) => Reward(row.RewardType, row.RecordId, count);

    static P_RewardData Reward(RewardType type, int recordID, int count) =>
        new()
        {
            Type = type,
            RecordID = $"{recordID}",
            Stack = count,
        };
}

/// <summary>A thing with its name, and for a ship also the pilot.</summary>
public sealed class UIRandomBoxListItem : UIReuseScrollViewCell<P_RewardData>
{
    public UILobbyItemIcon item;
    public Text txtExplain;
    public Text txtExplain2;

    /// <summary>The chance that a lucky box holds the thing; empty for other boxes.</summary>
    public Text txtChance;

    public UIBoxList? box;

    public override void ResetData()
    {
        item.SetData(m_Data);
        txtExplain.Value = UILobbyItemIcon.NameOf(m_Data);
        txtExplain2.Value =
            m_Data.Type == RewardType.Ship
            && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(m_Data.RecordID), out var ship)
                ? Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isCode: true)
                : "";
        txtExplain2.SetActive(txtExplain2.Value.Length > 0);
        txtChance.Value = box!.Chances.TryGetValue((m_Data.Type, m_Data.RecordID), out double chance)
            ? $"{chance:F4}%"
            : "";
    }
}
