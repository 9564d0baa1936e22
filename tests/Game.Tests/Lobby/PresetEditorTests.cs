namespace Vimra.Game.Tests;

/// <summary>The page on which players change their kept squads, and how they leave it.</summary>
public sealed class PresetEditorTests : ShipSelectTest
{
    /// <summary>Opens the presets and puts another ship into the first place.</summary>
    UILobbyShipSelectFullMode ChangePreset()
    {
        var presets = Lobby.uiShipSelectFullMode;
        presets.ShowPreset();
        presets.slots[0].cards[0].btnSel.fncOnClick!(null!);
        presets.slots[0].btnSelects[0].fncOnClick!(null!);
        Choose(4);
        ShipSelect.choice.ClickOK();
        return presets;
    }

    /// <summary>Changes a preset for a stage that takes only some ships, and goes back, which brings a question.</summary>
    UILobbyShipSelectFullMode LeaveChangedPreset()
    {
        // The wingman can't fly in this stage, but in others.
        Hub.ExtraData.SetShipPreset(Campaign.SquadKey, 0, [3, 7, 0, 0, 0, 0, 0, 0, 0]);
        Data.dataStage.dic[Stage].UseShipGroupID = "1_2_3_4";
        ShipSelect.Show(new CampaignSortie(Data.dataStage.dic[Stage]));
        var presets = ChangePreset();
        Lobby.uiTop.ClickBack();
        Assert.True(presets.IsOpen);
        Assert.True(Lobby.popup.IsOpen);
        return presets;
    }

    [Fact]
    public void Changed_presets_are_saved_before_they_are_left_if_the_player_agrees()
    {
        var presets = LeaveChangedPreset();
        Lobby.popup.ClickOK();
        Assert.Equal([4, 7], AllSent<C2S_ShipPreset>().Single().Preset.Take(2));
        Assert.True(presets.IsOpen);
    }

    [Fact]
    public void Changed_presets_can_be_left_unsaved()
    {
        var presets = LeaveChangedPreset();
        Lobby.popup.ClickCancel();
        Assert.Empty(AllSent<C2S_ShipPreset>());
        Assert.False(presets.IsOpen);
        // The squads for the stage are others.
        Assert.Equal([1, 2, 3, 4], ShipSelect.Squads.Ships.Take(4));
    }

    /// <summary>Changes the first preset, and opens the second one, which brings a question.</summary>
    UILobbyShipSelectFullMode OpenOtherPreset()
    {
        Hub.ExtraData.SetShipPreset(Campaign.SquadKey, 1, [3, 0, 0, 0, 0, 0, 0, 0, 0]);
        ShipSelect.Show(Campaign);
        var presets = ChangePreset();
        presets.tabs.tabs[1].btn.Click.Emit();
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("SM_PresetSaveQuestion", Told);
        return presets;
    }

    /// <summary>Nothing has changed in the second preset, so the way back to the first is free.</summary>
    void AssertLeadsBackFreely(UILobbyShipSelectFullMode presets)
    {
        Assert.Equal(1, presets.tabs.Open);
        presets.tabs.tabs[0].btn.Click.Emit();
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("", Told);
    }

    [Fact]
    public void Another_preset_opens_once_the_changed_one_is_saved()
    {
        var presets = OpenOtherPreset();
        Lobby.popup.ClickOK();
        Assert.Equal(4, Sent<C2S_ShipPreset>().Preset[0]);
        Answer(new S2C_ShipPreset());
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("SM_PresetSave", Told);
        Lobby.popup.ClickOK();
        AssertLeadsBackFreely(presets);
        Assert.Single(AllSent<C2S_ShipPreset>());
    }

    [Fact]
    public void Another_preset_opens_if_the_changed_one_is_given_up()
    {
        var presets = OpenOtherPreset();
        Lobby.popup.ClickCancel();
        AssertLeadsBackFreely(presets);
        Assert.Empty(AllSent<C2S_ShipPreset>());
    }

    [Fact]
    public void The_presets_close_even_if_they_are_saved_before_the_question_is_answered()
    {
        ShipSelect.Show(Campaign);
        var presets = ChangePreset();
        presets.ClickPresetSave();
        int[] saved = Sent<C2S_ShipPreset>().Preset;
        Lobby.uiTop.ClickBack();
        Assert.Equal("SM_PresetSaveQuestion", Told);
        Answer(new S2C_ShipPreset { PresetKey = Campaign.SquadKey, Preset = saved });
        Lobby.popup.ClickOK();
        Assert.False(presets.IsOpen);
    }
}
