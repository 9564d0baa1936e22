/*
 * Checks that the tables of the game and the rules that open things fit together. PlayThrough
 * earns licences and clears chapters in turn until neither list grows, and the first test then
 * asks whether everything is open. Three tests compare tables with each other and need no player.
 * The last two use LogInBeforeChapter, which leaves only the level between the player and the
 * second chapter.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Chapters, stories, licences and screens that open in the course of the game.</summary>
public sealed class UnlockTests : ServerTest
{
    /// <summary>The account of a player who has done all that opens something, until nothing more opened.</summary>
    P_UserData PlayThrough()
    {
        LogIn();
        // Set inside the callback and read after it, so Prepare has to run the callback before it
        // returns.
        P_UserData? account = null;
        Prepare(context =>
        {
            account = context.Data;
            // With the highest level from the start, no condition on the level can hold anything
            // back in the loop.
            account.Level = Tables.lvAccount.dic.Keys.Max();
            int before;
            // One pass is not enough, as licences open chapters and the gifts of chapters earn
            // licences. If the count goes from 10 to 14, then to 15 and stays at 15, the third
            // pass is the last.
            do
            {
                before = Opened(account);
                EarnLicences(account);
                CampaignAnswers.OpenChapters(context);
                ClearChapters(context);
            } while (Opened(account) > before);
        });
        return account!;

        static int Opened(P_UserData account) => account.StageGroupStateList.Count + account.LicenseList.Count;
    }

    /// <summary>Earns the licences whose conditions are met. They open chapters.</summary>
    void EarnLicences(P_UserData account)
    {
        // A licence already held is passed over, because the caller's loop ends only when the
        // count stops growing. A licence without stages is not added here, yet the first test
        // expects as many licences as the table has.
        foreach (var licence in Tables.dataLicenseData.list)
            if (
                LICENSE_DATA_LIST.IsConditionCheck(licence, account)
                && !account.LicenseList.Contains($"{licence.Id}")
                && Tables.dataLicenseStageData.dicGroup[licence.Id].Count > 0
            )
                account.LicenseList.Add($"{licence.Id}");
    }

    /// <summary>Clears the open chapters and takes their gifts, such as the ships that licences ask for.</summary>
    void ClearChapters(RequestContext context)
    {
        // The keys are copied because clearing and giving may open chapters, and a collection must
        // not grow while it is walked through. Chapters opened meanwhile wait for the next pass.
        // Those cleared before are cleared and rewarded again, which the loop's count does not
        // notice.
        foreach (string id in context.Data.StageGroupStateList.Keys.ToArray())
        {
            var chapter = Tables.dataStageGroup.m_GroupDic[Utility.ToId(id)];
            CampaignAnswers.ClearChapter(context, chapter);
            foreach (var it in chapter.m_Rewards)
                context.Give(it.RewardType, it.RecordId, it.Stack);
        }
    }

    [Fact]
    public void Everything_opens_for_players_who_go_on()
    {
        var account = PlayThrough();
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
    }

    [Fact]
    public void Each_level_of_a_daily_battle_waits_for_one_of_the_same_battle()
    {
        // An UnlockStage of 0 means that the level waits for nothing, so it is left out. For the
        // others, a level of battle 3 that waited for one of battle 4 would fail.
        var stages = Tables.dataDailyBattleStage.dic;
        Assert.All(
            stages.Values.Where(static it => it.UnlockStage != 0),
            it => Assert.Equal(it.StageGroupID, stages[it.UnlockStage].StageGroupID)
        );
    }

    [Fact]
    public void Each_daily_battle_has_its_days() =>
        Assert.All(Tables.dataDailyBattleGroup.dic.Values, static it => Assert.Contains(true, it.IsOpenDay));

    [Fact]
    public void Chapters_and_stories_that_open_later_are_announced()
    {
        var rows = Tables.dataUnlockContents;
        // An announcement names a stage, which is turned into its chapter: 112001 stands for 112.
        // Both sides are sorted, so the order of rows is free, but a chapter that is missing or
        // announced twice makes them differ.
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
        // Nothing is sorted here, so the announcements must also come in the order of the story
        // table.
        Assert.Equal(
            Tables.dataEpicGroup.dic.Keys,
            rows.list_epicStgOpen.Select(it =>
                Tables.dataEpicStage.dic[it.GetValue(UNLOCK_CONTENS_CODE.EpicStageOpen)].StageGroupID
            )
        );
    }

    // The second chapter of the campaign, and its first stage.
    const int Chapter = 112;
    const int ItsFirstStage = 112001;

    /// <summary>Logs in a player who has cleared what the second chapter waits for.</summary>
    void LogInBeforeChapter(int level, int experience = 0)
    {
        // The last stage cleared in chapter 111 becomes the very one that the second chapter asks
        // for. The account must already have a state for "111".
        Prepare(context =>
        {
            context.Data.Level = level;
            context.Data.Exp = experience;
            context.Data.StageGroupStateList["111"].LastStageRecordID = Tables
                .dataStageGroup
                .m_GroupDic[Chapter]
                .UnlockValue;
        });
        LogIn();
    }

    [Fact]
    public void A_chapter_opens_with_its_level_also_after_a_daily_battle()
    {
        const int OfToday = 3;
        // One level too low and one point short of the next. If the chapter asks for level 10 and
        // level 9 needs 500 points, the player starts at level 9 with 499, and any experience from
        // the battle is enough.
        int level = Tables.dataStageGroup.m_GroupDic[Chapter].UnlockAccountLv - 1;
        LogInBeforeChapter(level, experience: Tables.lvAccount.dic[level].NeedExp - 1);
        Assert.False(Utility.IsUnLockStage(ItsFirstStage));
        var battle = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == OfToday);
        AssertAccepted(new C2S_DailyBattleStart { RecordID = $"{battle.Id}", ShipList = Squad("11") });
        AssertAccepted(
            new C2S_DailyBattleEnd
            {
                RecordID = $"{battle.Id}",
                Clear = true,
                playTime = 140,
            }
        );
        // There is no new login after the battle, so its end has to raise the level and open the
        // chapter by itself.
        Assert.True(Utility.IsUnLockStage(ItsFirstStage));
    }

    [Fact]
    public void A_chapter_whose_conditions_are_easier_in_a_new_version_is_open_at_once()
    {
        // The conditions are met in the stored account, but no battle is played, so logging in has
        // to be enough to open the chapter.
        LogInBeforeChapter(Tables.dataStageGroup.m_GroupDic[Chapter].UnlockAccountLv);
        Assert.True(Utility.IsUnLockStage(ItsFirstStage));
    }
}
