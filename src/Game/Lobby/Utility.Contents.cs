namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>Tells what opens a content that the player has touched.</summary>
    public static void ShowUnLockContentsTootip(UNLOCK_CONTENTS contents)
    {
        var data = PLAY_DATA.ins;
        if (
            data.dataUnlockContents.dicCode.TryGetValue(contents, out var row)
            && data.strUnlockContents.dic.TryGetValue(row.StringId, out var text)
        )
            LobbyManager.ins?.uiTooltip.ShowTooltip(text.name);
    }
}
