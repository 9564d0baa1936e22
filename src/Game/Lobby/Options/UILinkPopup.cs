using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Links the account with login providers, so that a login there leads to this account.</summary>
public sealed class UILinkPopup : UIPopupBase
{
    public Text txtDesc;

    /// <summary>The providers' buttons, whose <see cref="ButtonObject.objHit"/> is shown if the account is linked.</summary>
    public ButtonObject btnApple;
    public ButtonObject btnGoogle;

    /// <summary>The providers with which the account is linked, without the guest login.</summary>
    public static string[] Linked =>
        [.. GamePlatformControlManager.Instance.Mappings.Where(static it => it != GamePlatformControlManager.Guest)];

    /// <summary>Whether the platform offers any provider.</summary>
    public static bool IsOffered => Has(LaunchSwitch.Apple) || Has(LaunchSwitch.Google);

    /// <summary>The words for an account with or without links.</summary>
    public static string StateOf(string[] linked) =>
        Text.Strings(linked.Length > 0 ? "SM_Account_SNS_Link" : "SM_Account_No_Link");

    /// <param name="changed">Called after each new link.</param>
    public void Init(Action changed)
    {
        this.changed = changed;
        btnApple.obj.SetActive(Has(LaunchSwitch.Apple));
        btnGoogle.obj.SetActive(Has(LaunchSwitch.Google));
    }

    public override void Show()
    {
        string[] linked = Linked;
        txtDesc.Value = StateOf(linked);
        btnApple.ActiveHit(linked.Contains(GamePlatformControlManager.Apple));
        btnGoogle.ActiveHit(linked.Contains(GamePlatformControlManager.Google));
        base.Show();
    }

    public void ClickApple() => ClickAccountSNS(GamePlatformControlManager.Apple);

    public void ClickGoogle() => ClickAccountSNS(GamePlatformControlManager.Google);

    Action changed = static () => { };

    static bool Has(string provider) => PLAY_DATA.ins.launching_btns.Contains(provider);

    void ClickAccountSNS(string provider)
    {
        if (!Linked.Contains(provider))
            GamePlatformControlManager.Instance.AddMapping(
                provider,
                CallbackMapping,
                static it => LobbyManager.ins?.popup.ShowGamePlatformError(it)
            );
    }

    void CallbackMapping()
    {
        NetworkManager.ins.SendIDPLink();
        changed();
        Show();
    }
}
