using System.Reflection;
using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Finds things that the game can do and no player ever meets. Marks and lists in the code tell what there is, tables and
/// templates what players meet. Kinds that differ only by a number at their end count as one.
/// </summary>
/// <param name="texts">The tables by name.</param>
public sealed partial class UnusedFeatures(IReadOnlyDictionary<string, string> texts, ContentCheck content)
{
    public sealed record Group(string Name, IReadOnlyCollection<string> Known, IReadOnlyCollection<string> Missed);

    public IEnumerable<Group> Find() =>
        [
            Make("kinds of skills", SkillKinds, Cells("Function")),
            Make("buffs", Members<BUFF_DATA_LIST.BUFF_CODE>(), Cells("BuffCode")),
            Make("events of boost cards", Members<BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT>(), Cells("CallEventCode")),
            Make("conditions of enemies", EnemyConditions.Known, Cells("ConditionCode", "EnemyAIData")),
            Make("actions of enemies", EnemyActions.Known, Cells("ActionCode")),
            Make("acts of waves", WaveActs.Known, Cells("Type", "Wave")),
            Make("clip events", ContentCheck.ClipMethods, content.ClipCalls.Select(it => it.Method)),
            Make("kinds of places", Members<BackgroundSpace.MAP_TYPE>(), Cells("Map").Select(KindOfPlace)),
            Make("components", Components.Select(it => it.Name), MetComponents()),
        ];

    readonly ILookup<string, string[]> met = new TableLinks(texts).FindMet();

    static readonly Type[] code = typeof(PLAY_DATA).Assembly.GetTypes();

    static IEnumerable<Type> Components => code.Where(it => it.IsSubclassOf(typeof(Component)) && !it.IsAbstract);

    /// <param name="known">The names of all kinds.</param>
    /// <param name="met">The names of those that players meet, among others.</param>
    static Group Make<T>(string name, IEnumerable<T> known, IEnumerable<string> met)
    {
        string[] all = [.. known.Select(it => WithoutNumber($"{it}")).Distinct().Order(StringComparer.Ordinal)];
        return new(name, all, [.. all.Except(met.Select(WithoutNumber))]);
    }

    static string WithoutNumber(string name) => NumberAtEnd().Replace(name, "");

    /// <summary>The members of an enum, without those that stand for none and for their number.</summary>
    static T[] Members<T>()
        where T : struct, Enum => [.. Enum.GetValues<T>().Where(it => !NoneOrMax().IsMatch($"{it}"))];

    static IEnumerable<SKILLFUNCTION_DATA_LIST.FUNCTION> SkillKinds =>
        code.SelectMany(it => it.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(it => it.GetCustomAttributes<SkillKindAttribute>())
            .SelectMany(it => it.Kinds);

    /// <summary>The cells of a column, or of several with numbers, in the rows that players meet.</summary>
    /// <param name="table">The beginning of the table's name.</param>
    IEnumerable<string> Cells(string column, string table = "") =>
        from rows in met
        where rows.Key.StartsWith(table)
        let header = texts[rows.Key].Split('\n')[0].Trim().Split(',')
        from at in Enumerable.Range(0, header.Length)
        where WithoutNumber(header[at]) == column
        from row in rows
        where at < row.Length
        select row[at];

    static string KindOfPlace(string map) =>
        $"{Template.PartsOf($"maps/{map}.xml").OfType<BackgroundSpace>().First().Kind}";

    /// <summary>The components of templates, with those that they build on, and those that code adds.</summary>
    IEnumerable<string> MetComponents()
    {
        var there = content.Played.SelectMany(Template.PartsOf).Select(it => it.GetType()).ToHashSet();
        return Components
            .Where(it => there.Any(it.IsAssignableFrom))
            .Select(it => it.Name)
            .Concat(
                ContentCheck.Sources.SelectMany(it => Added().Matches(File.ReadAllText(it))).Select(it => it.Value)
            );
    }

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex NumberAtEnd();

    [GeneratedRegex("^(B_)?none$|^max$", RegexOptions.IgnoreCase)]
    private static partial Regex NoneOrMax();

    [GeneratedRegex(@"(?<=\b(Add|SingletonTemplate)<)\w+(?=>)")]
    private static partial Regex Added();
}
