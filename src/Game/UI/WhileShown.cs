using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Changes the look of another node while this one is shown: an icon turns dark on light, a glow gives way to a number.
/// </summary>
public sealed class WhileShown : Component
{
    public Node other;

    /// <summary>The other node's colour meanwhile; null to leave it.</summary>
    public Color? Tint;

    /// <summary>The other node's opacity meanwhile, 0 to 1.</summary>
    public float Fade = 1;

    protected override void OnEnabled()
    {
        if (Tint is { } tint && other.Get<IColored>() is { } colored)
        {
            before = colored.Color;
            colored.Color = tint;
        }
        if (Fade < 1)
            (other.Get<Group>() ?? other.Add<Group>()).Alpha = Fade;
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
