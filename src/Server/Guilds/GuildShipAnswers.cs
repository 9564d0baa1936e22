using Vimra.Game;

namespace Vimra.Server;

/// <summary>Each member can lend a ship. It earns credits by the minute, and more whenever it flies along.</summary>
static class GuildShipAnswers
{
    public static S2C_GuildShipShare Answer(C2S_GuildShipShare request, RequestContext context)
    {
        context.MyGuild();
        Refusal.Unless(context.Data.ShipList.TryGetValue(request.ShipID, out var ship), Result.SE_NotFoundShip);
        var share = context.Account.SharedShip ??= new P_GdShipShare { ShareTime = context.Now };
        // Credits depend on the ship and its power, so those up to now are kept before either changes.
        if (share.ShipID != ship.RecordID || share.Ap != ship.AP)
        {
            share.preShare = Earned(share, context);
            share.ShareTime = context.Now;
        }
        share.ShipID = ship.RecordID;
        share.Ap = ship.AP;
        return new S2C_GuildShipShare
        {
            ShipID = share.ShipID,
            Ap = share.Ap,
            ShareTime = share.ShareTime,
            preShare = share.preShare,
            preSupport = share.preSupport,
            SupCount = share.SupCount,
            SupCur = Support(share),
        };
    }

    public static S2C_GuildShipShareReward Answer(C2S_GuildShipShareReward request, RequestContext context)
    {
        context.MyGuild();
        var share = context.Account.SharedShip ?? throw new Refusal(Result.SE_NotFoundGuildShare);
        int credits = request.IsShare ? Earned(share, context) : Support(share);
        Refusal.Unless(credits > 0, Result.SE_AlreadyRewarded);
        if (request.IsShare)
        {
            share.preShare = 0;
            share.ShareTime = context.Now;
        }
        else
        {
            Refusal.Unless(
                context.Data.DailyData.GuildShipSupport < Tables.dataSystem.MostGuildSupports,
                Result.SE_MaxCreditPerDay
            );
            context.Data.DailyData.GuildShipSupport += share.SupCount;
            share.preSupport = 0;
            share.SupCount = 0;
        }
        return new S2C_GuildShipShareReward { Reward = context.GiveWhole(RewardType.Money, 0, credits).Single() };
    }

    /// <summary>The credits for flights with others.</summary>
    static int Support(P_GdShipShare share) => GuildShareCredit.Of(share, default).Support;

    /// <summary>The credits for the time since the ship was lent, and those of ships before it.</summary>
    static int Earned(P_GdShipShare share, RequestContext context) =>
        share.ShipID.Length > 0 ? GuildShareCredit.Of(share, context.Now).Count : share.preShare;

    /// <summary>Ends the lending when the owner leaves the guild. The credits wait for the next guild.</summary>
    internal static void TakeBack(RequestContext context, Account owner)
    {
        if (owner.SharedShip is { } share)
        {
            share.preShare = Earned(share, context);
            share.ShipID = "";
        }
    }
}

sealed partial class Account
{
    /// <summary>The ship that the player lends to the guild.</summary>
    public P_GdShipShare? SharedShip;

    /// <summary>By a member's id, until when the member's ship can't come into a battle again.</summary>
    public OrderedDictionary<string, DateTime> GuildRests = [];

    /// <summary>By a member's id, until when the member's ship can't come on an errand again.</summary>
    public OrderedDictionary<string, DateTime> GuildScoutRests = [];
}
