namespace Vimra.Game.Tests;

/// <summary>Pages and popups of the guild. The player is a member, and the guild and its shop have their first level.</summary>
public abstract class GuildPageTest : PageTest
{
    protected readonly S2C_GuildData Mine;
    protected readonly P_GuildData Guild = new()
    {
        GuildID = "1",
        Name = "Sea Gulls",
        SideType = SideType.LightSide,
        Lev = 1,
        ShopLev = 1,
        MaxMembCnt = 3,
    };

    protected GuildPageTest()
    {
        Lobby.uiGuildSmallPopup = Make<UIGuildSmallPopup>("guild/notice");
        Lobby.uiGuildContentPopup = Make<UIGuildContentSmallPopup>("guild/confirm");
        Lobby.uiGuildMemberPopup = Make<UIGuildMemberPopup>("guild/member-popup");
        Mine = new() { GUState = GuildUser_State.In, GuildData = Guild };
        Data.SetGuildData(Mine);
        Data.pGuildMember = [];
    }

    /// <param name="seen">The hours after the first of January at which the member was last in the game.</param>
    protected static GuildMemberData Member(string id, GuildMemberType grade, int seen = 0) =>
        new(
            new P_GdMemberData
            {
                _id = id,
                Name = id.ToUpperInvariant(),
                Grade = grade,
                LoginDate = new DateTime(2030, 1, 1).AddHours(seen),
            }
        );

    protected static IEnumerable<string> Ids(UIReuseGrid grid) =>
        Rows<UIFriendListData>(grid).Select(static it => it.friendData._id);

    /// <summary>The server's list of members. The first one is the player.</summary>
    protected static S2C_GuildMember Members(params GuildMemberType[] grades) =>
        new()
        {
            Member =
            [
                .. grades.Select(static (it, i) => new P_GdMemberData { _id = i == 0 ? "me" : $"{i}", Grade = it }),
            ],
        };
}
