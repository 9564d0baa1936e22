using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Runs in the league, stage after stage.</summary>
public sealed class LeagueMode : PlayMode<CHALLENGE_BATTLE_LIST_DATA>
{
    public override PLAYMODE Id => PLAYMODE.CHALLENGE;
    public override bool LetsShipsRest => true;
    public override string LoadList => "challengestageload";
    public override STRING_DATA_LIST Texts => Data.strChallengeBattleList;
    protected override OrderedDictionary<int, CHALLENGE_BATTLE_LIST_DATA> Table =>
        Data.dataChallengeBattleListData.m_Dic;

    /// <summary>It has squads of its own.</summary>
    public override string SquadKey(SideType side, int era) => P_UserData.GetPlayingShipKey((int)Id, side, 0);

    protected override (SideType Side, int Era)? HomeOf(CHALLENGE_BATTLE_LIST_DATA stage) => (stage.Side, 1);

    protected override StageEntryFacts? EntryTo(CHALLENGE_BATTLE_LIST_DATA stage) => null;
}
