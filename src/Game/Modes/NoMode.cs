/*
 * Answers PlayMode's questions with null, empty lists or no action, so code can ask the current
 * mode without first checking for a flight. FirstFlightMode inherits this to fly without requests
 * or reports.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The mode while no flight is prepared or flown.</summary>
public class NoMode : PlayMode
{
    public override PLAYMODE Id => PLAYMODE.MAX;
    public override string LoadList => "";
    public override STRING_DATA_LIST? Texts => null;
    public override IEnumerable<COMMON_STAGE_DATA> Stages => [];
    public override WindowsName Home => WindowsName.None;
    internal override IEnumerable<Type> Reports => [];

    public override COMMON_STAGE_DATA? Stage(int id) => null;

    public override P_StageBase? ProgressOf(COMMON_STAGE_DATA stage) => null;

    public override StageEntryFacts? EntryTo(int stage) => null;

    public override RequestInfo? SendStageStart(Flight flight) => null;

    /// <summary>
    /// No report goes out, so none can fail, and lost is never called.
    /// </summary>
    public override void SendStageEnd(bool Clear, Action? lost = null) { }

    public override void KeepVictory() { }

    internal override RequestInfo? Deliver(P_StageEnd report) => null;

    protected override RequestInfo? SendRetry(Flight flight) => null;
}
