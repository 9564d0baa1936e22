using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Compares the stats that the hangar foresees with those that the server computes afterwards.</summary>
public sealed class ShipForecastTests : ServerTest
{
    // The id of the ship, which changes with its grade.
    int id;

    SHIP_DATA Row => Tables.dataShip.dic[id];

    P_ShipData Own => Hub.userData.ShipList[$"{id}"];

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void The_hangar_foresees_the_stats_of_a_ship_up_to_its_last_grade(SideType side)
    {
        Prepare(context => FitOut(context, side));
        LogIn();
        id = Hub.userData.ShipsOf(side).First().id;
        do
        {
            Train();
            ImproveParts();
            ImproveSkills();
        } while (Raise());
        Assert.Equal(Tables.lvShip.dic.Keys.Last(), Own.Level);
        Assert.DoesNotContain(1, Own.SkillList.Values);

        foreach (string portrait in Hub.userData.ThumbnailList.Except([Hub.userData.Thumbnail]).ToList())
        {
            Hub.SendThumbnailChange(Utility.ToId(portrait), static _ => { });
            CheckAll($"portrait {portrait}");
        }
    }

    /// <summary>Gives a player everything for improvements, two ships of a side, and portraits that raise their stats.</summary>
    static void FitOut(RequestContext context, SideType side)
    {
        var tables = PLAY_DATA.ins;
        context.Data.Money = 50_000_000;
        foreach (var item in tables.dataItem.dic.Values.Where(static it => it.Is_View != 0))
            context.Give(RewardType.Item, item.id, 5000);
        foreach (var it in tables.dataShip.dicGroup.Values.Where(it => it.type_side == side).Take(2))
            if (!context.Data.ShipList.ContainsKey($"{it.id}"))
                context.Give(RewardType.Ship, it.id, 1);
        foreach (var it in tables.dataThumbnail.dic.Values.Where(static it => it.StatValue[0] > 0).Take(2))
            context.Give(RewardType.Thumbnail, it.Id, 1);
    }

    /// <summary>Trains the ship with more and more logs at once, up to the last level of its grade.</summary>
    void Train()
    {
        int last = Tables.lvShip.GetGradeMaxLevel(Row.Grade);
        for (int count = 1; !Tables.lvShip.IsFull(Own.Level, Own.Exp, last); count += 2)
        {
            var trained = Own.Copy();
            (trained.Level, trained.Exp) = Tables.lvShip.Train(trained.Level, trained.Exp, 500 * count, last);
            Hub.SendUserShipUseExpItem(
                new()
                {
                    RecordID = $"{id}",
                    ItemRecordID = $"{Ids.FlightLog}",
                    Stack = count,
                }
            );
            Check(trained, $"{count} logs at level {trained.Level}");
        }
    }

    void ImproveParts()
    {
        for (int part = 1; part <= CDefine.MaxShipParts; part++)
        {
            var improved = Own.Copy();
            improved.Parts = [.. improved.Parts];
            improved.Parts[part - 1]++;
            Hub.SendUserShipPartsUpgradeReward($"{id}", part, improved.Parts[part - 1] - 1);
            Check(improved, $"part {part}");
        }
    }

    void ImproveSkills()
    {
        foreach (var skill in Tables.dataShipSkill.m_DicGroup[Row.ShipGroupId])
            while (Tables.alram.GetShipUpgradeInfo($"{id}")!.IsShipSkillUpgrade(skill))
            {
                var improved = Own.Copy();
                improved.SkillList = new(improved.SkillList);
                improved.SkillList[$"{skill.SkillId}"]++;
                Hub.SendUserShipSkillUpgradeReward($"{id}", $"{skill.SkillId}");
                Check(improved, $"skill {skill.SkillId}");
            }
    }

    /// <summary>Raises the ship to its next grade; false if it has the last one.</summary>
    bool Raise()
    {
        if (Tables.dataShip.GetGrupGradeData(Row.ShipGroupId, Row.Grade + 1) is not { } next)
            return false;
        var raised = Own.Copy();
        raised.RecordID = $"{next.id}";
        Hub.SendUserShipUpgrade(next.ShipGroupId, 0);
        id = next.id;
        Check(raised, $"grade {next.Grade}");
        return true;
    }

    /// <summary>Waits for the server's answer, and compares it with the ship as the hangar has foreseen it.</summary>
    /// <param name="step">What was improved, to be told if the forecast was wrong.</param>
    void Check(P_ShipData foreseen, string step)
    {
        int power = TOTAL_AP_VALUE.Preview(Row, foreseen).total_ship_ap;
        Settle();
        Assert.Equal(
            $"Ship {id}, {step}: level {foreseen.Level}, experience {foreseen.Exp}, power {power}",
            $"Ship {id}, {step}: level {Own.Level}, experience {Own.Exp}, power {(int)Own.AP}"
        );
        Assert.Equal(power, Tables.dataTotalAPValue.GetUserShipValue(id)!.total_ship_ap);
        CheckAll(step);
    }

    /// <summary>The growth of one ship counts for others of its side: all are shown as the server has them.</summary>
    void CheckAll(string step)
    {
        Settle();
        var told = AccountOnServer().ShipList;
        Assert.Equal(told.Select(it => StatsOf(it, step)), Hub.userData.ShipList.Select(it => StatsOf(it, step)));
    }

    static string StatsOf(KeyValuePair<string, P_ShipData> it, string step) =>
        $"Ship {it.Key} after {step}: power {(long)it.Value.AP}, hull {(long)it.Value.HP}, "
        + $"shield {(long)it.Value.Shield}, attack {(long)it.Value.Power}";
}
