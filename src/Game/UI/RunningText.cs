using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line of text that runs through its room again and again if it is too long for it.</summary>
public sealed class RunningText : Component
{
    /// <summary>The text, anchored at the left edge.</summary>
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

    // Seconds in which the text stands still first, so that its beginning can be read.
    const float FirstLook = 2;

    float x;
    float wait;

    void Begin() => (x, wait) = (0, FirstLook);
}
