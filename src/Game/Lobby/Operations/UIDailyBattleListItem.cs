using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A level of a daily battle, and the player's state in it.</summary>
public sealed class UIDailyBattleListItemData(DAILY_BATTLE_STAGE_DATA stage)
{
    public readonly DAILY_BATTLE_STAGE_DATA data = stage;
    public bool IsSelect;

    public bool IsLevelLock => IsLocked(data);

    /// <summary>Whether this is the highest level that the ships of its era can fly.</summary>
    public bool IsLastUnlock => !IsLevelLock && LevelsOfEra.TrueForAll(it => it.Level <= data.Level || IsLocked(it));

    /// <summary>Whether no level for ships of this era is higher.</summary>
    public bool IsTop => LevelsOfEra[^1] == data;

    public bool IsClearStage => PLAY_DATA.ins.clearDailyBattleStage.Contains(data.Id);

    public StageEntryFacts Entry => EntryTo(data);

    public string Name => Utility.GetString(data.StringId, PLAY_DATA.ins.strDailyBattleStage, isName: true);

    public List<P_RewardData> Rewards => PLAY_DATA.ins.dataReward.Preview(data.RewardGroupId);

    /// <summary>Whether an event raises this kind of reward now.</summary>
    public bool HasBonus(HotTimeEventCodeType code)
    {
        var group = PLAY_DATA.ins.dataDailyBattleGroup.dic[data.StageGroupID];
        return PLAY_DATA.ins.hotTimeEvent.IsOperationLabel(
            HotTimeEventType.DailyBattleEvent,
            code,
            group.Side,
            (int)group.Type
        );
    }

    static StageEntryFacts EntryTo(DAILY_BATTLE_STAGE_DATA level) =>
        PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(level.Id)!;

    static bool IsLocked(DAILY_BATTLE_STAGE_DATA level) => !EntryTo(level).IsUnlocked;

    /// <summary>The levels for ships of this era, from the lowest.</summary>
    List<DAILY_BATTLE_STAGE_DATA> LevelsOfEra =>
        PLAY_DATA.ins.dataDailyBattleStage.dicEraGroup[data.Era][data.StageGroupID];
}

/// <summary>
/// A level in the list. It has a check mark once it is cleared, is larger while it is chosen, and shines if it is the highest one
/// that can be flown.
/// </summary>
public sealed class UIDailyBattleListItem : UIReuseScrollViewCell<UIDailyBattleListItemData>
{
    /// <summary>The line to the next level.</summary>
    public WayLine imgLine;
    public PolygonGraphic ground;
    public PolygonGraphic edge;
    public Text txtLevel;
    public Image imgClear;
    public Node imgClosed;

    public Text txtLevelDesc;
    public Text txtDesc;
    public UIObjectTxt objLock;
    public Text txtPower;
    public StagePower objPower;
    public UIRewardGoods uiExp;
    public UIItemRow rewards;

    /// <summary>Shown if only one of the rewards comes. The sign of a bonus takes its place.</summary>
    public Node txtReward;

    /// <summary>Shown on the chosen level.</summary>
    public Node objAni;
    public ButtonObject btnInfo;

    [NotCopied]
    public Action<UIDailyBattleListItemData>? fncClick;

    [NotCopied]
    public Action<UIDailyBattleListItemData>? fncClickDetail;

    public override void ResetData()
    {
        var level = m_Data;
        var stage = m_Data.data;
        bool isOpen = !level.IsLevelLock,
            isClear = level.IsClearStage,
            hasBonus = level.HasBonus(HotTimeEventCodeType.RewardUp);
        SetLevel(isOpen, isClear, level.IsSelect);
        txtLevelDesc.Value = level.Name;
        txtLevelDesc.Color = txtPower.Color = Color.Named(isOpen ? "paper" : "soft");
        txtDesc.SetActive(isOpen);
        txtDesc.Value = Utility.GetString(stage.StringId, PLAY_DATA.ins.strDailyBattleStage);
        objLock.SetActive(!isOpen);
        objLock.txt.Value = Utility.GetString(stage.StringId, PLAY_DATA.ins.strDailyBattleStage, isCode: true);
        txtPower.Value = $"{stage.RecommentAP:#,0}";
        objPower.SetData(stage.RecommentAP, PLAY_DATA.ins.dataDailyBattleGroup.dic[stage.StageGroupID].Side);
        uiExp.ShowExperience(stage.RewardAccountExp);
        uiExp.objEvent.OrNull()?.SetActive(level.HasBonus(HotTimeEventCodeType.AccountEXPUp));
        btnInfo.objAni!.SetActive(hasBonus);
        rewards.Get<Group>()?.Alpha = isOpen ? 1 : LockedRewardsAlpha;
        rewards.SetItems(level.Rewards);
        txtReward.SetActive(!hasBonus && !PLAY_DATA.ins.dataReward.IsSure(stage.RewardGroupId));
    }

    public void ClickItem()
    {
        if (!m_Data.IsLevelLock)
            fncClick?.Invoke(m_Data);
    }

    public void ClickDetail() => fncClickDetail?.Invoke(m_Data);

    const float LockedRewardsAlpha = 0.45f;
    const float LockedEdgeAlpha = 0.3f;
    const float PlainSize = 64;
    const float ChosenSize = 76;
    const float PlainEdge = 2;
    const float ChosenEdge = 3;

    void SetLevel(bool isOpen, bool isClear, bool isSelect)
    {
        var accent = isOpen ? Color.Accent : Color.White.WithAlpha(LockedEdgeAlpha);
        edge.Color = accent;
        edge.Thickness = isSelect ? ChosenEdge : PlainEdge;
        bool isLast = m_Data.IsLastUnlock;
        ground.Color = isLast ? Color.Accent : Color.Named("ink");
        txtLevel.Color = Color.Named(isLast ? "night" : "paper");
        imgClear.Color = isLast ? Color.Named("night") : Color.Accent;
        ground.Rect.Size = edge.Rect.Size = new(isSelect ? ChosenSize : PlainSize);
        // The line lights up when this level is cleared.
        imgLine.SetActive(!m_Data.IsTop);
        imgLine.IsLit = isClear;
        txtLevel.SetActive(isOpen && (!isClear || isSelect));
        txtLevel.Value = $"{m_Data.data.Level}";
        imgClear.SetActive(isClear && !isSelect);
        imgClosed.SetActive(!isOpen);
        objAni.SetActive(isSelect);
    }
}
