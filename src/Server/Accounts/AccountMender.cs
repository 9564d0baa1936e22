using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Vimra.Engine;

namespace Vimra.Server;

/// <summary>A part of an account that can't be read costs the player that part, not all the rest.</summary>
static partial class AccountMender
{
    /// <summary>
    /// The account with each damaged part as its spare has it, or without it; null when the file isn't whole. Its player is told
    /// at the next login.
    /// </summary>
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
                root[nameof(Account.IsMended)] = true;
                return JsonSerializer.SerializeToUtf8Bytes(root);
            }
            catch (JsonException error) when (error.Path is { Length: > 1 } path)
            {
                Log.Warning($"{path} of an account is damaged: {error.Message}");
                string[] way =
                [
                    .. Step()
                        .Matches(path)
                        .Select(static it => it.Groups.Values.Skip(1).First(static it => it.Success).Value),
                ];
                var part = replaced.Add(path) ? Find(whole, way) : null;
                if (!Replace(Find(root, way[..^1]), way[^1], part?.DeepClone()))
                    return null;
            }
            catch (JsonException)
            {
                return null;
            }
        return null;
    }

    // A file with more of them is no account any more.
    const int MostParts = 50;

    static JsonNode? Parse(byte[] file)
    {
        try
        {
            return JsonNode.Parse(file);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static JsonNode? Find(JsonNode? from, string[] way)
    {
        foreach (string step in way)
            from = from is JsonArray list
                ? int.TryParse(step, out int at) && at < list.Count
                    ? list[at]
                    : null
                : from is JsonObject record
                    ? record[step]
                    : null;
        return from;
    }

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

    // $.Data.ShipList['a.b'].Parts[3]
    [GeneratedRegex(@"\.([^.\[]+)|\['([^']*)'\]|\[(\d+)\]")]
    private static partial Regex Step();
}
