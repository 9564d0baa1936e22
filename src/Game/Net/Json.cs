using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Vimra.Game;

/// <summary>
/// Turns records into JSON and back, for client and server alike. All public fields are written by their exact names, enums by
/// name, dates without fractions, and numbers that a double can't hold as texts.
/// </summary>
public static class Json
{
    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <exception cref="JsonException">The text can't be read as this record.</exception>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("The text holds nothing.");

    /// <summary>Reads a record. False for an empty text, and for one that can't be read, which is logged.</summary>
    public static bool TryRead<T>(string? text, out T record)
    {
        record = default!;
        if (string.IsNullOrEmpty(text) || text == "null")
            return false;
        try
        {
            record = Read<T>(text);
            return true;
        }
        catch (JsonException error)
        {
            Vimra.Engine.Log.Warning($"A {typeof(T).Name} can't be read: {error.Message}");
            return false;
        }
    }

    public static JsonSerializerOptions Options { get; } =
        new()
        {
            IncludeFields = true,
            IgnoreReadOnlyProperties = true,
            Encoder = new WireText(),
            NumberHandling = JsonNumberHandling.AllowReadingFromString,
            Converters = { new KnownEnum(), new LongText(), new FloatOrNull(), new PlainDate() },
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepWhatMustBeThere } },
        };

    /// <summary>
    /// Lets a field that can't be null keep its initial value if the text has null for it: servers write missing values so.
    /// </summary>
    static void KeepWhatMustBeThere(JsonTypeInfo type)
    {
        foreach (var field in type.Properties)
            if (field is { IsSetNullable: false, PropertyType.IsValueType: false, Set: { } set })
                field.Set = (record, value) =>
                {
                    // An array of fixed length keeps it, even if fewer values come.
                    if (value is Array given && field.Get?.Invoke(record) is Array usual && given.Length < usual.Length)
                        Array.Copy(given, usual, given.Length);
                    else if (value is not null)
                        set(record, value);
                };
    }

    /// <summary>Writes enums by name, also as keys. A number can be read too, if it stands for a value.</summary>
    sealed class KnownEnum : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => names.CanConvert(type);

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)
                Activator.CreateInstance(typeof(Of<>).MakeGenericType(type), names.CreateConverter(type, options))!;

        readonly JsonStringEnumConverter names = new();

        /// <summary>The converter for one enum. It refuses numbers that stand for no value.</summary>
        sealed class Of<T>(JsonConverter<T> byName) : JsonConverter<T>
            where T : struct, Enum
        {
            public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
                Known(byName.Read(ref reader, type, options));

            public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
                Known(byName.ReadAsPropertyName(ref reader, type, options));

            public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
                byName.Write(writer, value, options);

            public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
                byName.WriteAsPropertyName(writer, value, options);

            static T Known(T value) =>
                Enum.IsDefined(value) ? value : throw new JsonException($"{value} is no {typeof(T).Name}.");
        }
    }

    /// <summary>Writes a long as a number if a double can hold it, else as a text, so that no reader rounds it.</summary>
    sealed class LongText : JsonConverter<long>
    {
        public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType != JsonTokenType.String ? reader.GetInt64()
            : long.TryParse(reader.GetString(), CultureInfo.InvariantCulture, out long value) ? value
            : throw new JsonException("This is no whole number.");

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options)
        {
            // Int128, because the double next to the largest numbers is too large for a long.
            if ((Int128)(double)value == value)
                writer.WriteNumberValue(value);
            else
                writer.WriteStringValue(value.ToString(CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Writes null for values that are no numbers, as JSON has none of them.</summary>
    sealed class FloatOrNull : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            float value =
                reader.TokenType != JsonTokenType.String ? reader.GetSingle()
                : float.TryParse(reader.GetString(), CultureInfo.InvariantCulture, out float read) ? read
                : float.NaN;
            // NaN and infinity would be written as null, and their record could never be read again.
            return float.IsFinite(value) ? value : throw new JsonException("This is no number.");
        }

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options)
        {
            if (float.IsFinite(value))
                writer.WriteNumberValue(value);
            else
                writer.WriteNullValue();
        }
    }

    /// <summary>
    /// Dates are moments on the server's clock: written to the second, with a Z where they are known to be UTC.
    /// </summary>
    sealed class PlainDate : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            DateTime.TryParse(
                reader.GetString(),
                CultureInfo.InvariantCulture,
                DateTimeStyles.AllowWhiteSpaces
                    | DateTimeStyles.AdjustToUniversal
                    | DateTimeStyles.NoCurrentDateDefault,
                out var date
            )
                ? date
                : throw new JsonException("This is no date.");

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options)
        {
            if (value.Kind == DateTimeKind.Local)
                value = value.ToUniversalTime();
            string text = value.ToString("s", CultureInfo.InvariantCulture);
            writer.WriteStringValue(value.Kind == DateTimeKind.Utc ? text + "Z" : text);
        }
    }
}
