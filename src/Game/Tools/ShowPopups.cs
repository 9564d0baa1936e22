using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists popups and opens the one that is chosen, as often as one likes and over the others.</summary>
public sealed class ShowPopups : Component
{
    public UIReuseGrid grid;

    /// <summary>The files of the popups.</summary>
    public string[] popups = [];

    /// <summary>Opens a popup with something in it.</summary>
    public Action<Node> Fill = static _ => { };

    protected override void OnStarted()
    {
        grid.Made = it => ((UIScrollItem)it).m_OnClick = row => Open(row.m_Data);
        grid.ChangeItem(popups);
    }

    readonly Dictionary<string, Node> made = [];

    void Open(string popup)
    {
        if (!made.TryGetValue(popup, out var node))
            made[popup] = node = Template.Make(popup, Node);
        Fill(node);
    }
}
