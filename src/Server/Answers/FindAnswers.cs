using Vimra.Game;

namespace Vimra.Server;

/// <summary>Rare things from cases. All who know the shop hear of them: those of other players, of the house's pilots, and their own.</summary>
static class FindAnswers
{
    /// <summary>Tells everybody of what is rare in opened cases.</summary>
    public static void Spread(Visit visit, IEnumerable<P_RewardedData> opened)
    {
        foreach (
            var found in opened
                .Select(static it => it.Orig ?? it)
                .Where(static it => IsRare(it.Type, Utility.ToId(it.RecordID)))
                .DistinctBy(static it => (it.Type, it.RecordID))
        )
            ChatAnswers.Add(
                visit,
                Json.Write(
                    new P_SystemChatMessage
                    {
                        Type =
                            found.Type == RewardType.Ship
                                ? P_SystemChatMessage.MessageType.GetShip
                                : P_SystemChatMessage.MessageType.GetBoostCard,
                        Name = visit.Data.Name,
                        RecordID = found.RecordID,
                    }
                ),
                Everybody
            );
    }

    /// <summary>Sends along what the player hasn't heard yet. It is news for a day.</summary>
    public static void Announce(Visit visit)
    {
        if (!Tables.ContentsOpen(UNLOCK_CONTENTS.Shop, visit.Data))
            return;
        var news = ChatAnswers.Tell(
            ChatAnswers.LinesOf(visit, it => it.RecvUserID == Everybody && it.Date > visit.Now.AddDays(-1)),
            ref visit.Account.ToldOfFinds
        );
        if (news.Count > 0)
            visit.Push(RenewalType.RenewalSystemChatList, news);
    }

    /// <summary>What a case makes the most of when it opens: the best ships, and the cards of heroes.</summary>
    public static bool IsRare(RewardType type, int id) =>
        type switch
        {
            RewardType.Ship => Tables.dataShip.dic.GetValueOrDefault(id) is { IsEpicGrade: true },
            RewardType.BoostCard => Tables.dataBoostCard.m_Dic.GetValueOrDefault(id)
                is { Card_Type: BoostCardType.Hero },
            _ => false,
        };

    // Stands where otherwise a friend's id does.
    const string Everybody = "everybody";
}

sealed partial class Account
{
    // The last find of which the player has been told.
    public long ToldOfFinds;
}
