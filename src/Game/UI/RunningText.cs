using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line that is too long for its room runs through it, again and again. One that fits stands still.</summary>
public sealed class RunningText : Component
{
    /// <summary>Hangs on the left edge.</summary>
    public Text txt;

    protected override void OnEnabled() => Begin();

    protected override void OnUpdate()
    {
        float length = txt.PreferredWidth;
        if (length <= Rect.Width)
            Begin();
        else if (wait > 0)
            wait -= Time.Delta;
        else if ((x -= Speed * Time.Delta) < -length)
            x = Rect.Width;
        if (txt.Rect.Anchored.X != x)
            txt.Rect.Anchored = txt.Rect.Anchored with { X = x };
    }

    const float Speed = 100;

    // Seconds to read how it begins.
    const float FirstLook = 2;

    float x;
    float wait;

    void Begin() => (x, wait) = (0, FirstLook);
}
