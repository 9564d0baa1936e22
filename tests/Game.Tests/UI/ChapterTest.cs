namespace Vimra.Game.Tests;

/// <summary>
/// Three chapters of two stages each. The second and the third open at a level of their own, once the last stage of the chapter
/// before is cleared.
/// </summary>
public abstract class ChapterTest : PopupTest
{
    protected const int Chapter1 = 111;
    protected const int Chapter2 = 112;
    protected const int Chapter3 = 113;

    // The id of a stage is that of its chapter times this, and its own number from 1.
    const int IdsOfChapter = 1000;

    protected const int Chapter1Begin = Chapter1 * IdsOfChapter + 1;
    protected const int Chapter1End = Chapter1Begin + 1;
    protected const int Chapter2Begin = Chapter2 * IdsOfChapter + 1;
    protected const int Chapter2End = Chapter2Begin + 1;
    protected const int Chapter3Begin = Chapter3 * IdsOfChapter + 1;

    protected const int Chapter2Level = 8;
    protected const int Chapter3Level = 18;

    protected ChapterTest()
    {
        Canvas.Node.Add<UIModelThumbs>();
        AddStages(Chapter1);
        Data.dataStageGroup.m_GroupDic[Chapter1] = new STAGE_GROUP_DATA { StageGroupID = Chapter1 };
        AddStages(Chapter2);
        AddCondition(Chapter2, Chapter2Level, stage: Chapter1End);
        AddStages(Chapter3);
        AddCondition(Chapter3, Chapter3Level, stage: Chapter2End);
    }

    /// <summary>Notes that the player has come as far as a stage in its chapter.</summary>
    protected void Reach(int stage) =>
        Hub.userData.StageGroupStateList[$"{stage / IdsOfChapter}"] = new() { LastStageRecordID = $"{stage}" };

    static void AddStages(int chapter)
    {
        int first = chapter * IdsOfChapter + 1;
        Data.dataStage.dic[first] = new STAGE_DATA { Id = first, StageGroupID = chapter };
        Data.dataStage.dic[first + 1] = new STAGE_DATA
        {
            Id = first + 1,
            StageGroupID = chapter,
            UnlockStage = first,
            PreviousStage = 1,
        };
    }

    static void AddCondition(int chapter, int level, int stage)
    {
        Data.dataStageGroup.m_GroupDic[chapter] = new STAGE_GROUP_DATA
        {
            StageGroupID = chapter,
            UnlockAccountLv = level,
            UnlockCode = STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.StageClear,
            UnlockValue = $"{stage}",
        };
        Data.dataUnlockContents.list_stgOpen.Add(
            new UNLOCK_CONTENTS_DATA
            {
                Contents = UNLOCK_CONTENTS.StageGroupOpen,
                Is_View = true,
                StringId = chapter,
                UnLockCode = [new() { code = UNLOCK_CONTENS_CODE.StageOpen, value = chapter * IdsOfChapter + 1 }],
            }
        );
        Data.strUnlockContents.dic[chapter] = new STRING_DATA { Value = $"Chapter {chapter}" };
    }
}
