using System.Reflection;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Finds who answers what. A feature is a static class of its own whose name ends in "Answers": its methods <c>Answer</c> take the
/// record of a request, <c>Begin</c> fits out a new account, <c>NewDay</c> runs before the first request of a day,
/// <c>After</c> behind every answer.
/// </summary>
static class Answers
{
    /// <summary>The reply to a request, by its record's name.</summary>
    public static object Answer(string? protocol, string? body, Visit visit)
    {
        if (!byName.TryGetValue(protocol ?? "", out var method))
            throw new Refusal(Result.SE_InvalidProtocol);
        object request =
            System.Text.Json.JsonSerializer.Deserialize(
                string.IsNullOrEmpty(body) ? "{}" : body,
                method.GetParameters()[0].ParameterType,
                Json.Options
            ) ?? throw new Refusal(Result.SE_PacketError);
        return Call(method, request, visit)!;
    }

    public static void Begin(Visit visit) => All(nameof(Begin), visit);

    public static void NewDay(Visit visit) => All(nameof(NewDay), visit);

    public static void After(Visit visit) => All(nameof(After), visit);

    static readonly Type[] features =
    [
        .. typeof(Answers)
            .Assembly.GetTypes()
            .Where(it => it.Name.EndsWith(nameof(Answers)) && it != typeof(Answers))
            .OrderBy(it => it.Name, StringComparer.Ordinal),
    ];

    static readonly Dictionary<string, MethodInfo> byName = Named("Answer")
        .ToDictionary(it => it.GetParameters()[0].ParameterType.Name);

    static IEnumerable<MethodInfo> Named(string name) =>
        features
            .SelectMany(it => it.GetMethods(BindingFlags.Static | BindingFlags.Public))
            .Where(it => it.Name == name);

    static void All(string name, Visit visit)
    {
        foreach (var method in Named(name))
            Call(method, visit);
    }

    static object? Call(MethodInfo method, params object[] arguments) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
