namespace Vimra.Game;

public partial class UIStatus
{
    /// <summary>Once a frame: the buffs and counts of the lead ship.</summary>
    [ToBuild]
    public void UpdateBuffAndStack() { }

    /// <summary>Takes the display away while nobody steers.</summary>
    [ToBuild]
    public void SetControlLock() { }

    [ToBuild]
    public void SetControlUnLock() { }

    [ToBuild]
    public void ActiveWarningBg(bool isActive) { }

    /// <summary>The hull's figures leave, and come back with those of the next ship.</summary>
    [ToBuild]
    public void SetShipTag() { }
}
