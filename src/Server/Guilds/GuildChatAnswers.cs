using Vimra.Game;

namespace Vimra.Server;

/// <summary>The chat of a guild.</summary>
static class GuildChatAnswers
{
    public static S2C_GuildChatList Answer(C2S_GuildChatList request, RequestContext context) =>
        new() { ChatList = context.MyGuild().Guild.Chat.FindAll(it => it.ID > request.ChatID) };

    public static S2C_GuildChat Answer(C2S_GuildChat request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        ChatAnswers.CheckLength(request.Mesg);
        Say(context, guild, me, request.Mesg);
        BotSocialAnswers.HearInGuild(context, guild, request.Mesg);
        context.KeepGuild(guild);
        return new S2C_GuildChat { ChatList = guild.Chat.FindAll(it => it.ID > request.ChatID) };
    }

    internal static void Say(RequestContext context, Guild guild, GuildMember me, string text) =>
        Add(
            context,
            guild,
            new P_GdChatData
            {
                Chat = text,
                SendUser = FriendAnswers.CardOf(context.Account),
                Grade = me.Grade,
                Contrib = me.Contrib,
            }
        );

    /// <summary>
    /// Tells the guild what has happened to a member. The line has no sender, and each player reads it in their own language.
    /// </summary>
    /// <param name="key">The text, in which the member's name is filled in.</param>
    internal static void Tell(RequestContext context, Guild guild, string key, Account member)
    {
        if (member.Data.Name.Length > 0)
            Add(context, guild, new P_GdChatData { Chat = $"{key}:{member.Data.Name}" });
    }

    /// <summary>
    /// Adds a line. Its date is never before that of the last line, even if it comes from a pilot's visit in the past.
    /// </summary>
    static void Add(RequestContext context, Guild guild, P_GdChatData line)
    {
        var last = guild.Chat.LastOrDefault();
        line.ID = (last?.ID ?? 0) + 1;
        line.Date = last?.Date > context.Now ? last.Date : context.Now;
        guild.Chat.Add(line);
        if (guild.Chat.Count > KeptLines)
            guild.Chat.RemoveAt(0);
    }

    const int KeptLines = 50;
}
