using Vimra.Engine;

namespace Vimra.Game;

// The data that only a battle needs of a ship's model.
public partial class ShipModel
{
    /// <summary>The enemy that wears this model.</summary>
    [NotCopied]
    public Enemy? enemy;

    /// <summary>
    /// Seconds until the model of a destroyed ship is hidden, and from then until the ship is removed. With 0 for the first both
    /// happen at once; 0 for the second stands for 2 seconds.
    /// </summary>
    public float DESTROY_DELAY;
    public float DESTROY_DELAY2;

    // Explosions to choose from, by weight; two of them at once.
    public List<string> DESTROY_EFFECT = [];
    public int[] DESTROY_RATE = [];
    public List<string> DESTROY_EFFECT2 = [];
    public int[] DESTROY_RATE2 = [];

    [NotCopied]
    public ShipModelMother? mother;

    /// <summary>Sets how strongly engines and lights burn: 0 is off, 1 is how they burn in a fight.</summary>
    public void SetEngines(float value)
    {
        SetEmission(value);
        SetParticleSize(value);
        SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER * value);
    }
}
