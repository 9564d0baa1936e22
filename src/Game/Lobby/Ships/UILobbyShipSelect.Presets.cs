using Vimra.Engine;

namespace Vimra.Game;

// The saved squads for such stages, with a button for each.
public sealed partial class UILobbyShipSelect
{
    public Node rectPreset;
    public ButtonObject[] btnPresetNums = [];
    public UILobbyPresetPopup uiLobbyPresetPopup;

    /// <summary>Takes saved squads, after asking the player.</summary>
    public void ClickUsePreset(int index)
    {
        var popup = LobbyManager.ins.popup;
        int[] kept = PresetOf(index);
        if (index == ChosenPreset)
            return;
        if (IsEmpty(kept))
            popup.Show(Utility.Fill(Text.Strings("SM_Preset_Empty"), index + 1));
        else
            popup.ShowSelect(Utility.Fill(Text.Strings("SM_PreSet_Use"), index + 1), () => UsePreset(index));
    }

    /// <summary>Shows the ships of the saved squads.</summary>
    public void ClickPresetList() => uiLobbyPresetPopup.Show(presetKey, UsePreset, ClickPresetSetting);

    public void ClickPresetSetting() => LobbyManager.ins.uiShipSelectFullMode.ShowPreset();

    public void ClickTotalList() => LobbyManager.ins.uiShipSelectFullMode.Show();

    /// <summary>
    /// The index of the saved squads that are chosen now; -1 for none. Ships that can't fly don't count in the comparison.
    /// </summary>
    int ChosenPreset =>
        Enumerable
            .Range(0, btnPresetNums.Length)
            .FirstOrDefault(it => Squads.Count > 0 && Squads.Of(PresetOf(it)).Ships.SequenceEqual(Squads.Ships), -1);

    void InitPresets()
    {
        for (int i = 0; i < btnPresetNums.Length; i++)
        {
            int index = i;
            btnPresetNums[i].fncOnClick = _ => ClickUsePreset(index);
            btnPresetNums[i].txt!.Value = $"{i + 1}";
        }
    }

    void ShowPresets() => rectPreset.SetActive(Sortie.HasPresets);

    /// <summary>Marks the saved squads that are chosen now, and those that are still empty.</summary>
    void CheckSamePresetSlot()
    {
        int chosen = ChosenPreset;
        for (int i = 0; i < btnPresetNums.Length; i++)
        {
            btnPresetNums[i].objAni!.SetActive(i == chosen);
            btnPresetNums[i].Get<ButtonLook>()!.IsClosed = IsEmpty(PresetOf(i));
        }
    }

    /// <summary>Whether saved squads have no ship.</summary>
    static bool IsEmpty(int[] kept) => !kept.Any(static it => it > 0);

    /// <summary>The ship groups of saved squads, place by place; empty if nothing is saved.</summary>
    int[] PresetOf(int index) => NetworkManager.ins.ExtraData.GetShipPreset(presetKey, index) ?? [];

    void UsePreset(int index)
    {
        int[] kept = PresetOf(index);
        if (kept.Any(Sortie.IsResting))
        {
            LobbyManager.ins.popup.Show(Utility.Fill(Text.Strings("SM_ChallengePreset_CallFailed"), index + 1));
            return;
        }
        Squads.FillGroups(kept);
        SelectShipSet(0);
    }
}
