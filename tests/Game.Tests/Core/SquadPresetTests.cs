using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The squads that are kept for the next battle. They are stored as groups of ships, 0 for an empty place.</summary>
public sealed class SquadPresetTests : NetTest
{
    // The ships have their groups' numbers with a 1 behind them.
    const int Tern = 101;
    const int Gannet = 111;
    const int Adze = 121; // of the dark side
    const int Plover = 131;
    const int TernGroup = 10;
    const int GannetGroup = 11;
    const int AdzeGroup = 12;
    const int PloverGroup = 13;

    const string CampaignSquad = "1_1_0";
    const string LicenceSquad = "1_1_2";

    public SquadPresetTests()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId,type_side
            {Tern},{TernGroup},LightSide
            {Gannet},{GannetGroup},LightSide
            {Adze},{AdzeGroup},DarkSide
            {Plover},{PloverGroup},LightSide
            """;
        ins.LoadTables();
        ins.InitOption();
        ins.dicOption![OP_KEY.IS_ERA_SETTING] = 0;
    }

    int[] Kept(string squad) => Hub.userData.PlayingShipList[squad];

    static void Save(PLAYMODE mode, params int[] ships) =>
        Utility.SetPresetSave(SideType.LightSide, eraType: 2, mode, ships);

    [Fact]
    public void A_squad_is_kept_as_groups_so_that_its_ships_may_be_upgraded()
    {
        Save(PLAYMODE.CAMPAIGN, Tern, -1, Gannet);
        Assert.Equal([TernGroup, 0, GannetGroup], Kept(CampaignSquad));
    }

    [Fact]
    public void A_squad_with_an_unknown_ship_is_refused()
    {
        Save(PLAYMODE.CAMPAIGN, Tern, -1, Gannet);
        Save(PLAYMODE.CAMPAIGN, Tern, 999, Gannet);
        Assert.Equal([TernGroup, 0, GannetGroup], Kept(CampaignSquad));
    }

    [Fact]
    public void Flights_for_a_licence_keep_a_squad_of_their_own()
    {
        Save(PLAYMODE.CAMPAIGN, Tern, -1, Gannet);
        Save(PLAYMODE.LICENSE_STAGE, Tern, -1, -1);
        Assert.Equal([TernGroup, 0, 0], Kept(LicenceSquad));
        Assert.Equal([TernGroup, 0, GannetGroup], Kept(CampaignSquad));
    }

    [Fact]
    public void Empty_places_are_filled_with_other_ships_of_the_side()
    {
        Save(PLAYMODE.CAMPAIGN, Tern, -1, Gannet);
        // The player no longer has the Gannet, but no ship is left for its place.
        ins.dataShip.dicGroupRecordID[AdzeGroup] = $"{Adze}";
        ins.dataShip.dicGroupRecordID[TernGroup] = $"{Tern}";
        ins.dataShip.dicGroupRecordID[PloverGroup] = $"{Plover}";
        Utility.SetPreset((int)PLAYMODE.CAMPAIGN, SideType.LightSide, era: 0);
        Assert.Equal([TernGroup, PloverGroup, GannetGroup], Kept(CampaignSquad));
    }
}
