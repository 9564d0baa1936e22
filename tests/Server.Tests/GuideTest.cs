using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Guides in the real lobby, with the server that knows which ones a player has seen.</summary>
public abstract class GuideTest : SceneTest
{
    // Guides by their ids in the game's table, and the id while none runs.
    protected const int NoGuide = 0;
    protected const int First = 1;
    protected const int Fuel = 2;
    protected const int Hangar = 4;
    protected const int FirstDawnFlight = 5;
    protected const int FirstDuskFlight = 6;
    protected const int Operations = 8;
    protected const int BoostCards = 11;
    protected const int Case = 12;
    protected const int Credits = 14;
    protected const int Errand = 150;

    protected GuideTest()
    {
        // The guides' scripts lie beside the tables.
        Tables.dataTutorial.Reload();
        Prepare(static context => (context.Data.Name, context.Data.AttendList) = ("Ada", []));
    }

    protected static UITutorialManager Guides => UITutorialManager.Instance;
    protected static UITutorial Screen => Guides.m_UITutorial!;

    /// <summary>Prepares a player who has seen all guides except one.</summary>
    /// <param name="more">What else the player needs to meet that guide.</param>
    private protected void LeaveOnly(int guide, Action<RequestContext> more) =>
        Prepare(context =>
        {
            context.Data.Tutorial = [.. Tables.dataTutorial.dic.Keys.Where(it => it != guide)];
            more(context);
        });

    protected static void AssertRuns(int guide)
    {
        Assert.True(Guides.m_IsUITutorial);
        Assert.Equal(guide, Guides.m_TutoID);
    }

    /// <summary>Leaves the running guide, and says yes to the question about it.</summary>
    protected static void Skip()
    {
        Screen.ShowSkipTutorial();
        Screen.m_BtnPopupOk.fncOnClick!(Screen.m_BtnPopupOk);
    }

    /// <summary>Taps the screen, which leads on where the guide asks for no certain button.</summary>
    protected static void Tap() => Screen.m_BtnBack.fncOnClick!(Screen.m_BtnBack);

    /// <summary>Presses the button that the guide asks for.</summary>
    protected static void Press()
    {
        Screen.m_TutoClickBtn.fncOnClick!(Screen.m_TutoClickBtn);
        Settle();
        Fly(0.5f);
    }

    protected void Enter()
    {
        Guides.Hide();
        LogIn();
        OpenLobby();
    }

    protected void OpenLobby()
    {
        // The login's own show would take its time.
        Tables.IS_PLAY_LOBBY_INTRO = true;
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
    }
}
