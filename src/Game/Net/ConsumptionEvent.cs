namespace Vimra.Game;

/// <summary>
/// Events that reward what is spent, by the player and by all together. Their rewards can still be taken for a while after the end.
/// The server counts; here is what it has last told.
/// </summary>
public sealed class ConsumptionEvent : EventDateTimeBase<P_ResourceEvent>
{
    /// <summary>How far a running event is.</summary>
    public sealed class ResEventInfo(P_ResourceEvent pResource)
    {
        public P_ResourceEvent pResource { get; private set; } = pResource;

        /// <summary>What the player has spent today, and since the event began.</summary>
        public long CntPerDay { get; private set; }
        public long CntPeriod { get; private set; }

        // What has not been turned into rewards yet, of the player and of all.
        public long CurCntPersonal { get; private set; }
        public long CurCntTotal { get; private set; }

        // Rewards that can be taken.
        public int RewardCntPersonal => Steps(CurCntPersonal, pResource.Personal.PerCnt);
        public int RewardCntTotal => Steps(CurCntTotal, pResource.Total.PerCnt);

        public bool HasReward => RewardCntPersonal > 0 || RewardCntTotal > 0;

        /// <summary>Who has spent most.</summary>
        public List<P_ResEventUser> Chart = [];

        /// <summary>The same event, told anew: what has been counted stays. False for another one with its id.</summary>
        internal bool Take(P_ResourceEvent told)
        {
            if (told.BeginDate != pResource.BeginDate)
                return false;
            pResource = told;
            return true;
        }

        internal void Take(P_ResEventData packet)
        {
            (CntPerDay, CntPeriod) = (packet.CntPerDay, packet.CntPeriod);
            CurCntPersonal = packet.CntPeriod - packet.PreReward;
            CurCntTotal = packet.CntTotal - packet.PreRewardTotal;
        }

        static int Steps(long count, int perStep) =>
            count > 0 && perStep > 0 ? (int)Math.Min(count / perStep, int.MaxValue) : 0;
    }

    /// <summary>Takes how far a running event is; a late word about one that is over changes nothing.</summary>
    public void SetData(int id, P_ResEventData? packet, List<P_ResEventUser>? chart = null)
    {
        if (!infos.TryGetValue(id, out var info))
            return;
        if (packet is not null)
            info.Take(packet);
        info.Chart = chart ?? info.Chart;
        NetworkManager.Screens.Tell(ScreenCall.ResourceEvents);
    }

    public ResEventInfo? GetInfo(int id) => infos.GetValueOrDefault(id);

    /// <summary>The running event of a row of the table of events.</summary>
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
