using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// All three squads at once, over the ship selection: those that fly the stage, or with tabs the ones that the player keeps for such
/// stages. A press on a place offers to change it.
/// </summary>
[One]
public sealed class UILobbyShipSelectFullMode : UILobbyPopupBase
{
    public UIShipSelectFullModeSlot[] slots = [];
    public ButtonObject btnSlotsClose;

    // The squads of the stage.
    public Node objStage;
    public Text txtStageName;
    public Image uiEra;
    public Text txtRecommendAP;

    /// <summary>Borrows the buttons of the kept squads.</summary>
    public Node rectPreset;
    public UILobbyShipPartner partner;
    public PriceTag price;

    // The kept ones.
    public Node objPreset;
    public Tabs tabs;
    public ButtonObject btnSave;

    /// <summary>It lies over a window, and is none.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public override void Init()
    {
        base.Init();
        screen = LobbyManager.ins.Find<UILobbyShipSelect>()!;
        presetHome = screen.rectPreset.Parent!;
        for (int i = 0; i < slots.Length; i++)
            slots[i].Init(i, ClickSelectSlot, ClickSetting);
        btnSlotsClose.fncOnClick = _ => ClickSelectSlot(-1);
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].txt!.Value = $"{Utility.GetString(PresetName, PLAY_DATA.ins.strUI)} {i + 1:00}";
        tabs.Change.Add(ClickPresetTab);
        partner.Init(screen.OnClickFriendBtn, screen.OnClickFriendCancel);
    }

    /// <summary>The squads that fly the stage.</summary>
    public override void Show() => Open(isPreset: false);

    /// <summary>The squads that the player keeps.</summary>
    public void ShowPreset() => Open(isPreset: true);

    /// <summary>Draws everything as it is now.</summary>
    public void Refresh()
    {
        if (!IsOpen)
            return;
        foreach (var row in slots)
            row.Show(Squads, selected, screen.Sortie);
        partner.Show(screen.Sortie.Companion, screen.m_SelectListParty);
        btnSave.btn.IsInteractable = CheckSamePreset();
    }

    public void ClickStart() => screen.ClickStart();

    /// <summary>Keeps the squads of the open tab.</summary>
    public void ClickPresetSave() => Save(null);

    /// <summary>Asks whether changes are to be kept. False when there are none.</summary>
    /// <param name="leave">Follows either way.</param>
    public bool AskToSave(Action leave)
    {
        if (!IsOpen || !CheckSamePreset())
            return false;
        LobbyManager.ins.popup.ShowSave(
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
            screen.ViewShip(screen.sel_pos);
    }

    const int PresetName = 18000;

    UILobbyShipSelect screen = null!;
    Node presetHome;

    /// <summary>The tab whose squads are changed; -1 for those of the stage.</summary>
    int curPresetTabIndex = -1;
    Squads? ships_inNowPreset;

    /// <summary>The place that offers to be changed; -1 for none.</summary>
    int selected = -1;

    Squads Squads => ships_inNowPreset ?? screen.Squads;

    void Open(bool isPreset)
    {
        var (sortie, top) = (screen.Sortie, LobbyManager.ins.uiTop);
        Crossfade.Begin();
        if (!IsOpen)
            top.AddBack(ClickPresetExit);
        obj.SetActive(true);
        objStage.SetActive(!isPreset);
        objPreset.SetActive(isPreset);
        screen.rectPreset.SetParent(isPreset ? presetHome : rectPreset, keepPlace: false);
        txtStageName.Value = sortie.Name;
        uiEra.SetActive(sortie.Era > 0);
        uiEra.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(sortie.Era, sortie.sideType);
        txtRecommendAP.SetActive(sortie.TellsPower);
        txtRecommendAP.Value = Utility.Fill(Text.Strings("SM_Squad_Stage"), $"{sortie.recommendAP:#,0}");
        screen.ShowPrice(price);
        RefreshPreset(isPreset ? 0 : -1);
    }

    void RefreshPreset(int value)
    {
        (curPresetTabIndex, selected) = (value, -1);
        tabs.Open = Math.Max(0, value);
        ships_inNowPreset = value < 0 ? null : new Squads(screen.Sortie.Takes).Of(Stored);
        Refresh();
    }

    int[] Stored => NetworkManager.ins.ExtraData.GetShipPreset(screen.presetKey, curPresetTabIndex) ?? [];

    /// <summary>Whether the open tab has changes that aren't kept.</summary>
    bool CheckSamePreset() =>
        // What can't fly any more is no change of the player's.
        ships_inNowPreset is not null
        && !ships_inNowPreset.Ships.SequenceEqual(ships_inNowPreset.Of(Stored).Ships);

    void ClickPresetTab(int value)
    {
        // It opens once the question about the one before is answered.
        tabs.Open = curPresetTabIndex;
        if (!AskToSave(() => RefreshPreset(value)))
            RefreshPreset(value);
    }

    void ClickPresetExit()
    {
        if (AskToSave(Hide))
            // Until the question is answered it lies here still.
            LobbyManager.ins.uiTop.AddBack(ClickPresetExit);
        else
            Hide();
    }

    void Save(Action? follow)
    {
        if (!CheckSamePreset())
            return;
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

    /// <summary>A press on a ship offers to change it, one on an empty place fills that; beside them all it chooses none.</summary>
    void ClickSelectSlot(int place)
    {
        if (place >= 0 && Squads.WhyClosed(place) is { Length: > 0 } why)
        {
            LobbyManager.ins.uiTooltip.Refuse(why);
            return;
        }
        selected = place;
        Refresh();
        if (place >= 0 && Squads.Ships[place] == Squads.Empty)
            ClickSetting();
    }

    void ClickSetting() => screen.choice.Show(Squads, selected, Refresh);
}

/// <summary>A squad in the overview of all three.</summary>
public sealed class UIShipSelectFullModeSlot : Component
{
    public Text txtAPdesc;
    public UILobbyShipSelectSlot[] cards = [];

    /// <summary>On the place that was pressed: fills it.</summary>
    public ButtonObject[] btnSelects = [];
    public SquadPower uiSquadAP;

    // The ship on that place.
    public Node objShipInfo;
    public Text txtShip;
    public Text txtPilot;
    public Text txtAPValue;
    public ButtonObject btnDetail;

    /// <param name="select">Gets the place that is pressed.</param>
    /// <param name="change">The player wants to fill it.</param>
    public void Init(int value, Action<int> select, Action change)
    {
        slotIndex = value;
        txtAPdesc.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), slotIndex + 1);
        for (int i = 0; i < cards.Length; i++)
        {
            int place = slotIndex * Squads.Size + i;
            cards[i].btnSel.fncOnClick = _ => select(place);
            btnSelects[i].fncOnClick = _ => change();
        }
    }

    /// <param name="selected">The place that was pressed; -1 for none.</param>
    public void Show(Squads squads, int selected, Sortie sortie)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            int place = slotIndex * Squads.Size + i;
            cards[i].SetSlotData(squads, place, selected, sortie);
            btnSelects[i].SetActive(place == selected && squads.Ships[place] != Squads.Empty);
        }
        uiSquadAP.SetActive(sortie.TellsPower);
        uiSquadAP.Show(squads, slotIndex, sortie);
        bool isHere = selected >= 0 && selected / Squads.Size == slotIndex;
        SHIP_DATA? ship = isHere ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(squads.Ships[selected]) : null;
        objShipInfo.SetActive(ship is not null);
        if (ship is null)
            return;
        btnDetail.fncOnClick = _ => LobbyManager.ins.uiPopupShipDetail.Show(ship, true, null, null);
        txtShip.Value = Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isName: true);
        txtPilot.Value = Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isCode: true);
        txtAPValue.Value = $"{Squads.GetShipAP(ship.id, 0).Own:#,0}";
    }

    int slotIndex;
}
