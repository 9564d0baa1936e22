using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ProfileLobbyShipData;

namespace Vimra.Game;

/// <summary>
/// The squad of the ship selection: its leader is the lobby's ship, and each wing stands in a stage of its own, far away. Every ship
/// is seen through a <see cref="CameraView"/> of that screen, on nothing.
/// </summary>
public sealed partial class LobbyShips
{
    /// <summary>It shows a wing of the squad.</summary>
    public bool is_wing { get; private set; }

    /// <summary>0 for the left one, 1 for the right.</summary>
    public int idx_wing { get; private set; }

    /// <summary>No hall is shown with the ship, until <see cref="ResetRenderTextrue"/>.</summary>
    [Fresh]
    public bool is_NonHanger;

    /// <summary>Lights ships on screens: without a hall there is no other light.</summary>
    public SceneLight objShipSelectLight;

    /// <summary>A stage for a wing, still empty. Whoever makes it shows and hides it.</summary>
    public LobbyShips MakeWing(int slot)
    {
        var wing = Template.Make<LobbyShips>("hangar/ships", Node.Parent);
        wing.Node.Name = $"WING0{slot + 1}";
        wing.Node.LocalPosition = new Vector3(WingsApart * (slot + 1), 0, 0);
        (wing.is_wing, wing.idx_wing) = (true, slot);
        wing.Init();
        wing.MoveShipSelct(slot == 0 ? DIR.ProfileShipSelectWing01 : DIR.ProfileShipSelectWing02);
        return wing;
    }

    /// <summary>Looks at the ship in its hall, with room for the wings of its squad.</summary>
    public void MoveSquad()
    {
        MoveHangar();
        ship_dir = DIR.ProfileShipSelect;
        Go(0.5f, Ease.OutQuart);
    }

    /// <summary>Looks at the ship for the selection. The leader's hall and the lobby's own picture are left out meanwhile.</summary>
    public void MoveShipSelct(DIR vDir)
    {
        Look(vDir, hangar.DefaultPivot.Y);
        Go(0.5f, Ease.OutQuart);
    }

    /// <summary>Back from the selection to the hangar.</summary>
    public void ResetRenderTextrue()
    {
        is_NonHanger = false;
        MoveLobby();
        hangar.HanderActive(obj.IsActive);
        if (model == null)
            return;
        model.objLanding.OrNull()?.SetActive(true);
        SetModelSize();
    }

    // Further than any camera sees.
    const float WingsApart = 5000;

    // Only the lobby's own ship shows itself in scenes, and counts the packages that it needs.
    bool IsAlone => !is_wing && !is_NonHanger;

    /// <summary>The cameras of the squad and of the collection draw for the views of their screens alone.</summary>
    void ShowApart(bool value)
    {
        if (value == hangar.IsLeftOut)
            return;
        // It would give the camera back to the hangar.
        EndScene();
        hangar.IsLeftOut = value;
        cam.Enabled = !value;
        (cam.Clear, cam.Background) = value ? (ClearMode.Color, Color.Clear) : (ClearMode.Sky, Color.Black);
        objShipSelectLight.SetActive(value && !is_wing);
    }
}
