/*
 * Checks what players do with ships in the hangar, from training and parts to grades, skills,
 * wingmen, paints and the choice of a flagship. Most tests stock an account in Prepare, log in,
 * send a request and compare the result with the game tables or with values noted beforehand.
 * Requests go two ways: Ask and the assertions send a packet and look at its reply, while the Send
 * methods of Hub go through the client, need Settle before their effect is read, and show refusals
 * in Box.Text.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Ships in the hangar: their training, parts, grades, wingmen and paints.</summary>
public sealed class HangarTests : ServerTest
{
    /// <summary>
    /// The default of 20 logs is the whole stock that Enter gives, so a test can train like this
    /// once.
    /// </summary>
    static C2S_ShipExpUp Train(P_ShipData ship, int logs = 20) =>
        new()
        {
            RecordID = ship.RecordID,
            ItemRecordID = $"{Ids.FlightLog}",
            Stack = logs,
        };

    /// <summary>
    /// The request names the level that the part has now, not the one wanted. This one raises the
    /// first part from 1 to 2.
    /// </summary>
    static C2S_ShipPartsUp ImprovePart(P_ShipData ship) =>
        new()
        {
            RecordID = ship.RecordID,
            TabID = 1,
            CurPartsLevel = 1,
        };

    /// <summary>Each log brings 500 experience: together more than the first grade can take.</summary>
    [Fact]
    public void Flight_logs_train_a_ship_up_to_the_last_level_of_its_grade()
    {
        // The 20 logs bring 20 x 500 = 10,000 experience. What exceeds the grade doesn't raise the
        // level further.
        var ship = Enter();
        var trained = Ask<S2C_ShipExpUp>(Train(ship)).ShipData!;
        Assert.Equal(Tables.lvShip.GetGradeMaxLevel(1), trained.Level);
        Assert.True(trained.AP > ship.AP);
    }

    [Fact]
    public void A_better_part_costs_credits_and_items()
    {
        var ship = Enter();
        AssertAccepted(Train(ship));
        var part = Ask<S2C_ShipPartsUp>(ImprovePart(ship));
        Assert.Equal([2, 1, 1], part.ShipData!.Parts);
        // Part and level count from 1 in the request but from 0 in the table, so part 1 at level 1
        // is found at [0][0].
        var step = Tables.dataShipParts.m_Dic[ship.GroupID][0][0];
        // The credits come first in Pay, followed by the items in the order of the table.
        Assert.Equal([step.Cost, .. step.Needcounts], part.Pay.Select(static it => it.Stack));
    }

    [Fact]
    public void A_ship_that_is_reset_gives_back_what_went_into_it_as_was_told_before()
    {
        var ship = Enter();
        // Noted before anything is spent, as the reset has to bring the player back to exactly
        // this sum.
        long money = Hub.userData.Money;
        AssertAccepted(Train(ship));
        AssertAccepted(ImprovePart(ship));
        // The check only tells what would come back. It has to be asked before the reset, while
        // the training and the part are still in the ship.
        var told = Ask<S2C_ShipInitCheck>(new C2S_ShipInitCheck { RecordID = ship.RecordID }).RewardList;
        var back = Ask<S2C_ShipInit>(new C2S_ShipInit { RecordID = ship.RecordID });
        Assert.Equal(1, back.ShipData!.Level);
        Assert.Equal(ship.AP, back.ShipData.AP);
        // Object holds the player's whole balance after the reset, as text, and not the sum that
        // was returned.
        Assert.Equal($"{money}", back.RewardedList[0].Object);
        Assert.Contains(back.RewardedList, static it => it.RecordID == $"{Ids.Plating}");
        Assert.Equal(told.Select(Goods), back.RewardedList.Select(Goods));

        // Leaves Object out and compares kind, id and amount. The order of the two lists has to
        // agree as well.
        static (RewardType, int, int) Goods(P_RewardData it) => (it.Type, Utility.ToId(it.RecordID), it.Stack);
    }

    [Fact]
    public void A_side_is_as_strong_as_its_best_three_ships_and_what_it_once_was_stays()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Ship, 41, 1);
            // Ship 21 is trained so that its reset later weakens the side; otherwise Now would
            // have nothing to lose.
            Shipyard.Train(context.Data.ShipList["21"], int.MaxValue);
        });
        LogIn();
        var before = Power();
        Assert.Equal(before.Best, before.Now);
        Assert.Equal(before.Now, before.Highest);
        Ask<S2C_ShipInit>(new C2S_ShipInit { RecordID = "21" });
        var after = Power();
        Assert.Equal(after.Best, after.Now);
        Assert.True(after.Now < before.Now);
        // The reset lowers the current strength, but the highest one reached is kept.
        Assert.Equal(before.Highest, after.Highest);

        (int Best, int Now, int Highest) Power()
        {
            // Reads the account anew at each call, so the figures taken before the reset stay as
            // they were. Only LightSide ships are added up, since the scores are of that side;
            // with fewer than three, Take adds what there is.
            var data = AccountOnServer();
            var powers = data
                .ShipList.Values.Where(it =>
                    Tables.dataShip.dic[Utility.ToId(it.RecordID)].type_side == SideType.LightSide
                )
                .Select(static it => it.AP);
            return (
                (int)powers.OrderDescending().Take(3).Sum(),
                data.BoardData.GetScore(BoardType.AP, SideType.LightSide),
                data.BoardData.GetScore(BoardType.MaxAP, SideType.LightSide)
            );
        }
    }

    [Fact]
    public void A_new_grade_is_a_new_ship_in_the_old_ones_place()
    {
        const string AtNextGrade = "12";
        var ship = Enter();
        AssertAccepted(Train(ship));
        var raised = Ask<S2C_ShipGradeUp>(new C2S_ShipGradeUp { GroupID = ship.GroupID });
        // The reply names both ids, because the ship changes its key in the list. The flagship has
        // to follow to the new key.
        Assert.Equal(ship.RecordID, raised.PrevShipRecordID);
        Assert.Equal(AtNextGrade, raised.ShipData!.RecordID);
        Assert.Equal(AtNextGrade, raised.FlagShip);
        // After a new login the list is the server's. The raised ship has to stand first in it,
        // not at the end like a ship just added.
        LogIn();
        Assert.Equal(AtNextGrade, Hub.userData.ShipList.Keys.First());
    }

    /// <summary>
    /// Enter gives 20 logs, so 21 is one too many. A negative number is refused as a bad packet and
    /// not as a shortage.
    /// </summary>
    [Theory]
    [InlineData(21, Result.SE_ShortItemStack)]
    [InlineData(-1, Result.SE_PacketError)]
    public void Ships_are_trained_only_with_logs_that_the_player_has(int logs, Result why) =>
        AssertRefused(Train(Enter(), logs), why);

    /// <summary>
    /// The player owns plating, so it is refused for its kind and not for its absence. The text
    /// that is no number gets the same answer.
    /// </summary>
    [Theory]
    [InlineData("3101")] // plating
    [InlineData("x")]
    public void Ships_are_trained_with_nothing_but_logs(string item)
    {
        var request = Train(Enter(), logs: 1);
        request.ItemRecordID = item;
        AssertRefused(request, Result.SE_DataMismatchItem);
    }

    [Fact]
    public void A_ship_is_built_from_its_tapes_once()
    {
        var row = Tables.dataShip.dicGroup.Values.Last();
        Prepare(context =>
        {
            context.Data.Money = 1_000_000;
            // One tape more than the ship costs, so that exactly one is left after building and
            // the second request falls short.
            context.Give(RewardType.Item, row.TapeDriveItemId, row.TapeDriveItemCount + 1);
        });
        LogIn();
        List<string> built = [];
        Hub.SendUserShipUpgrade(row.ShipGroupId, 0, it => built.Add(it.RecordID));
        Settle();
        Assert.Equal([$"{row.id}"], built);
        Assert.Contains(row.id, Hub.newShip[row.type_side]);
        Assert.Equal(1, Utility.GetItemCount($"{row.TapeDriveItemId}"));
        // The rest isn't enough for its next grade: nothing changes.
        string[] ships = [.. Hub.userData.ShipList.Keys];
        // The callback isn't called for a refusal, so built keeps its one id. The ships stay the
        // same, and the box tells the player why.
        Hub.SendUserShipUpgrade(row.ShipGroupId, 99, it => built.Add(it.RecordID));
        Settle();
        Assert.Single(built);
        Assert.Equal(ships, Hub.userData.ShipList.Keys);
        Assert.NotEmpty(Box.Text);
    }

    [Fact]
    public void A_ship_learns_a_skill_from_a_mission()
    {
        const string Taught = "121";
        const string Mission = "1201";
        Prepare(static context =>
        {
            context.Give(RewardType.Ship, Utility.ToId(Taught), 1);
            // The count of cleared stages is written directly, so the mission can be claimed
            // without any flights.
            context.Data.ShipList[Taught].ClearCount = 5;
        });
        LogIn();
        int skills = Hub.userData.ShipList[Taught].SkillList.Count;
        Hub.SendUserShipMissionReward(Taught, Mission);
        Settle();
        Assert.Equal(skills + 1, Hub.userData.ShipList[Taught].SkillList.Count);
    }

    [Fact]
    public void A_ship_learns_a_skill_at_a_grade_and_the_player_is_told_so()
    {
        const int Group = 16;
        const string Raised = "161";
        const string AtNextGrade = "162";
        Prepare(static context =>
        {
            context.Data.Money = 100_000;
            context.Give(RewardType.Item, Ids.MandrelTape, 20);
            context.Give(RewardType.Ship, Utility.ToId(Raised), 1);
            // Trained in advance, so that the request for the next grade is the only step left to
            // the test.
            Shipyard.Train(context.Data.ShipList[Raised], int.MaxValue);
        });
        LogIn();
        int skills = Hub.userData.ShipList[Raised].SkillList.Count;
        List<GradeUnlock> news = [];
        // The news are made inside the callback, from the row of the new grade and the reply.
        Hub.SendUserShipUpgrade(Group, 20, it => news = GradeUnlock.Of(Tables.dataShip.dic[162], it));
        Settle();
        // The skills are counted under the new id, because the ship has left its old key.
        Assert.Equal(skills + 1, Hub.userData.ShipList[AtNextGrade].SkillList.Count);
        // Compares with a newly made GradeUnlock, so it relies on equality by value.
        Assert.Contains(new(PLAY_DATA.SM_ShipGradeUpNewSkill), news);
    }

    /// <summary>
    /// Runs wholly on the account that Prepare opens, with neither a login nor a request.
    /// </summary>
    [Fact]
    public void A_reset_leaves_a_ship_all_its_skills_at_their_first_level() =>
        Prepare(context =>
        {
            context.Give(RewardType.Ship, 121, 1);
            var ship = context.Data.ShipList["121"];
            string[] skills = [.. Tables.dataShipSkill.m_DicGroup[12].Select(static it => $"{it.SkillId}")];
            // Makes sure that the ship doesn't start with the full set, so the test also covers
            // skills that are learnt later.
            Assert.NotEqual(skills.Length, ship.SkillList.Count);
            foreach (string skill in skills)
                ship.SkillList[skill] = 2;
            // The skills were put at level 2, so a 1 afterwards can only come from the reset. A
            // skill that the reset removed would fail the lookup.
            Shipyard.Reset(ship);
            Assert.All(skills, it => Assert.Equal(1, ship.SkillList[it]));
        });

    /// <summary>Trains one of the places for wingmen beside a ship.</summary>
    void TrainPlace(P_ShipData ship, int place, int level)
    {
        // Emptied first, so that a text found afterwards belongs to this request and not to an
        // earlier one.
        Box.Text = "";
        Hub.SendUserShipWingmanLevelUp(ship.RecordID, place, level);
        Settle();
    }

    [Fact]
    public void A_place_beside_a_ship_is_trained_for_its_price_which_comes_back_with_a_reset()
    {
        var ship = Enter();
        long money = Hub.userData.Money;
        // Places count from 0, so place 1 is the second entry of Wings. The level is the present
        // one: the place goes from 1 to 2, at the price in row 1.
        TrainPlace(ship, place: 1, level: 1);
        Assert.Equal([1, 2], Hub.userData.ShipList[ship.RecordID].Wings);
        Assert.Equal(money - Tables.dataWingmanSlot.dic[1].cost, Hub.userData.Money);
        Hub.SendUserShipInit(ship.RecordID);
        Settle();
        Assert.Equal([1, 1], Hub.userData.ShipList[ship.RecordID].Wings);
        Assert.Equal(money, Hub.userData.Money);
    }

    [Theory]
    [InlineData(1, 1, Result.SE_DataMismatchShip)] // the place has been trained meanwhile
    [InlineData(2, 1, Result.SE_DataMismatchShip)] // there is no such place
    [InlineData(1, 2, Result.SE_ShortShipLevel)] // the next level asks for a better ship
    public void A_place_beside_a_ship_is_trained_only_as_far_as_the_ship_has_come(int place, int level, Result why)
    {
        // After this first training the places stand at [1, 2]. The cases then name a level that
        // is out of date, a third place, and the right level of a ship that isn't far enough.
        var ship = Enter();
        TrainPlace(ship, place: 1, level: 1);
        TrainPlace(ship, place, level);
        Assert.Equal($"{why}", Box.Text);
        Assert.Equal([1, 2], Hub.userData.ShipList[ship.RecordID].Wings);
    }

    [Fact]
    public void A_ship_wears_the_paints_that_are_its_own_and_the_players()
    {
        const int OtherShip = 2;
        var ship = Enter();
        int[] paints = [.. Tables.dataShipDecal.dicGroup[ship.GroupID]];
        // The three paints differ in one condition each: owned fits the ship and is given below,
        // missing fits but isn't given, and foreign is given but belongs to another group.
        var (owned, missing, foreign) = (paints[1], paints[2], Tables.dataShipDecal.dicGroup[OtherShip][1]);
        // The paints depend on the flagship, which is known only after Enter has logged in. The
        // server is therefore shut down before the same account is changed, and started again
        // afterwards.
        Server.Dispose();
        Prepare(context =>
        {
            context.Give(RewardType.Item, owned, 1);
            context.Give(RewardType.Item, foreign, 1);
        });
        RestartServer();
        LogIn();
        AssertAccepted(PaintWith(owned));
        AssertRefused(PaintWith(missing));
        AssertRefused(PaintWith(foreign));
        // The refused requests came after the accepted one and haven't changed the paint.
        Assert.Equal($"{owned}", AccountOnServer().ShipList[ship.RecordID].Decal);

        C2S_ShipDecal PaintWith(int paint) => new() { RecordID = ship.RecordID, DecalRecordID = $"{paint}" };
    }

    [Fact]
    public void Only_a_ship_of_the_players_own_leads_the_way()
    {
        const string Own = "121";
        const string Foreign = "131";
        Prepare(static context => context.Give(RewardType.Ship, Utility.ToId(Own), 1));
        LogIn();
        Hub.SendFlagShip(Own);
        Settle();
        // Ship 131 was not given to the player. The refusal has to leave the flagship that was
        // chosen just before.
        Hub.SendFlagShip(Foreign);
        Settle();
        Assert.Equal(nameof(Result.SE_NotFoundShip), Box.Text);
        Assert.Equal(Own, AccountOnServer().FlagShip);
    }

    /// <summary>Logs in a player with all that the tests use up, and returns the flagship.</summary>
    P_ShipData Enter()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, Ids.FlightLog, 20);
            context.Give(RewardType.Item, Ids.Plating, 50);
            context.Give(RewardType.Item, Ids.TernTape, 100);
            context.Give(RewardType.Money, 0, 100000);
        });
        LogIn();
        // The client's copy of the ship as it is at login, which tests use as the state before
        // their changes.
        return Hub.userData.ShipList[Hub.userData.FlagShip];
    }
}
