using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The three squads of a start, one of them open.</summary>
public sealed class UILobbyShipSelectSetting : Component
{
    public UILobbyShipSelectSquad[] squad = [];

    public void Init(UILobbyShipSelect screen)
    {
        for (int i = 0; i < squad.Length; i++)
        {
            int number = i;
            squad[i].Init(screen);
            squad[i].btnSub.fncOnClick = _ =>
            {
                if (Squads.IsUsable(number * Squads.Size))
                    screen.View(number * Squads.Size);
                else
                    LobbyManager.ins.uiTooltip.Refuse(Text.Strings(PLAY_DATA.SM_RaderMoveNot));
            };
        }
    }

    /// <param name="place">The one in the light.</param>
    public void Refresh(int place)
    {
        for (int i = 0; i < squad.Length; i++)
            squad[i].Refresh(i, place);
    }
}

/// <summary>A squad: its tab, and while that is open its leader, its wings and their power.</summary>
public sealed class UILobbyShipSelectSquad : Component
{
    public ButtonObject btnSub;
    public Node objSub;
    public Image @lock;
    public Text txtNameSub;
    public Text txtNameMain;
    public Node objMain;
    public UILobbyShipSelectSlot[] slot = [];

    // What it can do against what the stage asks for.
    public Text txtUserAP;
    public Text txtMore;
    public Text txtStage;
    public Image imgecommendLOD;
    public Text txtRecommendLOD;
    public Image fill;
    public Image lost;
    public Rect asked;

    public void Init(UILobbyShipSelect value)
    {
        screen = value;
        for (int i = 0; i < slot.Length; i++)
        {
            int at = i;
            slot[i].btnSel.fncOnClick = _ => screen.ClickSelect(number * Squads.Size + at);
        }
    }

    /// <param name="place">The one in the light.</param>
    /// <param name="more">What a ship that is looked at would add.</param>
    public void Refresh(int value, int place, int more = 0)
    {
        number = value;
        bool isOpen = place / Squads.Size == number,
            isUsable = Squads.IsUsable(number * Squads.Size);
        string name = Utility.Fill(Text.Strings("SM_SquadTeam"), number + 1);
        (txtNameSub.Value, txtNameMain.Value) = (name, name);
        txtNameSub.Color = Color.Named(isUsable ? "soft" : "dim");
        @lock.SetActive(!isUsable);
        objSub.SetActive(!isOpen);
        objMain.SetActive(isOpen);
        if (!isOpen)
            return;
        for (int i = 0; i < slot.Length; i++)
            slot[i].SetSlotData(screen.Squads.Ships[number * Squads.Size + i], number * Squads.Size + i, place);
        ShowPower(more);
    }

    UILobbyShipSelect screen = null!;
    int number;

    void ShowPower(int more)
    {
        float wanted = screen.Sortie.recommendAP,
            power = screen.Squads.PowerOf(number),
            whole = MathF.Max(wanted * 1.3f, (power + more) / 0.95f);
        txtUserAP.Value = $"{power:#,0}";
        txtMore.SetActive(more > 0);
        txtMore.Value = $"+{more:#,0}";
        txtStage.Value = Utility.Fill(Text.Strings("SM_Squad_Stage"), $"{wanted:#,0}");
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetRecommendLevel(wanted, power + more));
        txtRecommendLOD.Value = name;
        imgecommendLOD.Color = Color.Named(colour);
        fill.Fill = whole > 0 ? power / whole : 0;
        lost.Fill = whole > 0 ? (power + more) / whole : 0;
        asked.Anchored = asked.Anchored with { X = whole > 0 ? wanted / whole * fill.Rect.Width : 0 };
    }
}

/// <summary>A place in a squad: the ship that flies there, or the well that waits for one.</summary>
public sealed class UILobbyShipSelectSlot : Component
{
    public ButtonObject btnSel;
    public Node objIcon;
    public Node objLock;
    public Node txtPlace;
    public Node selectedShipCardLayout;
    public UILobbyShipCardM card;

    /// <summary>Around the ship in the light.</summary>
    public Node btnSelSelet;

    public void SetSlotData(int ship, int place, int seen)
    {
        bool isThere = ship != Squads.Empty,
            isUsable = Squads.IsUsable(place);
        selectedShipCardLayout.SetActive(isThere);
        objIcon.SetActive(!isThere && isUsable);
        txtPlace.SetActive(!isThere && isUsable);
        objLock.SetActive(!isUsable);
        btnSelSelet.SetActive(place == seen);
        if (!isThere)
            return;
        card.SetData(ship, true);
        card.SetLeader(place == Squads.LeaderOf(place));
    }
}
