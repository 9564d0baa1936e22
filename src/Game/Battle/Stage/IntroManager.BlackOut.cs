using Vimra.Engine;

namespace Vimra.Game;

// What covers the picture while something changes.
public partial class IntroManager
{
    [ToBuild]
    public void BlackOutClose(float time) { }

    [ToBuild]
    public void BlackOutOpen(float time, bool isShowSkipBtn) { }

    [ToBuild]
    public void LockRelese() { }

    /// <summary>Leaves only a window open.</summary>
    [ToBuild]
    public void HideOutFrame(float value) { }

    /// <summary>Changes the place behind the closed cover.</summary>
    [ToBuild]
    public void ShowMapChangeStart(int mapid) { }

    [ToBuild]
    public void ShowMapChangeEnd() { }

    [ToBuild]
    public void HideMapChangeStart() { }

    [ToBuild]
    public void HideMapChangeEnd() { }
}
