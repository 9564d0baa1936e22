using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship's place for a boost card: with its card, free, or closed until a grade.</summary>
public sealed class UIBoostCardSlot : Component
{
    public ButtonObject btnBoostCards;
    public UILobbyBoostCardMini card;
    public Node objUnLock;
    public Node objLock;

    /// <summary>Names the grade or the player's level that opens the place.</summary>
    public Text txtLock;

    /// <summary>The card in the place; null while it is empty.</summary>
    public P_BoostCardData? pData { get; private set; }

    /// <param name="own">The ship as its owner has it.</param>
    /// <param name="slot">The number of the place, from 0. A place that the ship never gets is hidden.</param>
    /// <param name="owner">The ship's owner: the player, or the one who is visited.</param>
    public void SetSlotData(SHIP_DATA ship, P_ShipData own, int slot, P_UserBase owner)
    {
        var data = PLAY_DATA.ins;
        Node.SetActive(data.dataShip.GetMaxBoostSlot(ship.ShipGroupId) > slot);
        bool isOpen = data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, owner);
        string id = own.BoostCard.ElementAtOrDefault(slot) ?? "";
        pData = isOpen ? owner.BoostCardList.GetValueOrDefault(id) : null;
        card.SetActive(pData is not null);
        if (pData is not null)
            card.SetData(Utility.ToId(pData.RecordID));
        bool isLocked = pData is null && (!isOpen || ship.boot_slot <= slot);
        objUnLock.SetActive(pData is null && !isLocked);
        objLock.SetActive(isLocked);
        if (isLocked)
            txtLock.Value = isOpen ? GradeThatOpens(ship, slot) : LevelThatOpens(owner);
    }

    static string GradeThatOpens(SHIP_DATA ship, int slot) =>
        Utility.Fill(
            Text.Strings("SM_Hanger_GradeAt"),
            PLAY_DATA.ins.dataShip.GetBoostSlotGrade(ship.ShipGroupId, slot + 1)
        );

    /// <summary>The level that the player needs for boost cards. For other players it isn't told.</summary>
    static string LevelThatOpens(P_UserBase owner) =>
        owner is P_UserData && PLAY_DATA.ins.LevelThatOpens(UNLOCK_CONTENTS.BoostCardSlot) is > 0 and var level
            ? Utility.Fill(Text.Strings("SM_LevelOfPlayer"), level)
            : "";
}
