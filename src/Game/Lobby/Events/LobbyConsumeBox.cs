using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The two cases of an event that gives back what players spend.</summary>
public sealed class LobbyConsumeBox : Component
{
    /// <summary>The player's own case.</summary>
    public LobbyConsumeBoxGauge objGauge01;

    /// <summary>The case that all players fill together.</summary>
    public LobbyConsumeBoxGauge objGauge02;
}

/// <summary>A case whose halves move apart as it fills; the light between them grows.</summary>
public sealed class LobbyConsumeBoxGauge : Component
{
    public Node lid;
    public Node foot;
    public Node shine;

    /// <summary>How full the case is, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            field = value;
            float gap = float.Lerp(ClosedGap, FullGap, Math.Clamp(value, 0, 1));
            lid.LocalPosition = lid.LocalPosition with { Y = gap / 2 };
            foot.LocalPosition = foot.LocalPosition with { Y = -gap / 2 };
            shine.LocalScale = shine.LocalScale with { Z = gap };
        }
    }

    protected override void OnCreated() => Fill = 0;

    // The gap between the halves of an empty case, in metres. A line of light stays visible.
    const float ClosedGap = 0.05f;

    // The gap between the halves of a full case, in metres.
    const float FullGap = 0.9f;
}
