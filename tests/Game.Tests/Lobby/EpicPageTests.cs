/*
 * Checks how stories are started, how their entries run out and return, and how their posters are
 * laid out. StartStory sets the flights of today, opens the first story and presses start at once,
 * so its callers look at the outcome of that press. Entries come from the count of flights and
 * from NextResetTime: once that time is reached, the old count no longer matters.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The stories and their posters.</summary>
public sealed class EpicPageTests : LobbyRig
{
    /// <summary>The text that tells how many entries a story has left today.</summary>
    static string EntriesLeft(int count) => Utility.Fill(Text.Strings("SM_EnterCount"), count);

    /// <summary>Tries to fly the first story, which has three entries a day.</summary>
    UILobbyEpicBattleStart StartStory(int flown)
    {
        Clear(111003);
        // With a reset time that never comes, the count of today stays valid until a test changes
        // it.
        Hub.userData.EpicStageGroupList["1"] = new()
        {
            RecordID = "1",
            NextResetTime = DateTime.MaxValue,
            DailyPlayCount = flown,
        };
        var page = Enter<UILobbyEpicBattleStart>();
        page.Show(Data.dataEpicStage.dic[1]);
        page.ClickBattleStart();
        return page;
    }

    [Fact]
    public void A_story_is_flown_with_the_ships_that_it_lends()
    {
        // Two of three entries are used, so one is left and the request goes out.
        Assert.Equal(EntriesLeft(1), StartStory(flown: 2).txtEnterCount.Value);
        Assert.Equal("1", Asked<C2S_EpicStageStart>()?.RecordID);
        Agree(new S2C_EpicStageStart { RecordID = "1" });
        // No ship was chosen in this test: the three ships and the event ship come with the story.
        Assert.Equal([12, 22, 32], Data.PLAY_SHIP);
        Assert.Equal(1, Data.STAGE_ID);
        Assert.Equal(42, Data.Flight.EventShip);
    }

    [Fact]
    public void A_story_without_entries_is_not_flown_until_a_new_day_begins()
    {
        var page = StartStory(flown: 3);
        Assert.Equal(EntriesLeft(0), page.txtEnterCount.Value);
        Assert.Null(Asked<C2S_EpicStageStart>());
        Assert.Equal(Text.Strings("SM_StageReplayNotEnter"), Told);
        // A reset time equal to the present counts as reached. The event lets the open page show
        // all three entries again although DailyPlayCount is still 3.
        Hub.userData.EpicStageGroupList["1"].NextResetTime = Hub.GetCurrentTime();
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        Assert.Equal(EntriesLeft(3), page.txtEnterCount.Value);
        page.ClickBattleStart();
        Assert.Equal("1", Asked<C2S_EpicStageStart>()?.RecordID);
    }

    [Fact]
    public void The_poster_of_a_story_offers_the_entries_of_its_own_story()
    {
        // Stories 1 and 3 are both used up, so an offer for the wrong one would show in the
        // GroupID of the request.
        Clear(111005);
        foreach (string story in (string[])["1", "3"])
            Hub.userData.EpicStageGroupList[story] = new()
            {
                RecordID = story,
                NextResetTime = DateTime.MaxValue,
                DailyPlayCount = 3,
            };
        var page = Enter<UILobbyEpic>();
        page.ShowGroup(3);
        Step(5);
        var poster = page.Node.GetAllBelow<UIEpicMissionItem>().Single(static it => it.Data.ID == 3);
        poster.ClickDetailView();
        AcceptOffer();
        Assert.Equal("3", Asked<C2S_ChargeEpicStage>()?.GroupID);
        // The new data leaves the count of flights at its default of 0, which gives all three
        // entries back.
        Agree(
            new S2C_ChargeEpicStage
            {
                EpicStageGroupData = new() { RecordID = "3", NextResetTime = DateTime.MaxValue },
            }
        );
        Assert.Equal(EntriesLeft(3), poster.txtTicket.Value);
        // The first press only bought entries. It takes another one to go into the story.
        Assert.False(page.HasStepInside);
        poster.ClickDetailView();
        Assert.True(page.HasStepInside);
    }

    [Fact]
    public void Stories_of_the_side_that_has_more_of_them_all_open_in_the_same_place()
    {
        // This leaves one story of Solace and two of Vigil.
        Data.dataEpicGroup.dic.Remove(3);
        var page = Enter<UILobbyEpic>();
        page.Show(SideType.LightSide);
        // Stories 2 and 4 are the two of the same side, and each layer of their posters has to be
        // at the same spot.
        Assert.Equal(LayersOf(2), LayersOf(4));

        Vector2[] LayersOf(int story)
        {
            page.ShowDetail(story);
            var poster = page.Node.GetAllBelow<UIEpicMissionItem>().Single(it => it.Data?.ID == story);
            return Array.ConvertAll(poster.layers, static it => it.Rect.Anchored);
        }
    }
}
