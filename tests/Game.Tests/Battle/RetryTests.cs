using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Reasons why a stage can't be flown once more, and the price of it.</summary>
public sealed class RetryTests : BattleRig
{
    [Theory]
    [InlineData(true, true, 2, RewardType.PlayToken)]
    [InlineData(true, true, 3, RewardType.PlayToken, "SM_StageReplayNotEnter")]
    [InlineData(true, false, 0, RewardType.PlayToken, "SM_StageReplayNotFuel")]
    [InlineData(true, false, 0, RewardType.EventTicket, "SM_EventStage_TicketNot")]
    [InlineData(false, true, 0, RewardType.PlayToken, "SM_StageReplayNotInven")]
    [InlineData(
        false,
        false,
        4,
        RewardType.PlayToken,
        "SM_StageReplayNotInven",
        "SM_StageReplayNotFuel",
        "SM_StageReplayNotEnter"
    )]
    public void All_reasons_against_another_flight_are_given(
        bool hasRoom,
        bool hasFuel,
        int played,
        RewardType coin,
        params string[] reasons
    )
    {
        var account = new P_UserData { InventorySlot = hasRoom ? 1 : 0 };
        var entry = new StageEntryFacts
        {
            HasFuel = hasFuel,
            EnterCount = 3,
            Played = played,
            Coin = coin,
        };
        Assert.Equal(reasons, RetryCheck.Reasons(entry, account));
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, RewardType.PlayToken)]
    [InlineData(PLAYMODE.BATTLE_RECORD, RewardType.PlayToken)]
    [InlineData(PLAYMODE.DAILY_BATTLE, RewardType.PlayToken)]
    [InlineData(PLAYMODE.EVENT_STAGE, RewardType.EventTicket)]
    [InlineData(PLAYMODE.EPIC, null)]
    [InlineData(PLAYMODE.CHALLENGE, null)]
    [InlineData(PLAYMODE.LICENSE_STAGE, null)]
    [InlineData(PLAYMODE.PLANET_SUPPORT, null)]
    public void Another_flight_costs_what_the_first_one_did(PLAYMODE mode, RewardType? coin)
    {
        string name = SampleBattle.Names.First(it =>
            mode == PLAYMODE.CAMPAIGN ? !it.Contains(':') : it.StartsWith($"{mode}:")
        );
        SampleBattle.Choose(name);
        var entry = RetryCheck.Of(mode, ins.STAGE_ID);
        Assert.Equal(coin, entry?.Coin);
        int cost = ins.DATA_STAGE switch
        {
            EVENT_STAGE_DATA it => it.NeedEventTicket,
            STAGE_DATA it => it.NeedPlayToken,
            BATTLE_RECORD_STAGE_DATA it => it.NeedPlayToken,
            DAILY_BATTLE_STAGE_DATA it => it.NeedPlayToken,
            _ => 0,
        };
        Assert.Equal(cost, entry?.FullPrice ?? 0);
    }

    [Theory]
    [InlineData(999, false)]
    [InlineData(0, true)]
    public void The_button_for_another_flight_looks_closed_when_it_is_and_tells_why(int slots, bool isClosed)
    {
        Begin();
        NetworkManager.ins.userData.InventorySlot = slots;
        var result = Battle.mgrUI.uiresult;
        result.ShowInitObject();
        result.ShowNetwork(new S2C_StageEnd());
        Assert.All(result.btnRewardRetry, it => Assert.Equal(isClosed, it.Get<ButtonLook>()!.IsClosed));
        if (!isClosed)
            return;
        result.ClickRewardRetry();
        Assert.True(result.RetryTooltip.obj.IsActive);
    }

    /// <summary>The cases are the languages by their order.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_box_with_the_reason_fits_its_text(int language)
    {
        Preferences.Set(LANGUAGE, language * 0.01f);
        ins.ReloadStrings();
        SampleBattle.Choose(SampleBattle.Names.First(static it => it.StartsWith("DAILY_BATTLE:")));
        // On Saturdays all of them are open. No flight is left, but more can be bought.
        NetworkManager.ins.Clock = static () => new DateTime(2027, 3, 13, 12, 0, 0, DateTimeKind.Utc);
        var account = NetworkManager.ins.userData;
        account.InventorySlot = 999;
        foreach (int group in ins.dataDailyBattleGroup.dic.Keys)
            account.DailyData.DailyBattlePlayList[$"{group}"] = 9;
        Begin();
        var result = Battle.mgrUI.uiresult;
        result.ShowInitObject();
        result.ShowNetwork(new S2C_DailyBattleEnd());
        result.ClickRewardRetry();
        Step();
        var (box, text) = (result.RetryTooltip.rect, result.RetryTooltip.txt);
        Assert.Equal(Vimra.Engine.Text.Strings("SM_StageReplayNotEnter"), text.Value);
        Assert.InRange(box.Width - text.Filled.Width, 30, 50);
        Assert.InRange(box.Height - text.Filled.Height, 30, 50);
        // After a defeat it stands below what the ships have learnt.
        Assert.True(Canvas.AreaOf(box).Top < Canvas.AreaOf(result.txtLostExp.Rect).Y);
    }

    [Theory]
    [InlineData(true, true, "")]
    [InlineData(true, false, null)]
    [InlineData(false, false, "friend")]
    public void After_a_victory_another_companion_is_chosen_unless_its_coins_have_no_room(
        bool isWon,
        bool isFull,
        string? companion
    )
    {
        var server = Connect();
        Begin();
        var hub = NetworkManager.ins;
        hub.userData.InventorySlot = 999;
        hub.userData.Money = isFull ? (long)ins.dataSystem.GetValue("MaxMoney") : 0;
        ins.Flight = ins.Flight with { PartyUserID = "friend", PartyType = EPartyType.Friend };
        var result = Battle.mgrUI.uiresult;
        result.ShowInitObject();
        result.is_clear = isWon;
        result.ShowNetwork(new S2C_StageEnd());
        result.ClickRewardRetry();
        if (isFull)
            Battle.mgrUI.popup.ClickOK();
        Step();
        Assert.Equal(companion is null, result.uiFriendSelectPopup.IsOpen);
        var sent = server.Got.Find(static it => it.Protocol == nameof(C2S_StageStart));
        Assert.Equal(companion, sent is null ? null : Json.Read<C2S_StageStart>(sent.Body!).PartyUserID);
        if (sent is null)
            return;
        // The flight is paid for, so nobody can leave before it begins.
        for (int i = 0; i < 2; i++)
            BackKey.Press();
        Step(2);
        Assert.True(InputLock.IsHeld);
        server.Refuse(nameof(Result.SE_DBError));
        Step(2);
        Assert.False(InputLock.IsHeld);
    }
}
