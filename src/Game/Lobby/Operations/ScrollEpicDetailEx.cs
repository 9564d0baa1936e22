using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A text that is longer than its view moves on by itself, slowly, unless somebody holds it.</summary>
public sealed class ScrollEpicDetailEx : ScrollView, IPressed
{
    /// <summary>Begins at the top, after a moment.</summary>
    public void Play()
    {
        Offset = default;
        (pause, isOn) = (StartTime, true);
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
            Offset = Offset with { Y = Math.Min(room, Offset.Y + Time.Delta / MoveTime) };
    }

    const float StartTime = 1;

    /// <summary>Seconds for each unit of the text.</summary>
    const float MoveTime = 0.35f;

    bool isOn;
    bool isHeld;
    float pause;
}
