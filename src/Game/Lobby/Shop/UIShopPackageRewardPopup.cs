using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is in a package that is on its way by mail: ships first, each with its paints.</summary>
[One]
public sealed class UIShopPackageRewardPopup : UIPopupItemList
{
    /// <param name="ok">Runs when the player has seen it; at once when there is nothing to see.</param>
    public void SetItems(IReadOnlyCollection<P_RewardData> list, string title, string desc, Action? ok)
    {
        var things = UIRewardPopup.RewardListSort(list);
        if (things.Count > 0)
            Show(things, title, desc, ok);
        else
            ok?.Invoke();
    }
}
