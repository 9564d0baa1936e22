/*
 * Plays guides in the real lobby and checks, after each disturbance, which guide runs and what the
 * server counts as seen. Most tests begin with Enter, which hides any guide that is left, logs in
 * and opens the lobby, where the guide First has to begin. They then break in on it with a
 * restart, a skip, a refused request or a logout, and look at the shared Guides again. The last
 * two tests hand scripts straight to SetTestTutorial and press until the guide's screen is gone.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How guides begin, go on and end, whatever comes between.</summary>
public sealed class GuideTests : GuideTest
{
    [Fact]
    public void A_guide_that_was_cut_off_begins_again()
    {
        Enter();
        AssertRuns(First);
        // Nothing has finished or skipped the guide yet, so the next login must not find it among
        // those seen.
        RestartServer();
        Enter();
        AssertRuns(First);
    }

    [Fact]
    public void A_guide_that_was_skipped_does_not_begin_again()
    {
        Enter();
        AssertRuns(First);
        Skip();
        Settle();
        Assert.False(Guides.m_IsUITutorial);
        RestartServer();
        Enter();
        Assert.False(Guides.m_IsUITutorial);
        // The list comes from the login after the restart, so the skip must have been stored by
        // the server.
        Assert.Contains(First, Hub.userData.Tutorial);
    }

    [Fact]
    public void A_gift_of_the_day_that_cannot_be_had_holds_up_no_guide()
    {
        // Logging in is a step of its own here, because the gift has to be added after the login
        // and before the lobby opens.
        LogIn();
        // The server knows nothing of it.
        Hub.userData.AttendList["1"] = new() { RecordID = "1", RewardRecordID = "1" };
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
        var gifts = Service<UIAttendRewardPupup>.Found!;
        Fly(1);
        Settle();
        Assert.True(gifts.IsOpen);
        LobbyManager.ins.popup.Hide();
        gifts.OnClickConFirm();
        Fly(1);
        AssertRuns(First);
    }

    [Fact]
    public void A_guide_repeats_the_step_that_the_server_has_refused()
    {
        Enter();
        // No mail has this id, so the server refuses the request while the guide waits for a
        // press.
        Hub.SendStep(new C2S_ReadMail { MailID = "none" }, (S2C_ReadMail _) => { });
        Settle();
        Assert.True(LobbyManager.ins.popup.IsOpen);
        AssertRuns(First);
        Assert.True(Guides.m_IsTutorial);
        Assert.True(Screen.m_TutoClickRect.m_Obj.IsShown);
    }

    [Fact]
    public void A_logout_during_a_guide_leaves_nothing_of_it_to_the_next_player()
    {
        Enter();
        Guides.SetTutoBoostCardDatas();
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        Assert.False(Guides.m_IsUITutorial);
        Assert.False(Guides.m_IsTutorial);
        Assert.Equal(NoGuide, Guides.m_TutoID);
        // The lobby still stands for a moment, and may begin another one.
        Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
        LogIn();
        OpenLobby();
        Assert.DoesNotContain(IPractice.FirstCard, Hub.userData.BoostCardList.Keys);
        Assert.True(Screen.m_Obj.IsShown);
        AssertRuns(First);
    }

    /// <summary>
    /// Whatever screen is open and whatever is missing there: presses alone lead through every script that the game has.
    /// </summary>
    [Fact]
    public void Every_guide_can_be_pressed_through()
    {
        Enter();
        foreach (var (guide, script) in Tables.dataTutorial.m_DicTutorial)
        {
            Guides.Hide();
            LobbyManager.ins.uiTop.MoveLobbyMain();
            Settle();
            // The way back to the main lobby may begin a guide by itself, so it is hidden again
            // before the script starts.
            Guides.Hide();
            Guides.SetTestTutorial(script);
            for (int presses = 0; Screen.m_Obj.IsShown; presses++)
            {
                // The check stands before the press, so a script has 40 rounds to end, and one
                // that hangs fails instead of looping forever.
                Assert.True(presses < 40, $"{Tables.dataTutorial.dic[guide].tutorialFile} doesn't end.");
                UIPopupBase.HideAll();
                var pressed = Screen.m_TutoClickRect.m_Obj.IsShown ? Screen.m_TutoClickBtn : Screen.m_BtnBack;
                pressed.fncOnClick!(pressed);
                Tap();
                Fly(0.5f);
            }
        }
    }

    /// <summary>A thing that isn't there, a line that nobody speaks, a step that nobody knows: a press leads on.</summary>
    [Theory]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_POPUP/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/UILobby/obj")]
    [InlineData("ShowSpeech,999999")]
    [InlineData("Dance")]
    public void A_mistake_in_a_script_does_not_stop_its_guide(string step)
    {
        Enter();
        Guides.Hide();
        // The script has a single step, such as "[Section,A<Progress>Dance]", so one tap must both
        // pass the mistake and end the guide.
        Guides.SetTestTutorial(TUTORIAL_DATA_LIST.GetTutorialSectionData($"[Section,A<Progress>{step}]"));
        Assert.True(Screen.m_Obj.IsShown);
        Tap();
        Assert.False(Screen.m_Obj.IsShown);
    }
}
