using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Which version this is, and for which country.</summary>
public sealed class UIVersionPopup : UIPopupBase
{
    public Text txtVersion;
    public Text txtCountry;

    public override void Show()
    {
        txtVersion.Value = Mark(GamePlatformControlManager.Instance.GetStateCode()) + App.Version;
        txtCountry.Value = Country();
        base.Show();
    }

    /// <summary>Whoever tries out a version has to tell it from the one that all have.</summary>
    /// <param name="state">That of the platform.</param>
    internal static string Mark(int state) =>
        state switch
        {
            203 => "Test_",
            204 => "Review_",
            _ => "v_",
        };

    /// <summary>The account's country, else that of the device.</summary>
    internal static string Country()
    {
        var flags = PLAY_DATA.ins.dataFlagImage.m_Dic;
        var row =
            flags.GetValueOrDefault(NetworkManager.ins.userData.CountryCode.ToUpperInvariant())
            ?? flags.GetValueOrDefault(PLAY_DATA.ins.m_DeviceCountry.ToUpperInvariant())
            ?? flags.GetValueOrDefault(UIModelThumbs.Default);
        return row is null ? "" : Text.Strings(row.String);
    }
}
