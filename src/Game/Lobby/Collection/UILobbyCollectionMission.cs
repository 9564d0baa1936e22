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
            cell.Wanted = GoTo;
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
        var ready = Missions()
            .Where(static it => it.m_IsReward && !it.IsRandomBox)
            .Select(static it => it.m_tData)
            .ToList();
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

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyCollection>()?.BaseShow(side);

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

    /// <summary>The side of the collection from which the player came before a battle; null if there was none.</summary>
    SideType? side;

    void Refresh()
    {
        if (!IsOpen)
            return;
        var missions = Missions();
        m_Grid.ChangeItem(missions, keepsPlace: true);
        btnGetAll.Get<ButtonLook>()!.IsClosed = !missions.Exists(static it => it.m_IsReward && !it.IsRandomBox);
    }

    void ClickItem(CollectionMissionItemData it)
    {
        if (it.m_IsReward && UILobbyMaxValue.CheckMaxReward(it.m_tData.RewardType))
            NetworkManager.ins.SendCollectionMission($"{it.m_tData.Id}");
    }

    /// <summary>Opens the first ship that is still missing.</summary>
    void GoTo(CollectionMissionItemData it)
    {
        if (it.Missing is { } want && ShipOf(want.Group) is { } ship)
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyCollectionDetail>()!.Show(ship));
    }

    /// <summary>The player's ship of a group; if there is none, the ship at its first grade.</summary>
    static SHIP_DATA? ShipOf(int group) =>
        PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(group))
        ?? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(group);
}

/// <summary>A mission of the collection and its state.</summary>
/// <param name="m_IsComplete">Whether the reward has been taken.</param>
/// <param name="m_IsReward">Whether the reward can be taken.</param>
public sealed record CollectionMissionItemData(COL_MISSION_DATA m_tData, bool m_IsComplete, bool m_IsReward)
{
    /// <summary>The place in the list: rewards that can be taken come first, taken ones last.</summary>
    public int m_AlignDepth =>
        m_IsReward ? 1
        : m_IsComplete ? 3
        : 2;

    public bool IsRandomBox => PLAY_DATA.ins.dataItem.IsRandomBox(m_tData.RewardType, Utility.ToId(m_tData.RecordId));

    /// <summary>The ships and cards that the mission asks for.</summary>
    public Want[] Wants =>
        [
            .. m_tData
                .Code.Select((code, i) => new Want(code, m_tData.Value[i], m_tData.Count[i]))
                .Where(static it =>
                    it.Code is COL_MISSION_DATA.CODE.ShipGradeUp or COL_MISSION_DATA.CODE.BoostCardGrade
                ),
        ];

    /// <summary>The first ship that the player doesn't have yet at its grade; null if there is none.</summary>
    public Want? Missing => Array.Find(Wants, static it => !it.IsCard && !it.IsMet);

    /// <summary>A ship or card that must have reached a grade.</summary>
    public sealed record Want(COL_MISSION_DATA.CODE Code, int Group, int Grade)
    {
        public bool IsCard => Code == COL_MISSION_DATA.CODE.BoostCardGrade;

        public bool IsMet => PLAY_DATA.ins.alram.IsMet(Code, Group, Grade);
    }
}

/// <summary>A mission in the list, with what it asks for and its reward.</summary>
public sealed class CollectionMissionItem : UIReuseScrollViewCell<CollectionMissionItemData>
{
    /// <summary>A frame, shown if the reward can be taken.</summary>
    public Node objReady;
    public Text m_TxtTitle;
    public Text txtDesc;
    public CollectionWant[] m_RectObjects = [];
    public UILobbyItemIcon m_IconReward;
    public Node m_ObjComplete;
    public ButtonObject m_BtnReward;

    /// <summary>Leads to a ship that is still missing.</summary>
    public ButtonObject btnMove;

    public Action<CollectionMissionItemData>? m_OnClickReward;

    /// <summary>Called when the player wants to see the ship that is still missing.</summary>
    public Action<CollectionMissionItemData>? Wanted;

    public override void ResetData()
    {
        var mission = m_Data.m_tData;
        var texts = PLAY_DATA.ins.strCollectionMission;
        objReady.SetActive(m_Data.m_IsReward);
        m_TxtTitle.Value = Utility.GetString(mission.StringId, texts, isName: true);
        txtDesc.Value = Utility.GetString(mission.StringId, texts);
        m_TxtTitle.Color = Color.Named(m_Data.m_IsComplete ? "soft" : "paper");
        var wants = m_Data.Wants;
        for (int i = 0; i < m_RectObjects.Length; i++)
            m_RectObjects[i].SetData(wants.ElementAtOrDefault(i), isOver: m_Data.m_IsComplete);
        m_IconReward.SetData(mission.RewardType, mission.RecordId, mission.Stack);
        m_ObjComplete.SetActive(m_Data.m_IsComplete);
        m_BtnReward.SetActive(m_Data.m_IsReward);
        btnMove.SetActive(!m_Data.m_IsReward && !m_Data.m_IsComplete && m_Data.Missing is not null);
    }

    public void OnClickReward() => m_OnClickReward?.Invoke(m_Data);

    public void OnClickMove() => Wanted?.Invoke(m_Data);
}

/// <summary>
/// A ship or card that a mission asks for, with a tick if the player has it. Cards lose theirs with the reward.
/// </summary>
public sealed class CollectionWant : Component
{
    public UILobbyShipCardMini ship;
    public UILobbyBoostCardMini card;
    public Node check;

    /// <param name="isOver">Whether the reward has been taken. Everything then counts as met.</param>
    public void SetData(CollectionMissionItemData.Want? want, bool isOver)
    {
        Node.SetActive(want is not null);
        if (want is null)
            return;
        bool isMet = isOver || want.IsMet;
        ship.SetActive(!want.IsCard);
        card.SetActive(want.IsCard);
        if (want.IsCard)
            card.SetData(want.Group, want.Grade);
        else
        {
            ship.isViewLevel = false;
            ship.SetDataForGroup(want.Group, want.Grade);
            ship.SetGrayMaterial(!isMet);
        }
        Node.Get<Group>()!.Alpha = isMet ? 1 : 0.5f;
        check.SetActive(isMet && !(want.IsCard && isOver));
    }
}
