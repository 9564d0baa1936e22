/*
 * Checks which event banners get a picture on the main menu, in which order, and which of them
 * carry a dot that calls the player. The constructor fills the event tables, creates the data and
 * network nodes, and builds a banner from a small layout. Tests change the player's state first
 * and then call Announce, which replaces the list of banners and shows it; Seen turns the cells of
 * the grid back into short texts to compare. Dates are set in days from one moment, now, so the
 * time a test takes doesn't matter.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The events that have a picture on the main menu, and those that call the player.</summary>
public sealed class EventBannerTests : ScreenTest
{
    // Events, by their rows in the table. The stages of one open with a later level.
    const string Missions = "1";
    const string Present = "2";
    /// <summary>
    /// Has the same type and TypeValue as Stages and differs only in its RewardID, 1 against 0. At
    /// level 3 it has no picture, while Stages has one.
    /// </summary>
    const string LaterStages = "3";
    const string Stages = "4";
    /// <summary>
    /// Has no row in EventData and gets a picture all the same, so it serves where the kind of
    /// event doesn't matter.
    /// </summary>
    const string NotInTable = "99";

    /// <summary>Follows the event of a picture that calls the player.</summary>
    const string Dot = " with a dot";

    readonly PLAY_DATA data;
    readonly NetworkManager hub;
    readonly UIEventBanner banner;
    readonly DateTime now;

    public EventBannerTests()
    {
        Tables["EventData"] = $"""
            Id,Type,TypeValue,RewardID
            {Missions},MissionType,0,1
            {Present},ReservationType,0,1
            {LaterStages},EventStageGroupType,1,1
            {Stages},EventStageGroupType,1,0
            """;
        // The reward asks for account level 3, just the level the player is given below.
        Tables["EventRewardData"] = """
            Id,Condition,ConditionValue,RewardType,Value,Stack
            1,AccountLv,3,Money,0,1
            """;
        Tables["EventMissionData"] = "Id,MissionCode,MissionCount\n7,StageClear,5\n";
        // Stages of events open at level 5, two levels above the player's.
        Tables["UnlockContentsData"] = """
            Id,Contents,UnlockCode1,UnlockValue1,Is_Unlock,Is_View
            1,EventStage,AccountLv,5,1,0
            """;
        data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        // Only the four tables filled above are read.
        data.dataEvent.Init();
        data.dataEventReward.Init();
        data.dataEventMission.Init();
        data.dataUnlockContents.Init();
        hub = new Node("NetworkManager").Add<NetworkManager>();
        hub.userData.Level = 3;
        now = hub.GetCurrentTime();
        // The names in the layout are those of the fields that the code uses, such as m_Grid and
        // m_Dot, so they have to change together. The point m_Dot has a node of its own around it,
        // which lets a test count the points below its parent.
        banner = Make<UIEventBanner>(
            """
            <UIEventBanner size="60,60">
              <ScrollView horizontal="true" vertical="false" anchor="fill">
                <UIReuseGrid name="m_Grid" m_IsCenter="true" anchor="leftFill" width="60">
                  <EventBannerItem name="cell" size="60,60">
                    <UIImageLoader name="m_LoaderBannerImg" draft="true"/><Node name="objBubble"/>
                  </EventBannerItem>
                </UIReuseGrid>
              </ScrollView>
              <Node><Image name="m_Dot" size="5,5"/></Node>
            </UIEventBanner>
            """
        );
    }

    /// <summary>
    /// The first value is the banner that is announced, the rest is what should be seen.
    /// LaterStages has nothing after it, so no picture is expected. The present has a dot because
    /// it can be taken right away.
    /// </summary>
    [Theory]
    [InlineData(Missions, Missions)]
    [InlineData(Present, Present + Dot)]
    [InlineData(LaterStages)]
    [InlineData(Stages, Stages)]
    [InlineData(NotInTable, NotInTable)]
    public void An_event_has_a_picture_while_it_is_for_the_player(string record, params string[] seen)
    {
        Announce(Banner(record));
        Assert.Equal(seen, Seen);
    }

    [Fact]
    public void A_present_has_no_picture_once_it_was_taken()
    {
        // The history holds the row of the event. As this was the only picture, the whole banner
        // disappears.
        hub.ExtraData.AlwaysEventHistory.Add(Present);
        Announce(Banner(Present));
        Assert.False(banner.Node.IsActive);
    }

    [Fact]
    public void Pictures_stand_in_the_order_of_their_banners()
    {
        var late = Banner(Missions);
        // The banner is announced first but has the higher order, 9 against the default, so it has
        // to move behind the other.
        late.Order = 9;
        Announce(late, Banner(Stages));
        Assert.Equal([Stages, Missions], Seen);
    }

    [Fact]
    public void Only_running_banners_for_this_version_are_shown()
    {
        // Each of the first four banners fails for one reason: another platform, a highest version
        // of 0, a start tomorrow, an end yesterday. Only the last one passes.
        var foreign = Banner(Missions);
        foreign.Platform = PlatformType.Apple;
        var old = Banner(Missions);
        old.MaxVersion = 0;
        Announce(
            foreign,
            old,
            Banner(Missions, beginsIn: 1, endsIn: 2),
            Banner(Missions, beginsIn: -2, endsIn: -1),
            Banner(Stages)
        );
        Assert.Equal([Stages], Seen);
    }

    /// <summary>Begins an event with a mission that asks for five cleared stages.</summary>
    void BeginMission(string id, int cleared, bool isRewarded = false, int daysForRewards = 1) =>
        hub.userData.MissionEventList[id] = new()
        {
            EventID = id,
            EventRecordID = Missions,
            EndRewardDate = now.AddDays(daysForRewards),
            MissionList =
            [
                new()
                {
                    // This is the row in EventMissionData that asks for five cleared stages.
                    RecordID = "7",
                    Count = cleared,
                    Rewarded = isRewarded,
                },
            ],
        };

    /// <summary>
    /// Only the first case has all it takes: 5 of 5 stages, a reward not yet taken, and a day left
    /// to take it. Each other case changes one of these.
    /// </summary>
    [Theory]
    [InlineData(5, false, 1, true)]
    [InlineData(4, false, 1, false)]
    [InlineData(5, true, 1, false)]
    [InlineData(5, false, -1, false)] // too late to take it
    public void A_picture_has_a_dot_while_a_mission_can_be_collected(
        int cleared,
        bool isRewarded,
        int daysForRewards,
        bool hasDot
    )
    {
        BeginMission("spring", cleared, isRewarded, daysForRewards);
        Announce(Banner(Missions));
        Assert.Equal([hasDot ? Missions + Dot : Missions], Seen);
    }

    [Fact]
    public void Two_pictures_of_a_kind_stand_for_two_events()
    {
        // Both banners name the same row of the table, so they are matched with the running events
        // one after the other. If both took the first event, both would have a dot.
        BeginMission("spring", cleared: 5);
        BeginMission("summer", cleared: 0);
        Announce(Banner(Missions), Banner(Missions));
        Assert.Equal([Missions + Dot, Missions], Seen);
    }

    /// <summary>
    /// The gift needs 20 points, so 20 is enough and 19 is not. Unlike the reward of a mission, it
    /// goes on calling after EndRewardDate.
    /// </summary>
    [Theory]
    [InlineData(20, false, 1, true)]
    [InlineData(20, false, -1, true)] // points that were earned call until they are taken
    [InlineData(20, true, 1, false)]
    [InlineData(19, false, 1, false)]
    public void A_picture_has_a_dot_once_the_points_are_enough_for_a_gift(
        int points,
        bool isRewarded,
        int daysForRewards,
        bool hasDot
    )
    {
        // There is no mission in this event, so a dot can only come from the points.
        hub.userData.MissionEventList["spring"] = new()
        {
            EventID = "spring",
            EventRecordID = Missions,
            EndRewardDate = now.AddDays(daysForRewards),
            Gage = points,
            GageRewardList = [new() { NeedGage = 20, Rewarded = isRewarded }],
        };
        Announce(Banner(Missions));
        Assert.Equal([hasDot ? Missions + Dot : Missions], Seen);
    }

    [Fact]
    public void Below_the_pictures_there_is_a_point_for_each_and_one_is_lit()
    {
        // The count grows and then shrinks, so points left over from the three pictures must be
        // hidden when there are two.
        foreach (int count in new[] { 1, 3, 2 })
        {
            Announce([.. Enumerable.Range(0, count).Select(_ => Banner(NotInTable))]);
            // Hidden points may still be below the node, so only active ones count.
            var points = banner.m_Dot.Node.Parent!.GetAllBelow<Image>().Where(static it => it.Node.IsActive).ToList();
            Assert.Equal(count, points.Count);
            // The lit point is the one at full strength.
            Assert.Single(points, static it => it.Alpha == 1);
        }
    }

    /// <summary>The events whose pictures the player sees.</summary>
    string[] Seen =>
        !banner.Node.IsActive
            ? []
            :
            [
                .. Enumerable
                    .Range(0, banner.m_Grid.MaxCellData)
                    .Select(i => (EventBannerItemData)banner.m_Grid.GetCellData(i))
                    .Select(static it => it.m_IsAlram ? it.m_pData.Value + Dot : it.m_pData.Value),
            ];

    void Announce(params P_BannerData[] all)
    {
        // The list must be in place before Show, which builds the pictures from it.
        hub.m_pBannerDatas = all;
        banner.Show();
    }

    /// <summary>The banner of an event. Its days count from now.</summary>
    P_BannerData Banner(string record, int beginsIn = -1, int endsIn = 1) =>
        new()
        {
            BeginDate = now.AddDays(beginsIn),
            EndDate = now.AddDays(endsIn),
            Type = EventShortcutType.EventType,
            Value = record,
        };

    [Fact]
    public void A_picture_leads_to_its_page_as_long_as_its_event_runs()
    {
        // The event has no row in the table; where the press leads is set by RaderID and by the
        // link in LangData.
        var news = Banner(NotInTable);
        news.RaderID = "web_link";
        news.LangData["Default"] = new() { LinkURL = "https://example.org/tide" };
        Announce(news);
        // The picture is kept from the time when the event ran, so it can be pressed again after
        // the end.
        var picture = (EventBannerItemData)banner.m_Grid.GetCellData(0);
        banner.OnClickBanner(picture);
        Assert.Equal(["https://example.org/tide"], OpenedPages);
        // An end equal to now counts as over. The banner isn't announced again, so the press
        // itself has to notice this: it opens no second page and takes the picture away.
        news.EndDate = now;
        banner.OnClickBanner(picture);
        Assert.Single(OpenedPages);
        Assert.Empty(Seen);
    }
}
