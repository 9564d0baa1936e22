using Vimra.Engine;

namespace Vimra.Game;

public partial class ShipSkill
{
    [Fresh]
    public bool is_front_shield;

    /// <summary>Raises the shield before the ship for so many seconds; -1 until it is hidden.</summary>
    [ToBuild]
    public IEnumerator<Wait> FrontShield(float time)
    {
        yield break;
    }

    [ToBuild]
    public void HideFrontShield() { }

    /// <summary>The ship shakes and comes back to life.</summary>
    [ToBuild]
    public IEnumerator<Wait> Resurrection(SKILLFUNCTION_DATA? fnc)
    {
        yield break;
    }
}
