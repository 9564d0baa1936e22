using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The set pieces of an epic stage: a road through a place, grounds without end, and scenes that take over the controls.</summary>
[One]
public sealed class EpicManager : Component
{
    /// <summary>What the wave files of epic stages have in their names.</summary>
    public const string STR_EPIC = "EPIC";

    [Fresh]
    public bool IS_EPIC;

    /// <summary>The ground without end that is flown over, from 1; -1 for none.</summary>
    [Fresh]
    public int index_loop = -1;

    /// <summary>The last scene.</summary>
    [Fresh]
    public WAVE_EPIC_EVENT_DATA? data;

    [Fresh]
    public BackgroundSpace? loopBackground;

    [Fresh]
    public bool is_change_ship;

    [Fresh]
    public UIGameEpicEvent? epicEvent;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetEpicStage() { }

    [ToBuild]
    public void SetAttckMax() { }

    [ToBuild]
    public bool IsEpicEvent() => default;

    [ToBuild]
    public void ChangeMap() { }

    [ToBuild]
    public void SetEpicEvent(int value) { }

    [ToBuild]
    public void SetLoopBackground(int value) { }

    /// <summary>True when the road goes on.</summary>
    [ToBuild]
    public bool UpdateLevel() => default;

    [ToBuild]
    public void UpdateEvent() { }

    [ToBuild]
    public void UpdateLoopBackground() { }

    [ToBuild]
    public void ChangeShip() { }
}
