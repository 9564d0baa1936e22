using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a battle needs to know of a ship's looks.</summary>
public partial class ShipModel
{
    /// <summary>Whose shape it is.</summary>
    [Fresh]
    public Enemy? enemy;

    /// <summary>A wreck goes at once when the first is 0, else after the second.</summary>
    public float DESTROY_DELAY;
    public float DESTROY_DELAY2;

    // Explosions to choose from, by weight; two of them at once.
    public List<string> DESTROY_EFFECT = [];
    public int[] DESTROY_RATE = [];
    public List<string> DESTROY_EFFECT2 = [];
    public int[] DESTROY_RATE2 = [];

    [Fresh]
    public ShipModelMother? mother;
}
