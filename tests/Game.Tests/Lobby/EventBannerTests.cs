using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The events that have a picture on the main menu, and those that call the player.</summary>
public sealed class EventBannerTests : ScreenTest
{
    readonly PLAY_DATA data;
    readonly NetworkManager hub;
    readonly UIEventBanner banner;
    readonly DateTime now;

    public EventBannerTests()
    {
        Tables["EventData"] = """
            Id,Type,TypeValue,RewardID
            1,MissionType,0,1
            2,ReservationType,0,1
            3,EventStageGroupType,1,1
            4,EventStageGroupType,1,0
            """;
        Tables["EventRewardData"] = """
            Id,Condition,ConditionValue,RewardType,Value,Stack
            1,AccountLv,3,Money,0,1
            """;
        Tables["EventMissionData"] = "Id,MissionCode,MissionCount\n7,StageClear,5\n";
        Tables["UnlockContentsData"] = """
            Id,Contents,UnlockCode1,UnlockValue1,Is_Unlock,Is_View
            1,EventStage,AccountLv,5,1,0
            """;
        data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        data.dataEvent.Init();
        data.dataEventReward.Init();
        data.dataEventMission.Init();
        data.dataUnlockContents.Init();
        hub = new Node("NetworkManager").Add<NetworkManager>();
        hub.userData.Level = 3;
        now = hub.GetCurrentTime();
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

    [Theory]
    [InlineData("1", "1")]
    [InlineData("2", "2!")]
    [InlineData("3", "")] // its stages open at level 5
    [InlineData("4", "4")]
    [InlineData("99", "99")]
    public void An_event_has_a_picture_while_it_is_for_the_player(string record, string seen)
    {
        Announce(Banner(record, -1, 1));
        Assert.Equal(seen, Seen);
    }

    [Fact]
    public void Only_running_banners_for_this_version_are_shown_in_order()
    {
        var late = Banner("1", -1, 1);
        late.Order = 9;
        var foreign = Banner("1", -1, 1);
        foreign.Platform = PlatformType.Apple;
        var old = Banner("1", -1, 1);
        old.MaxVersion = 0;
        Announce(late, foreign, old, Banner("1", 1, 2), Banner("1", -2, -1), Banner("4", -1, 1));
        Assert.Equal("4 1", Seen);
        hub.ExtraData.AlwaysEventHistory.Add("2");
        Announce(Banner("2", -1, 1));
        Assert.False(banner.Node.IsActive);
    }

    [Theory]
    [InlineData(5, false, 1, "1! 1")]
    [InlineData(4, false, 1, "1 1")]
    [InlineData(5, true, 1, "1 1")]
    [InlineData(5, false, -1, "1 1")] // too late to take it
    public void Two_pictures_of_a_kind_stand_for_two_events(int count, bool rewarded, int daysLeft, string seen)
    {
        foreach (string id in new[] { "a", "b" })
            hub.userData.MissionEventList[id] = new()
            {
                EventID = id,
                EventRecordID = "1",
                EndRewardDate = now.AddDays(daysLeft),
                MissionList =
                [
                    new()
                    {
                        RecordID = "7",
                        Count = id == "a" ? count : 0,
                        Rewarded = rewarded,
                    },
                ],
            };
        Announce(Banner("1", -1, 1), Banner("1", -1, 1));
        Assert.Equal(seen, Seen);
    }

    [Theory]
    [InlineData(20, false, 1, "1!")]
    [InlineData(20, false, -1, "1!")] // points that were earned call until they are taken
    [InlineData(20, true, 1, "1")]
    [InlineData(19, false, 1, "1")]
    public void A_picture_has_a_dot_once_the_points_are_enough_for_a_gift(
        int points,
        bool rewarded,
        int daysLeft,
        string seen
    )
    {
        hub.userData.MissionEventList["a"] = new()
        {
            EventID = "a",
            EventRecordID = "1",
            EndRewardDate = now.AddDays(daysLeft),
            Gage = points,
            GageRewardList = [new() { NeedGage = 20, Rewarded = rewarded }],
        };
        Announce(Banner("1", -1, 1));
        Assert.Equal(seen, Seen);
    }

    [Fact]
    public void One_dot_is_lit_for_a_single_picture_and_when_others_come_or_go()
    {
        foreach (int count in new[] { 1, 3, 2 })
        {
            Announce([.. Enumerable.Range(0, count).Select(_ => Banner("99", -1, 1))]);
            var dots = banner.m_Dot.Node.Parent!.GetAllBelow<Image>().Where(static it => it.Node.IsActive).ToList();
            Assert.Equal(count, dots.Count);
            Assert.Equal(1, dots.Count(static it => it.Alpha == 1));
        }
    }

    string Seen =>
        banner.Node.IsActive
            ? string.Join(
                ' ',
                Enumerable
                    .Range(0, banner.m_Grid.MaxCellData)
                    .Select(i => (EventBannerItemData)banner.m_Grid.GetCellData(i))
                    .Select(static it => it.m_pData.Value + (it.m_IsAlram ? "!" : ""))
            )
            : "";

    void Announce(params P_BannerData[] all)
    {
        hub.m_pBannerDatas = all;
        banner.Show();
    }

    P_BannerData Banner(string record, int begin, int end) =>
        new()
        {
            BeginDate = now.AddDays(begin),
            EndDate = now.AddDays(end),
            Type = EventShortcutType.EventType,
            Value = record,
        };

    [Fact]
    public void A_picture_leads_to_its_page_as_long_as_its_event_runs()
    {
        var news = Banner("99", -1, 1);
        news.RaderID = "web_link";
        news.LangData["Default"] = new() { LinkURL = "https://example.org/tide" };
        Announce(news);
        var picture = (EventBannerItemData)banner.m_Grid.GetCellData(0);
        banner.OnClickBanner(picture);
        Assert.Equal(["https://example.org/tide"], OpenedPages);
        news.EndDate = now;
        banner.OnClickBanner(picture);
        Assert.Single(OpenedPages);
        Assert.Equal("", Seen);
    }
}
