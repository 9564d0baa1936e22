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

    /// <summary>The single ship.</summary>
    public UILobbyShipCardM shipCard;

    /// <summary>The single card, the replaced card, and the new card.</summary>
    public UILobbyBoostCard[] boostCards;

    /// <summary>The names of the replaced card and of the new one.</summary>
    public Text[] txtCardName;

    /// <summary>The skills of the same two cards.</summary>
    public Text[] txtCardSkill;

    /// <summary>A light in the colour of the new card's grade.</summary>
    public Image light;
    public ButtonObject btnConfirm;

    /// <summary>Asks because the card that a merger would use up is on a ship.</summary>
    /// <param name="confirm">Called if the player agrees.</param>
    public void ShowUpgrade(int shipID, Action confirm)
    {
        Show("SM_BoostCard_CardOut", "SM_BoostCard_TakeOut", confirm, isSingle: true);
        boostCards[SingleCard].SetActive(false);
        shipCard.SetActive(true);
        shipCard.SetData(shipID, isUserShip: true);
    }

    /// <summary>Asks before a card of a high grade is marked for sale.</summary>
    public void ShowSell(string boostID, Action confirm)
    {
        Show("SM_BoostCard_CardSellGrade", "SM_BoostCard_Sell", confirm, isSingle: true);
        shipCard.SetActive(false);
        boostCards[SingleCard].SetActive(true);
        boostCards[SingleCard].SetDataServerID(boostID);
    }

    /// <summary>Asks before a card is replaced by another one.</summary>
    public void ShowCardChange(string preBoostID, string changeBoostID, Action confirm)
    {
        Show("SM_BoostCard_CardChange", "SM_BoostCard_Change", confirm, isSingle: false);
        Fill(OldCard, preBoostID);
        Fill(NewCard, changeBoostID);
        light.Color = Color.Named($"g{boostCards[NewCard].data?.Grade}").WithAlpha(light.Color.A);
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

    // The cards in the order of boostCards.
    const int SingleCard = 0;
    const int OldCard = 1;
    const int NewCard = 2;

    Action? fcnConfirm;

    /// <param name="title">The key of the title. The sentence below it has the same key with "Text" added.</param>
    /// <param name="verb">The key of the button's text.</param>
    /// <param name="isSingle">Whether one ship or card is shown, not two cards.</param>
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

    /// <summary>Shows one of the two cards that change places, with its name and its first skill.</summary>
    void Fill(int card, string id)
    {
        boostCards[card].SetDataServerID(id);
        if (boostCards[card].data is not { } data)
            return;
        // The single card has no texts.
        int text = card - OldCard;
        txtCardName[text].Value = UILobbyItemIcon.NameOf(RewardType.BoostCard, $"{data.Id}");
        txtCardSkill[text].Value = Utility.GetBoostSkillTexts(data, isDetailed: false).FirstOrDefault().Text ?? "";
    }
}
