using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The two cases of an event in which spending comes back.</summary>
public sealed class LobbyConsumeBox : Component
{
    /// <summary>The player's own.</summary>
    public LobbyConsumeBoxGauge objGauge01;

    /// <summary>That of all players.</summary>
    public LobbyConsumeBoxGauge objGauge02;
}

/// <summary>A case whose halves move apart as it fills; the light between them grows.</summary>
public sealed class LobbyConsumeBoxGauge : Component
{
    public Node lid;
    public Node foot;
    public Node shine;

    /// <summary>From 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            field = value;
            // In metres. A line of light is there from the beginning.
            float gap = float.Lerp(0.05f, 0.9f, Math.Clamp(value, 0, 1));
            lid.LocalPosition = lid.LocalPosition with { Y = gap / 2 };
            foot.LocalPosition = foot.LocalPosition with { Y = -gap / 2 };
            shine.LocalScale = shine.LocalScale with { Z = gap };
        }
    }

    protected override void OnCreated() => Fill = 0;
}
