using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class GamePlatformControlManager
{
    /// <summary>Shows where coupons are handed in. False when the platform has no such page.</summary>
    public bool ShowCoupon() =>
        _LaunchingData?.launching?.client?.link?.coupon?.For(PLAY_DATA.ins.GetStringKey(PLAY_DATA.ins.strLang))
            is { Length: > 0 } page
        && Device.OpenAddress(page);

    /// <summary>Shows the terms of service, 0, or what happens to a player's data, 1. False when the platform has no such page.</summary>
    public bool ShowAgreement(int idx)
    {
        var data = PLAY_DATA.ins;
        string language = data.GetStringKey(data.strLang);
        if (_LaunchingData?.launching?.client?.link?.policy?.For(language) is not { Length: > 0 } page)
            return false;
        return Device.OpenAddress(idx == 0 ? page : page.Replace("tab1", language == "KR" ? "tab3" : "tab2"));
    }
}
