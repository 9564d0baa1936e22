using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Guides in the real lobby, with the server that knows which ones a player has seen.</summary>
public sealed class GuideTests : ServerTest
{
    public GuideTests()
    {
        content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        foreach (var it in (Component[])[Tables, Connector, Hub])
            Scenes.Keep(it.Node);
        _ = QLSceneLoadManager.Instance;
        Tables.IS_PLAY_LOBBY_INTRO = true;
        Tables.launching_btns.Add("not_lobby_popup");
        // Their scripts lie beside the tables.
        Tables.dataTutorial.Reload();
        Prepare(static visit => (visit.Data.Name, visit.Data.AttendList) = ("Ada", []));
    }

    [Fact]
    public void A_guide_that_was_cut_off_begins_again_and_one_that_was_skipped_does_not()
    {
        Enter();
        Assert.Equal((true, First), (Guides.m_IsUITutorial, Guides.m_TutoID));
        // The game has gone in its midst.
        RestartServer();
        Enter();
        Assert.Equal((true, First), (Guides.m_IsUITutorial, Guides.m_TutoID));

        Screen.ShowSkipTutorial();
        Screen.m_BtnPopupOk.fncOnClick!(Screen.m_BtnPopupOk);
        Settle();
        Assert.False(Guides.m_IsUITutorial);
        RestartServer();
        Enter();
        Assert.Equal((false, true), (Guides.m_IsUITutorial, Hub.userData.Tutorial.Contains(First)));
    }

    [Fact]
    public void What_the_server_refuses_is_asked_for_again()
    {
        Enter();
        Hub.SendStep(new C2S_ReadMail { MailID = "none" }, (S2C_ReadMail _) => { });
        Settle();
        Assert.True(LobbyManager.ins.popup.IsOpen);
        Assert.Equal((true, true, First), (Guides.m_IsUITutorial, Guides.m_IsTutorial, Guides.m_TutoID));
        Assert.True(Screen.m_TutoClickRect.m_Obj.IsShown);
    }

    /// <summary>A thing that isn't there, a line that nobody speaks, a step that nobody knows: a press leads on.</summary>
    [Theory]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_POPUP/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/UILobby/obj")]
    [InlineData("ShowSpeech,999999")]
    [InlineData("Dance")]
    public void Nobody_is_held_by_a_mistake_in_a_script(string step)
    {
        Enter();
        Guides.Hide();
        Guides.SetTestTutorial(TUTORIAL_DATA_LIST.GetTutorialSectionData($"[Section,A<Progress>{step}]"));
        Assert.True(Screen.m_Obj.IsShown);
        Screen.m_BtnBack.fncOnClick!(Screen.m_BtnBack);
        Assert.False(Screen.m_Obj.IsShown);
    }

    public override void Dispose()
    {
        base.Dispose();
        Scenes.Source = null;
        content.Dispose();
    }

    const int First = 1;

    readonly ContentCheck content;

    static UITutorialManager Guides => UITutorialManager.Instance;
    static UITutorial Screen => Guides.m_UITutorial!;

    void Enter()
    {
        Guides.Hide();
        LogIn();
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
    }
}
