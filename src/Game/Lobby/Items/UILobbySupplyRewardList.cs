using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with all items that a store of the supplies may have.</summary>
[One]
public sealed class UILobbySupplyRewardList : UIPopupBase
{
    public UIReuseGrid grid;
    public Rect sheet;

    /// <param name="valueCurTab">The id of the store's row in <see cref="SUPPLIES_DATA"/>.</param>
    public void Show(int valueCurTab)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataSupplies.dic.TryGetValue(valueCurTab, out var supplies))
        {
            Log.Warning($"No table knows the supplies {valueCurTab}.");
            return;
        }
        ITEM_DATA[] things =
        [
            .. supplies
                .Reward.SelectMany(it => data.dataReward.dicGroup.GetValueOrDefault(it) ?? [])
                .Where(static it => it.RewardType == RewardType.Item)
                .Select(it => data.dataItem.dic.GetValueOrDefault(it.RecordId))
                .OfType<ITEM_DATA>()
                .Distinct(),
        ];
        Show();
        sheet.Height = Math.Min(Frame + things.Length * Row, Most);
        grid.ChangeItem(things);
        grid.PlayIntro();
    }

    // The sheet's height without the list, the height of a row, and the sheet's largest height.
    const float Frame = 132;
    const float Row = 112;
    const float Most = 1056;
}

/// <summary>An item in the list, with its name and kind.</summary>
public sealed class UILobbySupplyRewardItem : UIReuseScrollViewCell<ITEM_DATA>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Text txtType;

    public override void ResetData()
    {
        icon.SetItemID(m_Data.id, 0);
        txtName.Value = UILobbyItemIcon.NameOf(RewardType.Item, $"{m_Data.id}");
        txtType.Value = UILobbyItemIcon.KindOf(icon.Reward);
    }
}
