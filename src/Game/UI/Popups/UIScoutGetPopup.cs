using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A special scout has been found.</summary>
public sealed class UIScoutGetPopup : UIPopupBase
{
    public Action? fncOK;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(int recordId) { }
}
