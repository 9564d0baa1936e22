using Vimra.Engine;

namespace Vimra.Game;

// The squad gathers and flies away.
public sealed partial class IntroManager
{
    /// <summary>Gathers the squad around its leader.</summary>
    /// <param name="isFriend">The companion comes too.</param>
    [ToBuild]
    public void CallShip(bool isFriend) { }

    /// <summary>Gathers all and sends them off.</summary>
    [ClipEvent, ToBuild]
    public void ShowClearMissionAni() { }

    /// <summary>Sends them to the enemy that the mission is about, or far away.</summary>
    [ToBuild]
    public void EndIntro() { }

    /// <summary>The leader leaves alone, at full speed.</summary>
    [ClipEvent, ToBuild]
    public void PlayHyperSpaceSuccess() { }
}
