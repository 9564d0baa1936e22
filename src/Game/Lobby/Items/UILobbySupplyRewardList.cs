using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All things that a store of the supplies may deal, each once.</summary>
[One]
public sealed class UILobbySupplyRewardList : UIPopupBase
{
    public UIReuseGrid grid;
    public Rect sheet;

    /// <param name="valueCurTab">The row of <see cref="SUPPLIES_DATA"/> that the store deals from.</param>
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

    // The sheet around the list, and what each thing adds; more than there is room for scroll.
    const float Frame = 132;
    const float Row = 112;
    const float Most = 1056;
}

/// <summary>One of them: what it is called, and of what kind it is.</summary>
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
