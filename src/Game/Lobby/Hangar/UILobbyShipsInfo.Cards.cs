namespace Vimra.Game;

/// <summary>The ship's slots for boost cards.</summary>
public sealed partial class UILobbyShipsInfo
{
    /// <summary>Opens a slot by its index, from 0.</summary>
    public void ShowShipBoostCard(int index)
    {
        if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, userData))
            Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.BoostCardSlot);
        else
            ShowData(ShipsCenterViewMode.BoosterCard, index);
    }
}
