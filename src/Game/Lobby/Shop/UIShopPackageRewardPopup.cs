using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists the contents of a package that is sent by mail: ships first, each with its paints.</summary>
[SceneSingleton]
public sealed class UIShopPackageRewardPopup : UIPopupItemList
{
    /// <param name="ok">Called when the player has closed the popup, or at once if there is nothing to show.</param>
    public void SetItems(IReadOnlyCollection<P_RewardData> list, string title, string desc, Action? ok)
    {
        var things = UIRewardPopup.RewardListSort(list);
        if (things.Count > 0)
            Show(things, title, desc, ok);
        else
            ok?.Invoke();
    }
}
