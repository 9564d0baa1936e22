using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A battle on record, seen before it is fought: the others of its kind, its difficulties, and what it asks and brings.</summary>
public sealed partial class UILobbyBattleRecordStage : UILobbyPopupBase
{
    /// <summary>Hidden until the server has told how the player has fared.</summary>
    public Node m_HideParent;
    public Text txtTitle;
    public Text txtTitle2;

    /// <summary>The strip of all battles of the kind, where there are several.</summary>
    public Node objGroupList;
    public UIReuseGrid stageGroupList;

    /// <summary>Keeps presses off while stars light up.</summary>
    public Node objBlank;

    public override void Init()
    {
        base.Init();
        stageGroupList.Made = it => ((UIBattleRecrodStageGroupListBtn)it).m_ClickBtn = SetGroup;
        NetworkManager.Screens.Join(ScreenCall.Goods, this, SetBottomBtn);
        NetworkManager.Screens.Join(ScreenCall.HotTime, this, SetBottomBtn);
        NetworkManager.Screens.Join(ScreenCall.Limits, this, SetBottomBtn);
    }

    /// <summary>Opens where the player was last, or at the last battle that is open.</summary>
    /// <param name="wanted">Opens at this one instead.</param>
    public void Show(BATTLE_RECORD_TAB_DATA tab, BATTLE_RECORD_STAGE_DATA? wanted = null)
    {
        tabData = tab;
        LobbyManager.ins.uiSideChange.SetSide(tab.sideType);
        base.Show();
        objBlank.SetActive(false);
        ClickLevelListParent();
        (groupData, stageData, entry) = (null, null, null);
        SetBottomBtn();
        if (new UIBattleRecordListData(tab).IsKnown)
        {
            Fill(wanted);
            return;
        }
        m_HideParent.SetActive(false);
        NetworkManager.ins.SendBattleRecrodTabData(
            tab.TabId,
            () =>
            {
                if (IsOpen && tabData == tab && groupData is null)
                    Fill(wanted);
            }
        );
    }

    public override void Show() => Show(tabData ?? PLAY_DATA.ins.dataBattleRecordTab.m_Dic.Values.First());

    public override void Restore(BeforWindow from)
    {
        if (from.args is [int id, ..] && Find(id) is var (stage, tab))
            Show(tab, stage);
        else
            Show();
    }

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    public override void Hide()
    {
        StopRoutines();
        ClickLevelListParent();
        objBlank.SetActive(false);
        NetworkManager.ins.newBattleRecordStageMission.Clear();
        HideBack();
        base.Hide();
    }

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show(tabData?.sideType ?? SideType.LightSide);

    BATTLE_RECORD_TAB_DATA? tabData;
    UIBattleRecordGroupData? groupData;
    BattlRecordStage? stageData;

    BeforWindow Here => new(CURRENT_POPUP, stageData?.m_tData.Id ?? 0);

    internal static (BATTLE_RECORD_STAGE_DATA, BATTLE_RECORD_TAB_DATA)? Find(int id)
    {
        var data = PLAY_DATA.ins;
        return
            data.dataBattleRecrodStage.dic.TryGetValue(id, out var stage)
            && data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
            && data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab)
            ? (stage, tab)
            : null;
    }

    void Fill(BATTLE_RECORD_STAGE_DATA? wanted)
    {
        var tab = tabData!;
        var groups = UIBattleRecordGroupData.Of(tab).FindAll(static it => it.m_StageData.Count > 0);
        if (groups.Count == 0)
        {
            // Nothing of its kind is left in the tables.
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_RaderMoveNot));
            return;
        }
        var ends = PLAY_DATA.ins.CUR_BATTLE_RECORD_STAGE_ID;
        if (wanted is not null)
            ends[(tab.sideType, tab.type)] = new(wanted.StageGroupID, wanted.LevelType);
        int last = ends.GetValueOrDefault((tab.sideType, tab.type)).m_GroupID;
        m_HideParent.SetActive(true);
        objGroupList.SetActive(groups.Count > 1);
        stageGroupList.ChangeItem(groups);
        SetGroup(
            groups.Find(it => it.m_TableData.GroupId == last)
                ?? groups.FindAll(static it => !it.m_IsLock).MaxBy(static it => it.m_Index)
                ?? groups[0]
        );
    }

    void SetGroup(UIBattleRecordGroupData group)
    {
        if (group == groupData)
            return;
        groupData?.IsSelect = false;
        groupData = group;
        group.IsSelect = true;
        stageGroupList.SetPosition(group.m_Index, 0.2f, isMiddle: true);
        txtTitle.Value = group.Name;
        txtTitle2.Value = Utility.GetString(group.m_TableData.StringId, PLAY_DATA.ins.strBattleRecordGroup);
        ShowElite();
        var (groupId, level) = PLAY_DATA.ins.CUR_BATTLE_RECORD_STAGE_ID.GetValueOrDefault(
            (tabData!.sideType, tabData.type)
        );
        SetStage(
            (groupId == group.m_TableData.GroupId ? group.GetStage(level) : null)
                ?? group.GetLastStage()
                ?? group.m_StageData[0]
        );
        SetBack();
    }
}
