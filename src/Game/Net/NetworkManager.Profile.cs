using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The player's name, ship, options and account.</summary>
public sealed partial class NetworkManager
{
    public void SendName(string value) => Send<S2C_Name>(new C2S_Name { Name = value }, RecieveName);

    public void SendUserMessage(string value) =>
        Send<S2C_Message>(new C2S_Message { Message = value }, RecieveUserMessage);

    /// <param name="value">The ship's record id.</param>
    public void SendFlagShip(string value) =>
        Send<S2C_FlagShip>(new C2S_FlagShip { FlagShip = value }, RecieveFlagShip);

    public void SendOptionSetting(bool ProtectHanger, bool ProtectUser, P_UserExtraOptionData data) =>
        Send<S2C_Option>(
            new C2S_Option
            {
                ProtectUser = ProtectUser,
                ProtectHanger = ProtectHanger,
                UserOption = data,
            },
            RecieveOptionSetting
        );

    public void SendCoupon(string value) =>
        Send<S2C_GameplatformCoupon>(new C2S_GameplatformCoupon { Coupon = value }, ReciveCoupon);

    public void SendConnectPage() => Send<S2C_QNA>(new C2S_QNA(), RecieveConnectPage);

    /// <summary>Tells which identity provider the account has been linked with.</summary>
    public void SendIDPLink() => Send(new C2S_IDPLink { IDPCode = Partner<IGamePlatform>.Found?.LastProvider ?? "" });

    /// <param name="str">The phrase that the player was asked for.</param>
    /// <param name="input">What the player typed.</param>
    public void SendUserDelete(string str, string input) =>
        Send<S2C_UserDelete>(new C2S_UserDelete { Text = str, Confirm = input }, ReciveUserDelete);

    /// <summary>Keeps an account that waits for its deletion. The login then goes on.</summary>
    public void SendUserDeleteCancel() =>
        Send<S2C_UserDeleteCancel>(new C2S_UserDeleteCancel(), _ => SendInit());

    public void SendBattleRecrodTabData(int id) =>
        Send<S2C_BattleRecordTabData>(
            new C2S_BattleRecordTabData { RecordID = id.ToString() },
            reply => ReciveBattleRecrodTabDatat(id, reply)
        );
}
