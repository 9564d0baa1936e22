using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Ships in the hangar: their training, parts, grades, wingmen and paints.</summary>
public sealed class HangarTests : ServerTest
{
    [Fact]
    public void A_ship_grows_and_gives_back_what_went_into_it()
    {
        var ship = Enter();
        long money = Hub.userData.Money;

        // Each log brings 500 experience: together more than the first grade can take.
        var levelled = Ask<S2C_ShipExpUp>(
            new C2S_ShipExpUp
            {
                RecordID = ship.RecordID,
                ItemRecordID = $"{Ids.FlightLog}",
                Stack = 20,
            }
        )!;
        Assert.Equal(Tables.lvShip.GetGradeMaxLevel(1), levelled.ShipData!.Level);
        Assert.True(levelled.ShipData.AP > ship.AP);

        var part = Ask<S2C_ShipPartsUp>(
            new C2S_ShipPartsUp
            {
                RecordID = ship.RecordID,
                TabID = 1,
                CurPartsLevel = 1,
            }
        )!;
        Assert.Equal([2, 1, 1], part.ShipData!.Parts);
        var step = Tables.dataShipParts.m_Dic[ship.GroupID][0][0];
        Assert.Equal([step.Cost, .. step.Needcounts], part.Pay.Select(static it => it.Stack));

        // The player reads beforehand what comes back.
        var told = Ask<S2C_ShipInitCheck>(new C2S_ShipInitCheck { RecordID = ship.RecordID })!.RewardList;
        var back = Ask<S2C_ShipInit>(new C2S_ShipInit { RecordID = ship.RecordID })!;
        Assert.Equal((1, ship.AP), (back.ShipData!.Level, back.ShipData.AP));
        Assert.Equal($"{money}", back.RewardedList[0].Object);
        Assert.Contains(back.RewardedList, it => it.RecordID == $"{Ids.Plating}");
        Assert.Equal(told.Select(Goods), back.RewardedList.Select(Goods));

        static (RewardType, int, int) Goods(P_RewardData it) => (it.Type, Utility.ToId(it.RecordID), it.Stack);
    }

