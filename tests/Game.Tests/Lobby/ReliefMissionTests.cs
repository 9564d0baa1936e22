/*
 * Shows popups for missions of the first planet and checks the buttons they offer and the message
 * that a click sends. Mission joins a row of the table with a state whose start is reckoned from
 * the test's clock, so a test picks its moment by a number of seconds. Where too few crystals must
 * keep a message from going out, a step is run before Server.Got is found empty.
 */
namespace Vimra.Game.Tests;

/// <summary>Missions of planets: what they ask for, and what it costs not to wait.</summary>
public sealed class ReliefMissionTests : ReliefPageTest
{
    // Missions of the first planet
    const int TakesHalfAnHour = 101;
    const int AsksForFiveThings = 102;
    const string AskedThing = "3101";

    // The crystals that finish the first mission at once.
    const int PriceOfHalfAnHour = 10;

    /// <summary>
    /// A positive begunBefore puts the start that many seconds into the past, a negative one into
    /// the future: -600 means that the mission starts ten minutes from now.
    /// </summary>
    ReliefMission Mission(int id, bool isStarted = false, int begunBefore = 0) =>
        new(
            Data.dataPlanetSupportMission.dic[id],
            new()
            {
                RecordID = $"{id}",
                Started = isStarted,
                StartTime = Now.AddSeconds(-begunBefore),
            }
        );

    /// <summary>
    /// The item is stored under the key "1" each time, so a second call replaces the first item
    /// instead of adding to it.
    /// </summary>
    void Own(string thing, int count) =>
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = thing,
            Stack = count,
        };

    UILobbyPlanetSupportPopup ShowMission(ReliefMission mission)
    {
        var popup = Make<UILobbyPlanetSupportPopup>("relief/mission");
        popup.Show(mission);
        return popup;
    }

    [Fact]
    public void A_planet_gets_the_things_that_it_asks_for()
    {
        Own(AskedThing, 5);
        var popup = ShowMission(Mission(AsksForFiveThings));
        Assert.Equal("5/5", popup.txtMissionItemCnt.Value);
        Assert.True(popup.btnMissionOK.btn.IsInteractable);
        popup.ClickMissionStart();
        var sent = Sent<C2S_PlanetSupportMissionItem>();
        Assert.Equal(Moon, sent.RecordID);
        Assert.Equal($"{AsksForFiveThings}", sent.MissionRecordID);
        Assert.Equal(AskedThing, sent.ItemRecordID);
        Assert.Equal(5, sent.ItemStack);
    }

    [Fact]
    public void A_planet_gets_nothing_before_there_is_enough()
    {
        Own(AskedThing, 4);
        var popup = ShowMission(Mission(AsksForFiveThings));
        Assert.Equal("4/5", popup.txtMissionItemCnt.Value);
        Assert.False(popup.btnMissionOK.btn.IsInteractable);
    }

    static void CheckButtons(UILobbyPlanetSupportPopup popup, bool start, bool finishNow, bool collect)
    {
        Assert.Equal(start, popup.btnMissionOK.Node.IsActive);
        Assert.Equal(finishNow, popup.btnMissionNow.Node.IsActive);
        Assert.Equal(collect, popup.btnMissionReward.Node.IsActive);
    }

    /// <summary>
    /// Paying and collecting send the same message, and only Cost tells which of them is meant.
    /// </summary>
    void CheckReward(bool isPaid)
    {
        var sent = Sent<C2S_PlanetSupportMissionReward>();
        Assert.Equal(Moon, sent.RecordID);
        Assert.Equal($"{TakesHalfAnHour}", sent.MissionRecordID);
        Assert.Equal(isPaid, sent.Cost);
    }

    [Fact]
    public void A_mission_can_be_started_or_finished_at_once_for_crystals()
    {
        Hub.userData.Cash = PriceOfHalfAnHour;
        var popup = ShowMission(Mission(TakesHalfAnHour));
        CheckButtons(popup, start: true, finishNow: true, collect: false);
        popup.ClickMissionNow();
        CheckReward(isPaid: true);
    }

    /// <summary>
    /// 1799 of the 1800 seconds are over. With one second left the mission still has to be paid
    /// for, and the ten crystals that the player owns are enough.
    /// </summary>
    [Fact]
    public void Crystals_also_finish_a_mission_that_is_under_way()
    {
        Hub.userData.Cash = PriceOfHalfAnHour;
        var popup = ShowMission(Mission(TakesHalfAnHour, isStarted: true, begunBefore: 1799));
        CheckButtons(popup, start: false, finishNow: true, collect: false);
        popup.ClickMissionNow();
        CheckReward(isPaid: true);
    }

    /// <summary>
    /// At 1801 seconds, one past the half hour, the paid button gives way to the free one, and Cost
    /// is false although the player has the crystals.
    /// </summary>
    [Fact]
    public void The_reward_is_collected_when_the_time_is_over()
    {
        Hub.userData.Cash = PriceOfHalfAnHour;
        var popup = ShowMission(Mission(TakesHalfAnHour, isStarted: true, begunBefore: 1801));
        CheckButtons(popup, start: false, finishNow: false, collect: true);
        popup.ClickMissionReward();
        CheckReward(isPaid: false);
    }

    [Fact]
    public void Players_with_too_few_crystals_cannot_finish_a_mission_at_once()
    {
        Hub.userData.Cash = PriceOfHalfAnHour - 1;
        ShowMission(Mission(TakesHalfAnHour)).ClickMissionNow();
        Step();
        Assert.Empty(Server.Got);
    }

    /// <summary>Tries to pay for a mission that comes back only in ten minutes.</summary>
    void SkipWait(int crystals)
    {
        Hub.userData.Cash = crystals;
        var popup = Make<PlanetSupportPopupMissionCool>("relief/mission-wait");
        popup.Show(Mission(TakesHalfAnHour, begunBefore: -600));
        popup.ClickMissionCoolReset();
        Step();
    }

    /// <summary>
    /// Ten crystals are enough for a wait of ten minutes and nine, in the next test, are not, so
    /// the two tests enclose the price.
    /// </summary>
    [Fact]
    public void Crystals_bring_a_mission_back_at_once()
    {
        SkipWait(crystals: 10);
        Assert.Equal($"{TakesHalfAnHour}", Sent<C2S_PlanetSupportMissionInitCoolTime>().MissionRecordID);
    }

    [Fact]
    public void Players_with_too_few_crystals_cannot_bring_a_mission_back()
    {
        SkipWait(crystals: 9);
        Assert.Empty(Server.Got);
    }
}
