using Vimra.Engine;
using static Vimra.Game.ProfileLobbyShipData;

namespace Vimra.Game;

// Screens that show ships in another way than the hangar does.
public sealed partial class LobbyShips
{
    /// <summary>Lights ships on screens: without a hall there is no other light.</summary>
    public SceneLight objShipSelectLight;

    /// <summary>Looks at the ship in its hall, with room for the wings of its squad.</summary>
    public void MoveSquad()
    {
        MoveHangar();
        ship_dir = DIR.ProfileShipSelect;
        Go(0.5f, Ease.OutQuart);
    }

    /// <summary>The wings of the squad that the ship leads hover behind it.</summary>
    /// <param name="left">By id; <see cref="Squads.Empty"/> for none.</param>
    public void ShowWings(int left, int right)
    {
        if (wings == null && (left, right) == (Squads.Empty, Squads.Empty))
            return;
        wings = wings.OrNull() ?? Template.Make<SquadWings>("hangar/wings", Node);
        wings.Show(left, right);
    }

    SquadWings? wings;

    /// <summary>The camera draws for the <see cref="CameraView"/> of a screen alone, on nothing.</summary>
    void ShowApart(bool value)
    {
        if (value == hangar.IsLeftOut)
            return;
        // It would give the camera back to the hangar.
        EndScene();
        hangar.IsLeftOut = value;
        cam.Enabled = !value;
        (cam.Clear, cam.Background) = value ? (ClearMode.Color, Color.Clear) : (ClearMode.Sky, Color.Black);
        objShipSelectLight.SetActive(value);
    }
}
