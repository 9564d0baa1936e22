using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The stages of the running event. They are entered with its tickets.</summary>
public sealed class EventMode : PlayMode<EVENT_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.EVENT_STAGE;
    public override bool CanRepeat => true;
    public override string LoadList => "eventstageload";
    public override STRING_DATA_LIST Texts => Data.strEventStage;
    protected override OrderedDictionary<int, EVENT_STAGE_DATA> Table => Data.dataEventStage.dic;

    /// <summary>Where eras are told apart, it shares the league's.</summary>
    public override string SquadKey(SideType side, int era) =>
        HasEras ? Of(PLAYMODE.CHALLENGE).SquadKey(side, era) : base.SquadKey(side, era);

    protected override P_StageBase? Done(EVENT_STAGE_DATA stage) =>
        Data.GetEventStageGroupData()?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? HomeOf(EVENT_STAGE_DATA stage) =>
        Data.dataEventStageGroup.dic.GetValueOrDefault(stage.EventStageGroupID) is { SideType: not 0 } group
            ? (group.SideType, group.EraType)
            : null;

    protected override StageEntryFacts EntryTo(EVENT_STAGE_DATA stage)
    {
        string id = $"{stage.Id}";
        var today = Hub.userData.DailyData;
        var tickets = Data.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.EventTicket);
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockEventStage(stage.Id),
            IsKnown = today.GetEventStagePlayCount(id) > 0,
            EnterCount = stage.EnterCount,
            Played = today.GetEventStagePlayCount(id),
            Charge = StageEntryFacts.ChargeOf(stage.ChargeID),
            Charged = today.GetEventStageChargeCount(id),
            Coin = RewardType.EventTicket,
            Price = stage.NeedEventTicket,
            FullPrice = stage.NeedEventTicket,
            HasFuel = Hub.CurrentEventTicket >= stage.NeedEventTicket,
            CanBuyFuel = today.EventTicketCharge < tickets?.ChargeLimitCount,
        };
    }
}
