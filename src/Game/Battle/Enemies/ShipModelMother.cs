using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A carrier, which breaks in steps.</summary>
public sealed class ShipModelMother : Component
{
    public ShipModel shipmodel;

    /// <summary>Further places to aim at.</summary>
    public Node[] tranMultiTarget = [];

    // A movement and an effect for each step, and the last movement.
    public string[] AnimationDamage = [];
    public string AnimationDestroy = "";
    public string[] EffectDamage = [];

    /// <summary>It stands still until then, on its ship's clock, while it breaks.</summary>
    [Fresh]
    public double nextTime;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void CheckHP() { }

    [ToBuild]
    public void ShowAnimationEffect(int value) { }
}
