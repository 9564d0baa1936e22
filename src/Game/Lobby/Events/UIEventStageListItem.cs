using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A stage of an event in its list.</summary>
public sealed class UIEventStageListData(EVENT_STAGE_DATA stage, int number)
{
    public readonly EVENT_STAGE_DATA stageData = stage;

    /// <summary>Within the level, from 0.</summary>
    public readonly int stageCount = number;
    public bool IsSelect;

    /// <summary>It has just been opened, and still looks closed until the player has seen that.</summary>
    public bool IsNewStage;

    public string Name => Utility.GetString(stageData.StringId, PLAY_DATA.ins.strEventStage, isName: true);

    /// <summary>How the account has fared there; none before the first flight.</summary>
    public P_EventStageData? pData =>
        PLAY_DATA.ins.GetEventStageGroupData()?.StageList.GetValueOrDefault($"{stageData.Id}");

    public bool IsUnlock => Utility.IsUnLockEventStage(stageData.Id);

    public bool IsStageClear => PLAY_DATA.ins.clearEventStage.Contains(stageData.Id);
}

/// <summary>Its round window on the way through the event, which grows when it is chosen.</summary>
public sealed class UIEventStageListItem : UIReuseScrollViewCell<UIEventStageListData>
{
    // The ways from the stage before and on to the next one.
    public Image m_ImgDot;
    public Image m_ImgDot2;
    public Rect rectSelect;
    public StageWorld world;
    public Node objSelect;
    public Animator aniSelectFrameFX;

    /// <summary>Name and stars, which the chosen one has elsewhere.</summary>
    public Node objNoneSelect;
    public Node objStars;
    public Image[] stars;
    public Text txtName;

    [Fresh]
    public Action<UIEventStageListItem>? fncClick;

    public override void ResetData()
    {
        var row = m_Data;
        bool isOpen = row.IsUnlock && !row.IsNewStage;
        Tween.Cancel(rectSelect.Node);
        Tween.Size(rectSelect.Node, new(row.IsSelect ? ChosenSize : PlainSize), 0.4f, Ease.OutQuart);
        objSelect.SetActive(row.IsSelect);
        objNoneSelect.SetActive(!row.IsSelect);
        world.SetData(row.stageData.BGIcon, isOpen);
        m_ImgDot.SetActive(row.stageCount > 0);
        m_ImgDot.Color = Lit(isOpen && row.stageCount > 0);
        m_ImgDot2.Color = Lit(row.IsStageClear);
        txtName.Value = row.Name;
        txtName.Color = Color.Named(isOpen ? "paper" : "soft");
        objStars.SetActive(isOpen);
        for (int i = 0; i < stars.Length; i++)
            stars[i].SpriteName =
                row.pData?.MissionList.ElementAtOrDefault(i) == true ? "icon_star_01" : "icon_star_02";
    }

    /// <summary>It has just been opened.</summary>
    public void UnLockTween()
    {
        ResetData();
        world.UnLockTween();
        aniSelectFrameFX.Play("Stage_SelectIcon");
    }

    public void ClickItem() => fncClick?.Invoke(this);

    const float PlainSize = 104;
    const float ChosenSize = 208;

    static Color Lit(bool isFlown) => isFlown ? Color.Accent : Color.White.WithAlpha(0.22f);
}

/// <summary>The name of a stage between those of its neighbours: a pull leads to one of them.</summary>
public sealed class UIEventStageTitleBtn : Component, IDragged
{
    public Text txtLeftTitle;
    public Text txtRightTitle;

    /// <summary>Gets -1 for the stage before, 1 for the next one.</summary>
    public Action<int>? Step;

    /// <param name="left">Empty when there is none.</param>
    public void SetData(string left, string right)
    {
        (txtLeftTitle.Value, txtRightTitle.Value) = (left, right);
        Tween.Cancel(Node);
        UpdateMove(0);
    }

    protected override void OnDisabled() => UpdateMove(0);

    bool IDragged.Wants(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y);

    void IDragged.DragStarted(Press press) => Tween.Cancel(Node);

    void IDragged.Dragged(Press press)
    {
        float way = press.Point.X - press.Start.X;
        UpdateMove(HasNeighbour(way) ? way : 0);
    }

    void IDragged.DragEnded(Press press)
    {
        float way = press.Point.X - press.Start.X;
        if (HasNeighbour(way) && Math.Abs(way) >= Enough * Rect.Width)
            Step?.Invoke(way > 0 ? -1 : 1);
        else
            Tween.Value(Node, Rect.Anchored.X, 0, 0.3f, UpdateMove, Ease.OutQuart);
    }

    // The share of its width that a pull takes.
    const float Enough = 0.3f;

    bool HasNeighbour(float way) => (way > 0 ? txtLeftTitle : txtRightTitle).Value.Length > 0;

    void UpdateMove(float x) => Rect.Anchored = Rect.Anchored with { X = x };
}
