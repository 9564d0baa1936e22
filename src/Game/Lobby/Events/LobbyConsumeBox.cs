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
            // The gap between the halves in metres. It is never 0, so that a line of light is visible.
            float gap = float.Lerp(0.05f, 0.9f, Math.Clamp(value, 0, 1));
            lid.LocalPosition = lid.LocalPosition with { Y = gap / 2 };
            foot.LocalPosition = foot.LocalPosition with { Y = -gap / 2 };
            shine.LocalScale = shine.LocalScale with { Z = gap };
        }
    }

    protected override void OnCreated() => Fill = 0;
}
