using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// Shows all three squads at once, over the choice of ships: those for the stage, or with tabs the saved ones. The player can
/// change each place.
/// </summary>
[SceneSingleton]
public sealed class UILobbyShipSelectFullMode : UILobbyPopupBase
{
    public UIShipSelectFullModeSlot[] slots = [];
    public ButtonObject btnSlotsClose;

    /// <summary>The heading for the squads of the stage.</summary>
    public Node objStage;
    public Text txtStageName;
    public Text txtStageName2;
    public Image uiEra;
    public Text txtRecommendAP;

    /// <summary>The place for the buttons of the saved squads, which belong to the choice of ships.</summary>
    public Node rectPreset;
    public UILobbyShipPartner partner;
    public PriceTag price;

    /// <summary>The heading for the saved squads, with their tabs.</summary>
    public Node objPreset;
    public Tabs tabs;
    public ButtonObject btnSave;

    /// <summary>This page lies over another window and isn't one itself.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public override void Init()
    {
        base.Init();
        screen = LobbyManager.ins.Find<UILobbyShipSelect>()!;
        presetHome = screen.rectPreset.Parent!;
        for (int i = 0; i < slots.Length; i++)
            slots[i].Init(i, ClickSelectSlot, ClickSetting);
        btnSlotsClose.fncOnClick = _ => ClickSelectSlot(None);
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].txt!.Value = NameOf(i);
        tabs.Change.Add(ClickPresetTab);
        partner.Init(screen.OnClickFriendBtn, screen.OnClickFriendCancel);
    }

    /// <summary>The name of saved squads.</summary>
    public static string NameOf(int preset) => $"{Utility.GetString(PresetName, PLAY_DATA.ins.strUI)} {preset + 1:00}";

    /// <summary>Opens with the squads of the stage.</summary>
    public override void Show() => Open(isPreset: false);

    /// <summary>Opens with the saved squads.</summary>
    public void ShowPreset() => Open(isPreset: true);

    /// <summary>Updates all squads.</summary>
    public void Refresh()
    {
        if (!IsOpen)
            return;
        foreach (var row in slots)
            row.Show(Squads, selected, screen.Sortie);
        var seen = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(screen.Squads.Ships[screen.sel_pos]);
        uiEra.SetActive(screen.playMode != PLAY_DATA.PLAYMODE.CHALLENGE);
        uiEra.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(seen?.Era_Type ?? 0, seen?.type_side ?? default);
        partner.Show(screen.Sortie.Companion, screen.m_SelectListParty);
        btnSave.btn.IsInteractable = CheckSamePreset();
        price.Get<ButtonLook>()!.IsClosed = screen.Squads.Count == 0;
    }

    public void ClickStart() => screen.ClickStart();

    /// <summary>Saves the squads of the open tab.</summary>
    public void ClickPresetSave() => Save(follow: null);

    /// <summary>Asks whether to save the changes. False if there are none.</summary>
    /// <param name="leave">Called after either answer.</param>
    public bool AskToSave(Action leave)
    {
        if (!IsOpen || !CheckSamePreset())
            return false;
        LobbyManager.ins.popup.ShowSelect(
            Utility.Fill(Text.Strings("SM_PresetSaveQuestion"), curPresetTabIndex + 1),
            () => Save(leave),
            () =>
            {
                RefreshPreset(curPresetTabIndex);
                leave();
            }
        );
        return true;
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        Crossfade.Begin();
        screen.rectPreset.SetParent(presetHome, keepPlace: false);
        obj.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(ClickPresetExit);
        if (!LobbyManager.ins.uiTop.IS_HOME)
            screen.Refresh();
    }

    // The id of the text for the name of all saved squads, to which their number is added.
    const int PresetName = 18000;

    // Stands for no tab, and for no place.
    const int None = -1;

    UILobbyShipSelect screen = null!;
    Node presetHome;

    /// <summary>The index of the open tab; -1 for the squads of the stage.</summary>
    int curPresetTabIndex = None;

    /// <summary>The squads of the open tab, with the player's changes; null for those of the stage.</summary>
    Squads? ships_inNowPreset;

    /// <summary>The chosen place; -1 for none.</summary>
    int selected = None;

    /// <summary>The squads on show.</summary>
    Squads Squads => ships_inNowPreset ?? screen.Squads;

    void Open(bool isPreset)
    {
        var sortie = screen.Sortie;
        Crossfade.Begin();
        if (!IsOpen)
            LobbyManager.ins.uiTop.AddBack(ClickPresetExit);
        obj.SetActive(true);
        objStage.SetActive(!isPreset);
        objPreset.SetActive(isPreset);
        screen.rectPreset.SetParent(isPreset ? presetHome : rectPreset, keepPlace: false);
        txtStageName.Value = sortie.Name;
        txtStageName2.Value =
            sortie.playMode == PLAY_DATA.PLAYMODE.CHALLENGE
                ? PLAY_DATA.ins.setUI.SetSystemStringUS("SM_ChallengeTitle")
                : sortie.MarkedSubtitle;
        txtRecommendAP.SetActive(sortie.TellsPower);
        txtRecommendAP.Value = Utility.Fill(Text.Strings("SM_Squad_Stage"), $"{sortie.recommendAP:#,0}");
        RefreshPreset(isPreset ? 0 : None);
    }

    /// <summary>Shows the squads of a tab as they are saved, without the player's changes.</summary>
    /// <param name="tab">The index of the tab; -1 for the squads of the stage.</param>
    void RefreshPreset(int tab)
    {
        curPresetTabIndex = tab;
        selected = None;
        tabs.Open = Math.Max(0, tab);
        // All stages share the saved squads, so the rules of this one don't count.
        ships_inNowPreset = tab == None ? null : new Squads(static _ => true).Of(Stored);
        Refresh();
    }

    /// <summary>The squads saved under the open tab, as groups of ships.</summary>
    int[] Stored => NetworkManager.ins.ExtraData.GetShipPreset(screen.presetKey, curPresetTabIndex) ?? [];

    /// <summary>Whether the open tab has unsaved changes: true if it is not the same as saved.</summary>
    bool CheckSamePreset() =>
        // Saved ships that the player doesn't have any more don't count as changes.
        ships_inNowPreset is not null
        && !ships_inNowPreset.Ships.SequenceEqual(ships_inNowPreset.Of(Stored).Ships);

    void ClickPresetTab(int tab)
    {
        // The new tab opens only after the question about the open one has been answered.
        tabs.Open = curPresetTabIndex;
        if (!AskToSave(() => RefreshPreset(tab)))
            RefreshPreset(tab);
    }

    void ClickPresetExit()
    {
        if (AskToSave(Hide))
            // The page stays open until the question has been answered, so back must still lead here.
            LobbyManager.ins.uiTop.AddBack(ClickPresetExit);
        else
            Hide();
    }

    /// <param name="follow">Called when the squads are saved and the player has read so; null for nothing.</param>
    void Save(Action? follow)
    {
        if (!CheckSamePreset())
        {
            // An earlier press has saved them while the player was asked.
            follow?.Invoke();
            return;
        }
        int saved = curPresetTabIndex;
        NetworkManager.ins.SendPresetSetting(
            screen.presetKey,
            saved,
            ships_inNowPreset!.Groups,
            () =>
            {
                Refresh();
                LobbyManager.ins.popup.Show(Utility.Fill(Text.Strings("SM_PresetSave"), saved + 1), follow);
            }
        );
    }

    /// <summary>Opens the ships for the chosen place.</summary>
    void ClickSetting()
    {
        int place = selected;
        selected = None;
        screen.choice.Show(Squads, place);
    }

    /// <summary>Chooses a place, which then shows the button to fill it; -1 for none.</summary>
    void ClickSelectSlot(int place)
    {
        if (place >= 0 && Squads.WhyClosed(place) is { Length: > 0 } why)
        {
            LobbyManager.ins.uiTooltip.Refuse(why);
            return;
        }
        selected = place;
        Refresh();
    }
}
