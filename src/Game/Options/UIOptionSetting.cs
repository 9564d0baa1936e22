/*
 * Fills the account tab of the options and handles its buttons. Init has to run first: it takes
 * the options screen, decides from launching_btns and the page addresses which buttons are there,
 * and moves the text popup to the overlay. Show then rewrites the texts whenever the tab is
 * opened. Coupons and deletion share that one popup, while a new language only goes into the
 * working options, which the options screen saves or gives up.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The account: its number, what it is linked with, and the ways out of it.</summary>
public sealed class UIOptionSetting : Component
{
    public Text txtId = null!;
    public Text txtDesc = null!;
    public Text txtVersion = null!;
    public ButtonObject btnConnect = null!;
    public ButtonObject btnCoupon = null!;

    // Pages of ours. A button without one isn't there.
    public ButtonObject btnQuestion = null!;
    public ButtonObject btnBlog = null!;
    public ButtonObject btnPolicy = null!;
    public UIWritePopup write = null!;

    public void Init(UILobbyOption value)
    {
        screen = value;
        btnConnect.obj.SetActive(!ins.launching_btns.Contains("no_connect"));
        btnCoupon.obj.SetActive(!ins.launching_btns.Contains("no_coupon"));
        LeadTo(btnQuestion, static it => it.question, "no_question");
        LeadTo(btnBlog, static it => it.blog, "no_blog");
        LeadTo(btnPolicy, static it => it.policy);
        // Stays empty unless coupon_url is set; ClickCoupon then asks for the code in the popup
        // instead of opening a page.
        couponPage = ins.launching_btns.Contains("coupon_url")
            ? GamePlatformControlManager.Instance.AddressOf(static it => it.coupon)
            : "";
        write.Node.SetParent(LobbyManager.ins.rectOver.Node, false);
    }

    public void Show()
    {
        txtId.Value = Utility.Fill(Text.Strings("SM_Account_Number"), NetworkManager.ins.userData._id);
        // A missing platform gives null, which fails the pattern like an empty provider or a guest
        // login: all three show as not linked.
        bool isLinked = Partner<IGamePlatform>.Found?.LastProvider is { Length: > 0 } and not "guest";
        txtDesc.Value = Text.Strings(isLinked ? "SM_Account_SNS_Link" : "SM_Account_No_Link");
        txtVersion.Value = $"{Text.Strings("40159")} {App.Version}";
    }

    public void ClickCopy()
    {
        Device.Clipboard = NetworkManager.ins.userData._id;
        LobbyManager.ins.popup.Show(Text.Strings("SM_AccNumberCopy_Popup"), null);
    }

    public void ClickLogout() =>
        LobbyManager.ins.popup.ShowSelect(
            Text.Strings("SM_LogOut_Popup"),
            NetworkConnector.ins.ReLogin,
            "SM_Btn_LogOut"
        );

    /// <summary>A page where the player can write to us.</summary>
    public void ClickConnect() => NetworkManager.ins.SendConnectPage();

    public void ClickCoupon()
    {
        if (couponPage.Length > 0)
            Device.OpenAddress(couponPage);
        else
            write.Show(
                Text.Strings("SM_CouponNumber"),
                "",
                "",
                code => NetworkManager.ins.SendCoupon(code, write.Hide)
            );
    }

    /// <summary>Deleting asks for a phrase first, letter by letter, and then once more.</summary>
    public void ClickWithdraw()
    {
        string phrase = Text.Strings("40156");
        write.Show(
            Text.Strings("40009"),
            Utility.Fill(Text.Strings("SM_Withdrawal_TextEnter"), phrase),
            phrase,
            typed =>
            {
                write.Hide();
                // Reported before the last question, so cancelling there doesn't take it back.
                // SendData marks it on the device, and a second try reports nothing.
                AttributionManger.Instance.SendData(AttributionManger.Delete_account);
                LobbyManager.ins.popup.ShowSelect(
                    Text.Strings("SM_Withdrawal_ConfirmPopup"),
                    () => NetworkManager.ins.SendUserDelete(phrase, typed),
                    "SM_Btn_Delete"
                );
            }
        );
    }

    /// <summary>The next language. It counts when the options are saved.</summary>
    public void ClickLanguage()
    {
        // The option holds the language's index in hundredths. With 4 languages, index 1 becomes 2
        // % 4 * 0.01 = 0.02, and index 3 wraps round to 0.
        ins.dicOption![OP_KEY.IS_LANG] = (ToCount(ins.GetOption(OP_KEY.IS_LANG)) + 1) % ins.strLang.dic.Count * 0.01f;
        // Redraw also compares the working options with the saved ones, which turns the save
        // button on or off.
        screen.Redraw();
    }

    UILobbyOption screen = null!;

    // Where coupons are taken, if not here.
    string couponPage = "";

    static void LeadTo(ButtonObject button, Func<LINK_DATA, LINK_ITEM?> page, string without = "")
    {
        // Read once, here: the click handler keeps this address for good.
        string address = GamePlatformControlManager.Instance.AddressOf(page);
        button.obj.SetActive(address.Length > 0 && !ins.launching_btns.Contains(without));
        button.btn.Click.Add(() => Device.OpenAddress(address));
    }
}
