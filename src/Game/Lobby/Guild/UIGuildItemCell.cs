using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An item that can be given or requested, with its name.</summary>
public sealed class UIGuildItemCell : UIReuseScrollViewCell<P_ItemData>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Action<P_ItemData>? Clicked;

    /// <summary>Whether no item can be chosen now. A press still tells why.</summary>
    public Func<bool>? IsClosed;

    public override void ResetData()
    {
        icon.SetData(m_Data);
        if (m_Data.Stack == 0)
            icon.txtCount.Value = "0";
        icon.SetGrayMaterial(IsClosed?.Invoke() == true);
        txtName.Value = icon.NameBeside;
    }

    public void OnClick() => Clicked?.Invoke(m_Data);
}
