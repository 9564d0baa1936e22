using Vimra.Engine;

namespace Vimra.Game;

/// <summary>While it is shown, something else looks different: an icon turns dark on light, a glow gives way to a number.</summary>
public sealed class WhileShown : Component
{
    public Node other;

    /// <summary>The colour of the other thing.</summary>
    public Color? Tint;

    /// <summary>How much is seen of it.</summary>
    public float Fade = 1;

    protected override void OnEnabled()
    {
        if (Tint is { } tint && other.Get<IColored>() is { } colored)
            (before, colored.Color) = (colored.Color, tint);
        if (Fade < 1 && other.Get<Group>() is { } group)
            group.Alpha = Fade;
    }

    protected override void OnDisabled()
    {
        if (other == null)
            return;
        if (Tint is not null && other.Get<IColored>() is { } colored)
            colored.Color = before;
        if (Fade < 1 && other.Get<Group>() is { } group)
            group.Alpha = 1;
    }

    Color before;
}
