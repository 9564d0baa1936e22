using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Nothing is being prepared or flown.</summary>
public class NoMode : PlayMode
{
    public override PLAYMODE Id => PLAYMODE.MAX;
    public override string LoadList => "";
    public override STRING_DATA_LIST? Texts => null;
    public override IEnumerable<COMMON_STAGE_DATA> Stages => [];

    public override COMMON_STAGE_DATA? Stage(int id) => null;

    public override P_StageBase? Done(COMMON_STAGE_DATA stage) => null;

    public override StageEntryFacts? EntryTo(int stage) => null;
}
