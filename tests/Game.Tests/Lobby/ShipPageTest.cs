namespace Vimra.Game.Tests;

/// <summary>The hangar's screen as its files have it, over a hall without a picture. The player has three ships.</summary>
public abstract class ShipPageTest : PageTest
{
    // The player's ships. The first has reached its second grade.
    protected const int Tern = 12;
    protected const int FlagShip = 21;
    protected const int ShipOfDarkSide = 31;

    // Other grades of two of them.
    protected const int TernBefore = 11;
    protected const int NextFlagShip = 22;

    /// <summary>The only mission of the Tern, which pays 300 credits for five cleared stages.</summary>
    protected const int Mission = 101;

    /// <summary>The credits that an account can hold.</summary>
    protected const int FullPurse = 1000;

    // Logs bring a ship 15 points. Those of the dark side are of no use to the others.
    protected const string Log = "1";
    protected const string LogOfDarkSide = "2";

    protected readonly UILobbyShipsInfo Hangar;

    protected ShipPageTest()
        : base(
            (
                "ShipData",
                $"""
                id,StringId,ShipGroupId,Grade,type_side,Class,Era_Type
                {TernBefore},1,1,1,1,1,1
                {Tern},1,1,2,1,1,1
                {FlagShip},2,2,1,1,1,1
                {NextFlagShip},2,2,2,1,1,1
                {ShipOfDarkSide},3,3,1,2,1,1
                """
            ),
            (
                "ShipLevelData",
                """
                Level,NeedExp,Con_Grade
                1,100,1
                2,100,1
                3,100,2
                """
            ),
            (
                "ShipMissionData",
                $"""
                Id,ShipGroupId,MissionCode,MissionCount,RewardType1,Stack1
                {Mission},1,StageClear,5,Money,300
                """
            ),
            (
                "SystemValueData",
                $"""
                Id,Code,Value
                1,MaxMoney,{FullPurse}
                2,InventoryDefaultSlot,9
                3,ShipInitializeChargeId,5
                """
            ),
            (
                "ChargeData",
                """
                Id,ChargeType,ChargeLimitCount,CoinType,CoinValue1,CoinValue2
                1,Money,2,Cash,20,30
                5,Reset,2,Cash,20,30
                """
            ),
            (
                "ItemData",
                $"""
                Id,MainType,SubType,Side,Value
                {Log},5,1,0,15
                {LogOfDarkSide},5,1,2,15
                """
            ),
            (
                "ShipCollectionGroupData",
                """
                GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2
                7,1,9,Cash,,
                8,1,8,Cash,9,Cash
                """
            ),
            (
                "ShipCollectionData",
                """
                Id,GroupId,ShipGroupId,IsView
                1,7,1,1
                2,8,3,1
                """
            )
        )
    {
        Lobby.uiLobbyShipsInfo = Hangar = Join<UILobbyShipsInfo>("hangar/hangar");
        foreach (int ship in (int[])[Tern, FlagShip, ShipOfDarkSide])
            Hub.userData.ShipList[$"{ship}"] = MakeShip(ship);
        Hub.userData.FlagShip = $"{FlagShip}";
    }

    protected static P_ShipData MakeShip(int ship, int level = 1) =>
        new()
        {
            RecordID = $"{ship}",
            GroupID = Data.dataShip.dic[ship].ShipGroupId,
            Level = level,
        };

    protected void Own(string item, int count, string id = "a") =>
        Hub.userData.ItemList[id] = new()
        {
            ItemID = id,
            RecordID = item,
            Stack = count,
        };

    /// <summary>Opens the hangar with a ship, on one of its pages.</summary>
    protected void Open(int ship, UILobbyShipsInfo.ShipsCenterViewMode page = UILobbyShipsInfo.ShipsCenterViewMode.Info)
    {
        Hangar.SetShipSelect(ship);
        Hangar.SetStartMode(page);
        Hangar.Show();
        Step();
    }
}
