using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows how many data tapes a ship needs to be built or for its next grade.</summary>
public sealed class CollectionTapes : Component
{
    public Text txtTapeDriveCount;

    /// <summary>Tells what the tapes are for.</summary>
    public Text txtFor;
    public Slider sliderDataDrive;

    public void SetData(SHIP_DATA ship)
    {
        bool isOwned = NetworkManager.ins.userData.ShipList.ContainsKey($"{ship.id}");
        // The row whose tapes are asked for; null at the highest grade.
        var next = isOwned ? ship.NextGrade : ship;
        int held = Utility.GetItemCount(ship.TapeDriveItemId);
        item = ship.TapeDriveItemId;
        txtTapeDriveCount.Value = next is null
            ? $"{held:#,0}"
            : $"{held:#,0}<size=20>/{next.TapeDriveItemCount:#,0}</size>";
        txtFor.Value = Text.Strings(
            (isOwned, next) switch
            {
                (false, _) when held >= ship.TapeDriveItemCount => "SM_CollectionTapesEnough",
                (false, _) => "SM_CollectionTapes",
                (_, null) => "SM_CollectionTapesTop",
                _ => "SM_CollectionTapesGrade",
            }
        );
        sliderDataDrive.SetRange(0, Math.Max(1, next?.TapeDriveItemCount ?? 1), next is null ? 1 : held);
    }

    /// <summary>Opens the description of the tapes, which tells where they are found.</summary>
    public void ClickDataDrive() => LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(item);

    /// <summary>The id of the tapes' item.</summary>
    int item;
}
