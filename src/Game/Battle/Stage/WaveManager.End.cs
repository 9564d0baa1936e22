using Vimra.Engine;

namespace Vimra.Game;

// How a battle ends.
public partial class WaveManager
{
    /// <summary>Every end goes through here; only the first counts.</summary>
    /// <param name="isDesyoty">The outro of a failure shows the lead ship's destruction.</param>
    [ToBuild]
    public void NextWaveGameEnd(GameResult result, float delay, bool isDesyoty, bool isGamePlay) { }

    [ToBuild]
    public void DelayGameClear(float delay) { }

    [ToBuild]
    public void DelayGameFail(float delay) { }

    [ToBuild]
    public void GameClear() { }

    [ToBuild]
    public void GameFail() { }

    [ToBuild]
    public void InitPlayer() { }

    [ToBuild]
    public bool IsLastWave() => default;
}
