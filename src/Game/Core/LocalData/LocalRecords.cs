using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One kind of data, stored on this device for all accounts that have played on it.</summary>
interface ILocalRecords
{
    /// <summary>Reads the data of an account, or creates them.</summary>
    /// <param name="isAnew">Whether the stored data are those of a deleted account.</param>
    void Load(string userName, bool isAnew);

    void Save();
}

/// <summary>Stores the data of all accounts in one setting. If the setting is damaged, only this kind of data is lost.</summary>
sealed class LocalRecords<T>(string key, Action<T>? found = null) : ILocalRecords
    where T : class, new()
{
    /// <summary>The data of the account that is logged in; null without one.</summary>
    public T? Current { get; private set; }

    public void Load(string userName, bool isAnew)
    {
        all = Json.TryRead(Preferences.GetString(key), out Dictionary<string, T> stored) ? stored : [];
        Current = isAnew ? null : all.GetValueOrDefault(userName);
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
