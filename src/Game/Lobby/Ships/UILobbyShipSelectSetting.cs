using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The three squads of a start, one of which is open.</summary>
public sealed class UILobbyShipSelectSetting : Component
{
    public UILobbyShipSelectSquad[] squad = [];

    /// <param name="open">Called with the lead's place of a squad that the player opens, also if it is empty.</param>
    /// <param name="select">Called with the pressed place.</param>
    /// <param name="fill">Called when the player wants to fill the open squad; null to have no button for it.</param>
    public void Init(UILobbyShipSelect screen, Action<int> open, Action<int> select, Action? fill)
    {
        this.open = open;
        for (int i = 0; i < squad.Length; i++)
        {
            int number = i;
            squad[i].Init(screen, number, select, fill);
            squad[i].btnSub.fncOnClick = _ => ClickSub(number);
        }
    }

    /// <param name="place">The chosen place.</param>
    public void Refresh(Squads value, int place)
    {
        squads = value;
        foreach (var it in squad)
            it.Refresh(squads, place);
    }

    /// <summary>Opens a squad, or tells why it is locked.</summary>
    public void ClickSub(int number)
    {
        if (squads.WhyClosed(number * Squads.Size) is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else
            open(number * Squads.Size);
    }

    Squads squads = null!;
    Action<int> open = null!;
}

/// <summary>A squad: its tab, and while it is open its lead, its wingmen and their power.</summary>
public sealed class UILobbyShipSelectSquad : Component
{
    public ButtonObject btnSub;
    public Node objSub;
    public Image @lock;
    public Text txtNameSub;

    /// <summary>How hard the stage is for the squad. Shown beside the name while the squad is closed.</summary>
    public Text txtLevelSub;

    /// <summary>A dot for each place, lit if a ship flies there. Shown while the squad is closed.</summary>
    public Image[] subDot = [];
    public Text txtNameMain;
    public Node objMain;
    public UILobbyShipSelectSlot[] slot = [];
    public SquadPower power;

    /// <summary>Opens the ships for the squad's next empty place.</summary>
    public ButtonObject btnSelect;

    public void Init(UILobbyShipSelect value, int number, Action<int> select, Action? fill)
    {
        screen = value;
        shown = number;
        for (int i = 0; i < slot.Length; i++)
        {
            int place = number * Squads.Size + i;
            slot[i].btnSel.fncOnClick = _ => select(place);
        }
        btnSelect.SetActive(fill is not null);
        btnSelect.fncOnClick = _ => fill?.Invoke();
    }

    /// <param name="place">The chosen place. Its squad is open.</param>
    public void Refresh(Squads squads, int place)
    {
        bool isOpen = place / Squads.Size == shown;
        bool isUsable = squads.IsOpen(shown);
        txtNameSub.Value = txtNameMain.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), shown + 1);
        btnSelect.txt!.Value = Utility.Fill(Text.Strings("SM_Ship_Slot_Squad"), shown + 1);
        txtNameSub.Color = Color.Named(isUsable ? "soft" : "dim");
        @lock.SetActive(!isUsable);
        objSub.SetActive(!isOpen);
        objMain.SetActive(isOpen);
        if (!isOpen)
        {
            ShowHeld(squads, isUsable);
            return;
        }
        for (int i = 0; i < slot.Length; i++)
            slot[i].SetSlotData(squads, shown * Squads.Size + i, place, screen.Sortie);
        power.Show(squads, shown, screen.Sortie);
    }

    UILobbyShipSelect screen = null!;

    /// <summary>The index of the squad.</summary>
    int shown;

    /// <summary>Tells on the tab what the closed squad holds.</summary>
    void ShowHeld(Squads squads, bool isUsable)
    {
        var (name, colour) = SquadPower.LevelOf(squads, shown, screen.Sortie);
        txtLevelSub.SetActive(name.Length > 0);
        txtLevelSub.Value = name;
        txtLevelSub.Color = Color.Named(colour);
        for (int i = 0; i < subDot.Length; i++)
        {
            subDot[i].SetActive(isUsable);
            subDot[i].SpriteName =
                squads.Ships[shown * Squads.Size + i] == Squads.Empty ? "icon_wing_off" : "icon_wing_on";
        }
    }
}

/// <summary>The gauge of a squad's power. A mark shows the recommended power of the stage.</summary>
public sealed class SquadPower : Component
{
    public Text txtUserSuard;
    public Text txtUserAP;

    /// <summary>The bonus from ships of the stage's era.</summary>
    public Text txtMore;
    public Text txtStage;
    public Image imgecommendLOD;
    public Text txtRecommendLOD;
    public Image fill;

