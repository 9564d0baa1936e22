using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What rushes past the ships: seen from behind, or from above.</summary>
public sealed class FlowSpeedEffect : Component
{
    public bool IsSize = true;
    public bool IsMaxParticle = true;
    public Particles? parFar;
    public Particles? parNear;
    public Node? objTopViewCol;
    public Node objEffect;
    public Node objEffectTop;
    public bool is_init;

    [ToBuild]
    public void Init() { }

    /// <param name="value">0 for none, 1 for the usual, any other for the one seen from above.</param>
    [ToBuild]
    public void SetEffect(int value) { }
}
