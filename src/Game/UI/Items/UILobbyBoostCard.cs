using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A boost card: one that the player has, or a row of the table.</summary>
[Pooled]
public sealed class UILobbyBoostCard : BoostCardFace
{
    public ButtonObject btn;
    public Text objCount;

    /// <summary>Marks a card that the player has not looked at yet.</summary>
    public Node objNew;
    public Node objSelect;

    /// <summary>Shown if the player has another card to merge with this one.</summary>
    public Node objUpgrade;

    /// <summary>Shown if a ship carries the card, with the head of its pilot.</summary>
    public Node objEquip;
    public Image imgPilot;

    /// <summary>Marks a card that is chosen for selling.</summary>
    public Node objCheck;

    /// <summary>Leads to where the player can get a card that they never had.</summary>
    public ButtonObject btnShop;

    // A screen chooses with these what its cards tell. Set them before a card is shown.

    /// <summary>Whether cards lose their colours that the player never had.</summary>
    public bool IS_GRAY;

    /// <summary>Whether <see cref="objEquip"/> is shown.</summary>
    public bool IS_EQUIP;

    /// <summary>Whether <see cref="objNew"/> is shown.</summary>
    public bool IS_NEW;

    /// <summary>Whether <see cref="btnShop"/> is shown.</summary>
    public bool IS_SHOP_BTN;

    /// <summary>Whether <see cref="objUpgrade"/> is shown.</summary>
    public bool IS_UPGRADE;

    /// <summary>The row of the card on screen; null before the first one.</summary>
    public BOOSTCARD_DATA? data { get; private set; }

    /// <summary>The id of the player's own card; empty for a row of the table.</summary>
    public string serverID { get; private set; } = "";

    /// <summary>Whether the card is chosen for selling.</summary>
    public bool isSell { get; private set; }

    /// <summary>Shows a card by its row in the table.</summary>
    public void SetDataRecordID(int recordId, bool isSelect = false) => SetData(recordId, "", isSelect);

    /// <summary>Shows a card that the player has. An unknown id changes nothing.</summary>
    public void SetDataServerID(string cardId, bool isSelect = false)
    {
        if (NetworkManager.ins.userData.BoostCardList.TryGetValue(cardId, out var card))
            SetData(Utility.ToId(card.RecordID), cardId, isSelect);
    }

    /// <summary>Shows how many of the card there are; 0 for no number.</summary>
    public void SetCount(int count)
    {
        objCount.SetActive(count > 0);
        objCount.Value = $"{count:#,0}";
    }

    /// <summary>Takes the colours off a card that the player never had or can't reach.</summary>
    public void SetGrayMaterial(bool isGray)
    {
        imgFrame.Material = imgBoost.Material = imgLight.Material = objIcon.Material = isGray ? Material.Grey : null;
        // Cards of the first grade have no colour to lose, so the picture becomes faint, too.
        imgBoost.Alpha = isGray ? FaintAlpha : 1;
    }

    /// <summary>Chooses the card for selling, or takes that back. A card that a ship carries can't be chosen.</summary>
    /// <returns>Whether it is chosen now.</returns>
    public bool IsSelect(bool isCancel)
    {
        isSell = !isSell && !isCancel && !objEquip.IsActive;
        objCheck.SetActive(isSell);
        return isSell;
    }

    const float FaintAlpha = 0.3f;

    void SetData(int recordId, string cardId, bool isSelect)
    {
        if (!PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(recordId, out var card))
            return;
        var check = PLAY_DATA.ins.shipBoostCardCheck;
        data = card;
        serverID = cardId;
        Draw(card, card.Grade, "boost_bg_frame_0{0}");
        bool isKnown = Utility.IsGetBoostCardHistory(card.GroupId);
        SetGrayMaterial(IS_GRAY && !isKnown);
        SetCount(0);
        IsSelect(isCancel: true);
        objSelect.SetActive(isSelect);
        objNew.SetActive(IS_NEW && IsNew());
        objUpgrade.SetActive(IS_UPGRADE && check.IsUpgrade(cardId));
        var carrier = check.ShipWith(cardId);
        objEquip.SetActive(IS_EQUIP && carrier is not null);
        if (carrier is not null)
            imgPilot.Sprite = UIModelThumbs.PilotIcon(carrier.UserIcon);
        btnShop.SetActive(IS_SHOP_BTN && isSelect && !isKnown);
    }

    bool IsNew() =>
        NetworkManager.ins.newBoostCard.Exists(it =>
            serverID.Length > 0 ? it.ItemID == serverID : it.RecordID == $"{data!.Id}"
        );
}

/// <summary>A small boost card: in a ship's place for it, in a collection, in battle.</summary>
[Pooled]
public sealed class UILobbyBoostCardMini : BoostCardFace
{
    /// <summary>A layer that dims the card.</summary>
    public Node objComplete;

    /// <summary>A tick on the dimmed card.</summary>
    public Node objCompleteCheck;

    public void SetData(int recordId)
    {
        if (PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(recordId, out var card))
            SetData(card, card.Grade);
    }

    /// <summary>Shows the card of a group, at any grade.</summary>
    public void SetData(int groupId, int grade)
    {
        if (PLAY_DATA.ins.dataBoostCard.GetBoostCardDataToGroupID(groupId) is { } card)
            SetData(card, grade);
    }

    public void SetComplete(bool isComplete, bool isCompleteCheck)
    {
        objComplete.SetActive(isComplete);
        objCompleteCheck.SetActive(isCompleteCheck);
    }

    void SetData(BOOSTCARD_DATA card, int grade)
    {
        SetComplete(isComplete: false, isCompleteCheck: false);
        Draw(card, grade, "boost_bg_s_frame_0{0}");
    }
}