    [Fact]
    public void A_side_is_as_strong_as_its_best_three_ships_and_what_it_once_was_stays()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Ship, 41, 1);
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
        Assert.Equal(before.Highest, after.Highest);

        (int Best, int Now, int Highest) Power()
        {
            var data = Ask<S2C_UserData>(new C2S_UserData())!.UserData!;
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
        var ship = Enter();
        Ask<S2C_ShipExpUp>(
            new C2S_ShipExpUp
            {
                RecordID = ship.RecordID,
                ItemRecordID = $"{Ids.FlightLog}",
                Stack = 20,
            }
        );
        var raised = Ask<S2C_ShipGradeUp>(new C2S_ShipGradeUp { GroupID = ship.GroupID })!;
        Assert.Equal(
            (ship.RecordID, "12", "12"),
            (raised.PrevShipRecordID, raised.ShipData!.RecordID, raised.FlagShip)
        );
        LogIn();
        Assert.Equal("12", Hub.userData.ShipList.Keys.First());
    }

    [Theory]
    [InlineData("5102", 21, "SE_ShortItemStack")]
    [InlineData("5102", -1, "SE_PacketError")]
    [InlineData("3101", 1, "SE_DataMismatchItem")]
    [InlineData("x", 1, "SE_DataMismatchItem")]
    public void Ships_are_trained_only_with_logs_that_the_player_has(string item, int count, string reason)
    {
        var ship = Enter();
        var request = new C2S_ShipExpUp
        {
            RecordID = ship.RecordID,
            ItemRecordID = item,
            Stack = count,
        };
        Assert.Null(Ask<S2C_ShipExpUp>(request));
        Assert.Equal(reason, Box.Text);
    }

    [Fact]
    public void A_ship_is_built_from_its_tapes_once()
    {
        var row = Tables.dataShip.dicGroup.Values.Last();
        Prepare(context =>
        {
            context.Data.Money = 1_000_000;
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
        int ships = Hub.userData.ShipList.Count;
        Hub.SendUserShipUpgrade(row.ShipGroupId, 99, it => built.Add(it.RecordID));
        Settle();
        Assert.Equal((1, ships), (built.Count, Hub.userData.ShipList.Count));
        Assert.NotEmpty(Box.Text);
    }

    [Fact]
    public void A_ship_learns_what_it_does_not_come_with_at_a_grade_or_from_a_mission()
    {
        const string Taught = "121",
            Raised = "161";
        Prepare(static context =>
        {
            context.Data.Money = 100_000;
            context.Give(RewardType.Item, Ids.MandrelTape, 20);
            foreach (string id in new[] { Taught, Raised })
                context.Give(RewardType.Ship, Utility.ToId(id), 1);
            Shipyard.Train(context.Data.ShipList[Raised], int.MaxValue);
            context.Data.ShipList[Taught].ClearCount = 5;
        });
        LogIn();
        Assert.Equal([6, 6], Learnt(Taught, Raised));
        List<GradeUnlock> news = [];
        Hub.SendUserShipMissionReward(Taught, "1201");
        Hub.SendUserShipUpgrade(16, 20, it => news = GradeUnlock.Of(Tables.dataShip.dic[162], it));
        Settle();
        Assert.Equal([7, 7], Learnt(Taught, "162"));
        Assert.Contains(new(PLAY_DATA.SM_ShipGradeUpNewSkill), news);

        IEnumerable<int> Learnt(params string[] ships) => ships.Select(it => Hub.userData.ShipList[it].SkillList.Count);
    }

    [Fact]
    public void A_reset_leaves_a_ship_all_its_skills_at_their_first_level() =>
        Prepare(context =>
        {
            context.Give(RewardType.Ship, 121, 1);
            var ship = context.Data.ShipList["121"];
            string[] skills = [.. Tables.dataShipSkill.m_DicGroup[12].Select(static it => $"{it.SkillId}")];
            Assert.NotEqual(skills.Length, ship.SkillList.Count);
            foreach (string skill in skills)
                ship.SkillList[skill] = 2;
            Shipyard.Reset(ship);
            Assert.All(skills, it => Assert.Equal(1, ship.SkillList[it]));
        });

    [Fact]
    public void A_place_beside_a_ship_is_trained_as_far_as_the_ship_has_come()
    {
        var ship = Enter();
        long money = Hub.userData.Money;
        Train(place: 1, level: 1);
        Assert.Equal([1, 2], Own().Wings);
        Assert.Equal(money - Tables.dataWingmanSlot.dic[1].cost, Hub.userData.Money);

        // The place has been trained meanwhile, there is no such place, and the next level asks for a better ship.
        foreach (
            var (place, level, reason) in new[]
            {
                (1, 1, "SE_DataMismatchShip"),
                (2, 1, "SE_DataMismatchShip"),
                (1, 2, "SE_ShortShipLevel"),
            }
        )
        {
            Train(place, level);
            Assert.Equal((reason, 2), (Box.Text, Own().Wings[1]));
        }

        Hub.SendUserShipInit(ship.RecordID);
        Settle();
        Assert.Equal([1, 1], Own().Wings);
        Assert.Equal(money, Hub.userData.Money);

        P_ShipData Own() => Hub.userData.ShipList[ship.RecordID];

        void Train(int place, int level)
        {
            Hub.SendUserShipWingmanLevelUp(ship.RecordID, place, level);
            Settle();
        }
    }

    [Theory]
    [InlineData(2, 9, true)]
    // There are three squads of nine places each.
    [InlineData(3, 9, false)]
    [InlineData(-1, 9, false)]
    [InlineData(2, 10, false)]
    public void A_squad_is_saved_for_its_kind_of_stages(int index, int places, bool isSaved)
    {
        const string Campaign = "1_1_0",
            League = "5_1_0";
        LogIn();
        int[] squad = [1, 0, 2, .. new int[places - 3]];
        Hub.SendPresetSetting(Campaign, index, squad);
        Settle();
        LogIn();
        Assert.Equal(isSaved ? squad : null, Hub.ExtraData.GetShipPreset(Campaign, index));
        Assert.Null(Hub.ExtraData.GetShipPreset(League, index));
    }

    [Theory]
    [InlineData("part", 0, 0, "")]
    [InlineData("part", 1, 0, nameof(Result.SE_ShortShipLevel))]
    [InlineData("part", 0, 1, nameof(Result.SE_ShortShipGrade))]
    [InlineData("skill", 0, 0, "")]
    [InlineData("skill", 1, 0, nameof(Result.SE_ShortShipLevel))]
    [InlineData("skill", 0, 1, nameof(Result.SE_ShortShipGrade))]
    [InlineData("grade", 0, 0, "")]
    [InlineData("grade", 1, 0, nameof(Result.SE_ShortShipLevel))]
    public void A_ship_is_improved_once_it_has_come_far_enough(
        string what,
        int levelsShort,
        int gradesShort,
        string refusal
    )
    {
        const int Group = 1;
        string id = "";
        Func<object?> improve = static () => null;
        Prepare(context =>
        {
            context.Data.Money = 10_000_000;
            foreach (var item in Tables.dataItem.dic.Values.Where(static it => it.Is_View != 0))
                context.Give(RewardType.Item, item.id, 5000);
            var ship = context.Data.ShipList["11"];
            var (level, grade) = (0, 1);
            switch (what)
            {
                case "part":
                    var parts = Tables.dataShipParts.m_Dic[Group][0];
                    int part = parts.FindIndex(static it => it is { LimitShipLevel: > 1, LimitGradeLevel: > 1 });
                    ship.Parts[0] = part;
                    level = parts[part].LimitShipLevel;
                    grade = parts[part].LimitGradeLevel;
                    improve = () =>
                        Ask<S2C_ShipPartsUp>(
                            new C2S_ShipPartsUp
                            {
                                RecordID = id,
                                TabID = 1,
                                CurPartsLevel = part,
                            }
                        );
                    break;
                case "skill":
                    string skill = ship.SkillList.Keys.First();
                    var steps = Shipyard.SkillLevels(Group, skill);
                    int step = steps.FindIndex(static it => it is { Condition_ShipLevel: > 1, Condition_Grade: > 1 });
                    ship.SkillList[skill] = step + 1;
                    level = steps[step].Condition_ShipLevel;
                    grade = steps[step].Condition_Grade;
                    improve = () => Ask<S2C_ShipSkillUp>(new C2S_ShipSkillUp { RecordID = id, SkillRecordID = skill });
                    break;
                default:
                    level = Tables.dataShip.GetGrupGradeData(Group, 2)!.Condition_ShipLevel;
                    improve = () => Ask<S2C_ShipGradeUp>(new C2S_ShipGradeUp { GroupID = Group });
                    break;
            }
            if (grade - gradesShort > 1)
                ShipAnswers.Rename(context, ship, Tables.dataShip.GetGrupGradeData(Group, grade - gradesShort)!);
            id = ship.RecordID;
            ship.Level = level - levelsShort;
        });
        LogIn();
        Assert.Equal((refusal == "", refusal), (improve() is not null, Box.Text));
    }

    [Fact]
    public void A_ship_wears_the_paints_that_are_its_own_and_the_players()
    {
        var ship = Enter();
        int[] paints = [.. Tables.dataShipDecal.dicGroup[ship.GroupID]];
        int foreign = Tables.dataShipDecal.dicGroup[2][1];
        Server.Dispose();
        Prepare(context =>
        {
            context.Give(RewardType.Item, paints[1], 1);
            context.Give(RewardType.Item, foreign, 1);
        });
        RestartServer();
        LogIn();
        // The second is the player's, the third isn't, and the last is for another ship.
        foreach (int paint in new[] { paints[1], paints[2], foreign })
        {
            Ask<S2C_ShipDecal>(new C2S_ShipDecal { RecordID = ship.RecordID, DecalRecordID = $"{paint}" });
            LogIn();
            Assert.Equal($"{paints[1]}", Hub.userData.ShipList[ship.RecordID].Decal);
        }
    }

    [Fact]
    public void Only_a_ship_of_the_players_own_leads_the_way()
    {
        Prepare(static context => context.Give(RewardType.Ship, 121, 1));
        LogIn();
        foreach (string ship in new[] { "121", "131" })
        {
            Hub.SendFlagShip(ship);
            Settle();
            LogIn();
            Assert.Equal("121", Hub.userData.FlagShip);
        }
        Assert.Equal(nameof(Result.SE_NotFoundShip), Box.Text);
    }

    /// <summary>$"{Ids.FlightLog}" in with all that the tests use up, and gives the flagship.</summary>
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
        return Hub.userData.ShipList[Hub.userData.FlagShip];
    }
}
