using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An item, with where to find it and what it is good for.</summary>
public sealed class UILobbyItemPopup : UIPopupBase
{
    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Close() { }
}
