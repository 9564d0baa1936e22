namespace Vimra.Game;

/// <summary>
/// Events with rewards for spending, one for the player's own and one for that of all players together. The rewards can still be
/// taken for a while after the end. All counts are those that the server has sent last.
/// </summary>
public sealed class ConsumptionEvent : EventDateTimeBase<P_ResourceEvent>
{
    /// <summary>The progress of a running event.</summary>
    public sealed class ResEventInfo(P_ResourceEvent pResource)
    {
        public P_ResourceEvent pResource { get; private set; } = pResource;

        /// <summary>The player's spending today.</summary>
        public long CntPerDay { get; private set; }

        /// <summary>The player's spending since the event began.</summary>
        public long CntPeriod { get; private set; }

        /// <summary>The part of the player's own spending for which no reward has been taken yet.</summary>
        public long CurCntPersonal { get; private set; }

        /// <summary>The part of the spending of all players for which the player has taken no reward yet.</summary>
        public long CurCntTotal { get; private set; }

        /// <summary>The number of rewards for the player's own spending that can be taken.</summary>
        public int RewardCntPersonal => RewardsFor(CurCntPersonal, pResource.Personal.PerCnt);

        /// <summary>The number of rewards for the spending of all players that can be taken.</summary>
        public int RewardCntTotal => RewardsFor(CurCntTotal, pResource.Total.PerCnt);

        public bool HasReward => RewardCntPersonal > 0 || RewardCntTotal > 0;

        /// <summary>The players who have spent most.</summary>
        public List<P_ResEventUser> Chart = [];

        /// <summary>
        /// Takes a new announcement of the event and keeps the counts. False if the id now belongs to another event.
        /// </summary>
        internal bool TryUpdate(P_ResourceEvent update)
        {
            if (update.BeginDate != pResource.BeginDate)
                return false;
            pResource = update;
            return true;
        }

        internal void SetCounts(P_ResEventData packet)
        {
            CntPerDay = packet.CntPerDay;
            CntPeriod = packet.CntPeriod;
            CurCntPersonal = packet.CntPeriod - packet.PreReward;
            CurCntTotal = packet.CntTotal - packet.PreRewardTotal;
        }

        static int RewardsFor(long spent, int perReward) =>
            spent > 0 && perReward > 0 ? (int)Math.Min(spent / perReward, int.MaxValue) : 0;
    }

    /// <summary>Stores the progress of a running event. Answers that come after its end are ignored.</summary>
    /// <param name="packet">The new counts; null to keep the last ones.</param>
    /// <param name="chart">The players who have spent most; null to keep the last ones.</param>
    public void SetData(int id, P_ResEventData? packet, List<P_ResEventUser>? chart = null)
    {
        if (!infos.TryGetValue(id, out var info))
            return;
        if (packet is not null)
            info.SetCounts(packet);
        info.Chart = chart ?? info.Chart;
        NetworkManager.Screens.Publish(ScreenEvent.ResourceEvents);
    }

    /// <summary>The running event by the id that requests use; null if it doesn't run.</summary>
    public ResEventInfo? GetInfo(int id) => infos.GetValueOrDefault(id);

    /// <summary>The running event by its row in the table of events; null if it doesn't run.</summary>
    public ResEventInfo? GetEventData(int tEventId)
    {
        foreach (var it in Running)
            if (it.EventID == tEventId)
                return infos[it.ID];
        return null;
    }

    protected override IEnumerable<P_ResourceEvent> Arrange(IEnumerable<P_ResourceEvent> running) =>
        running.DistinctBy(static it => it.ID);

    protected override DateTime EndOf(P_ResourceEvent it) =>
        it.GetRewardEnd > it.EndDate ? it.GetRewardEnd : it.EndDate;

    protected override void OnChanged() =>
        infos = Running.ToDictionary(
            static it => it.ID,
            it => infos.TryGetValue(it.ID, out var known) && known.TryUpdate(it) ? known : new ResEventInfo(it)
        );

    Dictionary<int, ResEventInfo> infos = [];
}

public partial class PLAY_DATA
{
    public readonly ConsumptionEvent consumptionEvent = new();
}
