using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with all items and boost cards that a store of the supplies may have.</summary>
[SceneSingleton]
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
        REWARD_DATA[] things =
        [
            .. supplies
                .Reward.SelectMany(it => data.dataReward.dicGroup.GetValueOrDefault(it) ?? [])
                .Where(static it => it.RewardType is RewardType.Item or RewardType.BoostCard)
                .DistinctBy(static it => (it.RewardType, it.RecordId)),
        ];
        Show();
        sheet.Height = Math.Min(FrameHeight + things.Length * grid.RowStep, MaxHeight);
        grid.ChangeItem(things);
        grid.PlayIntro();
    }

    // The sheet's height without the list, and the height from which the list scrolls.
    const float FrameHeight = 132;
    const float MaxHeight = 1056;
}

/// <summary>An item or a boost card in the list, with its name and kind.</summary>
public sealed class UILobbySupplyRewardItem : UIReuseScrollViewCell<REWARD_DATA>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Text txtType;

    public override void ResetData()
    {
        icon.SetData(m_Data.RewardType, $"{m_Data.RecordId}", 0);
        txtName.Value = UILobbyItemIcon.NameOf(icon.Reward);
        txtType.Value = UILobbyItemIcon.KindOf(icon.Reward);
    }
}
