using Vimra.Engine;
using static Vimra.Game.ProfileLobbyShipData;

namespace Vimra.Game;

// Ships on screens that show them differently from the hangar.
public sealed partial class LobbyShips
{
    /// <summary>The light for ships that are shown without a hall.</summary>
    public SceneLight objShipSelectLight;

    /// <summary>Looks at the ship in its hall, with room for its wingmen.</summary>
    public void MoveSquad()
    {
        MoveHangar();
        ship_dir = DIR.ProfileShipSelect;
        MoveToView();
    }

    /// <summary>Shows the wingmen of the squad behind the ship that leads it.</summary>
    /// <param name="left">The ship's id; <see cref="Squads.Empty"/> for none.</param>
    public void ShowWings(int left, int right)
    {
        if (wings == null && (left, right) == (Squads.Empty, Squads.Empty))
            return;
        wings = wings.OrNull() ?? Template.Make<SquadWings>("hangar/wings", Node);
        wings.Show(left, right);
    }

    SquadWings? wings;

    /// <summary>
    /// Draws the ship without a hall, for the <see cref="CameraView"/> of a screen, or returns the camera to the hangar.
    /// </summary>
    void ShowWithoutHall(bool value)
    {
        if (value == hangar.HidesHall)
            return;
        // At its end, a running scene would give the camera back to the hangar.
        EndScene();
        hangar.HidesHall = value;
        cam.Enabled = !value;
        (cam.Clear, cam.Background) = value ? (ClearMode.Color, Color.Clear) : (ClearMode.Sky, Color.Black);
        objShipSelectLight.SetActive(value);
    }
}
