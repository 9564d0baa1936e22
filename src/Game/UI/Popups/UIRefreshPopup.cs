using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before a list of goods is filled anew for money.</summary>
public sealed class UIRefreshPopup : UIPricePopup
{
    public Text txtComment;

    /// <param name="comment">A text with a place for how often the list can still be filled.</param>
    public void Show(string title, string comment, int count, RewardType coinType, long price, Action? valueOK)
    {
        txtTitle.Value = title;
        txtComment.Value = Utility.Fill(comment, count);
        Show(coinType, price, valueOK);
    }
}
