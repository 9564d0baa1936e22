using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>The screen with the stages of a chapter, the latest on top, and the details of the chosen one.</summary>
public sealed partial class UILobbyStage : UILobbyPopupBase
{
    public Node m_HideParent;
    public Text txtTitle;
    public Image uiEra;
    public UIReuseGrid m_StageGrid;

    /// <summary>Leads to the next stage.</summary>
    public ButtonObject m_UpBtn;

    /// <summary>Leads to the previous stage.</summary>
    public ButtonObject m_DownBtn;
    public Image m_ObjStageUnLockEffect;

    /// <summary>Blocks presses while something new is shown.</summary>
    public Node objBlank;

    /// <summary>The id of the campaign.</summary>
    public int m_CampaignIndex { get; private set; } = FirstCampaign;
    public SideType m_Side { get; private set; } = SideType.LightSide;

    /// <summary>The chapter that is shown.</summary>
    public STAGE_GROUP_DATA? m_StageGroupData { get; private set; }

    /// <summary>The stages of the chapter, from the first to the last.</summary>
    public List<STAGE_DATA> m_ListStageData { get; private set; } = [];

    /// <summary>The chosen stage; null while the server is asked for the chapter.</summary>
    public UIStageListData? m_SelectStageData { get; private set; }

    public override void Init()
    {
        base.Init();
        m_StageGrid.Made = it => ((UIStageListItem)it).m_OnClick = OnClickStage;
        m_StageGrid.m_CenterAutoSelect = it => Select(((UIStageListItem)it).m_Data);
        m_StageGrid.m_CenterMoveStart = () => SetActiveBattleBtn(false);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, SetBottomButtons);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, SetBottomButtons);
        var places = LobbyManager.ins.Places;
        places[RADER_DATA_LIST.RaderCode.StageMove] = places[RADER_DATA_LIST.RaderCode.Campaign_List] = new()
        {
            // 0 stands for the stage that the player has reached, on the shortcut's side if it has one.
            Open = to =>
                ShowStageSelect(
                    to.Number > 0 ? to.Number
                        : Utility.ToId(to.Current) is > 0 and var stage ? stage
                        : Utility.GetCurStage(),
                    to.Select
                ),
        };
    }

    public override void Show() => ShowStage(m_CampaignIndex, SideType.Max);

    /// <summary>Opens a chapter at its highest unlocked stage.</summary>
    /// <param name="side">The side; the flagship's if it is neither light nor dark.</param>
    public void ShowStage(int campaignIndex, SideType side)
    {
        if (side is not (SideType.LightSide or SideType.DarkSide))
            side = Utility.FlagShipSide;
        GetLastLod(campaignIndex, side, out int level);
        Open(campaignIndex, side, level);
    }

    /// <param name="shipselect">The id of a ship that shall fly the stage; -1 for the last squad.</param>
    public void ShowStageSelect(int stageId, int shipselect = -1)
    {
        m_ShipSelect = shipselect;
        var group = GroupOf(stageId);
        if (group is null)
            ShowStage(FirstCampaign, SideType.Max);
        else
            Open(group.CampaignID, group.SideType, group.LevelType, stageId);
    }

    public override void Restore(BeforWindow from) =>
        ShowStageSelect(
            from.args is [int stage, ..] ? stage : m_SelectStageData?.m_StageData.Id ?? 0,
            from.args is [_, int ship] ? ship : -1
        );

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            new BeforWindow(CURRENT_POPUP, m_SelectStageData?.m_StageData.Id ?? 0, m_ShipSelect)
        );

    public override bool ReturnFromBattle()
    {
        var data = PLAY_DATA.ins;
        if (GroupOf(data.STAGE_ID) is not { } group)
            return false;
        int last = data.CUR_END_STAGE_ID.GetValueOrDefault((group.CampaignID, group.SideType), -1);
        if (last > 0)
            ShowStageSelect(last);
        else
            ShowStage(group.CampaignID, group.SideType);
        return true;
    }

    public override void Hide()
    {
        StopRoutines();
        OnClickLODListParentBg();
        objBlank.SetActive(false);
        NetworkManager.ins.newStageMission.Clear();
        m_ShipSelect = -1;
        LobbyManager.ins.space.Hide(CURRENT_POPUP);
        base.Hide();
    }

    /// <summary>Opens the other side's chapter, if it isn't closed.</summary>
    public void OnClickSide()
    {
        var other = m_Side == SideType.LightSide ? SideType.DarkSide : SideType.LightSide;
        GetLastLod(m_CampaignIndex, other, out int level);
        if (StageCheck(m_CampaignIndex, level, other) is not null)
            Open(m_CampaignIndex, other, level);
    }

    public void OnClickStageUp() => MoveTo(ChosenRow - 1, StepSeconds);

    public void OnClickStageDown() => MoveTo(ChosenRow + 1, StepSeconds);

    protected override void HideNext()
    {
        if (UILobbyCampaignSelect.HasChoice)
            (LobbyManager.ins.Find(WindowsName.Lobby_Campaign) as ISideScreen)?.Show(m_Side);
        else
            LobbyManager.ins.Find<UILobbySideSelect>()?.Show(UILobbySideSelect.ShowPage.Campaign);
    }

    const int FirstCampaign = 1;

    // The seconds in which the list moves to another stage.
    const float StepSeconds = 0.3f;
    const int EraSound = 90084;

    // The id of the stage to begin with; -1 for the highest unlocked one.
    int m_AutoSelect = -1;

    // The id of a ship that shall fly the stage; -1 for the last squad.
    int m_ShipSelect = -1;

    /// <summary>The row of the chosen stage. Unlike the list's own choice, it stays while the list rolls.</summary>
    int ChosenRow => m_ListStageData.Count - 1 - m_SelectStageData!.m_StageCount;

    static STAGE_GROUP_DATA? GroupOf(int stage) =>
        PLAY_DATA.ins.dataStage.dic.TryGetValue(stage, out var row)
            ? PLAY_DATA.ins.dataStageGroup.m_GroupDic.GetValueOrDefault(row.StageGroupID)
            : null;

    /// <summary>Opens a chapter. If it is locked, opens the first one of the light side instead.</summary>
    /// <param name="stage">The id of the stage to begin with; -1 for the highest unlocked one.</param>
    void Open(int campaign, SideType side, int level, int stage = -1)
    {
        var group = StageCheck(campaign, level, side);
        if (group is null)
        {
            Log.Warning($"Campaign {campaign} has no open stages of {side} at level {level}.");
            group =
                StageCheck(campaign, Difficulty.Normal, SideType.LightSide)
                ?? StageCheck(FirstCampaign, Difficulty.Normal, SideType.LightSide);
        }
        if (group is null)
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_RaderMoveNot));
            return;
        }
        // Guides read the side when the screen opens, so it is set before.
        m_StageGroupData = group;
        m_ListStageData = PLAY_DATA.ins.dataStage.dicGroup[group.StageGroupID];
        m_CampaignIndex = group.CampaignID;
        m_Side = group.SideType;
        m_LOD = group.LevelType;
        m_LODMax = GetLastLod(m_CampaignIndex, m_Side, out m_LODOpen);
        m_AutoSelect = stage;
        if (!IsOpen)
            base.Show();
        LobbyManager.ins.uiSideChange.SetSide(m_Side);
        OnClickLODListParentBg();
        if (
            PLAY_DATA.ins.m_StageGroupData.TryGetValue(group.StageGroupID, out var known)
            && known.NextResetTime > NetworkManager.ins.GetCurrentTime()
        )
            RefreshStage();
        else
            AskForStages(group);
    }

    /// <summary>Asks the server for the player's results in a chapter. The screen stays empty until they come.</summary>
    void AskForStages(STAGE_GROUP_DATA group)
    {
        m_HideParent.SetActive(false);
        m_SelectStageData = null;
        entry = null;
        SetActiveBattleBtn(false);
        var request = NetworkManager.ins.SendUserStageGtoupData(
            group.StageGroupID,
            () =>
            {
                if (IsOpen && m_StageGroupData == group)
                    RefreshStage();
            }
        );
        request?.OnLost = LeaveEmpty;
    }

    /// <summary>The chapter of a campaign; null if the tables don't have it, or its first stage is locked.</summary>
    static STAGE_GROUP_DATA? StageCheck(int campaign, int level, SideType side)
    {
        var data = PLAY_DATA.ins;
        var group = data
            .dataStageGroup.m_Dic.GetValueOrDefault(campaign)
            ?.Find(it => it.SideType == side && it.LevelType == level);
        return
            group is not null
            && data.dataStage.dicGroup.TryGetValue(group.StageGroupID, out var stages)
            && Utility.IsUnLockStage(stages[0].Id)
            ? group
            : null;
    }

    void RefreshStage()
    {
        StopRoutines();
        objBlank.SetActive(false);
        m_HideParent.SetActive(true);
        var group = m_StageGroupData!;
        txtTitle.Value = Utility.GetString(m_CampaignIndex, PLAY_DATA.ins.strCampaign, isName: true);
        if (UILobbyCampaignSelect.HasChoice)
            ShowEra(group.EraType);
        SetStarCount();
        SetLodBtn();
        var rows = new List<UIStageListData>();
        for (int i = m_ListStageData.Count - 1; i >= 0; i--)
            rows.Add(new UIStageListData(m_ListStageData[i], i));
        var chosen = ChooseFirst(rows);
        m_StageGrid.ChangeItem(rows);
        m_StageGrid.SetPosition(rows.IndexOf(chosen), isMiddle: true);
        Select(chosen);
    }

    /// <summary>
    /// Chooses the stage to begin with: the one that was asked for, or the highest unlocked one. If that has just been unlocked,
    /// it begins with the one before, to show the unlocking. Call it once for each opening, because the wishes count only once.
    /// </summary>
    /// <param name="rows">All stages, the last one first.</param>
    UIStageListData ChooseFirst(List<UIStageListData> rows)
    {
        int started = PLAY_DATA.ins.PLAY_START_LAST_STAGE;
        PLAY_DATA.ins.PLAY_START_LAST_STAGE = 0;
        newStage = null;
        int wanted = m_AutoSelect;
        m_AutoSelect = -1;
        int furthest = rows.FindIndex(static it => it.IsOpen);
        if (wanted > 0 && rows.Find(it => it.m_StageData.Id == wanted) is { } wantedRow)
            return wantedRow;
        if (furthest < 0)
            return rows[^1];
        // The last flight has unlocked the next stage. The stage that it flew follows in the list.
        if (started > 0 && furthest + 1 < rows.Count && rows[furthest + 1].m_StageData.Id == started)
        {
            newStage = rows[furthest];
            newStage.m_IsNewStage = true;
            return rows[furthest + 1];
        }
        return rows[furthest];
    }

    /// <summary>Updates the buttons after a change of the player's goods, which may also have unlocked another level.</summary>
    void Refresh()
    {
        if (!IsOpen || m_SelectStageData is null)
            return;
        m_LODMax = GetLastLod(m_CampaignIndex, m_Side, out m_LODOpen);
        SetLodBtn();
        SetBottomButtons();
    }

    void ShowEra(int era)
    {
        var mark = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(era, m_Side);
        if (uiEra.Sprite == mark)
            return;
        uiEra.Sprite = mark;
        SoundManager.Instance.UIPlaySound(EraSound);
    }

    /// <summary>Moves the pressed stage into the middle, where it is chosen.</summary>
    void OnClickStage(UIStageListItem cell)
    {
        if (cell.m_Data != m_SelectStageData)
            MoveTo(cell.Index, StepSeconds);
    }

    /// <summary>Moves a stage into the middle. The battle's buttons work again when it has arrived.</summary>
    void MoveTo(int row, float seconds)
    {
        SetActiveBattleBtn(false);
        m_StageGrid.SetPosition(row, seconds, isMiddle: true);
    }

    void CheckUpDownBtn()
    {
        int at = m_SelectStageData!.m_StageCount;
        m_UpBtn.SetActive(at < m_ListStageData.Count - 1);
        m_DownBtn.SetActive(at > 0);
    }

    void Select(UIStageListData row)
    {
        if (row == m_SelectStageData)
        {
            SetActiveBattleBtn(true);
            return;
        }
        m_SelectStageData?.m_IsSelect = false;
        m_SelectStageData = row;
        row.m_IsSelect = true;
        m_StageGrid.VisibleCellAllUpdate();
        LobbyManager.ins.space.ShowSpace(CURRENT_POPUP, row.m_StageData.BGImage);
        SetStage();
    }
}
