using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The options while a player changes them. A change is heard at once, but counts only when the server has agreed: until then it
/// isn't seen, and nothing is stored.
/// </summary>
sealed class OptionDraft
{
    /// <summary>Whether another language is chosen, which starts the game anew.</summary>
    public bool HasNewLanguage => IsNewLanguage(ins.GetOption(OP_KEY.IS_LANG));

    public bool IsChanged => saved.Any(static it => !IsSame(it.Key, it.Value, ins.GetOption(it.Key)));

    /// <summary>Takes the present options as the saved ones. The player can change them from now on.</summary>
    public void Begin()
    {
        saved = Copy();
        isOpen = true;
    }

    /// <summary>Goes back to the saved options.</summary>
    public void Drop()
    {
        isOpen = false;
        Apply(saved);
    }

    /// <summary>Asks the server to keep the options. They are stored when it agrees.</summary>
    /// <param name="done">Runs then, and gets whether another language is among them.</param>
    public void Send(Action<bool> done)
    {
        var sent = Copy();
        var savedThen = saved;
        NetworkManager.ins.SendOptionSetting(
            !PLAY_DATA.ins.IsOn(OP_KEY.IS_MY_HANGAR_PUBLIC),
            !PLAY_DATA.ins.IsOn(OP_KEY.IS_MYINFO_PUBLIC),
            ServerOptions.ToRecord(),
            () =>
            {
                // There is another copy if the options have been opened again since. The player has begun with that one.
                bool isOpenedAgain = !ReferenceEquals(saved, savedThen);
                done(Store(sent, start: isOpenedAgain ? saved : sent));
            }
        );
    }

    /// <summary>
    /// The options without the player's changes; empty before <see cref="Begin"/>. They are replaced as a whole, never changed.
    /// </summary>
    Dictionary<OP_KEY, float> saved = [];

    // Whether the present options may hold changes that aren't saved.
    bool isOpen;

    /// <summary>Stores options to which the server has agreed. Later changes of the player are still to be saved.</summary>
    /// <param name="start">The options with which the player has begun the present changes.</param>
    /// <returns>Whether another language is among them.</returns>
    bool Store(Dictionary<OP_KEY, float> sent, Dictionary<OP_KEY, float> start)
    {
        var unsaved = isOpen ? Copy().Where(it => !IsSame(it.Key, it.Value, start[it.Key])).ToDictionary() : [];
        bool hasNewLanguage = IsNewLanguage(sent[OP_KEY.IS_LANG]);
        Apply(sent);
        ServerOptions.StoreConsents();
        // The server may have kept something else.
        var hub = NetworkManager.ins;
        if (hub.ExtraData.UserOption is { } record)
            ServerOptions.ToWorking(hub.userData, record);
        UIOption.SaveDataStore();
        saved = Copy();
        Apply(unsaved);
        return hasNewLanguage;
    }

    bool IsNewLanguage(float language) => saved.TryGetValue(OP_KEY.IS_LANG, out float before) && before != language;

    static Dictionary<OP_KEY, float> Copy() =>
        ins.dataOption.listUI.Concat(ins.dataOption.listSer).ToDictionary(static it => it, ins.GetOption);

    static void Apply(Dictionary<OP_KEY, float> options)
    {
        foreach (var (key, value) in options)
            ins.dicOption![key] = value;
        UIOption.SetData();
    }

    /// <summary>Whether two values of an option mean the same.</summary>
    static bool IsSame(OP_KEY key, float a, float b) => UIOption.IsSwitch(key) ? a != 0 == (b != 0) : a == b;
}
