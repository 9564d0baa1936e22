using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Several things in a line, under a title and a sentence, such as rewards, or things that are about to be lost.
/// </summary>
public class UIPopupItemList : UIPopupBase
{
    public Text txtTitle;
    public Text txtExplain;
    public UIReuseGrid grid;

    /// <param name="action">Called when the popup closes.</param>
    public void Show(IEnumerable<P_RewardData> listData, string strTitle, string strExplain, Action? action = null)
    {
        txtTitle.Value = strTitle;
        txtExplain.Value = strExplain;
        actionOk = action;
        grid.ChangeItem(listData);
        Show();
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        Once.Call(ref actionOk);
    }

    Action? actionOk;
}
