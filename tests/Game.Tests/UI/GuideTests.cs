/*
 * Runs guides on a real guide screen and checks that they go on, wait or give way as they should.
 * Guides are written as section strings, set either directly with SetTestTutorial or in the tables
 * through Add, from which StartTutorial picks one. Presses on the screen's buttons then turn the
 * pages, and m_TutoID and m_TutoProgress of the one shared manager tell which guide runs and on
 * which page it is. MakeButton must run before a guide that lights the button is started.
 */
using Vimra.Engine;
using static Vimra.Game.TUTORIAL_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Guides never hold the player up, whatever becomes of the things that they speak of.</summary>
public sealed class GuideTests : PopupTest
{
    readonly UITutorial screen;

    public GuideTests()
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        screen = Make<UITutorial>("tutorial/tutorial");
    }

    static UITutorialManager Guides => UITutorialManager.Instance;

    [Theory]
    [InlineData("ShowClickUI")]
    [InlineData("ShowMultipleClickUI")]
    public void A_press_leads_on_once_the_lit_thing_has_gone(string step)
    {
        var button = MakeButton();
        // The first page waits for a press on the button at the given path, the second for a touch
        // anywhere.
        Guides.SetTestTutorial(
            GetTutorialSectionData($"[Section,A<Progress>{step},1,CANVAS_FRONT/button][Section,B<Progress>Touch]")
        );
        screen.m_BtnBack.OnClickFun();
        // While the button is there, a press beside it leaves the guide on page 0. Once it is
        // hidden, the same press leads on to page 1.
        Assert.Equal(0, Guides.m_TutoProgress);
        button.Node.SetActive(false);
        screen.m_BtnBack.OnClickFun();
        Assert.Equal(1, Guides.m_TutoProgress);
    }

    [Fact]
    public void A_guide_goes_on_without_what_the_server_refuses_again()
    {
        Hub.userData.Name = "Juniper";
        Add(1, TutorialConditionCode.None, 0);
        // Replaces the two plain pages that Add has just stored for guide 1, so it has to come
        // after that call.
        Data.dataTutorial.m_DicTutorial[1] = GetTutorialSectionData(
            "[Section,A<Progress>ShowClickUI,1,CANVAS_FRONT/button][Section,B<Progress>Touch]"
        );
        // The lit button sends a request, which gives the server something to refuse.
        MakeButton().btn.Click.Add(() => Hub.SendChargeMoney());
        Guides.StartTutorial(TutorialStartPage.MyInfo);
        // After the first refusal the guide stays on page 0, so that the player can try again.
        // After the second it gives up waiting and goes on to page 1.
        foreach (int reached in (int[])[0, 1])
        {
            screen.m_TutoClickBtn.OnClickFun();
            Step();
            Server.Refuse("SE_MaxCharge");
            Step(2);
            Assert.Equal(reached, Guides.m_TutoProgress);
        }
    }

    [Fact]
    public void A_popup_over_what_a_guide_lets_the_player_try_is_read_first()
    {
        MakeButton();
        Guides.SetTestTutorial(
            GetTutorialSectionData("[Section,A<Progress>ShowMultipleClickUI,0,CANVAS_FRONT/button]")
        );
        var news = Make<UIRewardPopup>("popup/reward");
        news.Show();
        Step();
        // The guide's own back button gives way while the popup is open, so the back key closes
        // the popup. It returns a frame after that.
        Assert.False(screen.m_BtnBack.IsShown);
        BackKey.Press();
        Assert.False(news.IsOpen);
        Step();
        Assert.True(screen.m_BtnBack.IsShown);
    }

    [Fact]
    public void The_picture_stays_dark_when_a_guide_asks_whether_to_skip_it()
    {
        Guides.SetTestTutorial(GetTutorialSectionData("[Section,A<Progress>Touch]"));
        screen.ShowSkipTutorial();
        Step();
        // The alpha shows how dark the plane behind the question is; below 0.7 the picture would
        // shine through.
        Assert.InRange(screen.m_ObjPopup.Find("btnLockPlane")!.Get<Image>()!.Color.A, 0.7f, 1);
    }

    [Fact]
    public void Words_stand_where_a_tall_popup_leaves_more_room()
    {
        var popup = new Node("popup", Canvas.Node).Rect;
        popup.Size = new(624, 904);
        // The popup reaches from -502 to 402 on a screen from -640 to 640. That leaves 238 above
        // it and 138 below, so the words belong above.
        popup.Anchored = new(0, -50);
        var speech = screen.m_TutoSpeech;
        Data.dataSpeech.dic[1] = new()
        {
            Id = 1,
            DirectionType = 1,
            TutoType = 2,
        };
        Assert.True(speech.ShowSepeech(1));
        speech.MoveOff(popup);
        var own = Canvas.AreaOf(speech.m_RectBG);
        var its = Canvas.AreaOf(popup);
        // The lower edge of the words must not be under the popup's top, nor their upper edge
        // beyond the screen's 640.
        Assert.InRange(own.Y, its.Top, 640 - own.Height);
    }

    [Fact]
    public void A_side_grows_stronger_without_a_word_over_those_of_a_guide()
    {
        var tip = Make<UITooltip>("popup/tooltip");
        tip.curSide = SideType.DarkSide;
        // The value from before, so ShowAP(0) has a change to tell.
        tip.preAP = 100;
        Guides.SetTestTutorial(GetTutorialSectionData("[Section,A<Progress>Touch]"));
        tip.ShowAP(0);
        Assert.False(tip.objAPChange.obj.IsActive);
        // The guide has a single page, so this press ends it. The second ShowAP(0) still shows the
        // change: the call made during the guide must not have used up the difference from 100.
        screen.m_BtnBack.OnClickFun();
        tip.ShowAP(0);
        Assert.True(tip.objAPChange.obj.IsActive);
    }

    [Fact]
    public void The_answer_to_the_end_of_a_guide_turns_no_page_of_the_next_one()
    {
        Hub.userData.Name = "Juniper";
        Add(1, TutorialConditionCode.None, 0);
        // Guide 2 waits for the end of guide 1, so it starts as soon as the two presses below have
        // turned both pages.
        Add(2, TutorialConditionCode.TutorialClear, 1);
        Guides.StartTutorial(TutorialStartPage.MyInfo);
        screen.m_BtnBack.OnClickFun();
        screen.m_BtnBack.OnClickFun();
        Assert.Equal(2, Guides.m_TutoID);
        Assert.Equal(0, Guides.m_TutoProgress);
        Step();
        // The answer about guide 1 arrives when guide 2 is already on its first page. It must not
        // count as a press there.
        Server.Agree(new S2C_Tutorial { TutoList = [1] });
        Step(2);
        Assert.Equal(2, Guides.m_TutoID);
        Assert.Equal(0, Guides.m_TutoProgress);
    }

    /// <summary>A player who has skipped the way to the hangar isn't led there from the shop, where a case is just opening.</summary>
    [Fact]
    public void The_end_of_a_guide_begins_none_that_waits_for_another()
    {
        Hub.userData.Name = "Juniper";
        // Guide 3 counts as done from the start, so the condition of guide 2 is met all along. The
        // end of guide 1 must still not begin it, as guide 2 waits for 3 and not for 1.
        Hub.userData.Tutorial = [3];
        Add(1, TutorialConditionCode.None, 0);
        Add(2, TutorialConditionCode.TutorialClear, 3);
        Guides.StartTutorial(TutorialStartPage.MyInfo);
        Assert.Equal(1, Guides.m_TutoID);
        screen.m_BtnBack.OnClickFun();
        screen.m_BtnBack.OnClickFun();
        // An id of 0 means that no guide is running.
        Assert.Equal(0, Guides.m_TutoID);
    }

    [Fact]
    public void A_guide_about_scouts_brings_an_errand_for_the_time_that_it_takes()
    {
        var errands = Hub.userData.ScoutGroupData.ScoutList;
        Guides.SetScoutTutorial();
        Assert.Single(errands);
        Guides.RemoveScoutTutorial();
        Assert.Empty(errands);
    }

    [Fact]
    public void A_guide_about_scouts_leaves_an_errand_of_the_player_alone()
    {
        var errands = Hub.userData.ScoutGroupData.ScoutList;
        // The player's errand is there before the guide begins. The guide must neither put its own
        // in its place nor add one, and must not take the player's away at its end.
        var own = errands["1"] = new();
        Guides.SetScoutTutorial();
        Assert.Same(own, Assert.Single(errands).Value);
        Guides.RemoveScoutTutorial();
        Assert.Same(own, Assert.Single(errands).Value);
    }

    /// <summary>A button of the lobby that guides can light.</summary>
    ButtonObject MakeButton()
    {
        var lobby = new Node("lobby", Canvas.Node).Add<LobbyManager>();
        lobby.rectFront = new Node("front", lobby.Node).Rect;
        // It has no screens to start with.
        lobby.Enabled = false;
        var button = Make<ButtonObject>("kit/button");
        // The name is the last part of the path CANVAS_FRONT/button in the sections, and rectFront
        // is where that path begins. With another name or parent the guide wouldn't find the
        // button.
        button.Node.Name = "button";
        button.Node.SetParent(lobby.rectFront.Node, keepPlace: false);
        return button;
    }

    /// <summary>A guide of two pages.</summary>
    static void Add(int id, TutorialConditionCode when, int value)
    {
        var all = Data.dataTutorial;
        all.dic[id] = new()
        {
            id = id,
            isLobbyCheck = true,
            startPage = TutorialStartPage.IngameResult,
            isNonCondition = value == 0,
            condition = [new(when, value)],
        };
        // Overwrites what was stored for this condition, so a test can have one guide for each
        // condition code.
        all.m_DicCode[when] = [id];
        // Lists guide 1 whatever the id, so StartTutorial on this page begins with guide 1 and a
        // second guide has to come by its condition.
        all.m_DicStartPage[TutorialStartPage.MyInfo] = [1];
        all.m_DicTutorial[id] = GetTutorialSectionData("[Section,A<Progress>Touch][Section,B<Progress>Touch]");
    }
}