    /// <summary>The part of the gauge for the bonus.</summary>
    public Image more;
    public Rect asked;

    /// <summary>The name and the colour of how hard a stage is for a squad; empty for a squad without ships.</summary>
    public static (string Name, string Colour) LevelOf(Squads squads, int squad, Sortie sortie)
    {
        var (own, era) = squads.PowerOf(squad, sortie.StageEra);
        return Utility.GetRecommendAPLevelName(own > 0 ? Utility.GetLOD(sortie.recommendAP, own + era) : 0);
    }

    public void Show(Squads squads, int squad, Sortie sortie)
    {
        var (own, bonus) = squads.PowerOf(squad, sortie.StageEra);
        float wanted = sortie.recommendAP;
        float all = own + bonus;
        // The gauge has room beyond both the recommended power and that of the squad.
        float whole = MathF.Max(wanted * 1.3f, all / 0.95f);
        txtUserAP.Value = $"{own:#,0}";
        txtMore.SetActive(bonus > 0);
        txtMore.Value = $"+{bonus:#,0}";
        // The view of all squads tells the number. Here the mark on the gauge does.
        txtStage.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_TOTAL_AP) == 0);
        txtUserSuard.SetActive(!txtStage.Node.IsActive);
        txtStage.Value = Utility.Fill(Text.Strings("SM_Squad_Stage"), $"{wanted:#,0}");
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetLOD(wanted, all));
        txtRecommendLOD.Value = name;
        imgecommendLOD.SetActive(all > 0);
        imgecommendLOD.Color = Color.Named(colour);
        fill.Fill = whole > 0 ? own / whole : 0;
        more.Fill = whole > 0 ? all / whole : 0;
        asked.Anchored = asked.Anchored with { X = whole > 0 ? wanted / whole * fill.Rect.Width : 0 };
    }
}

/// <summary>A place in a squad, with its ship or empty.</summary>
public sealed class UILobbyShipSelectSlot : Component
{
    public ButtonObject btnSel;
    public Node objIcon;
    public Node objLock;
    public Node txtPlace;

    /// <summary>The ship's bonus in an event.</summary>
    public Node uiEventBonusLabel;
    public Text txtEventBonus;
    public Group selectedShipCardLayout;
    public UILobbyShipCardM card;

    /// <summary>The frame around the ship on show.</summary>
    public Node btnSelSelet;

    /// <summary>The name of a place: leader, left or right wing.</summary>
    public static string NameOf(int place) => Text.Strings(names[place % Squads.Size]);

    /// <param name="seen">The place of the ship on show; -1 for none.</param>
    public void SetSlotData(Squads squads, int place, int seen, Sortie sortie)
    {
        int ship = squads.Ships[place];
        int leader = Squads.LeaderOf(place);
        bool isThere = ship != Squads.Empty;
        bool isUsable = squads.IsUsable(place);
        if (ship != shown)
            Swap(selectedShipCardLayout, isThere);
        shown = ship;
        objIcon.SetActive(!isThere && isUsable);
        txtPlace.SetActive(!isThere && isUsable);
        objLock.SetActive(!isUsable);
        btnSelSelet.SetActive(place == seen);
        int bonus = isThere ? sortie.BonusOf(ship) : 0;
        uiEventBonusLabel.SetActive(bonus > 0);
        txtEventBonus.Value = Utility.Fill(Text.Strings("SM_EventStage_BonusPer"), bonus);
        if (!isThere)
            return;
        card.SetData(ship, true);
        card.SetLeader(place == leader);
        card.txtName.OrNull()?.Value = NameOf(place);
        card.objEraBonus.SetActive(card.shipdata?.Era_Type == sortie.StageEra);
        card.objLBmark.SetActive(UIShipLeaderBuff.IsBuff(squads.Ships[leader], ship));
        card.m_ChallengeUseLock.SetActive(card.shipdata is { } row && sortie.IsResting(row.ShipGroupId));
    }

    /// <summary>Fades a card in for another ship or companion, or out if the place is empty now.</summary>
    internal static void Swap(Group card, bool isThere)
    {
        Tween.Cancel(card.Node);
        if (isThere)
            card.Alpha = 0;
        card.SetActive(true);
        Tween.Alpha(card, isThere ? 1 : 0, SwapSeconds, done: () => card.SetActive(isThere));
    }

    const float SwapSeconds = 0.15f;

    static readonly string[] names = ["SM_ShipSlot_Leader", "SM_ShipSlot_Left", "SM_ShipSlot_Right"];

    int shown = Squads.Empty;
}
