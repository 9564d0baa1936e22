using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ship's places for boost cards.</summary>
public sealed partial class UILobbyShipsInfo
{
    /// <summary>Opens a place, from 0. Of another player's ship it only shows the card.</summary>
    public void ShowShipBoostCard(int index)
    {
        if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot))
            Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.BoostCardSlot);
        else if (!is_friend)
            ShowData(ShipsCenterViewMode.BoosterCard, index);
        else if (
            PLAY_DATA.ins.dataBoostCard.GetBoostCardData(
                Utility.ToId(m_UILobbyShipInfo.boostCardSlots[index].pData?.RecordID)
            ) is
            { } card
        )
            LobbyManager.ins.uiBoostCardSkillDetailPopup.Show(card);
    }
}
