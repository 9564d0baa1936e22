using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The data of an event's stage in the list.</summary>
public sealed class UIEventStageListData(EVENT_STAGE_DATA stage, int index)
{
    public readonly EVENT_STAGE_DATA stageData = stage;

    /// <summary>The index of the stage within its level, from 0.</summary>
    public readonly int stageCount = index;
    public bool IsSelect;

    /// <summary>Whether the stage has just been unlocked. It looks locked until the player has seen the unlocking.</summary>
    public bool IsNewStage;

    public string Name => Utility.GetString(stageData.StringId, PLAY_DATA.ins.strEventStage, isName: true);

    /// <summary>The player's results in the stage; null before the first flight.</summary>
    public P_EventStageData? pData =>
        PLAY_DATA.ins.GetEventStageGroupData()?.StageList.GetValueOrDefault($"{stageData.Id}");

    public bool IsUnlock => Utility.IsUnLockEventStage(stageData.Id);

    public bool IsStageClear => PLAY_DATA.ins.clearEventStage.Contains(stageData.Id);
}

/// <summary>A stage in the list, shown as a round picture that grows when it is chosen.</summary>
public sealed class UIEventStageListItem : UIReuseScrollViewCell<UIEventStageListData>
{
    /// <summary>The line from the previous stage.</summary>
    public Image m_ImgDot;

    /// <summary>The line to the next stage.</summary>
    public Image m_ImgDot2;
    public Rect rectSelect;
    public StageWorld world;
    public Node objSelect;
    public Animator aniSelectFrameFX;

    /// <summary>The number and the stars. The name and stars of the chosen stage are shown elsewhere.</summary>
    public Node objNoneSelect;
    public Node objStars;
    public Image[] stars;
    public Text txtStageNum;

    [NotCopied]
    public Action<UIEventStageListItem>? fncClick;

    public override void ResetData()
    {
        var row = m_Data;
        bool isOpen = row.IsUnlock && !row.IsNewStage;
        Tween.Cancel(rectSelect.Node);
        Tween.Size(rectSelect.Node, new(row.IsSelect ? ChosenSize : PlainSize), GrowSeconds, Ease.OutQuart);
        objSelect.SetActive(row.IsSelect);
        objNoneSelect.SetActive(!row.IsSelect);
        world.SetData(row.stageData.BGIcon, isOpen);
        m_ImgDot.SetActive(row.stageCount > 0);
        m_ImgDot.Color = LineColor(isOpen && row.stageCount > 0);
        m_ImgDot2.Color = LineColor(row.IsStageClear);
        txtStageNum.Value = $"{row.stageCount + 1:00}";
        txtStageNum.Color = Color.Named(isOpen ? "paper" : "soft");
        objStars.SetActive(row.IsStageClear);
        for (int i = 0; i < stars.Length; i++)
            stars[i].SpriteName = Stars.PictureOf(row.pData?.MissionList.ElementAtOrDefault(i) == true);
    }

    /// <summary>Plays the unlocking of the stage.</summary>
    public void UnLockTween()
    {
        ResetData();
        world.UnLockTween();
        aniSelectFrameFX.Play("Stage_SelectIcon");
    }

    public void ClickItem() => fncClick?.Invoke(this);

    // The widths and heights of a picture, in canvas units.
    const float PlainSize = 104;
    const float ChosenSize = 208;
    const float GrowSeconds = 0.4f;
    const float UnlitLineAlpha = 0.22f;

    /// <summary>The colour of a line between two stages: bright as far as the player has come.</summary>
    static Color LineColor(bool isReached) => isReached ? Color.Accent : Color.White.WithAlpha(UnlitLineAlpha);
}
