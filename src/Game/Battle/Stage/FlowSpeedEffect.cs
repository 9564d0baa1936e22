using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Particles that rush past the ships: one effect for the view from behind, and one for the view from above.</summary>
[SceneSingleton]
public sealed class FlowSpeedEffect : Component
{
    public Node objEffect;
    public Node objEffectTop;
    public bool is_init;

    public void Init() => is_init = true;

    /// <param name="value">0 for none, 1 for the usual, any other for the one seen from above.</param>
    public void SetEffect(int value)
    {
        objEffect.SetActive(value == 1);
        objEffectTop.SetActive(value is not (0 or 1));
    }
}
