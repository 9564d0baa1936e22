using Vimra.Game;

namespace Vimra.Server;

/// <summary>The lines that the game's own pilots say and write. Each voice has its own for every topic.</summary>
static class PilotLines
{
    /// <summary>The line that a pilot has written about themselves, in the player's language.</summary>
    public static string MottoOf(Account pilot)
    {
        var lines = LinesOf(pilot, PilotTopic.Motto);
        return lines.Length > 0 ? lines[pilot.PilotID % lines.Length].name : "";
    }

    /// <summary>The kind of answer that a player's line calls for.</summary>
    public static PilotTopic TopicOf(string text) =>
        text.AsSpan().IndexOfAny("?？") >= 0 ? PilotTopic.Question
        : text.Length <= GreetingLength ? PilotTopic.Greeting
        : PilotTopic.Answer;

    /// <summary>Chooses a line for a pilot to say, in the form in which the chat stores it; empty if there is none.</summary>
    /// <param name="lastLines">The last lines of the conversation, the newest at the end. They are only repeated if there are no
    /// others.</param>
    public static string Choose(Account pilot, PilotTopic topic, Random dice, List<string> lastLines)
    {
        string[] lines = Array.ConvertAll(LinesOf(pilot, topic), static it => PilotWords.Encode(it.id)),
            fresh = Array.FindAll(lines, it => !lastLines.Contains(it));
        return fresh.Length > 0 ? fresh[dice.Next(fresh.Length)] : lines.MinBy(lastLines.LastIndexOf) ?? "";
    }

    // The most letters of a line that pilots take for a greeting.
    const int GreetingLength = 12;

    static STRING_DATA[] LinesOf(Account pilot, PilotTopic topic)
    {
        // The id of a line has a digit for the voice, from 1, a digit for the topic, and two for the line.
        int block = ((int)pilot.Pilot!.Voice + 1) * 10 + (int)topic;
        return [.. Tables.strPilotTalk.dic.Values.Where(it => it.id / 100 == block)];
    }
}

/// <summary>The topics of the pilots' lines, in the order of their numbers in the table.</summary>
enum PilotTopic
{
    None,
    Chatter,
    Greeting,
    Question,
    Answer,
    Friend,
    Letter,

    /// <summary>What stands on the pilot's own page.</summary>
    Motto,
}
