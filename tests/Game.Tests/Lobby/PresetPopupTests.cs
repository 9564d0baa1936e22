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

    [Fact]
    public void A_kept_squad_is_seen_before_it_flies()
    {
        // The third ship has been lost. The second kept squad doesn't change what is shown of the first.
        Hub.ExtraData.SetShipPreset("1_1_1", 0, [1, 2, 3, 1, 0, 0, 0, 0, 0]);
        Hub.ExtraData.SetShipPreset("1_1_1", 1, [0, 0, 0, 2, 0, 0, 0, 0, 0]);
        popup.Show("1_1_1", it => told.Add($"use {it}"), () => told.Add("change"));
        Assert.Equal("SM_PresetCampaignC", popup.txtInfo.Value);
        Assert.Equal(
            [
                [1, 2],
                [],
                [],
            ],
            popup.items.Select(static it =>
                it.cardMinis.Where(static it => it.IsShown).Select(static it => it.shipdata!.id)
            )
        );
        Assert.Equal([true, false, false], popup.items.Select(static it => it.btnUse.IsShown));
        Pass(0.3f);
        popup.items[0].btnUse.btn.Click.Emit();
        Assert.False(popup.IsOpen);
        popup.Show("2_1_0", it => told.Add($"use {it}"), () => told.Add("change"));
        Assert.Equal("SM_PresetChallenge", popup.txtInfo.Value);
        Pass(0.6f);
        popup.btnPresetSetting.btn.Click.Emit();
        Assert.Equal(["use 0", "change"], told);
    }
}
