using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class GamePlatformControlManager
{
    /// <summary>The address of a page of ours in the player's language; empty when there is none.</summary>
    public string AddressOf(Func<LINK_DATA, LINK_ITEM?> page) =>
        _LaunchingData?.launching?.client?.link is { } links
            ? page(links)?.For(PLAY_DATA.ins.GetStringKey(PLAY_DATA.ins.strLang)) ?? ""
            : "";

    /// <summary>Shows the terms of service, 0, or what happens to a player's data, 1. False when the platform has no such page.</summary>
    public bool ShowAgreement(int idx)
    {
        var data = PLAY_DATA.ins;
        string language = data.GetStringKey(data.strLang);
        if (AddressOf(static it => it.policy) is not { Length: > 0 } page)
            return false;
        return Device.OpenAddress(idx == 0 ? page : page.Replace("tab1", language == "KR" ? "tab3" : "tab2"));
    }
}
