using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before a quick flight in a daily battle, and shows its rewards.</summary>
public sealed class UIDailyBattleSkipItemUse : UIPopupBase
{
    public Text txtStageLv;
    public Text txtEnterCount;
    public Text txtDesc;
    public Text txtPower;
    public UIRewardGoods uiRewardExp;

    // The rewards for members of a guild.
    public UIRewardGoods uiRewardGxp;
    public UIRewardGoods uiRewardGuildContirb;
    public Node objRewardEvent;
    public UIItemRow rewardItemGrid;
    public PriceTag price;

    /// <summary>Asks for a quick flight. A level that hasn't been cleared has none, and the player is told so.</summary>
    /// <param name="done">Called with the rewards, and with the action that tells of a new account level.</param>
    public void Show(
        UIDailyBattleListItemData level,
        DAILY_BATTLE_GROUP_DATA group,
        Action<S2C_DailyBattle, Action?> done
    )
    {
        var stage = level.data;
        var entry = level.Entry;
        var hub = NetworkManager.ins;
        var era = hub.DailyBattle.GetValueOrDefault($"{group.GroupId}")?.GetEraData(stage.Era);
        // The server has drawn the rewards of the next quick flight already.
        if (era?.PreReward.GetValueOrDefault($"{stage.Id}") is not { } preview)
        {
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_DailyBattle_CT_StageClear");
            return;
        }
        Show();
        txtStageLv.Value = Utility.Fill(Text.Strings("SM_Level"), stage.Level);
        txtEnterCount.Value = Utility.Fill(
            Text.Strings("SM_DailyBattleEnterCount"),
            entry.EntriesLeft,
            entry.EnterCount
        );
        txtDesc.Value = level.Name;
        txtPower.Value = $"{stage.RecommentAP:#,0}";
        uiRewardExp.ShowExperience(stage.RewardAccountExp);
        uiRewardExp.objEvent.OrNull()?.SetActive(level.HasBonus(HotTimeEventCodeType.AccountEXPUp));
        objRewardEvent.SetActive(level.HasBonus(HotTimeEventCodeType.RewardUp));
        SetGuild(uiRewardGxp, hub.IsGuildMember ? stage.GuildExp : 0);
        SetGuild(uiRewardGuildContirb, hub.IsGuildMember ? stage.ContributionExp : 0);
        rewardItemGrid.SetItems(preview);
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        fncClick = () =>
            hub.SendDailyBattleSkip(
                stage.Id,
                (reply, next) =>
                {
                    Hide();
                    done(reply, next);
                }
            );
    }

    /// <summary>Sends the request. Until the popup is opened again, it does so only once.</summary>
    public void ClickOK() => Once.Call(ref fncClick);

    // The bonus that made the flight cheaper, or pays more for it, may end.
    protected override void CreateList() => NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, Renew);

    Action? fncClick;

    static void SetGuild(UIRewardGoods goods, int amount)
    {
        goods.obj.SetActive(amount > 0);
        goods.txt.Value = $"{amount:#,0}";
    }
}
