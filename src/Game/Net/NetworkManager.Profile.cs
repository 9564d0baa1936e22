using Vimra.Engine;

namespace Vimra.Game;

// The player's name, flagship, options and account.
public sealed partial class NetworkManager
{
    /// <summary>Changes the player's name.</summary>
    /// <param name="answered">Gets the name as it now is, and whether the new one was taken.</param>
    public void SendName(string value, Action<string, Result>? answered = null) =>
        Send(new C2S_Name { Name = value }, (S2C_Name reply) => RecieveName(reply, answered));

    /// <summary>Changes the message on the player's profile.</summary>
    /// <param name="answered">Gets the message as it now is, and whether the new one was taken.</param>
    public void SendUserMessage(string value, Action<string, Result>? answered = null) =>
        Send(new C2S_Message { Message = value }, (S2C_Message reply) => RecieveUserMessage(reply, answered));

    /// <summary>Chooses the ship that the lobby and other players see.</summary>
    /// <param name="value">The ship's record id.</param>
    public void SendFlagShip(string value) =>
        Send<S2C_FlagShip>(new C2S_FlagShip { FlagShip = value }, RecieveFlagShip);

    /// <summary>Stores the options that the server has to know.</summary>
    /// <param name="done">Runs when the server has agreed.</param>
    public void SendOptionSetting(
        bool ProtectHanger,
        bool ProtectUser,
        P_UserExtraOptionData data,
        Action? done = null
    ) =>
        Send<S2C_Option>(
            new C2S_Option
            {
                ProtectUser = ProtectUser,
                ProtectHanger = ProtectHanger,
                UserOption = data,
            },
            reply =>
            {
                RecieveOptionSetting(reply);
                done?.Invoke();
            }
        );

    /// <param name="done">Runs when the coupon has been taken.</param>
    public void SendCoupon(string value, Action? done = null) =>
        Send(
            new C2S_GameplatformCoupon { Coupon = value },
            (S2C_GameplatformCoupon reply) =>
            {
                SetRewardData(reply.RewardedList);
                ShowRewardData(reply.RewardedList);
                done?.Invoke();
            }
        );

    /// <summary>Asks for the page where the player can write to us, and opens it.</summary>
    public void SendConnectPage() => Send(new C2S_QNA(), (S2C_QNA reply) => Device.OpenAddress(reply.URL));

    /// <summary>Tells which identity provider the account has been linked with.</summary>
    public void SendIDPLink() => Send(new C2S_IDPLink { IDPCode = Service<IGamePlatform>.Found?.LastProvider ?? "" });

    /// <summary>Closes the account, which is deleted after a while.</summary>
    /// <param name="str">The phrase that the player was asked for.</param>
    /// <param name="input">The text that the player has typed.</param>
    public void SendUserDelete(string str, string input) =>
        Send<S2C_UserDelete>(new C2S_UserDelete { Text = str, Confirm = input }, ReciveUserDelete);

    /// <summary>Keeps an account that waits for its deletion. The login then goes on.</summary>
    public void SendUserDeleteCancel() => Send(new C2S_UserDeleteCancel(), (S2C_UserDeleteCancel _) => SendInit());

    void RecieveName(S2C_Name reply, Action<string, Result>? answered)
    {
        if (reply.Result == Result.Success)
        {
            userData.Name = reply.Name;
            userData.NameChange = reply.NameChange;
            Screens.Publish(ScreenEvent.Account);
        }
        answered?.Invoke(reply.Name, reply.Result);
    }

    void RecieveUserMessage(S2C_Message reply, Action<string, Result>? answered)
    {
        if (reply.Result == Result.Success)
        {
            userData.Message = reply.Message;
            Screens.Publish(ScreenEvent.Account);
        }
        answered?.Invoke(reply.Message, reply.Result);
    }

    void RecieveFlagShip(S2C_FlagShip reply)
    {
        userData.FlagShip = reply.FlagShip;
        Screens.Publish(ScreenEvent.FlagShip);
    }

    void RecieveOptionSetting(S2C_Option reply)
    {
        userData.ProtectHanger = reply.ProtectHanger;
        userData.ProtectUser = reply.ProtectUser;
        ExtraData.UserOption = reply.UserOption;
    }

    void ReciveUserDelete(S2C_UserDelete reply) =>
        NetworkConnector.ins.popup?.Show(
            Text.Strings(nameof(PLAY_DATA.SM_Withdrawal_CompletePopup)),
            NetworkConnector.ins.ReLogin
        );
}
