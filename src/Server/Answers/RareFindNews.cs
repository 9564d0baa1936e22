using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// News of rare things from cases: those of other players, of the game's own pilots, and the player's own. All who know the shop
/// get them.
/// </summary>
static class RareFindNews
{
    /// <summary>Tells all players of the rare things in opened cases.</summary>
    public static void Spread(RequestContext context, IEnumerable<P_RewardedData> opened)
    {
        var finds = opened
            .Select(static it => it.Orig ?? it)
            .Where(static it => IsRare(it.Type, Utility.ToId(it.RecordID)))
            .DistinctBy(static it => (it.Type, it.RecordID));
        foreach (var found in finds)
        {
            var message = new P_SystemChatMessage
            {
                Type =
                    found.Type == RewardType.Ship
                        ? P_SystemChatMessage.MessageType.GetShip
                        : P_SystemChatMessage.MessageType.GetBoostCard,
                Name = context.Data.Name,
                RecordID = found.RecordID,
            };
            ChatAnswers.Add(context, Json.Write(message), Everybody);
        }
    }

    /// <summary>Sends the news that the player hasn't got yet. They are dropped after a day.</summary>
    public static void Announce(RequestContext context)
    {
        if (!Tables.ContentsOpen(UNLOCK_CONTENTS.Shop, context.Data))
            return;
        var news = ChatAnswers.Tell(
            ChatAnswers.LinesOf(context, it => it.RecvUserID == Everybody && it.Date > context.Now.AddDays(-1)),
            ref context.Account.ToldOfFinds
        );
        if (news.Count > 0)
            context.Push(RenewalType.RenewalSystemChatList, news);
    }

    /// <summary>Whether a reward is rare, and celebrated when its case opens: the best ships, and the cards of heroes.</summary>
    public static bool IsRare(RewardType type, int id) =>
        type switch
        {
            RewardType.Ship => Tables.dataShip.dic.GetValueOrDefault(id) is { IsEpicGrade: true },
            RewardType.BoostCard => Tables.dataBoostCard.m_Dic.GetValueOrDefault(id)
                is { Card_Type: BoostCardType.Hero },
            _ => false,
        };

    // Stands in the place of a friend's id in such lines.
    const string Everybody = "everybody";
}

sealed partial class Account
{
    /// <summary>The id of the last find that the player has been told of.</summary>
    public long ToldOfFinds;
}
