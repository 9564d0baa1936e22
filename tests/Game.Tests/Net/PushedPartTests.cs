using static Vimra.Game.RenewalType;

namespace Vimra.Game.Tests;

/// <summary>The parts of the account that the server sends along with any reply.</summary>
public sealed class PushedPartTests : NetTest
{
    [Fact]
    public void Each_part_comes_to_its_place_and_is_told_to_the_screens_that_show_it()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage
            1,111,1
            2,111,2
            """;
        PLAY_DATA.ins.LoadTables();
        var account = Hub.userData;
        PLAY_DATA.ins.pGuildData = new();
        account.QuestGroupData.QuestList["1"] = new() { RecordID = "1" };
        account.MissionEventList["old"] = new();
        account.ThumbnailList = ["1"];
        (RenewalType Part, object Value, ScreenEvent Told, Func<bool> HasCome)[] parts =
        [
            (
                RenewalThumbnailList,
                new[] { "1", "2" },
                ScreenEvent.Thumbnails,
                () => account.ThumbnailList.Count == 2 && Hub.newThumbnail.Keys.SequenceEqual(["2"])
            ),
            (
                RenewalQuestList,
                new[] { new P_QuestData { RecordID = "2" } },
                ScreenEvent.QuestsMoved,
                () => account.QuestGroupData.QuestList.Count == 2
            ),
            (
                RenewalStageGroupList,
                new Dictionary<string, P_StageGroupStateData> { ["111"] = new() { LastStageRecordID = "2" } },
                ScreenEvent.Quests,
                static () => Utility.IsClearStage(2) && PLAY_DATA.ins.m_ClearStage.Count == 2
            ),
            (
                RenewalShopData,
                new P_ShopData { LevelPackList = [4] },
                ScreenEvent.Shop,
                () => account.ShopData.LevelPackList.Count == 1
            ),
            (
                RenewalAttendList,
                new Dictionary<string, P_AttendData> { ["5"] = new() },
                ScreenEvent.Attendance,
                () => account.AttendList.ContainsKey("5")
            ),
            (
                RenewalGameRecordList,
                new[] { 3, 4 },
                ScreenEvent.GameRecords,
                () => account.GameRecordList.SequenceEqual([3, 4])
            ),
            (
                RenewalChallengeData,
                new P_ChallengeData { DarkSeason = new() { SeasonNO = 6 } },
                ScreenEvent.League,
                () => account.ChallengeData.GetSeasonData(SideType.DarkSide).SeasonNO == 6
            ),
            (
                RenewalNoticeList,
                new[] { new P_NoticeData { NoticeID = "n" } },
                ScreenEvent.Notices,
                () => Hub.notices is [{ NoticeID: "n" }]
            ),
            (
                RenewalEventNoticeList,
                new[] { new P_NoticeData { NoticeID = "e" } },
                ScreenEvent.EventNotices,
                () => Hub.eventNotices is [{ NoticeID: "e" }] && Hub.notices is [{ NoticeID: "n" }]
            ),
            (RenewalBannerList, new[] { new P_BannerData() }, ScreenEvent.Banners, () => Hub.m_pBannerDatas is [_]),
            (
                RenewalLoginTimeEvent,
                new P_LoginTimeEventData { TimeList = [new()] },
                ScreenEvent.LoginTimeEvent,
                () => Hub.m_LoginTimeEventData?.TimeList.Count == 1
            ),
            (
                RenewalGuildData,
                new P_GuildData { Exp = 3 },
                ScreenEvent.Guild,
                static () => PLAY_DATA.ins.pGuildData!.GuildData?.Exp == 3
            ),
            (
                RenewalMissionEventList,
                new[]
                {
                    new P_MissionEventData { EventID = "new", Gage = 8 },
                },
                ScreenEvent.MissionEvents,
                () => account.MissionEventList["new"].Gage == 8
            ),
            (
                RenewalDeleteMissionEventList,
                new[] { "old" },
                ScreenEvent.MissionEvents,
                () => account.MissionEventList.Keys.SequenceEqual(["new"])
            ),
            (RenewalMailList, "", ScreenEvent.MailsChanged, static () => true),
        ];
        var screen = Screen();
        foreach (var (part, value, call, hasCome) in parts)
        {
            int told = 0;
            NetworkManager.Screens.Subscribe(call, screen, () => told++);
            Hub.Send(new C2S_QNA());
            Server.Agree(new S2C_QNA(), (part, value));
            Step();
            Assert.True(hasCome(), $"{part} doesn't come.");
            Assert.True(told > 0, $"{part} isn't told.");
        }
    }
}
