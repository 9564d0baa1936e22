using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Gauges that fill up. These go on while the display is hidden: the battle runs them.</summary>
public partial class UIStatus
{
    /// <param name="val">How much of the hull has just been mended.</param>
    [ToBuild]
    public IEnumerator<Wait> UpdateHPAni(AIR_DATA data, float delay, float duration, float val)
    {
        yield break;
    }

    [ToBuild]
    public IEnumerator<Wait> UpdateShildAni(AIR_DATA data, float delay, float duration, float val)
    {
        yield break;
    }

    [ToBuild]
    public IEnumerator<Wait> UpdateVimraBtn()
    {
        yield break;
    }
}
