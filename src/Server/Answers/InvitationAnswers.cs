using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Invitations. Few others reach a server on this machine, so a pilot of the house follows: one for each day on which the player has
/// sent any, and not at once.
/// </summary>
static class InvitationAnswers
{
    public static S2C_InviteFriendCount Answer(C2S_InviteFriendCount request, Visit visit)
    {
        var account = visit.Account;
        visit.Count(QUEST_DATA_LIST.CODE.WebInviteFriendCount);
        if (account.FollowerComes == default && account.LastFollower < visit.Tomorrow.AddDays(-1))
            account.FollowerComes = visit.Now.AddMinutes(visit.Dice.Next(5, 60));
        return new S2C_InviteFriendCount();
    }

    public static S2C_InviteReward Answer(C2S_InviteReward request, Visit visit)
    {
        var account = visit.Account;
        var gift =
            Tables.dataFriendInvite.dic.GetValueOrDefault(request.ID) ?? throw new Refusal(Result.SE_PacketError);
        Refusal.Unless(gift.InviteCount <= account.Followers, Result.SE_ShortInviteCount);
        Refusal.Unless(account.FollowerGifts.Add(gift.Id), Result.SE_AlreadyRewardedInvite);
        return new S2C_InviteReward
        {
            Rewarded = visit.Give(gift.RewardType, Utility.ToId(gift.RecordId), gift.Stack),
            InviteReward = account.FollowerGifts,
        };
    }

    public static void After(Visit visit)
    {
        var account = visit.Account;
        if (account.FollowerComes == default || visit.Now < account.FollowerComes)
            return;
        (account.LastFollower, account.FollowerComes) = (account.FollowerComes, default);
        if (visit.Others().Where(static it => it.PilotID > 0).ElementAtOrDefault(account.Followers) is not { } pilot)
            return;
        account.Followers++;
        visit.Mail("Friend_Invite", P_RewardData.Of(RewardType.Cash, 0, CrystalsForFollower)).Sender = pilot.Data.Name;
    }

    const int CrystalsForFollower = 10;
}

sealed partial class Account
{
    /// <summary>How many have followed the player's invitations, and what has been collected for them.</summary>
    public int Followers;
    public HashSet<int> FollowerGifts = [];

    /// <summary>Whose invitation the player has followed.</summary>
    public string Inviter = "";

    /// <summary>When the next one comes; no date while nobody has been invited.</summary>
    public DateTime FollowerComes;
    public DateTime LastFollower;
}
