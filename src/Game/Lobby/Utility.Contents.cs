namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>How a content is unlocked; empty if the tables don't say.</summary>
    public static string WhyClosed(UNLOCK_CONTENTS contents)
    {
        var data = PLAY_DATA.ins;
        int text = data.dataUnlockContents.dicCode.GetValueOrDefault(contents)?.StringId ?? 0;
        return GetString(text, data.strUnlockContents, isName: true);
    }

    /// <summary>Shows how a content is unlocked, after the player has pressed it.</summary>
    public static void ShowUnLockContentsTootip(UNLOCK_CONTENTS contents)
    {
        if (WhyClosed(contents) is { Length: > 0 } why)
            LobbyManager.ins?.uiTooltip.ShowTooltip(why);
    }
}
