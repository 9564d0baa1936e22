using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Particles that rush past the ships: one effect for the view from behind, and one for the view from above.</summary>
[SceneSingleton]
public sealed class FlowSpeedEffect : Component
{
    // Values of SetEffect.
    public const int None = 0;
    public const int Usual = 1;

    /// <summary>The effect for the view from behind.</summary>
    public Node objEffect;

    /// <summary>The effect for the view from above.</summary>
    public Node objEffectTop;
    public bool is_init;

    public void Init() => is_init = true;

    /// <param name="value">One of the values above; any other for the effect that is seen from above.</param>
    public void SetEffect(int value)
    {
        objEffect.SetActive(value == Usual);
        objEffectTop.SetActive(value is not (None or Usual));
    }
}
