using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// Invitations. Few other people reach a server on this machine, so one of the game's own pilots follows instead: one for each
/// day with an invitation, and only after a while.
/// </summary>
static class InvitationAnswers
{
    public static S2C_InviteFriendCount Answer(C2S_InviteFriendCount request, RequestContext context)
    {
        var account = context.Account;
        context.Count(QUEST_DATA_LIST.CODE.WebInviteFriendCount);
        if (account.FollowerComes == default && account.LastFollower < context.Tomorrow.AddDays(-1))
            account.FollowerComes = context.Now.AddMinutes(context.Dice.Next(5, 60));
        return new S2C_InviteFriendCount();
    }

    public static S2C_InviteReward Answer(C2S_InviteReward request, RequestContext context)
    {
        var account = context.Account;
        var gift =
            Tables.dataFriendInvite.dic.GetValueOrDefault(request.ID) ?? throw new Refusal(Result.SE_PacketError);
        Refusal.Unless(gift.InviteCount <= account.Followers, Result.SE_ShortInviteCount);
        Refusal.Unless(account.FollowerGifts.Add(gift.Id), Result.SE_AlreadyRewardedInvite);
        return new S2C_InviteReward
        {
            Rewarded = context.GiveWhole(gift.RewardType, Utility.ToId(gift.RecordId), gift.Stack),
            InviteReward = account.FollowerGifts,
        };
    }

    /// <summary>Lets the expected follower come when it is time, with a mail to the player.</summary>
    public static void After(RequestContext context)
    {
        var account = context.Account;
        if (account.FollowerComes == default || context.Now < account.FollowerComes)
            return;
        account.LastFollower = account.FollowerComes;
        account.FollowerComes = default;
        // Accounts have another order in each run of the server.
        var pilots = context.Others().Where(static it => it.PilotID > 0).OrderBy(static it => it.PilotID);
        if (pilots.ElementAtOrDefault(account.Followers) is not { } pilot)
            return;
        account.Followers++;
        var mail = context.Mail(
            nameof(MAIL_TYPE.Friend_Invite),
            P_RewardData.Of(RewardType.Cash, 0, CrystalsForFollower)
        );
        mail.Sender = pilot.Data.Name;
    }

    const int CrystalsForFollower = 10;
}

sealed partial class Account
{
    /// <summary>The number of players who have followed the player's invitations.</summary>
    public int Followers;

    /// <summary>The ids of the gifts taken for such players.</summary>
    public HashSet<int> FollowerGifts = [];

    /// <summary>The id of the player whose invitation this one has followed; empty for none.</summary>
    public string Inviter = "";

    /// <summary>The time at which the next follower comes; no date if none is expected.</summary>
    public DateTime FollowerComes;

    /// <summary>The time at which the last follower has come. Each day there is at most one.</summary>
    public DateTime LastFollower;
}
