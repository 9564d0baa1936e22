/*
 * Answers two requests about players: the best scores on a board, and a visit to one account. The
 * ranking answer only chooses the score and leaves filtering, sorting and cutting to Rank, which
 * sits in the RequestContext part below and accepts other scores too. The visit answer finds the
 * account, applies its owner's protection settings, and returns either the short card from CardOf
 * or the fuller page from PageOf, which is built on top of that card.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The other players of this machine: rankings and visits.</summary>
static class PlayerAnswers
{
    /// <summary>
    /// The reply repeats board, side and ID from the request and takes both the list and the
    /// player's own line from a single call of Rank, so the two can't disagree.
    /// </summary>
    public static S2C_Ranking Answer(C2S_Ranking request, RequestContext context)
    {
        // The board number comes from the request and is passed to GetScore for each account, so
        // it is checked before that. Max itself is already out of range.
        Refusal.Unless(request.Board is >= 0 and < BoardType.Max, Result.SE_PacketError);
        var lines = context.Rank(it => it.BoardData.GetScore(request.Board, request.Side));
        // Total counts the lines in the list, so it is never above RankedPlayers. MyRankingData is
        // null when the player's place lies beyond that limit, since Rank cuts the list after
        // sorting.
        return new S2C_Ranking
        {
            Board = request.Board,
            Side = request.Side,
            ID = request.ID,
            Total = lines.Count,
            RankingList = lines,
            MyRankingData = lines.Find(it => it.UserID == context.Data._id),
        };
    }

    public static S2C_VisitUser Answer(C2S_VisitUser request, RequestContext context)
    {
        // An unknown id ends the request here, so the code below can rely on an account.
        var account = context.FindAccount(request.UserID) ?? throw new Refusal(Result.SE_NotExistUser);
        var host = account.Data;
        // Each kind of visit has its own setting. A visit of type None is held back by neither, as
        // it gets only the card.
        bool isClosed = request.VisitType switch
        {
            C2S_VisitUser.Type.User => host.ProtectUser,
            C2S_VisitUser.Type.Hanger => host.ProtectHanger,
            _ => false,
        };
        // The settings keep out others, not the owner: players can open their own page while it is
        // protected.
        Refusal.Unless(!isClosed || host == context.Data, Result.SE_NotAllowedVisitUser);
        // ChallengeRanking is 0 both when the request doesn't ask for it and when the host has no
        // place in the league's list. The list is built only when it is asked for.
        return new S2C_VisitUser
        {
            BoardType = request.BoardType,
            Side = request.Side,
            Ranking = request.Ranking,
            Icon = request.Icon,
            Thumbnail = request.Thumbnail,
            UserData = request.VisitType == C2S_VisitUser.Type.None ? CardOf(host) : PageOf(account, context),
            ChallengeRanking = request.ChallengeRanking
                ? LeagueAnswers.Places(context, request.Side).Find(it => it.UserID == host._id)?.Ranking ?? 0
                : 0,
        };
    }

    /// <summary>The part of an account that rankings show, even if its player wants no visitors.</summary>
    static P_UserVisitData CardOf(P_UserData host) =>
        new()
        {
            _id = host._id,
            LoginDate = host.LoginDate,
            Name = host.Name,
            Flag = host.Flag,
            Level = host.Level,
            Thumbnail = host.Thumbnail,
            FlagShip = host.FlagShip,
            BoardData = host.BoardData,
            ChallengeData = host.ChallengeData,
            ProtectUser = host.ProtectUser,
            ProtectHanger = host.ProtectHanger,
            GuildName = host.GuildName,
            AcheivementLevel = host.QuestGroupData.AcheivementLevel,
        };

    /// <summary>The part of an account that visitors see.</summary>
    static P_UserVisitData PageOf(Account account, RequestContext context)
    {
        // Starts from the card, so a field added to CardOf also reaches visitors, while one added
        // here stays out of rankings.
        var host = account.Data;
        var page = CardOf(host);
        page.Exp = host.Exp;
        // For an account with a Pilot the message comes from PilotLines instead of the stored one.
        page.Message = account.Pilot is null ? host.Message : PilotLines.MottoOf(account);
        page.LicenseList = host.LicenseList;
        page.ShipList = host.ShipList;
        page.DecalList = host.DecalList;
        page.BoostCardList = host.BoostCardList;
        page.BoostCardHistory = host.BoostCardHistory;
        page.StageGroupStateList = host.StageGroupStateList;
        page.GameRecordList = host.GameRecordList;
        // The guild is looked up for the visited account, not for the visitor. Without a guild the
        // list is empty.
        page.GuildSkillList = context.Of(account).Guild?.Data.SkillList ?? [];
        return page;
    }
}

sealed partial class RequestContext
{
    /// <summary>
    /// Places are numbered after sorting and cutting, so they run from 1 to 100 at most. Equal
    /// scores don't share a place but follow the order of their ids: scores of 500, 500 and 300 get
    /// places 1, 2 and 3.
    /// </summary>
    const int RankedPlayers = 100;

    /// <summary>
    /// Ranks the players with a name and a score, highest first, at most <see cref="RankedPlayers"/>. The player is
    /// ranked even without a score.
    /// </summary>
    public List<P_RankingData> Rank(Func<P_UserData, int> score) => Rank((Account it) => score(it.Data));

    /// <inheritdoc cref="Rank(Func{P_UserData, int})"/>
    public List<P_RankingData> Rank(Func<Account, int> score) =>
        [
            .. accounts
                .All()
                .Select(it => (it.Data, Score: score(it)))
                .Where(it => it.Data.Name.Length > 0 && it.Score > 0 || it.Data == Data)
                .OrderByDescending(static it => it.Score)
                .ThenBy(static it => it.Data._id, StringComparer.Ordinal)
                .Take(RankedPlayers)
                .Select(
                    static (it, i) =>
                        new P_RankingData
                        {
                            Ranking = i + 1,
                            UserID = it.Data._id,
                            Name = it.Data.Name,
                            CountryCode = it.Data.CountryCode,
                            Thumbnail = it.Data.Thumbnail,
                            GuildName = it.Data.GuildName,
                            Score = it.Score,
                        }
                ),
        ];
}
