using Vimra.Engine;

namespace Vimra.Game;

// The data that only a battle needs of a ship's model.
public partial class ShipModel
{
    /// <summary>The enemy that wears this model.</summary>
    [NotCopied]
    public Enemy? enemy;

    /// <summary>Seconds until the model of a destroyed ship is hidden. With 0 the ship is removed at once, too.</summary>
    public float DESTROY_DELAY;

    /// <summary>Seconds from then until the ship is removed; 0 for 2 seconds.</summary>
    public float DESTROY_DELAY2;

    /// <summary>Effects of which one is chosen when the ship explodes; if there are none, the usual explosion is shown.</summary>
    public List<string> DESTROY_EFFECT = [];

    /// <summary>The weights of these effects; if there are none, all are as likely.</summary>
    public int[] DESTROY_RATE = [];

    /// <summary>Further effects, of which one is shown at the same time.</summary>
    public List<string> DESTROY_EFFECT2 = [];
    public int[] DESTROY_RATE2 = [];

    /// <summary>The places to aim at and the steps of damage of a large ship; null for all others.</summary>
    [NotCopied]
    public ShipModelMother? mother;

    /// <summary>Lets the engines burn as they do in a fight, after a boost.</summary>
    public void EndBoost()
    {
        SetParticleSize(1);
        SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER);
    }

    /// <summary>Sets how strongly engines and lights burn: 0 is off, 1 is how they burn in a fight.</summary>
    public void SetEngines(float value)
    {
        SetEmission(value);
        SetParticleSize(value);
        SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER * value);
    }
}
