using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A mode whose stages are rows of a table, and whose flights the server opens and rewards. A new mode implements the abstract
/// members.
/// </summary>
/// <typeparam name="TStart">The request to open a stage; <typeparamref name="TOpened"/> is the answer.</typeparam>
/// <typeparam name="TEnd">The report of a battle; <typeparamref name="TPaid"/> is the answer.</typeparam>
public abstract class ServedMode<TStage, TStart, TOpened, TEnd, TPaid> : PlayMode
    where TStage : COMMON_STAGE_DATA
    where TStart : notnull
    where TEnd : P_StageEnd, new()
{
    public sealed override IEnumerable<COMMON_STAGE_DATA> Stages => Table.Values;

    public sealed override COMMON_STAGE_DATA? Stage(int id) => Table.GetValueOrDefault(id);

    public sealed override P_StageBase? ProgressOf(COMMON_STAGE_DATA stage) =>
        stage is TStage row ? FindProgress(row) : null;

    public sealed override StageEntryFacts? EntryTo(int stage) =>
        Table.TryGetValue(stage, out var row) ? FindEntry(row) : null;

    public sealed override (SideType Side, int Era) HomeOf(COMMON_STAGE_DATA stage) =>
        (stage is TStage row ? FindHome(row) : null) ?? base.HomeOf(stage);

    public sealed override RequestInfo? SendStageStart(Flight flight)
    {
        // When the next flight begins, the server forgets the last one.
        Hub.SendKeptReport();
        var request = CreateStartRequest(flight);
        return IsStepOfGuides ? Hub.SendStep<TOpened>(request, Begin) : Hub.Send<TOpened>(request, Begin);

        // A new day may have begun since the player set out.
        void Begin(TOpened reply) => RecieveStageStart(reply, flight with { Since = Hub.GetCurrentTime() });
    }

    public sealed override void SendStageEnd(bool Clear, Action? lost = null) =>
        Hub.SendReport(this, CreateReport(Clear), lost);

    public sealed override void KeepVictory() => NetworkManager.KeepReport(CreateReport(isClear: true));

    internal override IEnumerable<Type> Reports => [typeof(TEnd)];

    internal override RequestInfo? Deliver(P_StageEnd report) => Hub.Deliver<TPaid>(report, RecieveStageEnd);

    protected abstract OrderedDictionary<int, TStage> Table { get; }

    /// <summary>
    /// Whether a guide can lead into a flight of this mode. The start request is then sent as a step of that guide.
    /// </summary>
    protected virtual bool IsStepOfGuides => false;

    /// <summary>See <see cref="PlayMode.ProgressOf"/>. Modes that store no progress keep this.</summary>
    protected virtual P_StageBase? FindProgress(TStage stage) => null;

    /// <summary>See <see cref="PlayMode.EntryTo"/>. Null if entries are free.</summary>
    protected abstract StageEntryFacts? FindEntry(TStage stage);

    /// <summary>See <see cref="PlayMode.HomeOf"/>. Null if the tables don't say where the stage belongs.</summary>
    protected abstract (SideType Side, int Era)? FindHome(TStage stage);

    protected abstract TStart CreateStartRequest(Flight flight);

    /// <summary>Starts the stage that the server has opened, with <see cref="PlayMode.Enter"/>.</summary>
    protected abstract void RecieveStageStart(TOpened reply, Flight flight);

    /// <summary>Adds the data of this mode to a report.</summary>
    protected abstract void FillReport(TEnd report, bool isClear);

    /// <summary>
    /// Stores the new state of the stage. <see cref="NetworkManager.Finish"/> credits the rewards and fills the result screen.
    /// </summary>
    protected abstract void RecieveStageEnd(TPaid reply);

    /// <summary>The stage that the server has opened; null for an unknown one, which can't be flown.</summary>
    /// <param name="recordID">The number that the answer names: see <see cref="PlayMode.StageOf"/>.</param>
    protected TStage? FindOpenedStage(string recordID)
    {
        if (StageOf(Utility.ToId(recordID)) is TStage stage)
            return stage;
        Log.Warning($"The server has opened an unknown stage \"{recordID}\" of {Id}.");
        return null;
    }

    protected sealed override RequestInfo? SendRetry(Flight flight) =>
        CanRepeat ? Hub.Send<TOpened>(CreateStartRequest(flight), reply => RecieveStageStart(reply, flight)) : null;

    TEnd CreateReport(bool isClear)
    {
        var report = new TEnd();
        NetworkManager.SetStageEnd(report);
        FillReport(report, isClear);
        return report;
    }
}
