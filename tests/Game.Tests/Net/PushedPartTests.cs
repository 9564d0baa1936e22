using static Vimra.Game.RenewalType;

namespace Vimra.Game.Tests;

/// <summary>The parts of the account that the server sends along with any reply.</summary>
public sealed class PushedPartTests : NetTest
{
    [Fact]
    public void Each_part_comes_to_its_place_and_is_told_to_the_screens_that_show_it()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = "Id,StageGroupID,PreviousStage\n1,111,1\n2,111,2";
        PLAY_DATA.ins.LoadTables();
        var account = Hub.userData;
        PLAY_DATA.ins.pGuildData = new();
        account.QuestGroupData.QuestList["1"] = new() { RecordID = "1" };
        account.MissionEventList["old"] = new();
        account.ThumbnailList = ["1"];
        (RenewalType Part, object Value, ScreenCall Told, Func<bool> HasCome)[] parts =
        [
            (
                RenewalThumbnailList,
                new[] { "1", "2" },
                ScreenCall.Thumbnails,
                () => account.ThumbnailList.Count == 2 && Hub.newThumbnail.Keys.SequenceEqual(["2"])
            ),
            (
                RenewalQuestList,
                new[] { new P_QuestData { RecordID = "2" } },
                ScreenCall.QuestsMoved,
                () => account.QuestGroupData.QuestList.Count == 2
            ),
            (
                RenewalStageGroupList,
                new Dictionary<string, P_StageGroupStateData> { ["111"] = new() { LastStageRecordID = "2" } },
                ScreenCall.Quests,
                static () => Utility.IsClearStage(2) && PLAY_DATA.ins.m_ClearStage.Count == 2
            ),
            (
                RenewalShopData,
                new P_ShopData { LevelPackList = [4] },
                ScreenCall.Shop,
                () => account.ShopData.LevelPackList.Count == 1
            ),
            (
                RenewalAttendList,
                new Dictionary<string, P_AttendData> { ["5"] = new() },
                ScreenCall.Attendance,
                () => account.AttendList.ContainsKey("5")
            ),
            (
                RenewalGameRecordList,
                new[] { 3, 4 },
                ScreenCall.GameRecords,
                () => account.GameRecordList.SequenceEqual([3, 4])
            ),
            (
                RenewalChallengeData,
                new P_ChallengeData { DarkSeason = new() { SeasonNO = 6 } },
                ScreenCall.League,
                () => account.ChallengeData.GetSeasonData(SideType.DarkSide).SeasonNO == 6
            ),
            (
                RenewalNoticeList,
                new[] { new P_NoticeData { NoticeID = "n" } },
                ScreenCall.Notices,
                () => Hub.notices is [{ NoticeID: "n" }]
            ),
            (
                RenewalEventNoticeList,
                new[] { new P_NoticeData { NoticeID = "e" } },
                ScreenCall.EventNotices,
                () => Hub.eventNotices is [{ NoticeID: "e" }] && Hub.notices is [{ NoticeID: "n" }]
            ),
            (RenewalBannerList, new[] { new P_BannerData() }, ScreenCall.Banners, () => Hub.m_pBannerDatas is [_]),
            (
                RenewalLoginTimeEvent,
                new P_LoginTimeEventData { TimeList = [new()] },
                ScreenCall.LoginTimeEvent,
                () => Hub.m_LoginTimeEventData?.TimeList.Count == 1
            ),
            (
                RenewalGuildData,
                new P_GuildData { Exp = 3 },
                ScreenCall.Guild,
                static () => PLAY_DATA.ins.pGuildData!.GuildData?.Exp == 3
            ),
            (
                RenewalMissionEventList,
                new[]
                {
                    new P_MissionEventData { EventID = "new", Gage = 8 },
                },
                ScreenCall.MissionEvents,
                () => account.MissionEventList["new"].Gage == 8
            ),
            (
                RenewalDeleteMissionEventList,
                new[] { "old" },
                ScreenCall.MissionEvents,
                () => account.MissionEventList.Keys.SequenceEqual(["new"])
            ),
            (RenewalMailList, "", ScreenCall.MailsChanged, static () => true),
        ];
        var screen = Screen();
        foreach (var (part, value, call, hasCome) in parts)
        {
            int told = 0;
            NetworkManager.Screens.Join(call, screen, () => told++);
            Hub.Send(new C2S_QNA());
            Server.Agree(new S2C_QNA(), (part, value));
            Step();
            Assert.True(hasCome(), $"{part} doesn't come.");
            Assert.True(told > 0, $"{part} isn't told.");
        }
    }
}
