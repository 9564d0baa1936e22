using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Makes parts of the screen that it overlaps fade, if they have a <see cref="FadesWhenCovered"/>.</summary>
public sealed class CoversOthers : Component
{
    /// <summary>Whether a pilot speaks here. Parts with <see cref="FadesWhenCovered.OnlyToVoices"/> fade only for that.</summary>
    public bool IsVoice;

    internal static readonly List<CoversOthers> Shown = [];

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}

/// <summary>
/// Fades while a <see cref="CoversOthers"/> overlaps it, such as a message. One that lies inside it doesn't count.
/// </summary>
[Needs(typeof(Group))]
public sealed class FadesWhenCovered : Component
{
    /// <summary>Whether the part is seen only while something overlaps it, such as a darker ground.</summary>
    public bool IsReversed;

    /// <summary>Whether only a <see cref="CoversOthers.IsVoice"/> counts, for parts that take room themselves.</summary>
    public bool OnlyToVoices;

    // Seconds.
    const float FadeTime = 0.2f;

    /// <summary>
    /// Overlaps up to this many canvas units don't count: what waits outside the screen ends at its edge, give or take a rounding
    /// error.
    /// </summary>
    const float Touch = 1;

    protected override void OnEnabled() => Get<Group>()!.Alpha = IsReversed ? 0 : 1;

    protected override void OnLateUpdate()
    {
        var group = Get<Group>()!;
        float step = Time.Delta / FadeTime;
        group.Alpha = Math.Clamp(group.Alpha + (IsCovered() == IsReversed ? step : -step), 0, 1);
    }

    bool IsCovered()
    {
        var own = Canvas.AreaOf(Rect);
        foreach (var it in CoversOthers.Shown)
            if (
                (it.IsVoice || !OnlyToVoices)
                && it.GetAbove<FadesWhenCovered>() != this
                && Canvas.AreaOf(it.Rect).Within(own) is { Width: > Touch, Height: > Touch }
            )
                return true;
        return false;
    }
}
