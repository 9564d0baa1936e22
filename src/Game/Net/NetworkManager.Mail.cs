using Vimra.Engine;

namespace Vimra.Game;

// Requests of the mail box. Each reply brings the whole list of mails.
public sealed partial class NetworkManager
{
    public List<P_MailData> MailList = [];

    /// <param name="lost">Runs if the request fails.</param>
    /// <param name="valueLoading">Whether the loading indicator shows.</param>
    public void SendMailList(Action? done = null, Action? lost = null, bool valueLoading = true) =>
        Send<S2C_MailList>(
            new C2S_MailList(),
            reply =>
            {
                ReceiveMailList(reply);
                done?.Invoke();
            },
            valueLoading
        )?.OnLost = lost;

    public void SendReadMail(string mailID) =>
        Send<S2C_ReadMail>(new C2S_ReadMail { MailID = mailID }, static reply => TakeMails(reply.MailList));

    public void SendDeleteMail(string mailID) =>
        Send<S2C_DeleteMail>(new C2S_DeleteMail { MailID = mailID }, static reply => TakeMails(reply.MailList));

    /// <summary>Deletes the mails of a tab that are read and collected.</summary>
    /// <param name="tabID">The tab's number in its table.</param>
    public void SendDeleteAllMail(int tabID, Action? done = null) =>
        Send<S2C_DeleteAllMail>(
            new C2S_DeleteAllMail { TabID = tabID },
            reply =>
            {
                TakeMails(reply.MailList);
                done?.Invoke();
            }
        );

    /// <summary>Collects the rewards of a mail.</summary>
    public void SendPostReward(string mailID) =>
        Send<S2C_RewardMail>(
            new C2S_RewardMail { MailID = mailID },
            reply =>
            {
                SetRewardData(reply.RewardedList);
                TakeMails(reply.MailList);
                ShowShips(reply.RewardedList, () => ShowRewardData(reply.RewardedList));
            }
        );

    /// <summary>
    /// Collects all rewards of a tab. Those without room in the account stay in the mail box, and the player is told.
    /// </summary>
    /// <param name="tabID">The tab's number in its table.</param>
    public void SendRewardAllMail(int tabID) =>
        Send<S2C_RewardAllMail>(
            new C2S_RewardAllMail { TabID = tabID },
            reply =>
            {
                SetRewardData(reply.RewardedList);
                TakeMails(reply.MailList);
                if (reply.RewardedList.Count > 0)
                    ShowShips(
                        reply.RewardedList,
                        () =>
                        {
                            ShowRewardData(reply.RewardedList);
                            if (WhatIsFull(reply) is not null)
                                Service<IRewardPopup>.Found?.SetRestInMail();
                        }
                    );
                else if (WhatIsFull(reply) is { } why)
                    NetworkConnector.ins.popup?.Show(Text.Strings(why), null);
            }
        );

    public void ReceiveMailList(S2C_MailList? packet) => TakeMails(packet?.MailList ?? MailList);

    static string? WhatIsFull(S2C_RewardAllMail reply) =>
        (reply.CoinMax, reply.BoostCardMax) switch
        {
            (true, true) => PLAY_DATA.SM_MailCurrencyBoostMax,
            (true, false) => PLAY_DATA.SM_MailCurrencyMax,
            (false, true) => PLAY_DATA.SM_MailBoostMax,
            _ => null,
        };

    static void TakeMails(List<P_MailData> mails)
    {
        ins.MailList = mails;
        Screens.Publish(ScreenEvent.Mails);
    }

    [Renewal(RenewalType.RenewalMailList)]
    void UpdateMailList() => Screens.Publish(ScreenEvent.MailsChanged);
}
