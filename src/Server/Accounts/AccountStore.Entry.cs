using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Vimra.Game;

namespace Vimra.Server;

// An open account, and how it is read from its file.
sealed partial class AccountStore
{
    sealed class Entry
    {
        public readonly Account Account;

        /// <summary>The account as it is in its file, without the checksum; null for a new one.</summary>
        public byte[]? Stored;

        /// <summary>The account as the next <see cref="Store"/> writes it; null if nothing has changed.</summary>
        public byte[]? Next;

        /// <summary>Whether <see cref="Keep"/> has marked the account.</summary>
        public bool IsKept;

        /// <summary>Whether <see cref="CheckUsable"/> has tested the account.</summary>
        public bool IsTried;

        /// <summary>An account that is in no file yet.</summary>
        public Entry(Account account) => Account = account;

        /// <summary>Reads an account from its file.</summary>
        /// <exception cref="JsonException">The account is damaged in any way.</exception>
        public Entry(string id, byte[] stored)
        {
            Stored = stored;
            try
            {
                Account = JsonSerializer.Deserialize<Account>(stored, reading) is { Data._id.Length: > 0 } account
                    ? account
                    : throw new JsonException("The file holds no account.");
                // The name of the file decides the id, whatever the account says.
                Account.Data._id = id;
                Account.RetireUnknownShips();
            }
            catch (Exception error) when (error is not JsonException)
            {
                throw new JsonException(error.Message, error);
            }
        }
    }

    static readonly JsonSerializerOptions reading = new(Json.Options)
    {
        TypeInfoResolver = Json.Options.TypeInfoResolver!.WithAddedModifier(LeaveOutEmptyEntries),
    };

    /// <summary>
    /// Removes null entries from lists and dictionaries while reading, so that the rest of the account can be used.
    /// </summary>
    static void LeaveOutEmptyEntries(JsonTypeInfo type)
    {
        foreach (var field in type.Properties)
            if (field.PropertyType.IsAssignableTo(typeof(ICollection)) && field.Set is { } set)
                field.Set = (record, value) =>
                {
                    if (value is IDictionary map)
                        foreach (object key in map.Keys.Cast<object>().Where(it => map[it] is null).ToArray())
                            map.Remove(key);
                    else if (value is IList { IsFixedSize: false } list)
                        for (int i = list.Count - 1; i >= 0; i--)
                            if (list[i] is null)
                                list.RemoveAt(i);
                    set(record, value);
                };
    }
}
