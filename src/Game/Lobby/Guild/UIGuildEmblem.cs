using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The picture of a side, on one half of the screen or on all of it.</summary>
public sealed class UIGuildEmblem : Component
{
    /// <summary>The picture itself. Its position is different on the half and on the whole screen.</summary>
    public Rect picture;

    /// <summary>How much higher the picture lies on the whole screen, so that its ship stands above the words.</summary>
    public float rise;

    /// <summary>Shows the picture on its half of the screen.</summary>
    public void ShowHalf()
    {
        Cancel();
        Node.SetActive(true);
        Rect.Anchored = place;
        Rect.Size = size;
        picture.Anchored = pictureAt;
        Mask.Soft = softEdges;
    }

    /// <summary>Lets the picture grow over the whole screen.</summary>
    /// <param name="seconds">The seconds that this takes; 0 for at once.</param>
    public void FillScreen(float seconds)
    {
        Cancel();
        Node.SetActive(true);
        Mask.Soft = default;
        var middle = Canvas.Upright / 2 * new Vector2(1, -1);
        Tween.Anchored(Rect, middle, seconds, Ease.OutQuart);
        Tween.Size(Rect, Canvas.Upright, seconds, Ease.OutQuart);
        Tween.Anchored(picture, middle + new Vector2(0, rise), seconds, Ease.OutQuart);
    }

    protected override void OnCreated()
    {
        place = Rect.Anchored;
        size = Rect.Size;
        pictureAt = picture.Anchored;
        softEdges = Mask.Soft;
    }

    // The layout of the half.
    Vector2 place;
    Vector2 size;
    Vector2 pictureAt;
    Vector4 softEdges;

    Mask Mask => Get<Mask>()!;

    void Cancel()
    {
        Tween.Cancel(Node);
        Tween.Cancel(picture.Node);
    }
}
