using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A button behind the last row of a long list, which scrolls back to the top. The list's lower gap leaves room for it.
/// </summary>
public sealed class UIMoveUpListButton : Component
{
    public ButtonObject btn;

    /// <summary>How much of that gap a list without the button doesn't need.</summary>
    public float Room = 40;

    public void ClickBtn() => GetAbove<UIReuseGrid>()!.SetPosition(0, 0.4f);

    protected override void OnStarted() => view = GetAbove<ScrollView>()!;

    protected override void OnLateUpdate() => btn.SetActive(view.Content.Rect.Height > view.Viewport!.Rect.Height);

    ScrollView view;
}
