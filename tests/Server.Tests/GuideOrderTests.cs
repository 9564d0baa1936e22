using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Which guide comes when, and on which screen.</summary>
public sealed class GuideOrderTests : GuideTest
{
    /// <summary>Both sides have a pilot who leads the player home after the first flight.</summary>
    [Theory]
    [InlineData(SideType.LightSide, "111001", FirstDawnFlight)]
    [InlineData(SideType.DarkSide, "121001", FirstDuskFlight)]
    public void After_the_first_victory_a_guide_leads_to_the_hangar(SideType side, string flown, int guide)
    {
        Prepare(context =>
        {
            context.Data.Tutorial = [First, Fuel, Case];
            context.Data.StageGroupStateList[flown[..3]] = new() { LastStageRecordID = flown };
        });
        Enter();
        Assert.False(Guides.m_IsUITutorial);
        LobbyManager.ins.Find<UILobbyStage>()!.ShowStage(1, side);
        // The guide waits for the stages, which the server knows.
        Settle();
        Assert.Equal(guide, Guides.m_TutoID);
    }

    /// <summary>The lobby opens with the stages then, and the hangar's guide waits in the hangar.</summary>
    [Fact]
    public void After_a_flight_a_guide_waits_until_its_own_screen_is_opened()
    {
        Prepare(static context =>
        {
            context.Data.Tutorial = [First, FirstDawnFlight];
            context.Data.StageGroupStateList["111"] = new() { LastStageRecordID = $"{Ids.FirstStage}" };
        });
        LogIn();
        Tables.Begin(new() { Mode = PLAY_DATA.PLAYMODE.CAMPAIGN, Stage = Tables.dataStage.dic[Ids.FirstStage] });
        OpenLobby();
        Assert.True(LobbyManager.ins.Find<UILobbyStage>()!.IsOpen);
        LobbyManager.ins.uiTop.OnClickHome();
        Settle();
        Fly(1);
        Assert.True(LobbyManager.ins.uiLobby.obj.IsActive);
        Assert.Equal(NoGuide, Guides.m_TutoID);
        LobbyManager.ins.Find<UILobbyShipsInfo>()!.Show();
        Settle();
        Assert.Equal(Hangar, Guides.m_TutoID);
    }

    // The screens that a player passes between two flights.
    static readonly TUTORIAL_DATA_LIST.TutorialStartPage[] wayToNextFlight =
    [
        TUTORIAL_DATA_LIST.TutorialStartPage.FreePlayStage_L,
        TUTORIAL_DATA_LIST.TutorialStartPage.Lobby,
        TUTORIAL_DATA_LIST.TutorialStartPage.ShipSelect,
    ];

    /// <summary>New players aren't told everything at once, but they are told all of it in the first chapter.</summary>
    [Fact]
    public void Each_of_the_first_flights_brings_one_guide_at_most()
    {
        Prepare(static context => context.Data.Tutorial = [First]);
        Enter();
        var account = Hub.userData;
        foreach (var flight in Tables.dataStage.dicGroup[111])
        {
            account.StageGroupStateList["111"] = new() { LastStageRecordID = $"{flight.Id}" };
            GainExperience(flight.Reward_Account_Exp);
            int seen = account.Tutorial.Count;
            foreach (var page in wayToNextFlight)
                SeeGuidesOf(page);
            Assert.True(account.Tutorial.Count <= seen + 1, $"Several guides follow flight {flight.Id}.");
        }
        Assert.DoesNotContain(
            Tables.dataTutorial.dic.Values,
            it => wayToNextFlight.Contains(it.startPage) && !account.Tutorial.Contains(it.id)
        );
    }

    void GainExperience(int amount)
    {
        var account = Hub.userData;
        account.Exp += amount;
        for (int need; account.Exp >= (need = Tables.lvAccount.dic[account.Level].NeedExp); account.Level++)
            account.Exp -= need;
    }

    /// <summary>Goes through all guides that begin on a screen, one after the other.</summary>
    static void SeeGuidesOf(TUTORIAL_DATA_LIST.TutorialStartPage page)
    {
        Guides.StartTutorial(page);
        while (Guides.m_TutoID != NoGuide)
        {
            NetworkManager.ins.userData.Tutorial.Add(Guides.m_TutoID);
            Guides.Hide();
            Guides.StartTutorial(page);
        }
    }

    [Fact]
    public void Pages_inside_a_screen_have_guides_of_their_own()
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Money, 0, 100_000);
            context.Data.Tutorial = [.. Tables.dataTutorial.dic.Keys.Where(static it => it != Operations)];
        });
        Enter();
        AssertAccepted(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendGuild();
        Settle();
        var guild = LobbyManager.ins.Find<UILobbyGuild>()!;
        AssertGuideOnlyInside(
            TUTORIAL_DATA_LIST.TutorialStartPage.Guild_Mission,
            guild.Show,
            () => guild.ShowContent(UILobbyGuild.GuildContent.Quest)
        );
        guild.Hide();
        var relief = LobbyManager.ins.Find<UILobbyPlanetSupport>()!;
        AssertGuideOnlyInside(
            TUTORIAL_DATA_LIST.TutorialStartPage.PlanetSupport_ShipSelect,
            relief.Show,
            () => relief.ShowShips(Tables.dataPlanetSupport.dic.GetAt(0).Value, SideType.LightSide)
        );
    }

    /// <summary>Checks that the guide of a page doesn't begin on the screen that has the page, but on the page itself.</summary>
    void AssertGuideOnlyInside(TUTORIAL_DATA_LIST.TutorialStartPage page, Action openScreen, Action openPage)
    {
        Tables.dataTutorial.m_DicStartPage[page] = [Operations];
        Open(openScreen);
        Assert.Equal(NoGuide, Guides.m_TutoID);
        Open(openPage);
        Assert.Equal(Operations, Guides.m_TutoID);
        Guides.Hide();

        static void Open(Action act)
        {
            act();
            Settle();
            Fly(2);
            Settle();
        }
    }
}
