using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// Strangers who fly along once, and can be asked to become friends. If no player fits, the server makes somebody up, as strong as
/// the player.
/// </summary>
static class CompanionAnswers
{
    public static S2C_RecommendData Answer(C2S_RecommendData request, RequestContext context)
    {
        Refusal.Unless(request.Side is SideType.LightSide or SideType.DarkSide, Result.SE_PacketError);
        var offer = new P_RecommendData
        {
            Type = request.Type,
            UserData = FindPlayer(context, request.Side, request.Era) ?? MakeUp(context, request.Side, request.Era),
            NextDate = context.Now.AddMinutes(Tables.dataSystem.GetInt("RecommendCoolTime", 10)),
        };
        // The client keeps a stranger for each side, and offers each again until its date.
        context.Account.PassersBy.RemoveAll(it => it.NextDate < context.Now);
        context.Account.PassersBy.Add(offer);
        return new S2C_RecommendData { RecommendData = offer };
    }

    /// <summary>A player of about the same level, with the strongest ship that can come along; null if there is none.</summary>
    static P_UserSimpleData? FindPlayer(RequestContext context, SideType side, int era)
    {
        var ships = ShipsOf(side, era).Select(static it => it.ShipGroupId).ToHashSet();
        foreach (var other in FriendAnswers.Strangers(context))
        {
            string id = other.Data._id;
            if (
                context.Guild?.Members.ContainsKey(id) == true
                || context.Account.PassersBy.Exists(it => it.UserData?._id == id)
                || other.Data.ShipList.Values.Where(it => ships.Contains(it.GroupID)).MaxBy(static it => it.AP)
                    is not { } ship
            )
                continue;
            var card = FriendAnswers.CardOf(other);
            card.FlagShip = ship;
            return card;
        }
        return null;
    }

    /// <param name="era">0 for any.</param>
    static IEnumerable<SHIP_DATA> ShipsOf(SideType side, int era) =>
        Tables.dataShip.dicGroup.Values.Where(it => it.type_side == side && (era == 0 || it.Era_Type == era));

    /// <summary>A stranger with a ship of the side and era, as strong as the player; null if there is no such ship.</summary>
    static P_UserSimpleData? MakeUp(RequestContext context, SideType side, int era)
    {
        SHIP_DATA[] ships = [.. ShipsOf(side, era)];
        // Pilots of the player's own ships aren't strangers. They only come if there are no others.
        var strangers = Array.FindAll(
            ships,
            it => context.Data.ShipList.Values.All(own => own.GroupID != it.ShipGroupId)
        );
        if (strangers.Length > 0)
            ships = strangers;
        if (ships.Length == 0)
            return null;
        var row = ships[context.Dice.Next(ships.Length)];
        string picture = Tables.resPilotIcons.NameOf(row.UserIcon);
        var ship = Shipyard.Make(row);
        ship.Level = Math.Clamp(context.Data.Level, 1, Math.Max(1, Shipyard.LastLevel(ship)));
        Shipyard.UpdatePower(ship, ShipOwner.Of(new P_UserData(), side, null));
        return new P_UserSimpleData
        {
            _id = P_UserSimpleData.NpcPrefix + context.Account.NewID(),
            // The first name alone, as pilots call each other.
            Name = Tables.strShip.dic.GetValueOrDefault(row.StringId)?.Code.Split(' ', '・')[0] ?? row.name,
            Level = context.Data.Level,
            Thumbnail = $"{Tables.dataThumbnail.dic.Values.FirstOrDefault(it => it.Resource == picture)?.Id}",
            LoginDate = context.Now,
            FlagShip = ship,
            BoardData = new P_BoardData(),
        };
    }
}

sealed partial class Account
{
    /// <summary>The strangers who have been offered and have not flown along yet.</summary>
    public List<P_RecommendData> PassersBy = [];
}

