using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The options while a player changes them. A change is heard at once, but counts only when the server has agreed: until then it
/// isn't seen, and nothing is stored.
/// </summary>
sealed class OptionDraft
{
    /// <summary>Whether another language is chosen, which starts the game anew.</summary>
    public bool HasNewLanguage =>
        saved.TryGetValue(OP_KEY.IS_LANG, out float language) && language != ins.GetOption(OP_KEY.IS_LANG);

    public bool IsChanged => saved.Any(static it => !IsSame(it.Key, it.Value, ins.GetOption(it.Key)));

    /// <summary>Takes the present options as the saved ones.</summary>
    public void Begin() => saved = Copy();

    /// <summary>Goes back to the saved options.</summary>
    public void Drop() => Apply(saved);

    /// <summary>Asks the server to keep the options.</summary>
    public void Send()
    {
        sent = Copy();
        NetworkManager.ins.SendOptionSetting(
            !UIOption.IsOn(OP_KEY.IS_MY_HANGAR_PUBLIC),
            !UIOption.IsOn(OP_KEY.IS_MYINFO_PUBLIC),
            ServerOptions.ToRecord()
        );
    }

    /// <summary>
    /// Takes over the account's options. Returns true if the server has agreed to those that were sent; they are stored then.
    /// </summary>
    public bool TakeReply()
    {
        var agreed = sent;
        sent = null;
        if (agreed is not null)
        {
            Apply(agreed);
            ServerOptions.StoreConsents();
        }
        if (NetworkManager.ins.ExtraData.UserOption is { } record)
            ServerOptions.ToWorking(NetworkManager.ins.userData, record);
        if (agreed is not null)
            UIOption.SaveDataStore();
        UIOption.SetData();
        return agreed is not null;
    }

    Dictionary<OP_KEY, float> saved = [];

    // The player may change something or leave before the server answers.
    Dictionary<OP_KEY, float>? sent;

    static Dictionary<OP_KEY, float> Copy() =>
        ins.dataOption.listUI.Concat(ins.dataOption.listSer).ToDictionary(static it => it, ins.GetOption);

    static void Apply(Dictionary<OP_KEY, float> options)
    {
        foreach (var (key, value) in options)
            ins.dicOption![key] = value;
        UIOption.SetData();
    }

    // Any value but 0 means on.
    static bool IsSame(OP_KEY key, float a, float b) =>
        $"{key}".StartsWith("IS_") && key != OP_KEY.IS_LANG ? a != 0 == (b != 0) : a == b;
}
