using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A run in the league, at the chosen level. Ships that have flown there rest until the next day.</summary>
public sealed class LeagueSortie(SideType side) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.CHALLENGE;
    public override SideType sideType => side;
    public override string Name => Text.Strings("SM_ChallengeTitle");

    /// <summary>The level, and the player's best score of the season.</summary>
    public override string Subtitle => Level + Best;

    public override string MarkedSubtitle =>
        Data.m_ChallengeLod > 0
            ? $"<color={Utility.GetLodColorName(Data.m_ChallengeLod + 1)}>{Level}</color>{Best}"
            : base.MarkedSubtitle;

    public override float recommendAP =>
        Data.dataChallengeLeaue.GetData(side, Leagues.GetSeasonData(side).LeagueType)
            ?.RecommendAP.ElementAtOrDefault(Data.m_ChallengeLod)
        ?? 0;

    public override bool TellsPower => false;
    public override UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.CHALLENGE;
    public override DateTime? SeasonEnd => NetworkManager.ins.ChallengeSystemData.SeasonEndDate;
    public override WindowsName Home => WindowsName.Lobby_Challenge_League;

    /// <summary>The last squad, or none if one of its ships is resting.</summary>
    public override int[]? LastSquad => base.LastSquad is { } last && last.Any(IsResting) ? [] : base.LastSquad;

    /// <summary>The season can end while ships are being chosen.</summary>
    public override (string Why, Action Then)? Obstacle =>
        NetworkManager.ins is var hub && hub.ChallengeSystemData.IsOpen(hub.GetCurrentTime())
            ? null
            : (
                Text.Strings("SM_ChallengeSeasonFinish"),
                static () => LobbyManager.ins.Find<UILobbyShipSelect>()?.GoChallenge()
            );

    /// <summary>The map of the first round. Those of the others are of the same kind.</summary>
    protected override MAP_DATA? Map =>
        Data.dataMap.dic.GetValueOrDefault(
            Data.dataChallengeBattleListData.m_Dic.Values.FirstOrDefault(it => it.Side == side)?.MapId ?? -1
        );

    string Level => LeagueMode.NameOfDifficulty(Data.m_ChallengeLod);

    /// <summary>The player's best score of the season, with a dot before it; empty if there is none.</summary>
    string Best =>
        Leagues.GetSeasonScore(side) is > 0 and var best
            ? $" · {Utility.Fill(Text.Strings("SM_Squad_Best"), $"{best:#,0}")}"
            : "";

    P_ChallengeData Leagues => Account.ChallengeData;
}
