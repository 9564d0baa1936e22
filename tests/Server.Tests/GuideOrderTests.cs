using Vimra.Engine;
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
        Assert.Equal((true, 0), (LobbyManager.ins.uiLobby.obj.IsActive, Guides.m_TutoID));
        LobbyManager.ins.Find<UILobbyShipsInfo>()!.Show();
        Settle();
        Assert.Equal(Hangar, Guides.m_TutoID);
    }

    /// <summary>New players aren't told everything at once, but they are told all of it in the first chapter.</summary>
    [Fact]
    public void Each_of_the_first_flights_brings_one_guide_at_most()
    {
        // Where a player comes by between two flights, whatever he is up to.
        TUTORIAL_DATA_LIST.TutorialStartPage[] way =
        [
            TUTORIAL_DATA_LIST.TutorialStartPage.FreePlayStage_L,
            TUTORIAL_DATA_LIST.TutorialStartPage.Lobby,
            TUTORIAL_DATA_LIST.TutorialStartPage.ShipSelect,
        ];
        Prepare(static context => context.Data.Tutorial = [First]);
        Enter();
        var (account, experience) = (Hub.userData, 0);
        foreach (var flight in Tables.dataStage.dicGroup[111])
        {
            account.StageGroupStateList["111"] = new() { LastStageRecordID = $"{flight.Id}" };
            experience += flight.Reward_Account_Exp;
            for (int need; experience >= (need = Tables.lvAccount.dic[account.Level].NeedExp); account.Level++)
                experience -= need;
            int before = account.Tutorial.Count;
            foreach (var page in way)
                for (Guides.StartTutorial(page); Guides.m_TutoID != 0; Guides.StartTutorial(page))
                {
                    account.Tutorial.Add(Guides.m_TutoID);
                    Guides.Hide();
                }
            Assert.True(account.Tutorial.Count <= before + 1, $"Several guides follow flight {flight.Id}.");
        }
        Assert.DoesNotContain(
            Tables.dataTutorial.dic.Values,
            it => way.Contains(it.startPage) && !account.Tutorial.Contains(it.id)
        );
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
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendGuild();
        Settle();
        var guild = LobbyManager.ins.Find<UILobbyGuild>()!;
        var relief = LobbyManager.ins.Find<UILobbyPlanetSupport>()!;
        Check(
            TUTORIAL_DATA_LIST.TutorialStartPage.Guild_Mission,
            guild.Show,
            () => guild.ShowContent(UILobbyGuild.GuildContent.Quest)
        );
        guild.Hide();
        Check(
            TUTORIAL_DATA_LIST.TutorialStartPage.PlanetSupport_ShipSelect,
            relief.Show,
            () => relief.ShowShips(Tables.dataPlanetSupport.dic.GetAt(0).Value, SideType.LightSide)
        );

        void Check(TUTORIAL_DATA_LIST.TutorialStartPage page, Action screen, Action inside)
        {
            Tables.dataTutorial.m_DicStartPage[page] = [Operations];
            Live(screen);
            Assert.Equal(0, Guides.m_TutoID);
            Live(inside);
            Assert.Equal(Operations, Guides.m_TutoID);
            Guides.Hide();
        }

        static void Live(Action act)
        {
            act();
            Settle();
            Fly(2);
            Settle();
        }
    }
}
