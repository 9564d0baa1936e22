using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The screen with the levels of a daily battle. Higher levels bring more. Those for ships of the later era follow above.
/// </summary>
public sealed class UILobbyDailyBattleList : UILobbyPopupBase
{
    public UILobbyBGLoad ground;
    public Text txtTitle2;
    public Image imgSide;
    public Text txtEnterCount;
    public UIReuseGrid grid;
    public ButtonObject btnQuickBattle;
    public QuickBattle quick;
    public ButtonObject btnBattleStart;
    public PriceTag price;
    public UIDailyBattleSkipItemUse uiDailyBattleSkipItemUse;
    public UIDailyBattleSkipRewardPopup uiDailyBattleSkipRewardPopup;

    public override void Init()
    {
        base.Init();
        grid.Made = it =>
        {
            var cell = (UIDailyBattleListItem)it;
            cell.fncClick = SetClickData;
            cell.fncClickDetail = ClickRewardDetail;
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, Refresh);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.DailyBattleMove_List] = new()
        {
            Open = to => Show(PLAY_DATA.ins.dataDailyBattleGroup.dic.GetValueOrDefault(to.Number)),
        };
    }

    public override void Show() => Show(groupData);

    /// <summary>Opens the levels of a daily battle.</summary>
    /// <param name="group">The battle; null for the first one.</param>
    /// <param name="selectStageId">The id of the stage that is chosen; 0 or -1 for none.</param>
    public void Show(DAILY_BATTLE_GROUP_DATA? group, int selectStageId = -1)
    {
        var data = PLAY_DATA.ins;
        // The tables may not have the battle any more.
        group ??= data.dataDailyBattleGroup.dic.Values.First();
        groupData = group;
        LobbyManager.ins.uiSideChange.SetSide(group.Side);
        base.Show();
        ground.Load($"img_bg_{group.Img}.png");
        txtTitle2.Value = group.Name;
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, group.Side);
        var levels = data
            .dataDailyBattleStage.dicGroup.GetValueOrDefault(group.GroupId, [])
            .OrderBy(static it => it.Era)
            .ThenBy(static it => it.Level)
            .Select(static it => new UIDailyBattleListItemData(it))
            .ToList();
        grid.ChangeItem(levels);
        clickData = null;
        if (levels.Find(it => it.data.Id == selectStageId && !it.IsLevelLock) is { } chosen)
            SetClickData(chosen);
        else
            Refresh();
        grid.PlayIntro();
    }

    public override void Restore(BeforWindow from)
    {
        int stage = from.args is [int id, ..] ? id : 0;
        // If no level was chosen, there is only the id of the battle.
        var battle = from.args is [_, int group]
            ? PLAY_DATA.ins.dataDailyBattleGroup.dic.GetValueOrDefault(group)
            : null;
        Show(GroupOf(stage) ?? battle ?? groupData, stage);
    }

    /// <summary>Opens the main menu instead if a new day has begun since the flight did.</summary>
    public override bool ReturnFromBattle() => !PLAY_DATA.ins.IsFlownOvernight && base.ReturnFromBattle();

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    public void ClickStartBattle()
    {
        if (CheckEntry("") && UILobbyMaxValue.CheckMaxPlay(ClickStart))
            ClickStart();
    }

    /// <summary>Starts a quick flight. The level must have been cleared before.</summary>
    public void ClickQuickBattle()
    {
        if (
            CheckEntry(clickData?.IsClearStage == true ? "" : "SM_DailyBattle_CT_StageClear")
            && UILobbyMaxValue.CheckMaxPlay(QuickBattle)
        )
            QuickBattle();
    }

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbyDailyBattle>()?.Show(groupData?.Side ?? SideType.LightSide);

    DAILY_BATTLE_GROUP_DATA? groupData;
    UIDailyBattleListItemData? clickData;

    BeforWindow Here => new(CURRENT_POPUP, clickData?.data.Id ?? 0, groupData?.GroupId ?? 0);

    static DAILY_BATTLE_GROUP_DATA? GroupOf(int stage) =>
        PLAY_DATA.ins.dataDailyBattleStage.dic.TryGetValue(stage, out var row)
            ? PLAY_DATA.ins.dataDailyBattleGroup.dic.GetValueOrDefault(row.StageGroupID)
            : null;

    /// <summary>Whether the player can fly the chosen level now. Otherwise offers what is missing, or tells why not.</summary>
    /// <param name="whyNot">The key of a further reason why the player can't fly; empty for none.</param>
    bool CheckEntry(string whyNot) =>
        clickData is { } level
        && LobbyManager.ins.uiCharge.CheckEntry(
            level.Entry,
            Here,
            () => NetworkManager.ins.SendChargeDailyBattle(groupData!.GroupId, Refresh),
            whyNot
        );

    void ClickStart() =>
        LobbyManager.ins.uiTop.GoOn(() =>
            LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new DailyBattleSortie(clickData!.data))
        );

    void QuickBattle()
    {
        uiDailyBattleSkipItemUse.Show(
            clickData!,
            groupData!,
            (reply, next) =>
            {
                Refresh();
                uiDailyBattleSkipRewardPopup.Show(reply, next);
            }
        );
        uiDailyBattleSkipItemUse.RenewOnNewDay(ClickQuickBattle);
    }

    void SetClickData(UIDailyBattleListItemData level)
    {
        clickData?.IsSelect = false;
        clickData = level;
        level.IsSelect = true;
        Refresh();
    }

    void ClickRewardDetail(UIDailyBattleListItemData level)
    {
        var rewards = level.Rewards.Select(static it => new REWARD_DATA
        {
            RewardType = it.Type,
            RecordId = Utility.ToId(it.RecordID),
            Stack = it.Stack,
        });
        LobbyManager.ins.uiLobbyLuckyBoxItemList.Show(
            groupData!.Side,
            (int)groupData.Type,
            [.. rewards],
            "SM_DailyBattle_Reward",
            isPercent: false,
            level.Name
        );
    }

    void Refresh()
    {
        if (!IsOpen || groupData is not { } group)
            return;
        grid.VisibleCellAllUpdate();
        btnBattleStart.btn.IsInteractable = btnQuickBattle.btn.IsInteractable = clickData is not null;
        UILobbyDailyBattle.ShowEntries(txtEnterCount, group);
        var entry = clickData?.Entry;
        quick.SetLook(clickData?.IsClearStage == true, isClosed: entry?.IsClosed == true, btnBattleStart);
        if (entry is null)
            price.Clear();
        else
            price.SetData(entry.Coin, entry.Price, entry.FullPrice);
    }
}
