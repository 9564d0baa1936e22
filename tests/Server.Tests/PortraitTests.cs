/*
 * Checks how portraits are earned, chosen and given to strangers. Deeds either come from a won
 * stage or are written into the account by Prepare before the login; the tests then compare the
 * lists that the client holds in Hub after a reply.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Portraits, and the deeds that bring them.</summary>
public sealed class PortraitTests : ServerTest
{
    // Portraits by their ids in the game's table.
    const string Tomo = "3";
    const string KesiInTheLeague = "8";
    const string Joram = "9";
    const string Lio = "11";
    const string Dara = "12";
    const string Cup = "21";
    const string Lighthouse = "29";
    const string Line = "32";

    // The portraits that a new player has.
    readonly string[] faces = ["1", "2", "10"];

    [Fact]
    public void Portraits_come_with_the_deeds_that_they_ask_for()
    {
        LogIn();
        // The comparison includes the order: the first portraits stay in front, and earned ones
        // follow them.
        Assert.Equal(faces, Hub.userData.ThumbnailList);
        StartFirstStage();
        Ask<S2C_StageEnd>(FirstStageWon());
        Assert.Equal([.. faces, Cup], Hub.userData.ThumbnailList);
        // Only portraits gained since then count as new, not those that the player began with.
        Assert.Equal([Cup], Hub.newThumbnail.Keys);
    }

    [Fact]
    public void A_ship_brings_its_pilot_and_a_side_its_league()
    {
        // These five changes bring seven portraits, so one change can bring more than one.
        Prepare(context =>
        {
            context.Give(RewardType.Ship, 41, 1);
            context.Give(RewardType.Ship, 91, 1);
            context.Give(RewardType.Ship, 101, 1);
            context.Data.EpicStageGroupList.GetOrAdd("2").StageList["4"] = new P_EpicStageData { Clear = true };
            context.Data.ChallengeData.DarkSeason.LeagueType = 6;
        });
        LogIn();
        // The deeds were written into the account without a request of their own. This request has
        // nothing to do with portraits, and they are looked for after its reply.
        Ask<S2C_FriendList>(new C2S_FriendList());
        // The tenth ship also brings Tomo.
        string[] earned = [Tomo, KesiInTheLeague, Joram, Lio, Dara, Lighthouse, Line];
        Assert.Equal([.. faces, .. earned], Hub.userData.ThumbnailList);
        Assert.Equal(earned, Hub.newThumbnail.Keys);
    }

    [Fact]
    public void A_portrait_that_is_not_earned_cannot_be_chosen()
    {
        LogIn();
        // An accepted choice comes first, so that the last check can tell that the refusal has
        // left it in place.
        AssertAccepted(new C2S_Thumbnail { Thumbnail = faces[1] });
        AssertRefused(new C2S_Thumbnail { Thumbnail = Cup });
        Assert.Equal(faces[1], AccountOnServer().Thumbnail);
    }

    [Fact]
    public void Strangers_have_the_portrait_and_the_name_of_their_ships_pilot()
    {
        // The names of the ships are read at the end of the test, so their texts are loaded first.
        Tables.strShip.Init("US");
        LogIn();
        var guest = Ask<S2C_RecommendData>(new C2S_RecommendData { Side = SideType.DarkSide }).RecommendData!.UserData!;
        var ship = Tables.dataShip.dic[Utility.ToId(guest.FlagShip!.RecordID)];
        // Both ways must lead to the same picture: from the flagship over its icon, and from the
        // guest's portrait over its row in the table.
        Assert.Equal(
            Tables.resPilotIcons.NameOf(ship.UserIcon),
            Tables.dataThumbnail.dic[Utility.ToId(guest.Thumbnail)].Resource
        );
        Assert.StartsWith(guest.Name, Tables.strShip.dic[ship.StringId].Code);
        // Each text starts with an empty one, so the check above would let a missing name pass.
        Assert.NotEmpty(guest.Name);
    }
}
