using System.Text.Json;
using System.Text.Json.Serialization;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Reads dates that were written while the machine's clock was ahead, and moves them back. Dates that have passed by the right
/// clock are kept.
/// </summary>
/// <param name="now">The present by the right clock.</param>
/// <param name="then">The same moment by the wrong clock.</param>
sealed class TurnedDate(DateTime now, DateTime then) : JsonConverter<DateTime>
{
    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var date = JsonSerializer.Deserialize<DateTime>(ref reader, Json.Options);
        // A date without a time of day is one of the game's days. What comes back when a day begins belongs to the day before.
        bool isDay = date.TimeOfDay == TimeSpan.Zero,
            isNextDay = !isDay && date.TimeOfDay == RequestContext.DayBegin,
            // The last second there is stands for things that don't end.
            isNever = date > DateTime.MaxValue.AddSeconds(-1);
        if (date <= now || isNever || isNextDay && RequestContext.DayOf(date) <= now.AddDays(1))
            return date;
        var ahead = isDay || isNextDay ? RequestContext.DayOf(then) - RequestContext.DayOf(now) : then - now;
        // "then" may come from a damaged date, too far ahead to be subtracted.
        return date.Ticks > ahead.Ticks ? date - ahead : now;
    }

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, Json.Options);
}