sealed partial class RequestContext
{
    /// <summary>
    /// The companion of a battle or an errand; null if none is named. Refuses players who may not come along, or who need a rest.
    /// </summary>
    /// <param name="what">Whether it is a battle or an errand: each has its own rest.</param>
    public P_PartyUserData? Companion(string? id, EPartyType type, RecommendType what = RecommendType.Stage)
    {
        if (string.IsNullOrEmpty(id) || type == EPartyType.None)
            return null;
        var card = type switch
        {
            EPartyType.Recomm => Account.PassersBy.Find(it => it.UserData?._id == id)?.UserData,
            EPartyType.Friend when Account.Friends.Contains(id) => FindAccount(id) is { } friend
                ? FriendAnswers.CardOf(friend)
                : null,
            EPartyType.Guild when id != Data._id && Guild?.Members.ContainsKey(id) == true => Lent(FindAccount(id)),
            _ => null,
        };
        Refusal.Unless(
            card is not null,
            type == EPartyType.Guild ? Result.SE_InvalidGuildMember : Result.SE_NotAllowedParty
        );
        Refusal.Unless(RestsOf(type, what).GetValueOrDefault(id) <= Now, Result.SE_MismatchPartyCoolTime);
        return new P_PartyUserData { PartyType = type, UserData = card };
    }

    /// <summary>
    /// Gives the player points for a companion, of friends or of the guild. A stranger then leaves, and others need a rest.
    /// </summary>
    /// <returns>The points, and until when the companion rests; nothing without a companion.</returns>
    public (P_RewardedData? Points, DateTime RestsUntil) RewardCompanion(
        P_PartyUserData? companion,
        RecommendType what = RecommendType.Stage
    )
    {
        if (companion?.UserData is not { } card)
            return (null, default);
        var rest = Now + companionRest;
        if (companion.PartyType == EPartyType.Recomm)
            Account.PassersBy.RemoveAll(it => it.UserData?._id == card._id);
        else
            RestsOf(companion.PartyType, what)[card._id] = rest;
        if (companion.PartyType == EPartyType.Guild && FindAccount(card._id) is { SharedShip: { } lent } owner)
        {
            lent.SupCount++;
            Keep(owner);
        }
        Count(
            what == RecommendType.Scout ? QUEST_DATA_LIST.CODE.ScoutFriendUse : QUEST_DATA_LIST.CODE.CampaignFriendUse
        );
        if (companion.PartyType == EPartyType.Friend)
            SendPoints(card._id);
        var points = companion.PartyType == EPartyType.Guild ? RewardType.GuildPoint : RewardType.SocialPoint;
        return (Give(points, 0, PointsForCompany)[0], rest);
    }

    /// <summary>Mails points to the friend who has come along. The game's own pilots need none.</summary>
    void SendPoints(string friend)
    {
        Count(QUEST_DATA_LIST.CODE.FriendPointSend);
        if (FindAccount(friend) is not { Pilot: null } player)
            return;
        var points = P_RewardData.Of(RewardType.SocialPoint, 0, PointsForCompany);
        MailTo(player, nameof(MAIL_TYPE.Friend_Point), points).Sender = Data.Name;
    }

    /// <summary>The companions who rest, and until when, by their user ids.</summary>
    public OrderedDictionary<string, DateTime> RestsOf(EPartyType type, RecommendType what) =>
        (type, what) switch
        {
            (EPartyType.Guild, RecommendType.Scout) => Account.GuildScoutRests,
            (EPartyType.Guild, _) => Account.GuildRests,
            (_, RecommendType.Scout) => Account.FriendScoutRests,
            _ => Account.FriendRests,
        };

    static P_UserSimpleData? Lent(Account? owner)
    {
        if (owner is null || GuildAnswers.SharedShip(owner) is not { } ship)
            return null;
        var card = FriendAnswers.CardOf(owner);
        card.FlagShip = ship;
        return card;
    }

    const int PointsForCompany = 10;
    static readonly TimeSpan companionRest = TimeSpan.FromHours(3);
}
