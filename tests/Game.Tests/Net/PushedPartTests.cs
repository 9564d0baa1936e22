/*
 * Checks that data which the server attaches to a reply reaches the account and the screens that
 * show it. Each case names the kind of data, a value, the event to expect and a test of the
 * result. The constructor prepares an account with one quest, one mission event and one thumbnail,
 * so that adding, merging and deleting can be told apart. The single test then subscribes to the
 * event, sends an unrelated question, attaches the value to its answer and looks at both effects.
 */
using static Vimra.Game.RenewalType;

namespace Vimra.Game.Tests;

/// <summary>The parts of the account that the server sends along with any reply.</summary>
public sealed class PushedPartTests : NetTest
{
    /// <summary>A part, the screens that are told of it, and whether it has come to its place.</summary>
    public sealed record Pushed(RenewalType Part, object Value, ScreenEvent Told, Func<NetworkManager, bool> HasCome)
    {
        /// <summary>
        /// Names the case by its part alone, which keeps the test's name short and free of the
        /// value's contents.
        /// </summary>
        public override string ToString() => $"{Part}";
    }

    /// <summary>
    /// The expected results count on what the constructor has put in place. Quest 2 joins quest 1,
    /// while deleting "old" leaves no mission event. Of the thumbnails 1 and 2 only 2 is new,
    /// because 1 was owned before. A last stage of 2 in group 111 means that stages 1 and 2 are
    /// both cleared, hence a count of two. The mails carry no data, so their check is always true
    /// and only the event counts.
    /// </summary>
    public static TheoryData<Pushed> Parts =>
        [
            new(
                RenewalThumbnailList,
                new[] { "1", "2" },
                ScreenEvent.Thumbnails,
                static hub => hub.userData.ThumbnailList.Count == 2 && hub.newThumbnail.Keys.SequenceEqual(["2"])
            ),
            new(
                RenewalQuestList,
                new[] { new P_QuestData { RecordID = "2" } },
                ScreenEvent.QuestsMoved,
                static hub => hub.userData.QuestGroupData.QuestList.Keys.SequenceEqual(["1", "2"])
            ),
            new(
                RenewalStageGroupList,
                new Dictionary<string, P_StageGroupStateData> { ["111"] = new() { LastStageRecordID = "2" } },
                ScreenEvent.Quests,
                static _ => Utility.IsClearStage(2) && PLAY_DATA.ins.m_ClearStage.Count == 2
            ),
            new(
                RenewalShopData,
                new P_ShopData { LevelPackList = [4] },
                ScreenEvent.Shop,
                static hub => hub.userData.ShopData.LevelPackList.Count == 1
            ),
            new(
                RenewalAttendList,
                new Dictionary<string, P_AttendData> { ["5"] = new() },
                ScreenEvent.Attendance,
                static hub => hub.userData.AttendList.ContainsKey("5")
            ),
            new(
                RenewalGameRecordList,
                new[] { 3, 4 },
                ScreenEvent.GameRecords,
                static hub => hub.userData.GameRecordList.SequenceEqual([3, 4])
            ),
            new(
                RenewalChallengeData,
                new P_ChallengeData { DarkSeason = new() { SeasonNO = 6 } },
                ScreenEvent.League,
                static hub => hub.userData.ChallengeData.GetSeasonData(SideType.DarkSide).SeasonNO == 6
            ),
            new(
                RenewalNoticeList,
                new[] { new P_NoticeData { NoticeID = "n" } },
                ScreenEvent.Notices,
                static hub => hub.notices is [{ NoticeID: "n" }] && hub.eventNotices is []
            ),
            new(
                RenewalEventNoticeList,
                new[] { new P_NoticeData { NoticeID = "e" } },
                ScreenEvent.EventNotices,
                static hub => hub.eventNotices is [{ NoticeID: "e" }] && hub.notices is []
            ),
            new(
                RenewalBannerList,
                new[] { new P_BannerData() },
                ScreenEvent.Banners,
                static hub => hub.m_pBannerDatas is [_]
            ),
            new(
                RenewalLoginTimeEvent,
                new P_LoginTimeEventData { TimeList = [new()] },
                ScreenEvent.LoginTimeEvent,
                static hub => hub.m_LoginTimeEventData?.TimeList.Count == 1
            ),
            new(
                RenewalGuildData,
                new P_GuildData { Exp = 3 },
                ScreenEvent.Guild,
                static _ => PLAY_DATA.ins.pGuildData!.GuildData?.Exp == 3
            ),
            new(
                RenewalMissionEventList,
                new[]
                {
                    new P_MissionEventData { EventID = "new", Gage = 8 },
                },
                ScreenEvent.MissionEvents,
                static hub => hub.userData.MissionEventList["new"].Gage == 8
            ),
            new(
                RenewalDeleteMissionEventList,
                new[] { "old" },
                ScreenEvent.MissionEvents,
                static hub => hub.userData.MissionEventList.Count == 0
            ),
            // The letters themselves are asked for by whoever shows them.
            new(RenewalMailList, "", ScreenEvent.MailsChanged, static _ => true),
        ];

    public PushedPartTests()
    {
        // Group 111 and its two stages must be known, or the last stage of the group could not be
        // turned into a list of cleared ones.
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage
            1,111,1
            2,111,2
            """;
        // Reads the tables set above, so it has to come after them.
        PLAY_DATA.ins.LoadTables();
        // The guild case looks for its data inside this object and relies on its being there.
        PLAY_DATA.ins.pGuildData = new();
        // These three entries are the state before the reply: a quest that must survive, an event
        // that can be deleted, and a thumbnail that must not count as new.
        Hub.userData.QuestGroupData.QuestList["1"] = new() { RecordID = "1" };
        Hub.userData.MissionEventList["old"] = new();
        Hub.userData.ThumbnailList = ["1"];
    }

    [Theory, MemberData(nameof(Parts))]
    public void Each_part_comes_to_its_place_and_is_told_to_the_screens_that_show_it(Pushed pushed)
    {
        int told = 0;
        // Subscribed before the reply is handled, as the event comes during that step. The screen
        // is a shown one, made for this test.
        NetworkManager.Screens.Subscribe(pushed.Told, Screen(), () => told++);
        // Any request would do. The attached data needs a reply to travel with, and the answer's
        // own record stays empty.
        Hub.Send(new C2S_QNA());
        Server.Agree(new S2C_QNA(), (pushed.Part, pushed.Value));
        Step();
        Assert.True(pushed.HasCome(Hub), "It hasn't come to its place.");
        // More than one call is accepted: a screen may be told again, but it must not be left out.
        Assert.True(told > 0, "No screen is told.");
    }
}
