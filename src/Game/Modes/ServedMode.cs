namespace Vimra.Game;

/// <summary>
/// A kind of flight whose stages stand in a table, and which the server opens and pays. What a new one must answer is abstract.
/// </summary>
/// <typeparam name="TStart">Asks the server to open a stage; <typeparamref name="TOpened"/> is its answer.</typeparam>
/// <typeparam name="TEnd">Tells it how the battle went; <typeparamref name="TPaid"/> is its answer.</typeparam>
public abstract class ServedMode<TStage, TStart, TOpened, TEnd, TPaid> : PlayMode
    where TStage : COMMON_STAGE_DATA
    where TStart : notnull
    where TEnd : P_StageEnd, new()
{
    public sealed override IEnumerable<COMMON_STAGE_DATA> Stages => Table.Values;

    public sealed override COMMON_STAGE_DATA? Stage(int id) => Table.GetValueOrDefault(id);

    public sealed override P_StageBase? Done(COMMON_STAGE_DATA stage) => stage is TStage row ? Done(row) : null;

    public sealed override StageEntryFacts? EntryTo(int stage) =>
        Table.TryGetValue(stage, out var row) ? EntryTo(row) : null;

    public sealed override (SideType Side, int Era) HomeOf(COMMON_STAGE_DATA stage) =>
        (stage is TStage row ? HomeOf(row) : null) ?? base.HomeOf(stage);

    public sealed override RequestInfo? SendStageStart(Flight flight) =>
        IsStepOfGuides ? Hub.SendStep<TOpened>(Ask(flight), reply => RecieveStageStart(reply, flight)) : Send(flight);

    public sealed override void SendStageEnd(bool Clear, Action? lost = null)
    {
        var report = new TEnd();
        NetworkManager.SetStageEnd(report);
        Complete(report, Clear);
        Hub.SendReport(this, report, lost);
    }

    internal sealed override Type Report => typeof(TEnd);

    internal sealed override RequestInfo? Deliver(P_StageEnd report) => Hub.Deliver<TPaid>(report, RecieveStageEnd);

    protected abstract OrderedDictionary<int, TStage> Table { get; }

    /// <summary>A guide can lead into its flights: its step then tells the server of the start.</summary>
    protected virtual bool IsStepOfGuides => false;

    protected virtual P_StageBase? Done(TStage stage) => null;

    protected abstract StageEntryFacts? EntryTo(TStage stage);

    /// <returns>None when the tables don't know where it belongs.</returns>
    protected abstract (SideType Side, int Era)? HomeOf(TStage stage);

    protected abstract TStart Ask(Flight flight);

    /// <summary>The server has opened the stage: <see cref="PlayMode.Enter"/> flies it.</summary>
    protected abstract void RecieveStageStart(TOpened reply, Flight flight);

    /// <summary>Adds to a report what only this mode tells.</summary>
    protected abstract void Complete(TEnd report, bool isClear);

    /// <summary>Notes the stage's new state; <see cref="NetworkManager.Finish"/> credits the rewards and fills the result.</summary>
    protected abstract void RecieveStageEnd(TPaid reply);

    /// <summary>The stage that the server has named. What the tables don't know can't be flown: the player is told.</summary>
    protected TStage? Opened(string recordID)
    {
        if (Table.TryGetValue(Utility.ToId(recordID), out var stage))
            return stage;
        NetworkConnector.ins.NetworkError(nameof(Result.SE_DataMismatchStage), ResponseException.None);
        return null;
    }

    protected sealed override void SendRetry(Flight flight)
    {
        if (CanRepeat)
            Send(flight);
    }

    RequestInfo? Send(Flight flight) => Hub.Send<TOpened>(Ask(flight), reply => RecieveStageStart(reply, flight));
}
