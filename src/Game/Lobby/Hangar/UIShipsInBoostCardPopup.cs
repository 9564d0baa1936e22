using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before a boost card is replaced by another, used up in a merger, or sold.</summary>
[SceneSingleton]
public sealed class UIShipsInBoostCardPopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtDesc;

    /// <summary>Two layouts: for a single ship or card, and for a card that is replaced by another.</summary>
    public Node[] objCardLayout;
    public UILobbyShipCardM shipCard;

    /// <summary>The single card, the replaced card, and the new card.</summary>
    public UILobbyBoostCard[] boostCards;

    // Names and skills of the replaced card and the new one.
    public Text[] txtCardName;
    public Text[] txtCardSkill;

    /// <summary>A light in the colour of the new card's grade.</summary>
    public Image light;
    public ButtonObject btnConfirm;

    /// <summary>Asks because the card that a merger would use up is on a ship.</summary>
    public void ShowUpgrade(int shipID, Action confirm)
    {
        Show("SM_BoostCard_CardOut", "SM_BoostCard_TakeOut", confirm, isSingle: true);
        boostCards[0].SetActive(false);
        shipCard.SetActive(true);
        shipCard.SetData(shipID, isUserShip: true);
    }

    /// <summary>Asks before a card of a high grade is marked for sale.</summary>
    public void ShowSell(string boostID, Action confirm)
    {
        Show("SM_BoostCard_CardSellGrade", "SM_BoostCard_Sell", confirm, isSingle: true);
        shipCard.SetActive(false);
        boostCards[0].SetActive(true);
        boostCards[0].SetDataServerID(boostID);
    }

    /// <summary>Asks before a card is replaced by another one.</summary>
    public void ShowCardChange(string preBoostID, string changeBoostID, Action confirm)
    {
        Show("SM_BoostCard_CardChange", "SM_BoostCard_Change", confirm, isSingle: false);
        Fill(0, preBoostID);
        Fill(1, changeBoostID);
        light.Color = Color.Named($"g{boostCards[2].data?.Grade}").WithAlpha(light.Color.A);
    }

    public void ClickConfirm()
    {
        var follow = fcnConfirm;
        Hide();
        follow?.Invoke();
    }

    public override void Hide()
    {
        fcnConfirm = null;
        base.Hide();
    }

    Action? fcnConfirm;

    /// <param name="title">The key of the title. The sentence below it has the same key with "Text" added.</param>
    void Show(string title, string verb, Action confirm, bool isSingle)
    {
        fcnConfirm = confirm;
        txtTitle.Value = Text.Strings(title);
        txtDesc.Value = Text.Strings(title + "Text");
        btnConfirm.txt!.Value = Text.Strings(verb);
        objCardLayout[0].SetActive(isSingle);
        objCardLayout[1].SetActive(!isSingle);
        Show();
    }

    void Fill(int side, string id)
    {
        var card = boostCards[side + 1];
        card.SetDataServerID(id);
        if (card.data is not { } data)
            return;
        txtCardName[side].Value = UILobbyItemIcon.NameOf(RewardType.BoostCard, $"{data.Id}");
        txtCardSkill[side].Value = Utility.GetBoostSkillTexts(data, isDetailed: false).FirstOrDefault().Text ?? "";
    }
}
