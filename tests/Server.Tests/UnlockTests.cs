using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Chapters, stories, licences and screens that open in the course of the game.</summary>
public sealed class UnlockTests : ServerTest
{
    [Fact]
    public void Everything_opens_for_players_who_go_on()
    {
        LogIn();
        var account = Hub.userData;
        Prepare(context =>
        {
            context.Data.Level = Tables.lvAccount.dic.Keys.Max();
            // Each round brings chapters that open others, licences that do, and the ships that licences ask for.
            for (int before = -1, now = 0; now > before; )
            {
                before = now;
                foreach (var licence in Tables.dataLicenseData.list)
                    if (
                        LICENSE_DATA_LIST.IsConditionCheck(licence, context.Data)
                        && !context.Data.LicenseList.Contains($"{licence.Id}")
                        && Tables.dataLicenseStageData.dicGroup[licence.Id].Count > 0
                    )
                        context.Data.LicenseList.Add($"{licence.Id}");
                CampaignAnswers.OpenChapters(context);
                foreach (string id in context.Data.StageGroupStateList.Keys.ToArray())
                {
                    var chapter = Tables.dataStageGroup.m_GroupDic[Utility.ToId(id)];
                    CampaignAnswers.ClearChapter(context, chapter);
                    foreach (var it in chapter.m_Rewards)
                        context.Give(it.RewardType, it.RecordId, it.Stack);
                }
                now = context.Data.StageGroupStateList.Count + context.Data.LicenseList.Count;
            }
            account = context.Data;
        });
        Assert.Equal(Tables.dataStageGroup.m_GroupDic.Count, account.StageGroupStateList.Count);
        Assert.Equal(Tables.dataLicenseData.list.Count, account.LicenseList.Count);
        foreach (var content in Enum.GetValues<UNLOCK_CONTENTS>())
            Assert.True(Tables.ContentsOpen(content, account), $"{content}");
        Assert.All(
            Tables.dataBattleRecordTab.m_Dic.Values,
            it => Assert.True(BATTLE_RECORD_TAB_DATA_LIST.IsOpen(it, account))
        );
        Assert.All(
            Tables.dataBattleRecrodStage.dic.Values,
            it => Assert.True(Utility.IsClearStage(it.UnlockStage, account), $"{it.Id}")
        );
        Assert.All(
            Tables.dataEpicStage.dic.Values,
            it => Assert.True(Utility.IsClearStage(it.UnlockStage, account), $"{it.Id}")
        );
        // Each level of a daily battle waits for the one before, and each battle has its days.
        var daily = Tables.dataDailyBattleStage.dic;
        Assert.All(
            daily.Values,
            it => Assert.True(it.UnlockStage == 0 || daily[it.UnlockStage].StageGroupID == it.StageGroupID)
        );
        Assert.All(Tables.dataDailyBattleGroup.dic.Values, static it => Assert.Contains(true, it.IsOpenDay));
    }

    [Fact]
    public void Chapters_and_stories_that_open_later_are_announced()
    {
        var rows = Tables.dataUnlockContents;
        Assert.Equal(
            Tables
                .dataStageGroup.m_GroupDic.Values.Where(static it =>
                    it.UnlockCode != STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.None
                )
                .Select(static it => it.StageGroupID)
                .Order(),
            rows.list_stgOpen.Select(it =>
                    Tables.dataStage.dic[it.GetValue(UNLOCK_CONTENS_CODE.StageOpen)].StageGroupID
                )
                .Order()
        );
        Assert.Equal(
            Tables.dataEpicGroup.dic.Keys,
            rows.list_epicStgOpen.Select(it =>
                Tables.dataEpicStage.dic[it.GetValue(UNLOCK_CONTENS_CODE.EpicStageOpen)].StageGroupID
            )
        );
    }

    [Fact]
    public void A_chapter_opens_with_its_level_also_after_a_daily_battle()
    {
        var chapter = Tables.dataStageGroup.m_GroupDic[112];
        Prepare(context =>
        {
            context.Data.Level = chapter.UnlockAccountLv - 1;
            context.Data.Exp = Tables.lvAccount.dic[context.Data.Level].NeedExp - 1;
            context.Data.StageGroupStateList["111"].LastStageRecordID = chapter.UnlockValue;
        });
        LogIn();
        Assert.False(Utility.IsUnLockStage(112001));
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        Ask<S2C_DailyBattleStart>(new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = Squad("11") });
        Ask<S2C_DailyBattleEnd>(
            new C2S_DailyBattleEnd
            {
                RecordID = $"{stage.Id}",
                Clear = true,
                playTime = 140,
            }
        );
        Assert.True(Utility.IsUnLockStage(112001));
    }

    [Fact]
    public void A_chapter_whose_conditions_are_easier_in_a_new_version_is_open_at_once()
    {
        var chapter = Tables.dataStageGroup.m_GroupDic[112];
        Prepare(context =>
        {
            context.Data.Level = chapter.UnlockAccountLv;
            context.Data.StageGroupStateList["111"].LastStageRecordID = chapter.UnlockValue;
        });
        LogIn();
        Assert.True(Utility.IsUnLockStage(112001));
    }
}
