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
        var finds = opened.Select(static it => it.Orig ?? it).DistinctBy(static it => (it.Type, it.RecordID));
        foreach (var found in finds)
            if (NewsOf(found.Type, Utility.ToId(found.RecordID)) is { } kind)
            {
                var message = new P_SystemChatMessage
                {
                    Type = kind,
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
    public static bool IsRare(RewardType type, int id) => NewsOf(type, id) is not null;

    /// <summary>The kind of news about a reward; null if it isn't rare.</summary>
    static P_SystemChatMessage.MessageType? NewsOf(RewardType type, int id) =>
        type switch
        {
            RewardType.Ship when Tables.dataShip.dic.GetValueOrDefault(id) is { IsEpicGrade: true } =>
                P_SystemChatMessage.MessageType.GetShip,
            RewardType.BoostCard
                when Tables.dataBoostCard.m_Dic.GetValueOrDefault(id) is { Card_Type: BoostCardType.Hero } =>
                P_SystemChatMessage.MessageType.GetBoostCard,
            _ => null,
        };

    // Stands in the place of a friend's id in such lines.
    const string Everybody = "everybody";
}

sealed partial class Account
{
    /// <summary>The id of the last find that the player has been told of.</summary>
    public long ToldOfFinds;
}
