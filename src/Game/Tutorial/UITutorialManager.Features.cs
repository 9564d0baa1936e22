namespace Vimra.Game;

/// <summary>
/// What guides borrow, so that trying something out costs nothing: an errand that is under way and boost cards. They stand in this
/// copy of the account alone; the server never hears of them.
/// </summary>
public sealed partial class UITutorialManager
{
    // Guides that screens know by their number.
    public const int m_TutorialScoutStart = 150;
    public const int m_TutorialScoutClear = 90;
    public const int m_TutorialDakLincese = 100;

    /// <summary>The errand of the guide, and its key in the account.</summary>
    public const int m_TutorialScoutID = 1;

    // What the guides for credits and fuel buy.
    public const int m_TutorialCreditChargeID = 10000;
    public const int m_TutorialPlayTokenChargeID = 10001;

    /// <summary>The guide pays: no price is shown.</summary>
    public bool IsFree() => m_TutorialData?.isFree ?? true;

    public bool IsTutorialBoostcard() => m_IsTutorial;

    public bool IsDarkLicenseTutorial() => m_IsTutorial && m_TutoID == m_TutorialDakLincese;

    /// <summary>The ship that guides speak of; 0 when the player has none of its kind.</summary>
    public static int GetTutorialShipId() => Utility.GetShipRecordId(SystemId("Tuto_ShipGroupId"));

    /// <summary>The errand sets out, without ships. One that is truly under way stays.</summary>
    public void SetScoutTutorial()
    {
        var errands = PLAY_DATA.ins.dataScout.dicSideGroup[SideType.LightSide];
        if (errands.TryGetValue(m_TutorialScoutID, out var errand) && !Errands.ContainsKey(ScoutKey))
            Errands[ScoutKey] = practiceScout = new()
            {
                EndDate = NetworkManager.ins.GetCurrentTime().AddMinutes(errand.ScoutTime),
            };
    }

    public void RemoveScoutTutorial()
    {
        if (PracticeScout is not null)
            Errands.Remove(ScoutKey);
        practiceScout = null;
    }

    /// <summary>Two cards to make one of, once for each login.</summary>
    public void SetTutoBoostCardDatas()
    {
        if (hasPracticeCards)
            return;
        hasPracticeCards = true;
        AddCard("-1", "Tuto_BoostcardIdBefore");
        AddCard("-2", "Tuto_BoostcardIdBefore");
    }

    /// <summary>The two have become one.</summary>
    public static void RemoveBoostCardDatas()
    {
        RemoveCards();
        AddCard("-1", "Tuto_BoostcardIdAfter");
    }

    /// <summary>It has found its place, and the server's own card takes over.</summary>
    public static void RemoveBoostCardData() => Cards.Remove("-1");

    /// <summary>Milestones that no screen notices by itself.</summary>
    public static void SendOpenEvent()
    {
        var data = PLAY_DATA.ins;
        if (data.dataBattleRecordTab.m_FTUEData is { } daily && BATTLE_RECORD_TAB_DATA_LIST.IsOpen(daily))
            AttributionManger.Instance.SendData("182_Open_DailyBattle");
        if (data.dataLicenseData.m_FTUEData is { } late && LICENSE_DATA_LIST.IsConditionCheck(late))
            AttributionManger.Instance.SendData("161_Open_VEYRA_Campaign");
    }

    const string ScoutKey = "1";

    static OrderedDictionary<string, P_ScoutData> Errands => NetworkManager.ins.userData.ScoutGroupData.ScoutList;
    static OrderedDictionary<string, P_BoostCardData> Cards => NetworkManager.ins.userData.BoostCardList;

    /// <summary>The errand of the guide, as long as no true one stands in its place.</summary>
    P_ScoutData? PracticeScout =>
        practiceScout is { } own && ReferenceEquals(Errands.GetValueOrDefault(ScoutKey), own) ? own : null;

    P_ScoutData? practiceScout;

    bool hasPracticeCards;

    static int SystemId(string key) => (int)PLAY_DATA.ins.dataSystem.GetValue(key, 0);

    static void AddCard(string id, string card) =>
        Cards.TryAdd(id, new() { ItemID = id, RecordID = $"{SystemId(card)}" });

    static void RemoveCards()
    {
        Cards.Remove("-1");
        Cards.Remove("-2");
    }

    /// <summary>Whoever skips a guide keeps none of it.</summary>
    void RemovePractice()
    {
        RemoveScoutTutorial();
        RemoveCards();
        NetworkManager.Screens.Tell(ScreenCall.Scouts);
        NetworkManager.Screens.Tell(ScreenCall.Ships);
    }
}
