namespace Vimra.Game;

public partial class Enemy
{
    /// <summary>Turns the body for this frame.</summary>
    [ToBuild]
    public void SetLookType(bool isCheckZ) { }

    /// <summary>Turns head and turret to what it aims at.</summary>
    [ToBuild]
    public void SetHeadTarget() { }

    /// <summary>Chooses whom it shoots at.</summary>
    [ToBuild]
    public void SetTargetPlayer() { }

    [ToBuild]
    public void InitRotation() { }

    [ToBuild]
    public void SetAllRotation() { }

    /// <summary>True for the great enemy of the stage, which stands still.</summary>
    [ToBuild]
    public bool SetRotationBoss() => default;

    /// <summary>Lowers or raises the mount of a carried fighter; the first is 1.</summary>
    [ToBuild]
    public void Brelmar_BridgeControl(int index, bool is_HangOn) { }
}
