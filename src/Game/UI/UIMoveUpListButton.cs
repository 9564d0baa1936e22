using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Stands behind the last row of a list and brings a long one back to its top. The list's lower gap keeps its room.</summary>
public sealed class UIMoveUpListButton : Component
{
    public ButtonObject btn;

    public void ClickBtn()
    {
        view.StopMovement();
        Tween.Cancel(Node);
        Tween.Value(Node, view.Offset.Y, 0, 0.4f, it => view.Offset = view.Offset with { Y = it }, Ease.OutCubic);
    }

    protected override void OnStarted() => view = GetAbove<ScrollView>()!;

    protected override void OnLateUpdate() =>
        btn.SetActive(view.Content.Rect.Height > Long * view.Viewport!.Rect.Height);

    // In a list that is little longer than its view the finger is faster.
    const float Long = 1.5f;

    ScrollView view;
}
