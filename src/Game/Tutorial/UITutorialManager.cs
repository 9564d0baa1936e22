using Vimra.Engine;
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Manages the guides: which one is due, and how far the running one has come. It is kept when the scene changes; the scene's
/// own <see cref="UITutorial"/> shows the guide.
/// </summary>
public sealed partial class UITutorialManager
    : SingletonTemplate<UITutorialManager>,
        ILobbyTutorials,
        ITutorialSteps,
        IPractice
{
    /// <summary>Whether guides are played at all. Test runs switch them off.</summary>
    public static bool m_IsTutorialSetting { get; set; } = true;

    /// <summary>Whether the next request belongs to the running guide. It then tells the server of the guide.</summary>
    public bool m_IsTutorial { get; set; }

    /// <summary>Whether a guide is on the screen.</summary>
    public bool m_IsUITutorial => m_UITutorial?.IsRunning == true;

    public TUTORIAL_DATA? m_TutorialData { get; private set; }

    /// <summary>The number of the running guide; 0 for none.</summary>
    public int m_TutoID { get; private set; }

    /// <summary>The section on show, or the one with which the guide continues in the next scene.</summary>
    public int m_TutoProgress { get; set; }

    /// <summary>The overlay of the current scene; null if it has none.</summary>
    public UITutorial? m_UITutorial => overlay.OrNull();

    /// <summary>Whether a guide waits to continue in the next scene.</summary>
    public bool m_IsRestartTutorial => m_Tutorial is not null;

    public override void Init()
    {
        ButtonObject.NextTutorial += NextTutorial;
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, this, Forget, alsoHidden: true);
    }

    /// <summary>Called by the overlay of each scene that can show guides.</summary>
    public void Join(UITutorial own)
    {
        // The guide of the scene before has ended with it, unless it continues here.
        if (!m_IsRestartTutorial)
            Hide();
        overlay = own;
        hasCheckedAll = false;
    }

    /// <summary>Called when an overlay closes with its scene. The next scene may already have its own.</summary>
    public void Leave(UITutorial own) => overlay = ReferenceEquals(overlay, own) ? null : overlay;

    /// <summary>
    /// Called when the lobby opens, and after the popups that come first: continues a guide, or begins the first one that is due.
    /// </summary>
    public void StartTutorial()
    {
        m_IsNonPlayIntro = false;
        SendOpenEvent();
        if (m_UITutorial is null)
            return;
        if (m_IsRestartTutorial)
        {
            ReStartTutorial();
            return;
        }
        if (!MayStart())
            return;
        // A guide left during the last visit continues where its row says.
        bool isBack = PLAY_DATA.ins.IS_LOGIN && !hasCheckedAllSinceLogin;
        foreach (var row in Rows.Values.Where(it => it.isLobbyCheck && MayPlay(it) && IsDue(it)))
            if (TryPlay(row, isBack))
                break;
        hasCheckedAllSinceLogin = hasCheckedAll = true;
    }

    /// <summary>Called when a screen has opened: begins a guide that belongs to it.</summary>
    public void StartTutorial(BeforWindow.WindowsName window)
    {
        if (window == BeforWindow.WindowsName.Lobby_Main)
        {
            if (!IsUnderWay && IsGiftDue)
            {
                hasCheckedAll = false;
                return;
            }
            if (!hasCheckedAll || m_IsRestartTutorial)
                StartTutorial();
        }
        else if (!hasCheckedAll)
        {
            // After a flight, the lobby opens with the screen of the flight. Guides of other screens wait there.
            hasCheckedAll = true;
            SendOpenEvent();
        }
        if (!m_IsUITutorial)
            StartTutorial(PagesOf(window));
    }

    public void StartTutorial(TutorialStartPage stagePage) => StartTutorial([stagePage]);

    /// <summary>Begins the first guide that belongs to one of these pages.</summary>
    public void StartTutorial(TutorialStartPage[] stagePages)
    {
        if (stagePages.Length == 0 || !MayStart())
            return;
        var first = stagePages
            .SelectMany(static it => Table.m_DicStartPage.GetValueOrDefault(it) ?? [])
            .Select(static id => Rows[id])
            .Where(it => MayPlay(it) && (it.isNonCondition && !IsDone(it.id) || IsDue(it)))
            .MinBy(static it => it.order);
        if (first is not null)
            Play(first, 0);
    }

    /// <summary>Begins the first guide that waits for something that has just happened.</summary>
    /// <param name="isLobbyCheck">Whether to consider only guides that the main menu could begin too.</param>
    public void StartTutorial(TutorialConditionCode code, bool isLobbyCheck) =>
        StartTutorial(code, it => it.isLobbyCheck || !isLobbyCheck);

    void StartTutorial(TutorialConditionCode code, Func<TUTORIAL_DATA, bool> mayBegin)
    {
        if (!MayStart())
            return;
        var waiting = (Table.m_DicCode.GetValueOrDefault(code) ?? []).Select(static id => Rows[id]);
        foreach (var row in waiting.Where(it => mayBegin(it) && IsDue(it)))
            if (TryPlay(row, isBack: false))
                return;
    }

    /// <summary>Plays a script to try it out. The server isn't told, and nothing is saved.</summary>
    public void SetTestTutorial(List<TutorialSectionData> data)
    {
        m_TutorialData = null;
        m_TutoID = 0;
        m_UITutorial?.SetTutorial(data, null, 0, isTest: true);
    }

    public void NextTutorial() => m_UITutorial?.NextTutorial();

    public void ResetRect() => m_UITutorial?.ResetRect();

    /// <summary>
    /// Called when the server has refused a step: asks the player for it once more. If that is refused too, the guide goes on
    /// without it.
    /// </summary>
    public void RepeatStep()
    {
        if (!m_IsUITutorial)
            return;
        m_IsTutorial = m_TutorialData is not null;
        bool wasRefusedBefore = refused == m_TutoProgress;
        refused = m_TutoProgress;
        if (!wasRefusedBefore && m_UITutorial?.RepeatSection() == true)
            return;
        Log.Warning("The server refuses what a guide asks for: it goes on without.");
        NextTutorial();
    }

    public void StartAtResult() => StartTutorial(TutorialStartPage.IngameResult);

    /// <summary>Skips the running guide.</summary>
    public void SkipTutorial()
    {
        if (m_TutoID == 0 || IsDone(m_TutoID))
            Hide();
        else
            NetworkManager.ins.SendSkipTutorial(m_TutoID);
    }

    /// <summary>Called when the server has noted that the guide was skipped.</summary>
    public void SkipHide()
    {
        Hide();
        RemovePractice();
        // Popups that the guide has opened are of no use without it.
        UIPopupBase.HideAll();
        switch (LobbyManager.ins?.uiTop.CURRENT_POPUP)
        {
            case BeforWindow.WindowsName.Lobby_Main:
                StartTutorial(TutorialStartPage.Lobby);
                break;
            // The guide's errand is gone, so the choice of ships for it closes.
            case BeforWindow.WindowsName.Lobby_ScoutShipSelect:
                LobbyManager.ins!.uiTop.ClickBack();
                break;
        }
    }

    /// <summary>Ends the running guide without telling the server.</summary>
    public void Hide()
    {
        m_UITutorial?.Hide();
        m_Tutorial = null;
        m_TutoID = 0;
        m_IsTutorial = false;
    }

    /// <summary>Keeps the script for the next scene, where it continues with the next section.</summary>
    public void Park(List<TutorialSectionData> script)
    {
        m_Tutorial = script;
        m_TutoProgress++;
    }

    /// <summary>
    /// Called after the last section: ends the guide, and begins the one that waits for it. If a popup comes first, it opens now,
    /// and guides are considered again after it.
    /// </summary>
    public void Finish(bool wasToldAtStart)
    {
        int id = m_TutorialData?.id ?? 0;
        // The request for the guide's present was refused or never made.
        bool isOwed = m_IsTutorial && m_TutorialData is { isFree: true };
        m_TutoID = 0;
        m_IsTutorial = false;
        if (isOwed)
        {
            owed.Add(id);
            RemovePractice();
        }
        else
        {
            TakeBackCards();
            // Tells the server, unless it was told at the beginning. The answer isn't awaited, because the next guide may have
            // begun by then.
            if (id > 0 && NetworkManager.ins.userData.Tutorial.Add(id) && !wasToldAtStart)
                NetworkManager.ins.SendStartEndTutorial(id);
        }
        if (IsPopupNext(id))
        {
            hasCheckedAll = false;
            LobbyManager.ins?.uiLobby.ShowNews();
        }
        else
        {
            // Any other guide would open its screen over what this one has begun, such as a case.
            var ended = new TUTORIAL_CONDITION_DATA(TutorialConditionCode.TutorialClear, id);
            StartTutorial(ended.code, it => it.isLobbyCheck && it.condition.Contains(ended));
        }
    }

    /// <summary>Reports milestones that no screen reports by itself.</summary>
    public static void SendOpenEvent()
    {
        var data = PLAY_DATA.ins;
        if (data.dataBattleRecordTab.m_FTUEData is { } daily && BATTLE_RECORD_TAB_DATA_LIST.IsOpen(daily))
            AttributionManger.Instance.SendData(AttributionManger.Open_DailyBattle);
        if (data.dataLicenseData.m_FTUEData is { } late && LICENSE_DATA_LIST.IsConditionCheck(late))
            AttributionManger.Instance.SendData(AttributionManger.Open_VEYRA_Campaign);
    }

    protected override void OnDestroyed()
    {
        ButtonObject.NextTutorial -= NextTutorial;
        overlay = null;
    }

    static TUTORIAL_DATA_LIST Table => PLAY_DATA.ins.dataTutorial;
    static OrderedDictionary<int, TUTORIAL_DATA> Rows => Table.dic;

    UITutorial? overlay;

    /// <summary>
    /// Whether the guides of all pages have been considered since the lobby opened. After that, the main menu begins only its
    /// own.
    /// </summary>
    bool hasCheckedAll;

    /// <summary>
    /// Whether that has happened since the login, even if the lobby has opened anew. Before that, a guide that was left during
    /// the last visit continues.
    /// </summary>
    bool hasCheckedAllSinceLogin;

    // The script that continues in the next scene; null for none.
    List<TutorialSectionData>? m_Tutorial;

    // The section of the running guide that the server has refused; -1 for none.
    int refused = -1;

    // The guides that have ended without their present. They aren't noted as seen, and begin again after the next login.
    readonly HashSet<int> owed = [];

    /// <summary>Opens the screen of a guide, and begins it there. Returns false if the guide can't play now.</summary>
    /// <param name="isBack">Whether the player left the guide during the last visit. It then continues where its row
    /// says.</param>
    bool TryPlay(TUTORIAL_DATA row, bool isBack) => Open(row, isBack) && Play(row, isBack ? row.reStartIndex - 1 : 0);

    /// <summary>Shows the script of a guide. Returns false if it has none.</summary>
    bool Play(TUTORIAL_DATA row, int progress)
    {
        if (!Table.m_DicTutorial.TryGetValue(row.id, out var script))
            return false;
        m_TutorialData = row;
        m_TutoID = row.id;
        refused = -1;
        m_UITutorial!.SetTutorial(script, row, progress, isTest: false);
        return true;
    }

    void ReStartTutorial()
    {
        (var script, m_Tutorial) = (m_Tutorial!, null);
        m_UITutorial!.SetTutorial(script, m_TutorialData, m_TutoProgress, isTest: m_TutorialData is null, isMore: true);
    }

    void Forget()
    {
        Hide();
        owed.Clear();
        m_TutorialData = null;
        hasCheckedAllSinceLogin = false;
        hasPracticeCards = false;
    }
}
