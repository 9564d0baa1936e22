using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The data of a stage in the list of its chapter.</summary>
public sealed class UIStageListData(STAGE_DATA stage, int number)
{
    public readonly STAGE_DATA m_StageData = stage;

    /// <summary>The index of the stage within its chapter, from 0.</summary>
    public readonly int m_StageCount = number;
    public bool m_IsSelect;

    /// <summary>Whether the stage has just been unlocked. It looks locked until the player has seen the unlocking.</summary>
    public bool m_IsNewStage;

    /// <summary>The player's results in the stage; null before the first flight.</summary>
    public P_StageData? m_PStageData =>
        PLAY_DATA
            .ins.m_StageGroupData.GetValueOrDefault(m_StageData.StageGroupID)
            ?.StageList.GetValueOrDefault($"{m_StageData.Id}");

    public bool IsOpen => Utility.IsUnLockStage(m_StageData.Id);

    public bool IsClear => Utility.IsClearStage(m_StageData.Id);
}

/// <summary>A stage in the list, shown as a round picture.</summary>
public sealed class UIStageListItem : UIReuseScrollViewCell<UIStageListData>
{
    public WayLine way;
    public Rect rectSelect;
    public StageWorld world;
    public Node objNoneSelect;
    public Node objSelect;
    public Animator m_ObjSelectFrameFXAni;
    public Text m_StageName;

    /// <summary>The mark beside the number of a cleared stage.</summary>
    public Image m_ImgDot2;
    public Image m_ShipIcon;
    public Node m_StarParent;
    public Image[] m_Stars = [];

    [NotCopied]
    public Action<UIStageListItem>? m_OnClick;

    public override void ResetData()
    {
        var row = m_Data;
        bool isOpen = row.IsOpen && !row.m_IsNewStage,
            isRight = row.m_StageCount % 2 == 1;
        way.SetActive(row.m_StageCount > 0);
        way.IsLeft = !isRight;
        way.IsLit = isOpen;
        rectSelect.Anchored = rectSelect.Anchored with { X = isRight ? RightX : LeftX };
        Tween.Cancel(rectSelect.Node);
        Tween.Size(rectSelect.Node, new(row.m_IsSelect ? ChosenSize : PlainSize), SizeSeconds, Ease.OutQuart);
        objSelect.SetActive(row.m_IsSelect);
        objNoneSelect.SetActive(!row.m_IsSelect);
        world.SetData(row.m_StageData.BGIcon, isOpen);
        m_StageName.Value = $"{row.m_StageCount + 1:00}";
        m_StageName.Color = Color.Named(
            row.m_IsSelect ? "night"
            : isOpen ? "paper"
            : "dim"
        );
        m_ImgDot2.SetActive(isOpen && row.IsClear);
        m_ImgDot2.Color = row.m_IsSelect ? Color.Named("night") : Color.Accent;
        m_StarParent.SetActive(isOpen);
        var earned = row.m_PStageData?.MissionList;
        for (int i = 0; i < m_Stars.Length; i++)
            m_Stars[i].SpriteName = Stars.PictureOf(earned?.ElementAtOrDefault(i) == true);
        string reward = row.IsClear ? row.m_StageData.ShipRewardIcon : row.m_StageData.First_RewardIcon;
        bool hasReward = reward is not ("" or NoIcon);
        m_ShipIcon.SetActive(hasReward);
        if (hasReward)
            m_ShipIcon.Sprite = UIModelThumbs.Current?.GetStageIcon(reward, "icon_lobby_hangar");
    }

    /// <summary>Plays the unlocking of the stage.</summary>
    public void UnLockTween()
    {
        ResetData();
        world.UnLockTween();
        m_ObjSelectFrameFXAni.Play("Stage_SelectIcon");
    }

    public void OnClick() => m_OnClick?.Invoke(this);

    // Stands in the table for stages without such an icon.
    const string NoIcon = "0";

    const float SizeSeconds = 0.4f;
    const float LeftX = 86;
    const float RightX = 106;
    const float PlainSize = 88;
    const float ChosenSize = 116;
}
