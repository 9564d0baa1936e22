using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Scrolls a text slowly by itself if it is longer than its view. A press stops that for as long as it lasts.</summary>
public sealed class ScrollEpicDetailEx : ScrollView, IPressed
{
    /// <summary>Begins at the top, and scrolls after a moment.</summary>
    /// <param name="delay">The seconds until the text is fully visible.</param>
    public void Play(float delay = 0)
    {
        Offset = default;
        pause = delay + SecondsAtTop;
        isOn = true;
    }

    public void Stop() => isOn = false;

    void IPressed.Pressed(Press press) => isHeld = true;

    void IPressed.Released(Press press) => isHeld = false;

    void IPressed.Clicked(Press press) { }

    protected override void OnUpdate()
    {
        float room = Content.Rect.Height - Viewport!.Rect.Height;
        if (!isOn || isHeld || IsDragging || room <= 0)
            return;
        pause -= Time.Delta;
        if (pause < 0 && Offset.Y < room)
            Offset = Offset with { Y = Math.Min(room, Offset.Y + Time.Delta / SecondsPerUnit) };
    }

    const float SecondsAtTop = 1;

    // For each unit of height.
    const float SecondsPerUnit = 0.35f;

    bool isOn;
    bool isHeld;

    // The seconds until the text begins to scroll.
    float pause;
}
