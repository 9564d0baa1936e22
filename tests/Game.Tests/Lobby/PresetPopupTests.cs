/*
 * Checks the popup that lists three kept squads: its words, the ships it shows and what its
 * buttons call. The constructor fills the ship table before it is loaded and gives the player
 * ships 1 and 2 alone. Each test keeps its squads in Hub.ExtraData first and then calls Show,
 * whose two callbacks write into the shared list of what was told.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The kept squads of a kind of stages, with their ships.</summary>
public sealed class PresetPopupTests : PopupTest
{
    readonly UILobbyPresetPopup popup;
    readonly List<string> told = [];

    public PresetPopupTests()
    {
        Tables["ShipData"] = """
            id,StringId,ShipGroupId,Grade,type_side,Era_Type
            1,1,1,1,1,1
            2,1,2,1,1,1
            3,1,3,1,1,1
            """;
        Data.LoadCSV();
        // Each text is its own key, so the tests compare keys and not words of a language.
        Text.Strings = static key => key;
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiSprites = Canvas.Node.Add<UIModelThumbs>();
        foreach (int ship in (int[])[1, 2])
            Hub.userData.ShipList[$"{ship}"] = new()
            {
                RecordID = $"{ship}",
                GroupID = ship,
                Level = 7,
            };
        popup = Make<UILobbyPresetPopup>("ships/presets");
    }

    // The squads of the campaign's first era, and those of the league.
    const string OfCampaign = "1_1_1";
    const string OfLeague = "2_1_0";

    /// <summary>
    /// This ship is in the table but not in the player's list, so it is known and yet not owned.
    /// </summary>
    const int LostShip = 3;

    void Show(string squads) => popup.Show(squads, it => told.Add($"use {it}"), () => told.Add("change"));

    [Theory]
    [InlineData(OfCampaign, "SM_PresetCampaignC")]
    [InlineData(OfLeague, "SM_PresetChallenge")]
    public void The_popup_tells_for_which_stages_its_squads_are(string squads, string words)
    {
        Show(squads);
        Assert.Equal(words, popup.txtInfo.Value);
    }

    [Fact]
    public void A_kept_squad_shows_the_ships_that_the_player_still_has()
    {
        // Ship 3 is left out because the player lacks it. What stands in the fourth place is not
        // shown either: neither the second 1 here nor the 2 in the next squad, which therefore
        // counts as empty.
        Hub.ExtraData.SetShipPreset(OfCampaign, 0, [1, 2, LostShip, 1, 0, 0, 0, 0, 0]);
        // The second kept squad doesn't change what is shown of the first.
        Hub.ExtraData.SetShipPreset(OfCampaign, 1, [0, 0, 0, 2, 0, 0, 0, 0, 0]);
        Show(OfCampaign);
        Assert.Equal([1, 2], ShipsOf(popup.items[0]));
        Assert.Empty(ShipsOf(popup.items[1]));
        Assert.Empty(ShipsOf(popup.items[2]));

        static IEnumerable<int> ShipsOf(UILobbyPresetPopupItem squad) =>
            squad.cardMinis.Where(static it => it.IsShown).Select(static it => it.shipdata!.id);
    }

    [Fact]
    public void Only_a_kept_squad_with_ships_can_be_used()
    {
        Hub.ExtraData.SetShipPreset(OfCampaign, 0, [1, 2, 0, 0, 0, 0, 0, 0, 0]);
        Show(OfCampaign);
        Assert.Equal([true, false, false], popup.items.Select(static it => it.btnUse.IsShown));
        Pass(0.3f);
        popup.items[0].btnUse.btn.Click.Emit();
        // The callback gets the place of the squad, counted from 0, and the popup closes by
        // itself.
        Assert.Equal(["use 0"], told);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void A_button_leads_to_where_squads_are_changed()
    {
        Show(OfLeague);
        Pass(0.3f);
        popup.btnPresetSetting.btn.Click.Emit();
        Assert.Equal(["change"], told);
    }
}
