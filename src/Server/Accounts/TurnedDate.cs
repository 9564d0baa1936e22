using System.Text.Json;
using System.Text.Json.Serialization;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Reads dates that were written while the clock was ahead. Those that have passed by the right one stay.</summary>
/// <param name="now">By the right clock.</param>
/// <param name="then">The same moment by the wrong one.</param>
sealed class TurnedDate(DateTime now, DateTime then) : JsonConverter<DateTime>
{
    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var date = JsonSerializer.Deserialize<DateTime>(ref reader, Json.Options);
        if (date <= now)
            return date;
        // A day stays a day.
        var ahead = date.TimeOfDay == TimeSpan.Zero ? then.Date - now.Date : then - now;
        // "Then" may be a damaged date, and further away than any other.
        return date.Ticks > ahead.Ticks ? date - ahead : now;
    }

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, Json.Options);
}
