using System.Reflection;
using System.Text.Json;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Finds the methods that answer requests. A feature is a static class of its own whose name ends in "Answers". Its methods
/// <c>Answer</c> take the record of a request, <c>Begin</c> prepares a new account, <c>NewDay</c> runs before the first request
/// of a day, <c>After</c> after every answer, <c>End</c> before an account is deleted, and <c>Count</c> learns what the player
/// has done. <c>TurnBack</c> runs after the clock was ahead, when all stored dates have moved back with it. <c>Live</c> runs when
/// one of the game's own pilots comes online. The features come in the order of their names.
/// </summary>
static class Answers
{
    /// <summary>The reply to a request, by its record's name.</summary>
    public static object Answer(string? protocol, string? body, RequestContext context)
    {
        if (!byName.TryGetValue(protocol ?? "", out var method))
            throw new Refusal(Result.SE_InvalidProtocol);
        return Call(method, Read(body, method.GetParameters()[0].ParameterType), context)!;
    }

    /// <summary>
    /// Reads the record of a request. Clients may send anything, so null is refused in fields that need a value.
    /// </summary>
    public static object Read(string? body, Type record) =>
        JsonSerializer.Deserialize(string.IsNullOrEmpty(body) ? "{}" : body, record, strict)
        ?? throw new Refusal(Result.SE_PacketError);

    /// <summary>Answers the requests that every client sends when it starts. Refusals are ignored.</summary>
    public static void AnswerFirstRequests(RequestContext context)
    {
        foreach (string protocol in greetings)
            try
            {
                Answer(protocol, null, context);
            }
            catch (Refusal) { }
    }

    public static void Begin(RequestContext context) => All(nameof(Begin), context);

    public static void NewDay(RequestContext context) => All(nameof(NewDay), context);

    public static void After(RequestContext context) => All(nameof(After), context);

    public static void End(RequestContext context) => All(nameof(End), context);

    public static void TurnBack(RequestContext context) => All(nameof(TurnBack), context);

    /// <summary>Lets one of the game's own pilots act in all features. A refusal only ends the part of one feature.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        foreach (var method in methods[nameof(Live)])
            try
            {
                Call(method, context, dice);
            }
            catch (Refusal) { }
    }

    public static void Count(RequestContext context, QUEST_DATA_LIST.CODE what, int count) =>
        All(nameof(Count), context, what, count);

    // The requests that every client sends when it starts.
    static readonly string[] greetings =
    [
        nameof(C2S_UserData),
        nameof(C2S_ChallengeSystemData),
        nameof(C2S_Lobby),
        nameof(C2S_PlanetSupportSystemData),
    ];

    static readonly JsonSerializerOptions strict = new(Json.Options) { RespectNullableAnnotations = true };

    static readonly Type[] features =
    [
        .. typeof(Answers)
            .Assembly.GetTypes()
            .Where(it => it.Name.EndsWith(nameof(Answers)) && it != typeof(Answers))
            .OrderBy(it => it.Name, StringComparer.Ordinal),
    ];

    static readonly ILookup<string, MethodInfo> methods = features
        .SelectMany(static it => it.GetMethods(BindingFlags.Static | BindingFlags.Public))
        .ToLookup(static it => it.Name);

    // The methods that answer requests, by the names of the requests' records.
    static readonly Dictionary<string, MethodInfo> byName = methods[nameof(Answer)]
        .ToDictionary(static it => it.GetParameters()[0].ParameterType.Name);

    /// <summary>Calls the methods of this name in all features that have one.</summary>
    static void All(string name, params object[] arguments)
    {
        foreach (var method in methods[name])
            Call(method, arguments);
    }

    static object? Call(MethodInfo method, params object[] arguments) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
