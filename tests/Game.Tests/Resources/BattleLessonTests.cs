using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The stages that teach something while they are flown.</summary>
public sealed class BattleLessonTests : GameTest
{
    const int TeachesOnce = 1;
    const int TeachesAlways = 2;
    const int TeachesNothing = 3;

    readonly PLAY_DATA data;

    public BattleLessonTests()
    {
        Tables["TutorialInGame_BaseData"] = TableOf(
            $"ID=1 ModeType=CAMPAIGN StageID={TeachesOnce} Is_Repeat=0",
            $"ID=2 ModeType=CAMPAIGN StageID={TeachesAlways} Is_Repeat=1",
            $"ID=3 ModeType=EPIC StageID={TeachesOnce} Is_Repeat=0",
            $"ID=4 ModeType=DAILY_BATTLE StageID={TeachesOnce} Is_Repeat=0"
        );
        Tables["TutorialInGame_EventData"] = TableOf(
            "ID=5 Group=1 Is_GamePause=1 EventCode=Event_EnemyKillCount_12",
            "ID=6 Group=1 Is_GamePause=0 EventCode=UIGuide_HP_1"
        );
        data = new Node("data").Add<PLAY_DATA>();
        data.dataTutorialIngameBase.Reload();
    }

    /// <summary>Begins a stage that the player has cleared or not, and returns what it teaches; null for nothing.</summary>
    List<TUTORIAL_INGAME_EVENT_DATA>? Begin(PLAYMODE mode, int stage, bool isCleared)
    {
        var account = new Node("hub").Add<NetworkManager>().userData;
        // Epic stages are cleared in the account, those of the campaign in the list below.
        account.EpicStageGroupList["7"] = new() { StageList = { [$"{stage}"] = new() { Clear = isCleared } } };
        data.Begin(
            new Flight
            {
                Mode = mode,
                // Lessons only ask for the stage's id, so this kind of row will do for all modes.
                Stage = new EPIC_STAGE_DATA { Id = stage, StageGroupID = 7 },
            }
        );
        if (isCleared)
            data.m_ClearStage.Add(stage);
        data.CheckTutorialHave();
        return data.dataTutorialIngameEvent?.GetEventGrup(1);
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, TeachesOnce, false, true)]
    [InlineData(PLAYMODE.CAMPAIGN, TeachesOnce, true, false)]
    [InlineData(PLAYMODE.CAMPAIGN, TeachesAlways, true, true)]
    [InlineData(PLAYMODE.CAMPAIGN, TeachesNothing, false, false)]
    [InlineData(PLAYMODE.EPIC, TeachesOnce, false, true)]
    [InlineData(PLAYMODE.EPIC, TeachesOnce, true, false)]
    [InlineData(PLAYMODE.DAILY_BATTLE, TeachesOnce, false, false)] // a mode without lessons
    public void A_stage_teaches_until_it_is_cleared(PLAYMODE mode, int stage, bool isCleared, bool teaches) =>
        Assert.Equal(teaches, Begin(mode, stage, isCleared) is not null);

    [Fact]
    public void A_step_waits_for_an_event_with_its_number()
    {
        var step = Begin(PLAYMODE.CAMPAIGN, TeachesOnce, isCleared: false)!.Single(static it => it.ID == 5);
        Assert.Equal(TUTORIAL_EVENT_CODE.Event_EnemyKillCount, step.EventCode);
        Assert.Equal(12, step.m_Val);
    }

    [Fact]
    public void A_number_behind_an_event_that_has_none_makes_it_no_event()
    {
        var step = Begin(PLAYMODE.CAMPAIGN, TeachesOnce, isCleared: false)!.Single(static it => it.ID == 6);
        Assert.Equal(TUTORIAL_EVENT_CODE.None, step.EventCode);
        Assert.Equal(0, step.m_Val);
    }
}
