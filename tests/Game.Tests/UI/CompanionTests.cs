using static Vimra.Game.CompanionOrder;

namespace Vimra.Game.Tests;

/// <summary>The companions that may fly along, and the order in which they are offered.</summary>
public sealed class CompanionTests : NetTest
{
    // Ships of the player's side and era, and others
    const int Weak = 1;
    const int Strong = 4;
    const int OfLaterEra = 2;
    const int OfOtherSide = 3;
    const int Unknown = 99;

    public CompanionTests()
    {
        Tables["ShipData"] = $"""
            id,type_side,ShipGroupId,Era_Type,hpmax
            {Weak},1,1,1,100
            {OfLaterEra},1,2,2,300
            {OfOtherSide},2,3,1,200
            {Strong},1,4,1,200
            """;
        Tables["LicenseData"] = """
            Id,SideType,EraType
            1,1,1
            2,1,2
            11,2,1
            """;
        PLAY_DATA.ins.LoadTables();
        Hub.userData.LicenseList = ["1"];
        PLAY_DATA.ins.dataFriend.stageCoolList["Cade"] = Now.AddMinutes(5);
        PLAY_DATA.ins.dataFriend.stageCoolList["Ada"] = Now.AddMinutes(-5);
        PLAY_DATA.ins.dataFriend.scoutCoolList["Ada"] = Now.AddMinutes(5);
    }

    DateTime Now => Hub.GetCurrentTime();

    // Ada and Dora fit, and Ada has rested; Bea flies another era, Cade rests, Eve is of the other side, Finn's ship is unknown.
    [Theory]
    [InlineData(RecommendType.Stage, LastOnline, "Dora Ada Cade Bea Eve Finn")]
    [InlineData(RecommendType.Stage, Power, "Dora Ada Cade Bea Eve Finn")]
    [InlineData(RecommendType.Stage, Name, "Dora Ada Cade Bea Eve Finn")]
    // Errands ask for no era, and a rest from battles doesn't count there.
    [InlineData(RecommendType.Scout, Name, "Bea Cade Dora Ada Eve Finn")]
    [InlineData(RecommendType.Scout, Power, "Bea Dora Cade Ada Eve Finn")]
    [InlineData(RecommendType.Scout, LastOnline, "Cade Bea Dora Ada Eve Finn")]
    public void Those_who_can_fly_come_first(RecommendType what, CompanionOrder order, string expected)
    {
        List<FriendSelectListData> all =
        [
            Friend("Finn", Unknown, onlineAt: 9),
            Friend("Eve", OfOtherSide, onlineAt: 8),
            Friend("Cade", Weak, onlineAt: 7),
            Friend("Bea", OfLaterEra, onlineAt: 6),
            Friend("Ada", Weak, onlineAt: 1),
            Friend("Dora", Strong, onlineAt: 2),
        ];
        all.Sort(FriendSelectListData.OrderOf(order, what, SideType.LightSide, era: 1));
        Assert.Equal(expected, string.Join(' ', all.Select(static it => it.GetUserName())));
    }

    // The minutes for which Gil rests, as a friend and as a member of the guild.
    const int FriendFromBattles = 1;
    const int FriendFromErrands = 2;
    const int MemberFromBattles = 3;
    const int MemberFromErrands = 4;

    [Theory]
    [InlineData(EPartyType.Friend, FriendFromBattles, FriendFromErrands)]
    [InlineData(EPartyType.Guild, MemberFromBattles, MemberFromErrands)]
    // Strangers rest only after errands, and are listed there with the friends.
    [InlineData(EPartyType.Recomm, 0, FriendFromErrands)]
    public void A_companion_rests_from_battles_and_from_errands_separately(
        EPartyType who,
        int fromBattles,
        int fromErrands
    )
    {
        var friends = PLAY_DATA.ins.dataFriend;
        var begin = Now;
        var guild = PLAY_DATA.ins.pGuildData = new();
        friends.stageCoolList["Gil"] = begin.AddMinutes(FriendFromBattles);
        friends.scoutCoolList["Gil"] = begin.AddMinutes(FriendFromErrands);
        guild.SupStageCool["Gil"] = begin.AddMinutes(MemberFromBattles);
        guild.SupScoutCool["Gil"] = begin.AddMinutes(MemberFromErrands);
        var gil = new FriendSelectListData(who, new P_UserSimpleData { _id = "Gil" });
        Assert.Equal(fromBattles, Minutes(gil.RestsUntil(RecommendType.Stage)));
        Assert.Equal(fromErrands, Minutes(gil.RestsUntil(RecommendType.Scout)));

        int Minutes(DateTime until) => until == default ? 0 : (int)Math.Round((until - begin).TotalMinutes);
    }

    [Theory]
    [InlineData(Weak, true, true)]
    [InlineData(OfLaterEra, false, true)] // its licence is missing
    [InlineData(OfOtherSide, false, false)]
    [InlineData(Unknown, false, false)]
    public void Battles_ask_for_side_and_licence(int ship, bool inBattle, bool onErrand)
    {
        var friend = Friend("Ada", ship, onlineAt: 1);
        Assert.Equal(inBattle, friend.IsAllowed(RecommendType.Stage, SideType.LightSide));
        Assert.Equal(onErrand, friend.IsAllowed(RecommendType.Scout, SideType.LightSide));
    }

    /// <param name="onlineAt">The hour at which the friend was last online.</param>
    static FriendSelectListData Friend(string name, int ship, int onlineAt) =>
        new(
            EPartyType.Friend,
            new P_UserSimpleData
            {
                _id = name,
                Name = name,
                LoginDate = new DateTime(2027, 1, 1, onlineAt, 0, 0),
                FlagShip = new P_ShipData
                {
                    RecordID = $"{ship}",
                    Level = 1,
                    AP = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship)?.hpmax ?? 0,
                },
            }
        );
}
