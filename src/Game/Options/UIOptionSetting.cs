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
    public UIWritePopup write = null!;

    public void Init(UILobbyOption value)
    {
        screen = value;
        btnConnect.obj.SetActive(!ins.launching_btns.Contains("no_connect"));
        btnCoupon.obj.SetActive(!ins.launching_btns.Contains("no_coupon"));
        write.Node.SetParent(LobbyManager.ins.rectOver.Node, false);
    }

    public void Show()
    {
        txtId.Value = Utility.Fill(Text.Strings("SM_Account_Number"), NetworkManager.ins.userData._id);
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
        if (ins.launching_btns.Contains("coupon_url"))
            GamePlatformControlManager.Instance.ShowCoupon();
        else
            write.Show(Text.Strings("SM_CouponNumber"), "", "", code => NetworkManager.ins.SendCoupon(code, write.Hide));
    }

    /// <summary>Deleting asks for a phrase first, letter by letter, and then once more.</summary>
    public void ClickWithdraw()
    {
        AttributionManger.Instance.SendData(AttributionManger.Delete_account);
        string phrase = Text.Strings("40156");
        write.Show(
            Text.Strings("40009"),
            Utility.Fill(Text.Strings("SM_Withdrawal_TextEnter"), phrase),
            phrase,
            typed =>
            {
                write.Hide();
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
        ins.dicOption![OP_KEY.IS_LANG] = (ToCount(ins.GetOption(OP_KEY.IS_LANG)) + 1) % ins.strLang.dic.Count * 0.01f;
        screen.Redraw();
    }

    UILobbyOption screen = null!;
}
