using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells of new parts of the campaign, one after the other.</summary>
[One]
public sealed class UIStageOpenPopup : UIPopupBase
{
    public Image imgSide;
    public Text txtMission;
    public Text txtExplainSG;

    /// <summary>Runs once, when the player has seen all.</summary>
    public Action? fncOK;

    /// <summary>Something is waiting to be told: <see cref="Show"/> does it.</summary>
    public bool show_reservation { get; private set; }

    /// <summary>Notes what has been waiting for a level that the account has just reached.</summary>
    public void CheckShow_afterLvUp(int preLv) => Note(group => group.UnlockAccountLv > preLv);

    /// <summary>Notes what has been waiting for the stage that was just cleared for the first time.</summary>
    public void CheckShow_afterClearStage() => Note(static group => group.UnlockValue == $"{PLAY_DATA.ins.STAGE_ID}");

    public override void Show()
    {
        if (!showList.TryPeek(out var shown))
            return;
        var (row, group) = shown;
        bool isChapter = row.Contents == UNLOCK_CONTENTS.StageGroupOpen;
        imgSide.Sprite = isChapter
            ? UIModelThumbs.Current?.GetSpriteSideMark(group.EraType, group.SideType)
            : UIModelThumbs.Current?.GetUIPlayLobbySprite(row.Icon, IconOfOthers);
        txtMission.Value = isChapter ? group.LevelName : "";
        txtExplainSG.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strUnlockContents);
        show_reservation = false;
        base.Show();
        SoundManager.Instance.OrNull()?.UIPlaySound(OpenSound);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        showList.Dequeue();
        if (showList.Count > 0)
        {
            Show();
            return;
        }
        var next = fncOK;
        fncOK = null;
        next?.Invoke();
    }

    const int OpenSound = 90059;
    const string IconOfOthers = "icon_lobby_achievements";

    readonly Queue<(UNLOCK_CONTENTS_DATA Row, STAGE_GROUP_DATA Group)> showList = [];

    // A clear may bring the level, too: each part is told of once.
    void Note(Func<STAGE_GROUP_DATA, bool> waited)
    {
        foreach (var row in PLAY_DATA.ins.dataUnlockContents.list_stgOpen)
            if (
                row.Is_View
                && GroupOf(row) is { } group
                && waited(group)
                && IsMet(group)
                && !showList.Contains((row, group))
            )
            {
                showList.Enqueue((row, group));
                show_reservation = true;
            }
    }

    /// <summary>The part of the campaign that begins with the row's stage.</summary>
    static STAGE_GROUP_DATA? GroupOf(UNLOCK_CONTENTS_DATA row) =>
        PLAY_DATA.ins.dataStage.dic.GetValueOrDefault(row.GetValue(UNLOCK_CONTENS_CODE.StageOpen))
            is { UnlockStage: 0 } stage
            ? PLAY_DATA.ins.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID)
            : null;

    static bool IsMet(STAGE_GROUP_DATA group) =>
        Utility.IsUnLockContent(group.UnlockCode, group.UnlockValue, group.UnlockAccountLv);
}
