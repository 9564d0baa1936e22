using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The account page of the options: the account's number, its links, and the buttons to log out and to delete it.
/// </summary>
public sealed class UIOptionSetting : Component
{
    public Text txtId;
    public Text txtDesc;

    /// <summary>Shown if the account isn't linked with any login provider.</summary>
    public Node objUnlinked;

    /// <summary>The mark of this provider, shown if the account is linked with it.</summary>
    public Node objGoogle;

    /// <summary>The mark of this provider, shown if the account is linked with it.</summary>
    public Node objApple;

    public ButtonObject btnLogin;
    public ButtonObject btnWithdraw;
    public ButtonObject btnConnect;
    public ButtonObject btnCoupon;

    // Buttons to our web pages, hidden if there is no such page.
    public ButtonObject btnQuestion;
    public ButtonObject btnBlog;
    public ButtonObject btnPolicy;

    /// <summary>Asks for a coupon's code, or for the phrase that confirms deleting the account.</summary>
    public UIWritePopup popupCoupon;
    public UILinkPopup popupAccount;
    public UIVersionPopup popupVersion;
    public UILanguagePopup popupLanguage;

    public void Init()
    {
        btnLogin.obj.SetActive(UILinkPopup.IsOffered);
        popupAccount.Init(Show);
        string withdraw = Text.Strings("SM_Withdrawal_Button");
        btnWithdraw.obj.SetActive(withdraw.Length > 0);
        btnWithdraw.txt!.Value = Utility.Fill(withdraw, Text.Strings(MyAccount));
        btnConnect.obj.SetActive(!ins.launching_btns.Contains(LaunchSwitch.NoSupport));
        LeadTo(btnQuestion, static it => it.question, LaunchSwitch.NoQuestions);
        LeadTo(btnBlog, static it => it.blog, LaunchSwitch.NoBlog);
        LeadTo(btnPolicy, static it => it.policy);
        bool isTakenByPage = ins.launching_btns.Contains(LaunchSwitch.CouponPage);
        couponPage = isTakenByPage ? GamePlatformControlManager.Instance.AddressOf(static it => it.coupon) : "";
        bool isPageMissing = isTakenByPage && couponPage.Length == 0;
        btnCoupon.obj.SetActive(!isPageMissing && !ins.launching_btns.Contains(LaunchSwitch.NoCoupons));
    }

    public void Show()
    {
        txtId.Value = Utility.Fill(Text.Strings("SM_Account_Number"), NetworkManager.ins.userData._id);
        string[] linked = UILinkPopup.Linked;
        txtDesc.Value = UILinkPopup.StateOf(linked);
        objUnlinked.SetActive(linked.Length == 0);
        objGoogle.SetActive(linked.Contains(GamePlatformControlManager.Google));
        objApple.SetActive(linked.Contains(GamePlatformControlManager.Apple));
    }

    public void ClickCopy()
    {
        Device.Clipboard = NetworkManager.ins.userData._id;
        LobbyManager.ins.popup.Show(Text.Strings("SM_AccNumberCopy_Popup"), null);
    }

    public void ShowAccount() => popupAccount.Show();

    public void ShowVersion() => popupVersion.Show();

    /// <param name="value">The row of the language option.</param>
    public void ShowLanguage(UILobbyOptionItem value) => popupLanguage.Show(value);

    public void ClickLogout() =>
        LobbyManager.ins.popup.ShowSelect(Text.Strings("SM_LogOut_Popup"), NetworkConnector.ins.ReLogin);

    /// <summary>Opens a web page where the player can write to us.</summary>
    public void ClickConnect() => NetworkManager.ins.SendConnectPage();

    public void ClickCoupon()
    {
        if (couponPage.Length > 0)
            Device.OpenAddress(couponPage);
        else
            popupCoupon.Show(
                Text.Strings("SM_CouponNumber"),
                sub: "",
                phrase: "",
                code => NetworkManager.ins.SendCoupon(code, popupCoupon.Hide)
            );
    }

    /// <summary>Deletes the account after the player has typed a phrase exactly and confirmed once more.</summary>
    public void ClickWithdraw()
    {
        string phrase = Text.Strings(Phrase);
        popupCoupon.Show(
            Text.Strings(DeleteAccount),
            Utility.Fill(Text.Strings("SM_Withdrawal_TextEnter"), phrase),
            phrase,
            typed =>
            {
                popupCoupon.Hide();
                AttributionManger.Instance.SendData(AttributionManger.Delete_account);
                LobbyManager.ins.popup.ShowSelect(
                    Text.Strings("SM_Withdrawal_ConfirmPopup"),
                    () => NetworkManager.ins.SendUserDelete(phrase, typed)
                );
            }
        );
    }

    // The keys of texts that have only numbers.
    const string MyAccount = "40151";
    const string DeleteAccount = "40009";
    const string Phrase = "40156";

    // The address of the web page that takes coupons; empty if the game takes them itself.
    string couponPage = "";

    /// <summary>Lets a button open one of our web pages. It is hidden if there is no such page.</summary>
    /// <param name="hiddenBy">The platform's switch that hides the button too; empty for none.</param>
    static void LeadTo(ButtonObject button, Func<LINK_DATA, LINK_ITEM?> page, string hiddenBy = "")
    {
        string address = GamePlatformControlManager.Instance.AddressOf(page);
        button.obj.SetActive(address.Length > 0 && !ins.launching_btns.Contains(hiddenBy));
        button.btn.Click.Add(() => Device.OpenAddress(address));
    }
}
