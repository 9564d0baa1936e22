using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Battles over planets, for their relief.</summary>
public sealed class ReliefMode : PlayMode<PLANET_SUPPORT_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.PLANET_SUPPORT;
    public override bool HasMissions => false;
    public override bool HasCompanion => true;
    public override bool HurriesEnemies => true;
    public override string LoadList => "planetsupportstageload";
    public override STRING_DATA_LIST Texts => Data.strPlanetSupportStage;
    protected override OrderedDictionary<int, PLANET_SUPPORT_STAGE_DATA> Table => Data.dataPlanetSupportStage.dic;

    protected override (SideType Side, int Era)? HomeOf(PLANET_SUPPORT_STAGE_DATA stage) => (stage.Side, 1);

    protected override StageEntryFacts? EntryTo(PLANET_SUPPORT_STAGE_DATA stage) => null;
}
