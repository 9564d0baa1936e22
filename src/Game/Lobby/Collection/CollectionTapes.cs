using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows how many data tapes a ship needs to be built or for its next grade.</summary>
public sealed class CollectionTapes : Component
{
    public Text txtTapeDriveCount;
    public Text txtFor;
    public Slider sliderDataDrive;

    /// <summary>Leads to more tapes, or to the hangar once it can build the ship.</summary>
    public ButtonObject btnFind;

    public void SetData(SHIP_DATA ship)
    {
        bool isOwned = NetworkManager.ins.userData.ShipList.ContainsKey($"{ship.id}");
        var next = isOwned ? PLAY_DATA.ins.dataShip.GetGrupGradeData(ship.ShipGroupId, ship.Grade + 1) : ship;
        int held = Utility.GetItemCount($"{ship.TapeDriveItemId}");
        bool canBuild = !isOwned && held >= ship.TapeDriveItemCount;
        (item, yard) = (ship.TapeDriveItemId, canBuild ? ship.type_side : SideType.All);
        btnFind.txt!.Value = Text.Strings(canBuild ? "SM_Menu_Hangar" : "SM_CollectionFind");
        // At the highest grade, no more tapes are needed.
        txtTapeDriveCount.Value = next is null
            ? $"{held:#,0}"
            : $"{held:#,0}<size=20>/{next.TapeDriveItemCount:#,0}</size>";
        txtFor.Value = Text.Strings(
            (isOwned, next) switch
            {
                (false, _) when canBuild => "SM_CollectionTapesEnough",
                (false, _) => "SM_CollectionTapes",
                (_, null) => "SM_CollectionTapesTop",
                _ => "SM_CollectionTapesGrade",
            }
        );
        sliderDataDrive.SetRange(0, Math.Max(1, next?.TapeDriveItemCount ?? 1), next is null ? 1 : held);
    }

    /// <summary>Opens the description of the tapes, which tells where they are found.</summary>
    public void ClickDataDrive() => LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(item);

    /// <summary>Leads to more tapes, or to the hangar if they are enough for a new ship.</summary>
    public void ClickFind()
    {
        if (yard == SideType.All)
            ClickDataDrive();
        else
            PLAY_DATA.ins.RaderMove(
                new(RADER_DATA_LIST.RaderCode.HangerMoveSide, $"{(int)yard}", "", LobbyManager.ins.uiTop.CURRENT_POPUP)
            );
    }

    int item;

    // The side of a ship that can be built; All for others.
    SideType yard;
}
