using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Raises a boost card by one grade. Another card of the same kind is used up.</summary>
[SceneSingleton]
public sealed class UIShipsBoostCardEnchantPopup : UIPopupBase
{
    /// <summary>The card that is raised, the one that is used up, and the result.</summary>
    public UILobbyBoostCard[] cards;

    /// <summary>The same cards in the animation, which hides the others.</summary>
    public UILobbyBoostCard[] fxCards;

    /// <summary>The animation in which the two cards become one.</summary>
    public Animator aniUpgrade;

    /// <summary>A light in the colour of the new grade.</summary>
    public Image light;
    public Stars imgBeforStars;
    public Stars imgAfterStars;
    public Text txtBeforSkillDesc;
    public Text txtAfterSkilDesc;
    public Text txtHave;
    public PriceTag price;

    /// <summary>
    /// Opens the popup. Does nothing if the card is gone, has no second one of its kind, or has the highest grade.
    /// </summary>
    /// <param name="upgradeid">The card's own id.</param>
    public void Show(string upgradeid)
    {
        var table = PLAY_DATA.ins.dataBoostCard;
        if (
            !NetworkManager.ins.userData.BoostCardList.TryGetValue(upgradeid, out var raised)
            || PLAY_DATA.ins.shipBoostCardCheck.GetUpgradeCardFirst(upgradeid) is not { } twin
            || table.GetBoostCardData(Utility.ToId(raised.RecordID)) is not { } now
            || table.GetBoostCardData(table.GetNextGradeIndex(now.Id)) is not { } next
        )
            return;
        upgradeId = upgradeid;
        removeId = twin.ItemID;
        cost = now.Cost;
        int[] rows = [now.Id, now.Id, next.Id];
        for (int i = 0; i < rows.Length; i++)
        {
            cards[i].SetDataRecordID(rows[i]);
            cards[i].SetActive(true);
            fxCards[i].SetDataRecordID(rows[i]);
        }
        aniUpgrade.SetActive(false);
        light.Color = Color.Named($"g{next.Grade}").WithAlpha(light.Color.A);
        imgBeforStars.Count = now.Grade;
        imgAfterStars.Count = next.Grade;
        txtBeforSkillDesc.Value = GetSkillDesc(now);
        txtAfterSkilDesc.Value = GetSkillDesc(next);
        RefreshCost();
        price.Get<ButtonLook>()!.IsClosed = false;
        Show();
    }

    public override void Hide()
    {
        CancelCall(Hide);
        base.Hide();
    }

    public void ClickUpgrade()
    {
        // The cards have already been merged.
        if (aniUpgrade.IsShown)
            return;
        if (Guide is { } guide)
        {
            ShowUpgradeEffect();
            guide.RemoveBoostCardDatas();
            NetworkManager.Screens.Publish(ScreenEvent.Ships);
        }
        else if (price.IsEnough)
            NetworkManager.ins.SendUserShipBoostCardUpgrade(upgradeId, removeId, ShowUpgradeEffect);
        else
            Purchase.OfferMore(RewardType.Money);
    }

    protected override void OnCreated() => NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshCost);

    const int MergeSound = 90076;
    const string Merging = "BoostCardEnhancement_Start";

    // The seconds for which the new card is shown.
    const float ReadSeconds = 1;

    /// <summary>The guide that has lent the card; null if the card is the player's.</summary>
    IPractice? Guide =>
        upgradeId == IPractice.FirstCard && Service<IPractice>.Found is { m_IsTutorial: true } guide ? guide : null;

    /// <summary>The own id of the card that is raised.</summary>
    string upgradeId;

    /// <summary>The own id of the card that is used up.</summary>
    string removeId;

    /// <summary>Credits.</summary>
    int cost;

    static string GetSkillDesc(BOOSTCARD_DATA data) =>
        string.Join('\n', Utility.GetBoostSkillTexts(data, isDetailed: true).Select(static it => $"- {it.Text}"));

    void RefreshCost()
    {
        txtHave.Value = $"{PriceTag.BalanceOf(RewardType.Money):#,0}";
        price.SetData(RewardType.Money, Guide?.IsFree() == true ? 0 : cost);
    }

    void ShowUpgradeEffect(P_BoostCardData merged)
    {
        // The player may have closed the popup meanwhile, or opened it for another card.
        if (IsOpen && merged.ItemID == upgradeId)
            ShowUpgradeEffect();
    }

    void ShowUpgradeEffect()
    {
        foreach (var card in cards)
            card.SetActive(false);
        price.Get<ButtonLook>()!.IsClosed = true;
        aniUpgrade.SetActive(true);
        aniUpgrade.Play(Merging);
        SoundManager.Instance.UIPlaySound(MergeSound);
        After(aniUpgrade.LengthOf(Merging) + ReadSeconds, Hide);
    }
}
