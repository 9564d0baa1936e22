using Vimra.Engine;

namespace Vimra.Game;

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
