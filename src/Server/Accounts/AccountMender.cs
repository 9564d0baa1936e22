using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Vimra.Engine;

namespace Vimra.Server;

/// <summary>Repairs damaged accounts, so that a player loses only the parts that can't be read.</summary>
static partial class AccountMender
{
    /// <summary>Replaces each damaged part by that of the spare, or removes it. Null if the file can't be repaired.</summary>
    /// <param name="read">Reads the account as the game does. Its errors tell which part is damaged.</param>
    public static byte[]? Mend(byte[] stored, byte[]? spare, Action<JsonNode> read)
    {
        if (Parse(stored) is not JsonObject root)
            return null;
        var whole = spare is null ? null : Parse(spare);
        var replaced = new HashSet<string>();
        for (int tries = 0; tries < MostParts; tries++)
            try
            {
                read(root);
                return JsonSerializer.SerializeToUtf8Bytes(root);
            }
            catch (JsonException error) when (error.Path is { Length: > 1 } path)
            {
                Log.Warning($"{path} of an account is damaged: {error.Message}");
                string[] steps = StepsOf(path);
                // The part of the spare may be damaged, too. The second time it is left out.
                var part = replaced.Add(path) ? Find(whole, steps) : null;
                if (!Replace(Find(root, steps[..^1]), steps[^1], part?.DeepClone()))
                    return null;
            }
            // Some damage causes other exceptions, which don't tell the place.
            catch (Exception)
            {
                return null;
            }
        return null;
    }

    /// <summary>
    /// Restores parts that are missing because their names are damaged. A name counts as damaged if neither the game nor the
    /// spare knows it; what is missing beside it is taken from the spare.
    /// </summary>
    /// <param name="read">The account as the game has read it.</param>
    /// <returns>Null if nothing had to be restored.</returns>
    public static byte[]? MendNames(byte[] stored, byte[] read, byte[] spare)
    {
        bool isMended = false;
        if (
            Parse(stored) is not JsonObject root
            || Parse(read) is not JsonObject known
            || Parse(spare) is not { } whole
        )
            return null;
        Compare(root, known, whole as JsonObject);
        return isMended ? JsonSerializer.SerializeToUtf8Bytes(root) : null;

        void Compare(JsonObject record, JsonObject known, JsonObject? whole)
        {
            if (whole is null)
                return;
            if (record.Any(it => !known.ContainsKey(it.Key) && !whole.ContainsKey(it.Key)))
                foreach (var (name, part) in whole)
                    if (known.ContainsKey(name) && record.TryAdd(name, part?.DeepClone()))
                        isMended = true;
            foreach (var (name, part) in record)
                if (part is JsonObject inner && known[name] is JsonObject same)
                    Compare(inner, same, whole[name] as JsonObject);
        }
    }

    /// <summary>
    /// Repairs an account that can be read but makes requests fail. Puts its parts one by one onto a sound account, and leaves
    /// out those with which <paramref name="serves"/> is false.
    /// </summary>
    public static byte[] Rebuild(byte[] ground, byte[] damaged, Predicate<byte[]> serves)
    {
        var root = (JsonObject)Parse(ground)!;
        if (Parse(damaged) is JsonObject whole)
            Merge(root, whole);
        return JsonSerializer.SerializeToUtf8Bytes(root);

        void Merge(JsonObject into, JsonObject from)
        {
            foreach (var (name, part) in from)
            {
                var before = into[name];
                if (JsonNode.DeepEquals(before, part) || Fits(into, name, part))
                    continue;
                if (part is JsonObject inner && Fits(into, name, before as JsonObject ?? []))
                    Merge((JsonObject)into[name]!, inner);
                else if (before is null)
                    into.Remove(name);
                else
                    into[name] = before;
            }
        }

        bool Fits(JsonObject into, string name, JsonNode? part)
        {
            into[name] = part?.DeepClone();
            return serves(JsonSerializer.SerializeToUtf8Bytes(root));
        }
    }

    // A file with more damaged parts is given up.
    const int MostParts = 50;

    static JsonNode? Parse(byte[] file)
    {
        try
        {
            // Decoded first: bytes that are no letters would otherwise fail only when a name is read.
            return JsonNode.Parse(
                Encoding.UTF8.GetString(file),
                documentOptions: new JsonDocumentOptions { AllowDuplicateProperties = false }
            );
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The names and indices on the way to a part.</summary>
    /// <param name="path">The place that a <see cref="JsonException"/> tells.</param>
    static string[] StepsOf(string path) =>
        [
            .. Step()
                .Matches(path)
                // Each way to write a step has a group of its own.
                .Select(static it => it.Groups.Values.Skip(1).First(static group => group.Success).Value),
        ];

    static JsonNode? Find(JsonNode? from, string[] steps)
    {
        foreach (string step in steps)
            from = from switch
            {
                JsonArray list when int.TryParse(step, out int at) && at < list.Count => list[at],
                JsonObject record => record[step],
                _ => null,
            };
        return from;
    }

    /// <summary>Replaces a part, or removes it if <paramref name="part"/> is null. False if there is no such part.</summary>
    static bool Replace(JsonNode? parent, string name, JsonNode? part)
    {
        if (parent is JsonObject record)
        {
            if (part is null)
                return record.Remove(name);
            record[name] = part;
            return true;
        }
        if (parent is not JsonArray list || !int.TryParse(name, out int at) || at >= list.Count)
            return false;
        if (part is null)
            list.RemoveAt(at);
        else
            list[at] = part;
        return true;
    }

    // Finds the steps of a path such as $.Data.ShipList['a.b'].Parts[3]
    [GeneratedRegex(@"\.([^.\[]+)|\['([^']*)'\]|\[(\d+)\]")]
    private static partial Regex Step();
}
