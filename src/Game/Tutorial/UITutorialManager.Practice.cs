namespace Vimra.Game;

// The part that lends the player an errand and boost cards for a guide. They exist only in this copy of the account, and the
// server doesn't know them.
public sealed partial class UITutorialManager
{
    /// <summary>The guide on sending ships on an errand. No code asks for it at present.</summary>
    public const int m_TutorialScoutStart = 150;

    /// <summary>The guide on finishing an errand early.</summary>
    public const int m_TutorialScoutClear = ScoutCrew.GuideErrandEnd;

    /// <summary>The errand of the guide.</summary>
    public const int m_TutorialScoutID = ScoutCrew.GuideErrand;

    /// <summary>The charge that the guide on credits uses.</summary>
    public const int m_TutorialCreditChargeID = 10000;

    /// <summary>The charge that the guide on fuel uses.</summary>
    public const int m_TutorialPlayTokenChargeID = 10001;

    public bool IsFree() => m_TutorialData?.isFree ?? true;

    /// <summary>The player's ship that guides are about.</summary>
    public int GetTutorialShipId() => Utility.GetShipRecordId(PLAY_DATA.ins.dataSystem.GetInt("Tuto_ShipGroupId", 0));

    public CHARGE_DATA? ChargeFor(RewardType type) =>
        m_IsTutorial
            ? PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(
                type == RewardType.PlayToken ? m_TutorialPlayTokenChargeID : m_TutorialCreditChargeID
            )
            : null;

    public void SetScoutTutorial()
    {
        // A real errand is never replaced.
        var errands = PLAY_DATA.ins.dataScout.dicSideGroup[SideType.LightSide];
        if (errands.TryGetValue(m_TutorialScoutID, out var errand) && !Errands.ContainsKey(ScoutKey))
            Errands[ScoutKey] = lentErrand = new()
            {
                EndDate = NetworkManager.ins.GetCurrentTime().AddMinutes(errand.ScoutTime),
            };
    }

    public void FinishErrandWithNextRequest()
    {
        // Requests go out as steps of the guide that is on.
        m_IsTutorial = true;
        m_TutoID = m_TutorialScoutClear;
    }

    public void RemoveScoutTutorial()
    {
        if (PracticeErrand is not null)
            Errands.Remove(ScoutKey);
        lentErrand = null;
    }

    public void SetTutoBoostCardDatas()
    {
        // The cards are lent only once, so that changes to them are kept.
        if (hasPracticeCards)
            return;
        hasPracticeCards = true;
        int card = PLAY_DATA.ins.dataSystem.GetInt("Tuto_BoostcardIdBefore", 0);
        AddCard(IPractice.FirstCard, card);
        AddCard(IPractice.SecondCard, card);
    }

    public void RemoveBoostCardDatas()
    {
        RemoveCards();
        AddCard(IPractice.FirstCard, PLAY_DATA.ins.dataSystem.GetInt("Tuto_BoostcardIdAfter", 0));
    }

    public void RemoveBoostCardData() => Cards.Remove(IPractice.FirstCard);

    // The key of the guide's errand among those of the account.
    static readonly string ScoutKey = $"{m_TutorialScoutID}";

    static OrderedDictionary<string, P_ScoutData> Errands => NetworkManager.ins.userData.ScoutGroupData.ScoutList;
    static OrderedDictionary<string, P_BoostCardData> Cards => NetworkManager.ins.userData.BoostCardList;

    /// <summary>The errand of the guide; null if there is none or a real one has taken its place.</summary>
    P_ScoutData? PracticeErrand =>
        lentErrand is { } own && ReferenceEquals(Errands.GetValueOrDefault(ScoutKey), own) ? own : null;

    // The errand that was lent last. A real one may have taken its place since.
    P_ScoutData? lentErrand;

    // Whether boost cards are lent at present.
    bool hasPracticeCards;

    static void AddCard(string id, int card) => Cards.TryAdd(id, new() { ItemID = id, RecordID = $"{card}" });

    static void RemoveCards()
    {
        Cards.Remove(IPractice.FirstCard);
        Cards.Remove(IPractice.SecondCard);
    }

    /// <summary>Takes the lent cards back at the end of the guide.</summary>
    void TakeBackCards()
    {
        if (!hasPracticeCards)
            return;
        hasPracticeCards = false;
        RemoveCards();
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
    }

    /// <summary>Takes back everything that was lent, when the player skips a guide.</summary>
    void RemovePractice()
    {
        RemoveScoutTutorial();
        NetworkManager.Screens.Publish(ScreenEvent.Scouts);
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        TakeBackCards();
    }
}
