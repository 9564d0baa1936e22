namespace Vimra.Game;

/// <summary>Flights past bosses, and epics: scripts like those of stages, in lists of their own.</summary>
public sealed class UIToolBoss : UIToolStage
{
    public void Show(UIStageList.TYPE type)
    {
        if (listFile.cur_type != type)
        {
            listFile.Init(type, OpenChosen);
            // The open script belongs to the other list.
            listFile.Choose("", opens: false);
        }
        Show();
    }

    /// <summary>Whether epics are edited, here or in the field that was opened from here.</summary>
    public bool IsEpic => ReferenceEquals(Tool.uiStage, this) && IsEpicPage;

    protected override void InitBase()
    {
        bool isEpic = UIStageList.Holds(UIStageList.TYPE.EPIC, PLAY_DATA.ins.tool_stage_file);
        listFile.Init(isEpic ? UIStageList.TYPE.EPIC : UIStageList.TYPE.BOSS, OpenChosen);
    }
}
