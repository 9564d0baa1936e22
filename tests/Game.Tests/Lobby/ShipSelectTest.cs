/*
 * Sets up the page on which ships are chosen for a stage, with small tables, six owned ships and
 * the squads of a last flight. The constructor hands the tables to the base class, builds the
 * screens, gives the player a licence and ships, and finally stores the squads under the stage's
 * key. Derived tests call ShipSelect.Show first, and may then use Choose to fill a place or Invite
 * to add a companion.
 */
namespace Vimra.Game.Tests;

/// <summary>The choice of ships for the first stage of the campaign. The player has six ships.</summary>
public abstract class ShipSelectTest : PageTest
{
    // The first stage of the campaign. The last flight had a squad of the ships 1 to 3, and another one led by 4.
    protected const int Stage = 111001;

    /// <summary>
    /// Joined in the constructor but not shown, so a test can still change the data before it calls
    /// Show.
    /// </summary>
    protected readonly UILobbyShipSelect ShipSelect;
    protected readonly CampaignSortie Campaign;

    /// <summary>
    /// Ship 12 shares group 1 with ship 1 and has grade 2, so it is what ship 1 becomes. Ship 5
    /// differs in era and ship 6 in side, for the tests of what a stage allows. Ship 9 isn't among
    /// the player's ships; it is the stranger's flagship.
    /// </summary>
    protected ShipSelectTest()
        : base(
            (
                "ShipData",
                """
                id,type_side,ShipGroupId,Era_Type,Grade
                1,1,1,1,1
                2,1,2,1,1
                3,1,3,1,1
                4,1,4,1,1
                5,1,5,2,1
                6,2,6,1,1
                7,1,7,1,1
                9,1,9,1,1
                12,1,1,1,2
                """
            ),
            ("LicenseData", "Id,SideType,EraType\n1,1,1"),
            ("StageGroupData", "StageGroupID,CampaignID,SideType,LevelType,EraType\n111,1,1,1,1"),
            (
                "StageData",
                $"""
                Id,StageGroupID,MapId,NeedPlayToken,Is_Friend,RecommentAP
                {Stage},111,1,5,1,100
                """
            ),
            ("MapData", "Id\n1"),
            (
                "ChargeData",
                """
                Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1
                1,PlayToken,2,60,Cash,20
                2,EventTicket,2,5,Cash,20
                """
            )
        )
    {
        Lobby.partySelect = Make<UILobbyPartySelect>("ships/companions");
        Lobby.partySelect.Init();
        Lobby.uiShipSelectFullMode = Make<UILobbyShipSelectFullMode>("ships/editor");
        ShipSelect = Join<UILobbyShipSelect>("ships/select");
        Lobby.uiShipSelectFullMode.Init();
        Hub.userData.LicenseList = ["1"];
        Hub.CurrentPlayToken = 5;
        // The power is 100 less the id, so ships 1 to 3 have 99, 98 and 97, and a sum shows which
        // of them it counts.
        foreach (int i in (int[])[1, 2, 3, 4, 5, 7])
            Hub.userData.ShipList[$"{i}"] = new()
            {
                RecordID = $"{i}",
                GroupID = i,
                Level = 1,
                AP = 100 - i,
            };
        // Has to follow the loop, since the index is made from the player's ships.
        Data.dataShip.CheckGroupIndex(Hub.userData);
        Campaign = new(Data.dataStage.dic[Stage]);
        // Nine places make three squads of three, with the leader first and 0 for an empty place.
        Hub.userData.PlayingShipList[Campaign.SquadKey] = [1, 2, 3, 4, 0, 0, 0, 0, 0];
    }

    /// <summary>Puts a ship from the list on the chosen place.</summary>
    protected void Choose(int ship)
    {
        // First throws if the ship isn't among the shown rows, so the list must have been opened
        // by choice.Show. The click merely picks the row; OnClickEquip puts the ship on the place.
        Lobby
            .uiShipGridList.grid.CellListData.OfType<UIShipListItem>()
            .First(it => it.IsShown && it.m_Data.tData.id == ship)
            .btn.btn.Click.Emit();
        ShipSelect.choice.OnClickEquip();
    }

    /// <summary>Lets a stranger come along.</summary>
    /// <param name="leave">Leaves the page; "Done" by default.</param>
    protected void Invite(Action? leave = null)
    {
        Data.AddPasserby(
            new()
            {
                UserData = new()
                {
                    _id = "Odile",
                    FlagShip = new() { RecordID = "9", Level = 3 },
                },
                NextDate = Hub.GetCurrentTime().AddHours(1),
            }
        );
        // The button opens the list of companions and the guest's entry picks the stranger. The
        // choice is still open then, and leave decides whether it is kept.
        ShipSelect.OnClickFriendBtn();
        Lobby.partySelect.list.itemGuest.OnClickBtn();
        (leave ?? ShipSelect.choice.ClickOK)();
    }
}
