using Vimra.Game;

namespace Vimra.Server;

/// <summary>The chat of a guild.</summary>
static class GuildChatAnswers
{
    public static S2C_GuildChatList Answer(C2S_GuildChatList request, Visit visit) =>
        new() { ChatList = visit.MyGuild().Item1.Chat.FindAll(it => it.ID > request.ChatID) };

    public static S2C_GuildChat Answer(C2S_GuildChat request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        Refusal.Unless(
            request.Mesg.Length > 0 && request.Mesg.Length <= Value("ChattingLimitCount", 80),
            Result.SE_InvalidMessage
        );
        Say(visit, guild, me, request.Mesg);
        CompanyAnswers.HearInGuild(visit, guild, request.Mesg);
        visit.KeepGuild();
        return new S2C_GuildChat { ChatList = guild.Chat.FindAll(it => it.ID > request.ChatID) };
    }

    /// <summary>
    /// Adds a line. Its date is never before that of the last line, even if it comes from a pilot's visit in the past.
    /// </summary>
    internal static void Say(Visit visit, Guild guild, GuildMember me, string text)
    {
        var last = guild.Chat.LastOrDefault();
        guild.Chat.Add(
            new P_GdChatData
            {
                ID = (last?.ID ?? 0) + 1,
                Chat = text,
                SendUser = FriendAnswers.CardOf(visit.Account),
                Date = last?.Date > visit.Now ? last.Date : visit.Now,
                Grade = me.Grade,
                Contrib = me.Contrib,
            }
        );
        if (guild.Chat.Count > KeptLines)
            guild.Chat.RemoveAt(0);
    }

    const int KeptLines = 50;
}
