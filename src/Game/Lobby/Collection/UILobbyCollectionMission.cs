using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The missions of the collection, which ask for certain ships and boost cards.</summary>
public sealed class UILobbyCollectionMission : UILobbyPopupBase
{
    public UIReuseGrid m_Grid;
    public ButtonObject btnGetAll;

    public override void Init()
    {
        base.Init();
        m_Grid.Made = it =>
        {
            var cell = (CollectionMissionItem)it;
            cell.m_OnClickReward = ClickItem;
            cell.m_OnClickMove = GoTo;
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Alarms, this, Refresh);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.CollectionMissionMove] = new() { Open = _ => Show() };
    }

    public override void Show()
    {
        base.Show();
        m_Grid.ChangeItem([]);
        Refresh();
        m_Grid.PlayIntro();
    }

    /// <summary>Takes all rewards at once, except for random boxes, which the player takes one by one.</summary>
    public void ClickGetAll()
    {
        var ready = Missions().Where(static it => it.CanTakeWithOthers).Select(static it => it.m_tData).ToList();
        if (ready.Count == 0)
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_CollectNone"));
        else if (ready.TrueForAll(static it => UILobbyMaxValue.CheckMaxReward(it.RewardType)))
            NetworkManager.ins.SendCollectionMissionAll([.. ready.Select(static it => $"{it.Id}")]);
    }

    public override void Restore(BeforWindow from)
    {
        side = from.args is [SideType it, ..] ? it : null;
        Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            new BeforWindow(CURRENT_POPUP, LobbyManager.ins.Find<UILobbyCollection>()!.Side_Type)
        );

    /// <summary>
    /// The missions that are done, and the next one of each chain. A chain stops at the first mission for which the player's
    /// level is too low. Rewards that can be taken come first, taken ones last.
    /// </summary>
    public static List<CollectionMissionItemData> Missions()
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        var found = new List<CollectionMissionItemData>();
        foreach (var (chain, ids) in data.dataCollectionMission.dicGroup)
        {
            int[] taken = account.CollectionMissionList.GetValueOrDefault($"{chain}") ?? [];
            foreach (var mission in ids.Select(it => data.dataCollectionMission.dic[it]))
            {
                if (mission.AccountLevel > account.Level)
                    break;
                bool isTaken = taken.Contains(mission.GroupDepth);
                bool isReady = !isTaken && data.alram.CheckColMission(mission);
                found.Add(new(mission, isTaken, isReady));
                if (!isTaken && !isReady)
                    break;
            }
        }
        return [.. found.OrderBy(static it => it.m_AlignDepth).ThenBy(static it => it.m_tData.Id)];
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollection>()?.BaseShow(side);

    /// <summary>The side of the collection from which the player came before a battle; null if there was none.</summary>
    SideType? side;

    void Refresh()
    {
        if (!IsOpen)
            return;
        var missions = Missions();
        m_Grid.ChangeItem(missions, keepsPlace: true);
        btnGetAll.Get<ButtonLook>()!.IsClosed = !missions.Exists(static it => it.CanTakeWithOthers);
    }

    void ClickItem(CollectionMissionItemData it)
    {
        if (it.m_IsReward && UILobbyMaxValue.CheckMaxReward(it.m_tData.RewardType))
            NetworkManager.ins.SendCollectionMission($"{it.m_tData.Id}");
    }

    /// <summary>Opens the first ship that is still missing.</summary>
    void GoTo(CollectionMissionItemData it)
    {
        if (it.Missing is { } requirement && ShipOf(requirement.Group) is { } ship)
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyCollectionDetail>()!.Show(ship));
    }

    /// <summary>The player's ship of a group; if there is none, the ship at its first grade.</summary>
    static SHIP_DATA? ShipOf(int group) =>
        PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(group))
        ?? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(group);
}
