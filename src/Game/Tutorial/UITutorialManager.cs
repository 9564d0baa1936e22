using Vimra.Engine;
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// The guides through the lobby: which one is due, and how far the running one has come. It outlives the scenes; what players see is
/// the scene's own <see cref="UITutorial"/>.
/// </summary>
public sealed partial class UITutorialManager
    : SingletonTemplate<UITutorialManager>,
        ILobbyTutorials,
        ITutorialSteps,
        IPractice
{
    /// <summary>Off for runs that are about something else.</summary>
    public static bool m_IsTutorialSetting { get; set; } = true;

    /// <summary>The next request is the running guide's own: it tells the server of it.</summary>
    public bool m_IsTutorial { get; set; }

    /// <summary>A guide is on the screen.</summary>
    public bool m_IsUITutorial { get; set; }

    public TUTORIAL_DATA? m_TutorialData { get; private set; }

    /// <summary>The running guide; 0 for none.</summary>
    public int m_TutoID { get; private set; }

    /// <summary>The section that is shown; after a change of scene, where it goes on.</summary>
    public int m_TutoProgress { get; set; }

    /// <summary>This scene's picture of it.</summary>
    public UITutorial? m_UITutorial => overlay.OrNull();

    /// <summary>A guide waits for the next scene.</summary>
    public bool m_IsRestartTutorial => m_Tutorial is not null;

    public override void Init()
    {
        ButtonObject.NextTutorial += NextTutorial;
        NetworkManager.Screens.Join(ScreenCall.LogOut, this, Forget, alsoHidden: true);
    }

    /// <summary>Each scene that can show guides brings its own overlay.</summary>
    public void Join(UITutorial own) => overlay = own;

    public void Leave(UITutorial own) => overlay = ReferenceEquals(overlay, own) ? null : overlay;

    /// <summary>What the main menu does when it comes up: goes on with a guide, or begins the first that is due.</summary>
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
        // A guide that the last visit has left goes on at the place that its row names.
        bool isBack = PLAY_DATA.ins.IS_LOGIN && !hasLookedSinceLogin;
        foreach (var row in Rows.Values)
            if (row.isLobbyCheck && IsDue(row) && Open(row, isBack) && Play(row, isBack ? row.reStartIndex - 1 : 0))
                break;
        hasLookedSinceLogin = true;
    }

    /// <summary>A screen has opened.</summary>
    public void StartTutorial(BeforWindow.WindowsName window)
    {
        if (window == BeforWindow.WindowsName.Lobby_Main)
        {
            if (!IsPlaying && IsPresentDue)
                return;
            StartTutorial();
        }
        if (!m_IsUITutorial)
            StartTutorial(PagesOf(window));
    }

    public void StartTutorial(TutorialStartPage stagePage) => StartTutorial([stagePage]);

    /// <summary>Begins the first guide that belongs to one of these screens.</summary>
    public void StartTutorial(TutorialStartPage[] stagePages)
    {
        if (stagePages.Length == 0 || !MayStart())
            return;
        var first = stagePages
            .SelectMany(static it => Table.m_DicStartPage.GetValueOrDefault(it) ?? [])
            .Select(static id => Rows[id])
            .Where(it => HasScript(it) && (it.isNonCondition && !IsDone(it.id) || IsDue(it)))
            .MinBy(static it => it.order);
        if (first is not null)
            Play(first, 0);
    }

    /// <summary>Something has happened that a guide may wait for.</summary>
    /// <param name="isLobbyCheck">Only those that the main menu would begin too.</param>
    public void StartTutorial(TutorialConditionCode code, bool isLobbyCheck)
    {
        if (!MayStart())
            return;
        foreach (int id in Table.m_DicCode.GetValueOrDefault(code) ?? [])
            if (
                Rows[id] is var row
                && (row.isLobbyCheck || !isLobbyCheck)
                && IsDue(row)
                && Open(row, false)
                && Play(row, 0)
            )
                return;
    }

    /// <summary>Plays a script by itself: nobody is told, and nothing counts.</summary>
    public void SetTestTutorial(List<TutorialSectionData> data)
    {
        (m_TutorialData, m_TutoID) = (null, 0);
        m_UITutorial?.SetTutorial(data, null, 0, isTest: true);
    }

    public void NextTutorial() => m_UITutorial?.NextTutorial();

    public void ResetRect() => m_UITutorial?.ResetRect();

    /// <summary>The server has not taken the step: the player is asked for it again.</summary>
    public void RepeatStep()
    {
        if (!m_IsUITutorial)
            return;
        m_IsTutorial = m_TutorialData is not null;
        m_UITutorial?.StartTutorialProcess();
    }

    public void StartAtResult() => StartTutorial(TutorialStartPage.IngameResult);

    /// <summary>The player has seen enough of this guide.</summary>
    public void SkipTutorial()
    {
        if (m_TutoID == 0 || IsDone(m_TutoID))
            Hide();
        else
            NetworkManager.ins.SendSkipTutorial(m_TutoID);
    }

    /// <summary>The server knows that the guide was skipped.</summary>
    public void SkipHide()
    {
        Hide();
        RemovePractice();
        // What it had opened over the screen was for the guide alone.
        UIPopupBase.HideAll();
        switch (LobbyManager.ins?.uiTop.CURRENT_POPUP)
        {
            case BeforWindow.WindowsName.Lobby_Main:
                StartTutorial(TutorialStartPage.Lobby);
                break;
            // The errand isn't on offer any more.
            case BeforWindow.WindowsName.Lobby_ScoutShipSelect:
                LobbyManager.ins!.uiTop.ClickBack();
                break;
        }
        GoOn();
    }

    /// <summary>Ends the running guide without a word.</summary>
    public void Hide()
    {
        m_UITutorial?.Hide();
        m_Tutorial = null;
        m_TutoID = 0;
        m_IsTutorial = m_IsUITutorial = false;
    }

    /// <summary>Keeps the script for the next scene, from its next section on.</summary>
    public void Park(List<TutorialSectionData> script)
    {
        m_Tutorial = script;
        m_TutoProgress++;
        m_IsUITutorial = false;
    }

    /// <summary>The last section has been seen. What the guide has held back comes now, and perhaps the next guide.</summary>
    public void Finish(bool wasToldAtStart)
    {
        int id = m_TutorialData?.id ?? 0;
        (m_TutoID, m_IsTutorial) = (0, false);
        TakeBackCards();
        // The server may know by one of its requests. The answer leads nothing on: the next guide may have begun.
        if (id > 0 && NetworkManager.ins.userData.Tutorial.Add(id) && !wasToldAtStart)
            NetworkManager.ins.SendStartEndTutorial(id);
        if (!IsPopupNext(id))
            StartTutorial(TutorialConditionCode.TutorialClear, isLobbyCheck: true);
        GoOn();
    }

    protected override void OnDestroyed()
    {
        ButtonObject.NextTutorial -= NextTutorial;
        overlay = null;
    }

    static TUTORIAL_DATA_LIST Table => PLAY_DATA.ins.dataTutorial;
    static OrderedDictionary<int, TUTORIAL_DATA> Rows => Table.dic;

    UITutorial? overlay;

    // What goes on in the next scene.
    List<TutorialSectionData>? m_Tutorial;

    /// <summary>Hands the script to the screen. A guide without one doesn't begin.</summary>
    bool Play(TUTORIAL_DATA row, int progress)
    {
        if (!Table.m_DicTutorial.TryGetValue(row.id, out var script))
            return false;
        (m_TutorialData, m_TutoID) = (row, row.id);
        m_UITutorial!.SetTutorial(script, row, progress, isTest: false);
        return true;
    }

    void ReStartTutorial()
    {
        (var script, m_Tutorial) = (m_Tutorial!, null);
        m_UITutorial!.SetTutorial(script, m_TutorialData, m_TutoProgress, isTest: m_TutorialData is null, isMore: true);
    }

    /// <summary>The menu brings up what it has kept back for the guide.</summary>
    void GoOn()
    {
        if (!m_IsUITutorial)
            LobbyManager.ins?.uiLobby.ShowNews();
    }

    void Forget()
    {
        Hide();
        (m_TutorialData, hasLookedSinceLogin, hasPracticeCards) = (null, false, false);
    }
}
