using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line of text that runs through its room again and again.</summary>
public sealed class Marquee : Component
{
    /// <summary>The text, anchored at the left edge.</summary>
    public Text txt;

    protected override void OnEnabled() => x = Rect.Width;

    protected override void OnUpdate()
    {
        x -= Speed * Time.Delta;
        if (x <= -txt.PreferredWidth)
            x = Rect.Width;
        txt.Rect.Anchored = txt.Rect.Anchored with { X = x };
    }

    // Canvas units a second.
    const float Speed = 100;

    /// <summary>How far the text's left end stands from that of its room.</summary>
    float x;
}
