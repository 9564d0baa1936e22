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

        /// <summary>The player's spending today, and since the event began.</summary>
        public long CntPerDay { get; private set; }
        public long CntPeriod { get; private set; }

        // Spending that has not been turned into rewards yet: the player's, and that of all players.
        public long CurCntPersonal { get; private set; }
        public long CurCntTotal { get; private set; }

        // The numbers of rewards that can be taken.
        public int RewardCntPersonal => Steps(CurCntPersonal, pResource.Personal.PerCnt);
        public int RewardCntTotal => Steps(CurCntTotal, pResource.Total.PerCnt);

        public bool HasReward => RewardCntPersonal > 0 || RewardCntTotal > 0;

        /// <summary>The players who have spent most.</summary>
        public List<P_ResEventUser> Chart = [];

        /// <summary>
        /// Takes a new announcement of the event and keeps the counts. False if the id now belongs to another event.
        /// </summary>
        internal bool Take(P_ResourceEvent update)
        {
            if (update.BeginDate != pResource.BeginDate)
                return false;
            pResource = update;
            return true;
        }

        internal void Take(P_ResEventData packet)
        {
            CntPerDay = packet.CntPerDay;
            CntPeriod = packet.CntPeriod;
            CurCntPersonal = packet.CntPeriod - packet.PreReward;
            CurCntTotal = packet.CntTotal - packet.PreRewardTotal;
        }

        static int Steps(long count, int perStep) =>
            count > 0 && perStep > 0 ? (int)Math.Min(count / perStep, int.MaxValue) : 0;
    }

    /// <summary>Stores the progress of a running event. Answers that come after its end are ignored.</summary>
    public void SetData(int id, P_ResEventData? packet, List<P_ResEventUser>? chart = null)
    {
        if (!infos.TryGetValue(id, out var info))
            return;
        if (packet is not null)
            info.Take(packet);
        info.Chart = chart ?? info.Chart;
        NetworkManager.Screens.Publish(ScreenEvent.ResourceEvents);
    }

    public ResEventInfo? GetInfo(int id) => infos.GetValueOrDefault(id);

    /// <summary>The running event by its row in the table of events; null if it doesn't run.</summary>
    public ResEventInfo? GetEventData(int tEventId)
    {
        foreach (var it in Running)
            if (it.EventID == tEventId)
                return infos[it.ID];
        return null;
    }

    protected override IEnumerable<P_ResourceEvent> Choose(IEnumerable<P_ResourceEvent> running) =>
        running.DistinctBy(static it => it.ID);

    protected override DateTime EndOf(P_ResourceEvent it) =>
        it.GetRewardEnd > it.EndDate ? it.GetRewardEnd : it.EndDate;

    protected override void OnChanged() =>
        infos = Running.ToDictionary(
            static it => it.ID,
            it => infos.TryGetValue(it.ID, out var known) && known.Take(it) ? known : new ResEventInfo(it)
        );

    Dictionary<int, ResEventInfo> infos = [];
}
