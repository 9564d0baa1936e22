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

    /// <param name="squad">The index of the squad.</param>
    /// <param name="select">Called with the place of a ship that the player presses.</param>
    /// <param name="fill">Opens the ships for the next empty place; null if the ships can't be chosen.</param>
    public void Init(UILobbyShipSelect screen, int squad, Action<int> select, Action? fill)
    {
        this.screen = screen;
        this.squad = squad;
        for (int i = 0; i < slot.Length; i++)
        {
            int place = Squads.PlaceOf(squad, i);
            slot[i].btnSel.fncOnClick = _ => select(place);
        }
        btnSelect.SetActive(fill is not null);
        btnSelect.fncOnClick = _ => fill?.Invoke();
    }

    /// <param name="place">The chosen place. Its squad is open.</param>
    public void Refresh(Squads squads, int place)
    {
        bool isOpen = Squads.SquadOf(place) == squad;
        bool isUsable = squads.IsOpen(squad);
        txtNameSub.Value = txtNameMain.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), squad + 1);
        btnSelect.txt!.Value = Utility.Fill(Text.Strings("SM_Ship_Slot_Squad"), squad + 1);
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
            slot[i].SetSlotData(squads, Squads.PlaceOf(squad, i), place, screen.Sortie);
        power.Show(squads, squad, screen.Sortie);
    }

    UILobbyShipSelect screen = null!;

    /// <summary>The index of the squad.</summary>
    int squad;

    /// <summary>Tells on the tab what the closed squad holds.</summary>
    void ShowHeld(Squads squads, bool isUsable)
    {
        var (name, colour) = SquadPower.LevelOf(squads, squad, screen.Sortie);
        txtLevelSub.SetActive(name.Length > 0);
        txtLevelSub.Value = name;
        txtLevelSub.Color = Color.Named(colour);
        for (int i = 0; i < subDot.Length; i++)
        {
            subDot[i].SetActive(isUsable);
            bool isEmpty = squads.Ships[Squads.PlaceOf(squad, i)] == Squads.Empty;
            subDot[i].SpriteName = isEmpty ? "icon_wing_off" : "icon_wing_on";
        }
    }
}
