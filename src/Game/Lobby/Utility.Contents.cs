namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>What opens a content; empty when the tables don't say.</summary>
    public static string WhyClosed(UNLOCK_CONTENTS contents)
    {
        var data = PLAY_DATA.ins;
        int text = data.dataUnlockContents.dicCode.GetValueOrDefault(contents)?.StringId ?? 0;
        return GetString(text, data.strUnlockContents, isName: true);
    }

    /// <summary>Tells what opens a content that the player has touched.</summary>
    public static void ShowUnLockContentsTootip(UNLOCK_CONTENTS contents)
    {
        if (WhyClosed(contents) is { Length: > 0 } why)
            LobbyManager.ins?.uiTooltip.ShowTooltip(why);
    }
}
