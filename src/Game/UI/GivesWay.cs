using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Takes the place of what lies below it: see <see cref="GivesWay"/>.</summary>
public sealed class TakesRoom : Component
{
    /// <summary>Somebody speaks there: even large words make room.</summary>
    public bool IsVoice;

    internal static readonly List<TakesRoom> Shown = [];

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}

/// <summary>Fades while something that <see cref="TakesRoom"/> lies over it, such as a message; not for what is in it.</summary>
[Needs(typeof(Group))]
public sealed class GivesWay : Component
{
    /// <summary>It is the other way round: it only comes for what lies over it, such as a darker ground.</summary>
    public bool Comes;

    /// <summary>It takes room itself, and leaves it to voices alone.</summary>
    public bool OnlyToVoices;

    const float FadeTime = 0.2f;

    /// <summary>Pixels: what waits beyond the picture ends where this begins, but for the rounding.</summary>
    const float Touch = 1;

    protected override void OnEnabled() => Get<Group>()!.Alpha = Comes ? 0 : 1;

    protected override void OnLateUpdate()
    {
        var group = Get<Group>()!;
        float step = Time.Delta / FadeTime;
        group.Alpha = Math.Clamp(group.Alpha + (IsCovered() == Comes ? step : -step), 0, 1);
    }

    bool IsCovered()
    {
        var own = Canvas.AreaOf(Rect);
        foreach (var it in TakesRoom.Shown)
            if (
                (it.IsVoice || !OnlyToVoices)
                && it.GetAbove<GivesWay>() != this
                && Canvas.AreaOf(it.Rect).Within(own) is { Width: > Touch, Height: > Touch }
            )
                return true;
        return false;
    }
}
