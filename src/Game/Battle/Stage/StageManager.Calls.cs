using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Ships that join a battle which already runs.
public sealed partial class StageManager
{
    /// <summary>Adds a wingman to a lead in the first battle. It has the same figures for all players.</summary>
    /// <param name="wingid">The id of the ship.</param>
    /// <param name="wingpos">The place among all wingmen, from 0.</param>
    public void SetSquadShip(int wingid, int wingpos, bool isLeft)
    {
        if (!Data.dataShip.dic.TryGetValue(wingid, out var row))
            return;
        if (ShipsPrefabs.SetPlayer(row.model, wingid, isdecal: false).OrNull() is not { } ship)
            return;
        Battle.list_squad[wingpos] = ship;
        InitModel(ship, wingpos + Player.FirstWingman);
        ship.SetData(row, isSquard: false);
        SetPlainData(ship);
        ship.tran.LocalRotation = Quaternion.Identity;
        ship.tran.LocalPosition = ship.dirPosition = Battle.mgrIntro.GetLeftSquadVec(isLeft);
        ship.IntroMotion(isWaveCreatecall: true);
        Battle.mgrUI.uiAimArea.aimSquard[isLeft ? 0 : 1].UpdateAimArea(ship);
    }

    /// <summary>Calls the player's own helper for some seconds. If it is already there, it leaves and comes back.</summary>
    public void SetPlayerSummon(float showtime)
    {
        if (Data.m_SkillSummonShipData is not { } row)
            return;
        if (Battle.playerSummon == null)
        {
            if (BuildSummonedShip(row, AIR_DATA.PLAYER_TYPE.SummonPlayer).OrNull() is not { } made)
                return;
            Battle.playerSummon = made;
            var record = NetworkManager.ins?.userData.FindShip(row.id);
            SetPlayerShipData(made, row, record);
            made.skillLevel.SetDataSummon(made);
            SpeedUp(made, row, record?.Level ?? 1);
            made.SetActive(false);
        }
        var ship = Battle.playerSummon!;
        ship.m_SummonShowTime = showtime;
        if (!ship.IsShown)
        {
            ship.FlyIn();
            return;
        }
        ship.OuttroMotion();
        ship.m_IsReturnIntro = true;
    }

    /// <summary>Calls the helper of the companion, if the companion is there.</summary>
    public void SetFriendSummon(float showtime)
    {
        if (Data.m_SkillFriendSummonData is not { } row || Battle.playerFriend.OrNull() is not { IsShown: true } friend)
            return;
        if (friend.m_SummonShip == null)
        {
            if (BuildSummonedShip(row, AIR_DATA.PLAYER_TYPE.FriednSummonPlayer).OrNull() is not { } made)
                return;
            friend.m_SummonShip = made;
            made.m_ParentPlayer = friend;
            SetFriendData(made, row, Data.m_PlayFriendData?.UserData?.FlagShip?.AP ?? 0);
            made.skillLevel.SetDataSummon(made);
            // It has the power of the companion's flagship, but shoots as fast as the player's own ship of this kind.
            SpeedUp(made, row, NetworkManager.ins?.userData.FindShip(row.id)?.Level ?? 1);
        }
        friend.m_SummonShip!.m_SummonShowTime = showtime;
        friend.m_SummonShip.FlyIn();
    }

    SummonPlayer? BuildSummonedShip(SHIP_DATA row, AIR_DATA.PLAYER_TYPE type)
    {
        var ship = ShipsPrefabs.SetSummonPlayer(row.model, row.id, isFriend: false);
        if (ship == null)
            return null;
        InitModel(ship, 0);
        ship.SetData(row, type);
        return ship;
    }
}
