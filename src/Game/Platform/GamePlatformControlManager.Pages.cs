using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class GamePlatformControlManager
{
    /// <summary>The address of one of our web pages in the player's language; empty if there is none.</summary>
    public string AddressOf(Func<LINK_DATA, LINK_ITEM?> page) =>
        _LaunchingData?.launching?.client?.link is { } links
            ? page(links)?.For(PLAY_DATA.ins.GetStringKey(PLAY_DATA.ins.strLang)) ?? ""
            : "";

    /// <summary>Opens the terms of service (0) or the privacy policy (1), or tells that the page can't be reached.</summary>
    public void ShowAgreement(int idx)
    {
        string page = AddressOf(static it => it.policy);
        // Both are tabs of one page, and its address names the first. The Korean page has another tab between the two.
        if (idx != 0)
            page = page.Replace("tab1", page == _LaunchingData?.launching?.client?.link?.policy?.KR ? "tab3" : "tab2");
        if (!Device.OpenAddress(page))
            NetworkConnector.ins?.popup?.Show(PLAY_DATA.ins.FirstString(FirstText.NotReached), null);
    }
}
