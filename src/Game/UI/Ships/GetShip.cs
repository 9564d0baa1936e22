using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows ships that the player has just been given, one after the other.</summary>
public sealed class GetShip : ShipAniBase
{
    public ShipGetSkipPopup m_UIShipGetSkipPopup;

    /// <summary>Runs once, when the last one has been seen.</summary>
    public Action? m_CloaeCallback;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public override void UpdateModelBooster(float value) { }

    /// <summary>Ships among rewards wait for their turn.</summary>
    [ToBuild]
    public void AddList(List<P_RewardedData> rewards) { }

    /// <summary>Some are waiting to be shown.</summary>
    [ToBuild]
    public bool GetShipListCheck() => default;

    [ToBuild]
    public void StartGetShip() { }

    [ToBuild]
    public void OnClickSkip() { }

    [ToBuild]
    public void OnClickAllSkip() { }
}

/// <summary>Skips one of them, or all.</summary>
public sealed class ShipGetSkipPopup : Component
{
    public Node m_Obj;
    public ButtonObject m_Skip;
    public ButtonObject m_AllSkip;
}
