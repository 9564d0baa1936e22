namespace Vimra.Game;

// Requests about other players: rankings and profiles.
public sealed partial class NetworkManager
{
    /// <param name="id">The board's number in its table.</param>
    public RequestInfo? SendRanking(BoardType board, SideType side, int id, Action<S2C_Ranking> done) =>
        Send(
            new C2S_Ranking
            {
                Board = board,
                Side = side,
                ID = id,
            },
            done
        );

    /// <summary>Asks for a player's profile.</summary>
    public void SendFriendVisit(string value, Action<P_UserVisitData> done) =>
        Visit(new C2S_VisitUser { VisitType = C2S_VisitUser.Type.User, UserID = value }, done);

    /// <summary>Asks for a player's ships.</summary>
    public void SendFriendHangar(string value, Action<P_UserVisitData> done) =>
        Visit(new C2S_VisitUser { VisitType = C2S_VisitUser.Type.Hanger, UserID = value }, done);

    /// <summary>Asks for the profile of a player in a ranking.</summary>
    /// <param name="boardType">The ranking's name. It comes back with the reply, as do place, side, icon and portrait.</param>
    /// <param name="isLeague">Whether the ranking is one of the league. The reply then tells the player's place there.</param>
    public void SendRankingUserInfoVisit(
        string value,
        string boardType,
        int ranking,
        SideType side,
        string icon,
        string thumbnail,
        bool isLeague,
        Action<S2C_VisitUser> done
    ) =>
        Send(
            new C2S_VisitUser
            {
                UserID = value,
                BoardType = boardType,
                Ranking = ranking,
                Side = side,
                Icon = icon,
                Thumbnail = thumbnail,
                ChallengeRanking = isLeague,
            },
            done
        );

    void Visit(C2S_VisitUser question, Action<P_UserVisitData> done) =>
        Send<S2C_VisitUser>(
            question,
            reply =>
            {
                if (reply.UserData is { } host)
                    done(host);
            }
        );
}
