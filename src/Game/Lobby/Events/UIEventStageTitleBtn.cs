using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The name of the chosen stage between those of its neighbours. The player can pull it to change to one of them.
/// </summary>
public sealed class UIEventStageTitleBtn : Component, IDragged
{
    public Text txtLeftTitle;
    public Text txtRightTitle;

    /// <summary>Called with -1 for the previous stage, 1 for the next one.</summary>
    public Action<int>? Step;

    /// <param name="left">The name of the previous stage; empty if there is none.</param>
    public void SetData(string left, string right)
    {
        txtLeftTitle.Value = left;
        txtRightTitle.Value = right;
        Tween.Cancel(Node);
        UpdateMove(0);
    }

    protected override void OnDisabled() => UpdateMove(0);

    bool IDragged.Wants(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y);

    void IDragged.DragStarted(Press press) => Tween.Cancel(Node);

    void IDragged.Dragged(Press press)
    {
        float way = press.Point.X - press.Start.X;
        UpdateMove(HasNeighbour(way) ? way : 0);
    }

    void IDragged.DragEnded(Press press)
    {
        float way = press.Point.X - press.Start.X;
        if (HasNeighbour(way) && Math.Abs(way) >= PullShare * Rect.Width)
            Step?.Invoke(way > 0 ? -1 : 1);
        else
            Tween.Value(Node, Rect.Anchored.X, 0, BackSeconds, UpdateMove, Ease.OutQuart);
    }

    // The share of the width that must be pulled to change the stage.
    const float PullShare = 0.3f;

    // The seconds in which the name returns to its place.
    const float BackSeconds = 0.3f;

    /// <param name="way">How far the name is pulled: above 0 to the right, where the previous stage appears.</param>
    bool HasNeighbour(float way) => (way > 0 ? txtLeftTitle : txtRightTitle).Value.Length > 0;

    void UpdateMove(float x) => Rect.Anchored = Rect.Anchored with { X = x };
}
