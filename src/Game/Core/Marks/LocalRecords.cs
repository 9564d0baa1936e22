using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A kind of records that the device keeps for all accounts which have played on it.</summary>
interface ILocalRecords
{
    /// <summary>Takes up the account's record, or begins one.</summary>
    void Load(string userName);

    void Save();
}

/// <summary>They share one setting. A damaged one costs only this kind.</summary>
sealed class LocalRecords<T>(string key, Action<T>? found = null) : ILocalRecords
    where T : class, new()
{
    /// <summary>The record of the account that is logged in; none without one.</summary>
    public T? Current { get; private set; }

    public void Load(string userName)
    {
        all = Json.TryRead(Preferences.GetString(key), out Dictionary<string, T> stored) ? stored : [];
        Current = all.GetValueOrDefault(userName);
        if (Current is null)
            all[userName] = Current = new T();
        else
            found?.Invoke(Current);
    }

    public void Save()
    {
        if (all is not null)
            Preferences.Set(key, Json.Write(all));
    }

    Dictionary<string, T>? all;
}
