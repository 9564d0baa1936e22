using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the version of the game and the country.</summary>
public sealed class UIVersionPopup : UIPopupBase
{
    public Text txtVersion;
    public Text txtCountry;

    public override void Show()
    {
        txtVersion.Value = PrefixOf(GamePlatformControlManager.Instance.GetStateCode()) + App.Version;
        txtCountry.Value = Country();
        base.Show();
    }

    /// <summary>The beginning of the version's name, which tells test versions from the released one.</summary>
    internal static string PrefixOf(LaunchingState state) =>
        state switch
        {
            LaunchingState.IN_TEST => "Test_",
            LaunchingState.IN_REVIEW => "Review_",
            _ => "v_",
        };

    /// <summary>The name of the account's country; if it is unknown, that of the device's country.</summary>
    internal static string Country()
    {
        var flags = PLAY_DATA.ins.dataFlagImage.m_Dic;
        var row =
            flags.GetValueOrDefault(NetworkManager.ins.userData.CountryCode.ToUpperInvariant())
            ?? flags.GetValueOrDefault(PLAY_DATA.ins.m_DeviceCountry.ToUpperInvariant())
            ?? flags.GetValueOrDefault(FLAG_IMAGE_DATA_LIST.Default);
        return row is null ? "" : Text.Strings(row.String);
    }
}
