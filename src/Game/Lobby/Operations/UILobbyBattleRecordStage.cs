using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The screen of a battle of the records, with its difficulties, missions and rewards, and a strip of the other battles of its
/// kind.
/// </summary>
public sealed partial class UILobbyBattleRecordStage : UILobbyPopupBase
{
    /// <summary>Hidden until the server has sent the player's results.</summary>
    public Node m_HideParent;
    public Text txtTitle;
    public Text txtTitle2;

    /// <summary>The strip of all battles of this kind.</summary>
    public UIReuseGrid stageGroupList;

    public override void Init()
    {
        base.Init();
        stageGroupList.Made = it => ((UIBattleRecrodStageGroupListBtn)it).m_ClickBtn = SetGroup;
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, SetBottomBtn);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, SetBottomBtn);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, SetBottomBtn);
    }

    /// <summary>Opens the battles of a kind.</summary>
    /// <param name="wanted">The battle to begin with; null for the player's last one, or else the last unlocked one.</param>
    public void Show(BATTLE_RECORD_TAB_DATA tab, BATTLE_RECORD_STAGE_DATA? wanted = null)
    {
        tabData = tab;
        LobbyManager.ins.uiSideChange.SetSide(tab.sideType);
        base.Show();
        ClickLevelListParent();
        groupData = null;
        stageData = null;
        entry = null;
        SetBottomBtn();
        if (new UIBattleRecordListData(tab).IsKnown)
        {
            Fill(wanted);
            return;
        }
        m_HideParent.SetActive(false);
        var request = NetworkManager.ins.SendBattleRecrodTabData(
            tab.TabId,
            () =>
            {
                if (IsOpen && tabData == tab && groupData is null)
                    Fill(wanted);
            }
        );
        request?.OnLost = LeaveEmpty;
    }

    public override void Show() => Show(tabData ?? PLAY_DATA.ins.dataBattleRecordTab.m_Dic.Values.First());

    public override void Restore(BeforWindow from)
    {
        // The stage only tells the tab. The battle is the one that was flown last, even if another one had been chosen.
        if (from.args is [int id, ..] && Find(id) is var (_, tab))
            Show(tab);
        else
            Show();
    }

    /// <summary>Opens the main menu instead if a new day has begun since the flight did.</summary>
    public override bool ReturnFromBattle() => !PLAY_DATA.ins.IsFlownOvernight && base.ReturnFromBattle();

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    public override void Hide()
    {
        StopRoutines();
        ClickLevelListParent();
        NetworkManager.ins.newBattleRecordStageMission.Clear();
        HideBack();
        base.Hide();
    }

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyBattleRecordMenu>()?.Show(tabData?.sideType ?? SideType.LightSide);

    // The seconds in which the strip scrolls to the chosen battle.
    const float StripSeconds = 0.2f;

    BATTLE_RECORD_TAB_DATA? tabData;

    // The battles in the strip.
    List<UIBattleRecordGroupData> groups = [];

    // The chosen battle and its difficulty; null until the server has sent the player's results.
    UIBattleRecordGroupData? groupData;
    BattlRecordStage? stageData;

    // The way back to this screen.
    BeforWindow Here => new(CURRENT_POPUP, stageData?.m_tData.Id ?? 0);

    /// <summary>A battle of the records and its tab by the battle's id; null if the tables don't have it.</summary>
    internal static (BATTLE_RECORD_STAGE_DATA Stage, BATTLE_RECORD_TAB_DATA Tab)? Find(int id)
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
        groups = UIBattleRecordGroupData.Of(tab).FindAll(static it => it.m_StageData.Count > 0);
        if (groups.Count == 0)
        {
            // The tables have no battles of this kind any more.
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_RaderMoveNot));
            return;
        }
        var ends = PLAY_DATA.ins.CUR_BATTLE_RECORD_STAGE_ID;
        if (wanted is not null)
            ends[(tab.sideType, tab.type)] = new(wanted.StageGroupID, wanted.LevelType);
        int last = ends.GetValueOrDefault((tab.sideType, tab.type)).m_GroupID;
        m_HideParent.SetActive(true);
        stageGroupList.ChangeItem(groups);
        SetGroup(
            groups.Find(it => it.m_TableData.GroupId == last) ?? groups.FindLast(static it => !it.m_IsLock) ?? groups[0]
        );
    }

    void SetGroup(UIBattleRecordGroupData group)
    {
        if (group == groupData)
            return;
        groupData?.IsSelect = false;
        groupData = group;
        group.IsSelect = true;
        stageGroupList.SetPosition(groups.IndexOf(group), StripSeconds, isMiddle: true);
        txtTitle.Value = group.Name;
        string kind = tabData!.Name;
        txtTitle2.Value =
            $"{kind} · {Utility.GetString(group.m_TableData.StringId, PLAY_DATA.ins.strBattleRecordGroup)}";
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
