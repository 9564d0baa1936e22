using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Squads that the player keeps for the next flight.</summary>
public sealed class SavedSquadTests : ServerTest
{
    // The keys of squads for the campaign and the league.
    const string Campaign = "1_1_0";
    const string League = "5_1_0";

    /// <summary>Saves a squad for the campaign, and logs in again.</summary>
    void SaveSquad(int index, int[] squad)
    {
        LogIn();
        Hub.SendPresetSetting(Campaign, index, squad);
        Settle();
        LogIn();
    }

    [Fact]
    public void A_squad_is_saved_for_its_kind_of_stages()
    {
        int[] squad = [1, 0, 2, 0, 0, 0, 0, 0, 0];
        SaveSquad(index: 2, squad);
        Assert.Equal(squad, Hub.ExtraData.GetShipPreset(Campaign, 2));
        Assert.Null(Hub.ExtraData.GetShipPreset(League, 2));
    }

    [Theory]
    // There are three squads of nine places each.
    [InlineData(3, 9)]
    [InlineData(-1, 9)]
    [InlineData(2, 10)]
    public void A_squad_that_no_list_has_room_for_is_not_saved(int index, int places)
    {
        SaveSquad(index, [1, 0, 2, .. new int[places - 3]]);
        Assert.Null(Hub.ExtraData.GetShipPreset(Campaign, index));
    }
}
