using Vimra.Engine;

namespace Vimra.Game;

// The data of the account that is stored on this device, and the moments when it is saved.
public partial class PLAY_DATA
{
    public readonly LocalDataSave m_LocalData = new();

    /// <summary>Whether the player has looked at a level of a chapter. The first one counts from the start.</summary>
    public bool IsStageGroupUnLock(STAGE_GROUP_DATA data) =>
        data.LevelType == Difficulty.Normal || Preferences.Has(LevelKey(data));

    public void SetStageGroupUnLock(STAGE_GROUP_DATA data) => Preferences.Set(LevelKey(data), 1);

    public bool IsEventStageLevelUnlock(string eventId, SideType side, int stageLevel) =>
        stageLevel == Difficulty.Normal || Preferences.Has(LevelKey(eventId, side, stageLevel));

    public void SetEventStageLevelUnLock(string eventId, SideType side, int stageLevel) =>
        Preferences.Set(LevelKey(eventId, side, stageLevel), 1);

    internal void LoadMarks()
    {
        m_LocalData.Init();
        CountFrom(m_LocalData.m_AccumulatedTimeData?.accumulatedSeconds ?? 0);
    }

    void SaveMarks()
    {
        m_LocalData.SaveAccumulatedTime(GetAccumulatedTime());
        m_LocalData.Save();
    }

    /// <summary>Saves at each moment after which the player may not come back.</summary>
    void SaveMarksInTime()
    {
        App.Paused += SaveMarks;
        App.FocusLost += SaveMarks;
        App.Quitting += SaveMarks;
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, this, SaveMarks, alsoHidden: true);
    }

    protected override void OnDestroyed()
    {
        App.Paused -= SaveMarks;
        App.FocusLost -= SaveMarks;
        App.Quitting -= SaveMarks;
    }

    static string LevelKey(STAGE_GROUP_DATA data) => LevelKey($"{data.CampaignID}", data.SideType, data.LevelType);

    static string LevelKey(string group, SideType side, int level) =>
        $"{NetworkManager.ins.userData._id}_{group}_{side}_StageGroupUnLock_{level}";
}
