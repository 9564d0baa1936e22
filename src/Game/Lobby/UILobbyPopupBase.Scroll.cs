using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The main list of a screen.</summary>
public abstract partial class UILobbyPopupBase
{
    public ScrollView? scroll;

    /// <summary>Back to the top of the list.</summary>
    public void ResetScroll()
    {
        if (scroll == null)
            return;
        scroll.StopMovement();
        Tween.Cancel(obj);
        float from = scroll.Offset.Y;
        Tween.Value(obj, from, 0, 0.5f, MoveContentRect, Ease.OutCirc);
    }

    void MoveContentRect(float value) => scroll!.Offset = scroll.Offset with { Y = value };

    void InitScroll() { }
}
