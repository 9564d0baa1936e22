/*
 * Checks which recommended stranger is chosen for a flight and when one drops out. `Recommend`
 * adds a stranger whose flagship is a row of the base class's ship table, from which the side and
 * era come. `Found` asks for one by side and era, and `FlyWith` notes a flight, after which the
 * stranger must be gone.
 */
namespace Vimra.Game.Tests;

/// <summary>Strangers that the server recommends to fly along. Each flies once, within a time.</summary>
public sealed class PasserbyTests : ProgressTest
{
    // Ships of the light side, by their eras
    const int OfFirstEra = 11;
    const int OfSecondEra = 21;

    const int AnyEra = -1;

    /// <summary>
    /// The time ends `hours` from now, so a negative number gives a stranger whose time is already
    /// over.
    /// </summary>
    void Recommend(string id, int ship, int hours = 1) =>
        Data.AddPasserby(
            new()
            {
                UserData = new()
                {
                    _id = id,
                    FlagShip = new() { RecordID = $"{ship}" },
                },
                NextDate = Hub.GetCurrentTime().AddHours(hours),
            }
        );

    /// <summary>Notes that a stranger has flown along.</summary>
    static void FlyWith(string id) => Data.CheckPasserbyTime(id);

    static string? Found(SideType side, int era) => Data.GetPasserby(side, era)?.UserData?._id;

    [Fact]
    public void A_stranger_with_a_ship_of_the_side_and_era_flies_along()
    {
        Recommend("ada", OfFirstEra);
        Recommend("bob", OfSecondEra);
        Assert.Equal("ada", Found(SideType.LightSide, AnyEra));
        // "ada" comes first in the list, but her ship is of era 1, so the search must go on to
        // "bob".
        Assert.Equal("bob", Found(SideType.LightSide, era: 2));
        Assert.Null(Found(SideType.DarkSide, AnyEra));
    }

    [Fact]
    public void A_stranger_whose_time_is_over_does_not_fly_along()
    {
        Recommend("late", OfFirstEra, hours: -1);
        Assert.Null(Found(SideType.LightSide, AnyEra));
    }

    [Fact]
    public void A_stranger_who_has_flown_is_gone_though_recommended_twice()
    {
        Recommend("ada", OfFirstEra);
        Recommend("ada", OfSecondEra);
        Recommend("bob", OfSecondEra);
        // The id decides, not the ship, so both entries of "ada" leave the list.
        FlyWith("ada");
        Assert.Equal(["bob"], Data.m_PasserbyList.Select(static it => it.UserData!._id));
    }
}
