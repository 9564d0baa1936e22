/*
 * Compares rows of different tables with each other and yields one line of text for each broken
 * rule. FindFaults checks the short rules in place and gathers the longer ones from helpers that
 * each join a few tables. The last rules weigh totals: the experience of all achievements against
 * the last quest level, and the power of a side's best squad, built from fully raised ships,
 * against its last reward. All of it only reads the data, which must be loaded and initialised
 * before.
 */
using Vimra.Game;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Packer;

/// <summary>Checks rules on which screens and battles rely, and which rows can break though no cell is wrong by itself.</summary>
static class TableRules
{
    public static IEnumerable<string> FindFaults(PLAY_DATA data)
    {
        // Squads are graded by these shares of the recommended power, from "very hard" upwards.
        if (!Rises(new[] { 1, 2, 4, 5 }.Select(it => SystemValue(data, $"RecommendAPRate{it}"))))
            yield return "SystemValueData: RecommendAPRate1, 2, 4 and 5 must rise.";
        // The values are negated, so that falling ones rise: 50, 30, 10 become -50, -30, -10. Two
        // equal values break the rule as well.
        if (!Rises(Enumerable.Range(1, 5).Select(it => -SystemValue(data, $"ShipHpWarning_0{it}"))))
            yield return "SystemValueData: ShipHpWarning_01 to 05 must fall.";
        // Charge gives null for an id without a row, and that is reported here too.
        if (Charge(data, "ShipInitializeChargeId") != "ShipInitialize")
            yield return "SystemValueData: ShipInitializeChargeId is not the charge for resetting ships.";

        int[] levels = [.. data.dataGuildContribute.m_Dic.Keys];
        foreach (var shelf in data.dataGuildShopGoods.m_Dic.Values)
            if (shelf.GuildGoods.Any(it => !levels.Contains(it.Contribute)))
                yield return $"GuildShopGoodsData {shelf.GuildShopId}: Contribute is a level of GuildContributeData.";
        // The last digit is the place: id 23 must have RankMin and RankMax 3. Ids that end in 0 or
        // in 4 to 9 are not looked at.
        foreach (var reward in data.dataChallengeGroupReward.dic.Values)
            if (reward.Id % 10 is >= 1 and <= 3 and var place && (reward.RankMin, reward.RankMax) != (place, place))
                yield return $"ChallengeGroupRewardData {reward.Id}: an id that ends so is shown as that place alone.";
        var withMissions = data.dataEvent.dic.Values.Where(static it =>
            it.type == EVENT_DATA_LIST.EVENT_TYPE.MissionType
        );
        // TypeValue decides which missions an event has, so two events with the same value are
        // told in one line.
        foreach (var sameWeek in withMissions.GroupBy(static it => it.TypeValue).Where(static it => it.Count() > 1))
            yield return $"EventData: events {string.Join(" and ", sameWeek.Select(static it => it.Id))} share their missions.";
        foreach (var scout in data.dataScout.dic.Values)
            if (scout.Rewards.Count() > 2)
                yield return $"ScoutData {scout.Id}: screens promise two rewards, so its groups must not bring others.";

        // The cast gives the collection its type, and all five checks run to their end before the
        // first of their faults is yielded.
        foreach (
            string fault in (string[])
                [.. PastTheLock(data), .. Unplaced(data), .. Unheard(data), .. Idle(data), .. Alike(data)]
        )
            yield return fault;

        // Without any achievements the sum is 0, and the level that 0 leads to is compared.
        int earned = data.dataQuest.dicType.GetValueOrDefault(Achievement, []).Sum(static it => it.QuestExp);
        if (data.lvQuest.LevelAt(earned).Level < data.lvQuest.listLvQuest[^1].Level)
            yield return "QuestLevelData: all achievements together don't lead to the last level.";
        // Only the last step is compared. It speaks for the earlier ones as long as AP rises
        // within a side.
        foreach (var (side, steps) in data.dataAPRewards.dic)
            if (steps[^1].AP > GreatestPower(data, side))
                yield return $"APRewardData {steps[^1].Id}: no squad becomes as strong as that.";
    }

    /// <summary>Shortcuts to features that may still be locked, past the row that locks them.</summary>
    static IEnumerable<string> PastTheLock(PLAY_DATA data)
    {
        // Codes and values are parallel lists, paired by position. The lookup keeps several values
        // for one code, since several rows may lock the same feature.
        var locks = data
            .dataUnlockContents.dicCode.Values.SelectMany(static row => row.RaderCode.Zip(row.RaderValue))
            .Where(static it => it.First != RADER_DATA_LIST.RaderCode.None)
            .ToLookup(static it => it.First, static it => it.Second);
        // A lock with "0" closes a code for all values. If a code is locked only for "3" and "5",
        // a shortcut to "4" is reported. Codes without any lock are open and pass.
        return from row in data.dataRader.m_Dic.Values
            from it in row.RaderCode.Zip(row.RaderValue)
            where locks.Contains(it.First) && !locks[it.First].Any(value => value == "0" || value == it.Second)
            select $"RaderData {row.id}: no row of UnlockContentsData closes {it.First} {it.Second}.";
    }

    /// <summary>
    /// Items that an epic battle brings and whose list of places leaves it out. The game adds only other battles by itself.
    /// </summary>
    static IEnumerable<string> Unplaced(PLAY_DATA data)
    {
        // RewardGroupId joins several groups with underscores: "12_15" brings the rewards of 12
        // and 15. Groups without rows and items without a row are passed over here.
        var found =
            from stage in data.dataEpicStage.dic.Values
            from rewards in stage.RewardGroupId.Split('_')
            from reward in data.dataReward.dicGroup.GetValueOrDefault(Utility.ToId(rewards), [])
            where reward.RewardType == RewardType.Item && data.dataItem.dic.ContainsKey(reward.RecordId)
            select (Item: data.dataItem.dic[reward.RecordId], stage.StageGroupID);
        // Several stages of one battle may bring the same item, so Distinct keeps each fault from
        // being told twice.
        return from it in found.Distinct()
            let places = data.dataRader.m_Dic[it.Item.raderId]
            where
                !places
                    .RaderCode.Zip(places.RaderValue)
                    .Contains((RADER_DATA_LIST.RaderCode.EpicStageGroupMove, $"{it.StageGroupID}"))
            select $"ItemData {it.Item.id}: the places of its raderId leave out epic battle {it.StageGroupID}.";
    }

    /// <summary>Shots without a sound, by their model and by the enemy that fires them.</summary>
    static IEnumerable<string> Unheard(PLAY_DATA data)
    {
        // The outer keys are the models that fire, the inner ones the models of shots. A shot must
        // therefore be in each inner table, while a shooter only has to be an outer key.
        var fired = data.dataAttackSound.m_Dic;
        var shots = data.dataSkill.dic.Values.Select(static it => it.model).Where(static it => it.Length > 0);
        foreach (string shot in shots.Select(PLAY_DATA.GetBulletModel).Distinct())
        {
            if (!fired.Values.All(it => it.ContainsKey(shot)))
                yield return $"AttackSoundData: nobody hears how \"{shot}\" is fired.";
            if (!data.dataHitSound.m_Dic.ContainsKey(shot))
                yield return $"HitSounData: nobody hears how \"{shot}\" hits.";
        }
        var things = data.dataSetupObject.m_Dic.Values;
        foreach (string crate in things.Select(static it => it.model_bullet).Distinct())
            if (!fired.Values.All(it => it.ContainsKey(crate)))
                yield return $"AttackSoundData: nobody hears how \"{crate}\" is thrown out.";
        // Enemies with normal_skill 0 have no gun and need no sound. The others are looked up by
        // the model of their ship group, not by their own.
        var enemies = data
            .dataEnemy.dicData.Values.SelectMany(static it => it.Values)
            .Where(static it => it.normal_skill > 0)
            .Select(it => data.GetShipGroupModel(it.model));
        // Of the things that are set up, only those with these functions are asked for a sound of
        // their own shots.
        var turrets = things
            .Where(static it =>
                it.Func
                    is FUNCTION.BeamTarget
                        or FUNCTION.IonBeamTarget
                        or FUNCTION.ChargeBeamTarget
                        or FUNCTION.MissileTarget
            )
            .Select(static it => it.model);
        foreach (string armed in enemies.Concat(turrets).Distinct())
            if (!fired.ContainsKey(armed))
                yield return $"AttackSoundData: nobody hears the shots of \"{armed}\".";
    }

    /// <summary>Guns with a function. It would never act, because guns do nothing but shoot.</summary>
    static IEnumerable<string> Idle(PLAY_DATA data) =>
        from ship in data
            .dataShip.dicGroupShipList.Values.SelectMany(static it => it)
            .Concat<AIR_DATA>(data.dataEnemy.dicData.Values.SelectMany(static it => it.Values))
        from gun in new[] { ship.normal_skill, ship.skill1, ship.skill2 }
        where
            data.dataSkill.dic.GetValueOrDefault(gun) is { } skill
            && data.dataSkillFnc.dic.ContainsKey(skill.function_id)
        select $"SkillData {gun}: \"{ship.name}\" has it as a gun, so its function never acts.";

    /// <summary>Different things that players see side by side with the same picture.</summary>
    static IEnumerable<string> Alike(PLAY_DATA data)
    {
        // The three lists have tuples of the same shape, so that they can be joined below: where a
        // thing is seen, which one it is, and its picture.
        var skills = data.dataShipSkill.dic.Values.Select(it =>
            (
                Beside: $"the skills of ship group {it.ShipGroupId}",
                it.Id,
                Picture: data.resShipSkillIcons.NameOf(it.Icon)
            )
        );
        // The same goods can be sold twice, for two prices.
        var goods = data.dataShop.dic.Values.Select(static it =>
            (Beside: $"the goods of tab {it.TabId}", Id: it.StringId, Picture: $"ShopImageData {it.ImageId}")
        );
        // Types and Values are parallel, and only a value whose type is SkillBuffDataID is the id
        // of a buff. Missing buffs and those without an icon drop out.
        var buffs =
            from function in data.dataSkillFnc.dic.Values
            from it in function.Types.Zip(function.Values)
            where it.First == SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.SkillBuffDataID
            let buff = data.dataBuff.m_Dic.GetValueOrDefault(it.Second)
            where buff is { IconID: > 0 }
            select (
                Beside: $"the buffs of SkillFunctionData {function.Id}",
                Id: it.Second,
                Picture: data.resSkillBuff.NameOf(buff.IconID)
            );
        // Distinct comes before the grouping, so the same id twice counts once. Ids 7 and 7 with
        // one picture are no fault, but 7 and 8 are. Pictures are only compared within the same
        // Beside.
        return from it in skills.Concat(goods).Concat(buffs).Distinct()
            // A picture without a row is told elsewhere.
            where it.Picture.Length > 0
            group it.Id by (it.Beside, it.Picture) into same
            where same.Count() > 1
            select $"Nobody can tell {string.Join(" and ", same)} apart: {same.Key.Beside} share {same.Key.Picture}.";
    }

    /// <summary>
    /// A number, because dicType has numbers as keys.
    /// </summary>
    const int Achievement = (int)QuestType.Achievement;

    /// <summary>The power of a side's best squad when nothing is left to raise; boost cards and guilds come on top.</summary>
    static float GreatestPower(PLAY_DATA data, SideType side)
    {
        // Only the last grade of each group counts, so grades must be listed upwards. Each ship is
        // paired with its fully raised state.
        var ships = data
            .dataShip.dicGroupShipList.Values.Select(static grades => grades[^1])
            .Where(ship => ship.type_side == side)
            .ToDictionary(static ship => ship, ship => Grown(data, ship));
        // The growth of a side is shared by its ships, so all of them are raised before the owner
        // is made. The empty dictionary leaves boost cards out.
        var owner = new ShipOwner(
            "",
            SideGrowth.ShareOf(ships.Values, side),
            new Dictionary<string, P_BoostCardData>(),
            []
        );
        // Each ship is valued alone, then the strongest are added up to the size of a squad. A
        // side with fewer ships gets the sum of those it has.
        return ships
            .Select(it => new ShipAPValue(it.Key, it.Value, null, owner).total_ship_ap)
            .OrderDescending()
            .Take(CDefine.MaxStageShip)
            .Sum();
    }

    /// <summary>
    /// Makes the data of a ship as a player would have it with everything at its highest. Levels of
    /// parts and skills come from counting their rows: a part with 5 rows gets level 5.
    /// </summary>
    static P_ShipData Grown(PLAY_DATA data, SHIP_DATA ship)
    {
        var skills = data.dataShipSkillLevel.m_Dic[ship.ShipGroupId];
        return new()
        {
            RecordID = $"{ship.id}",
            GroupID = ship.ShipGroupId,
            Level = data.lvShip.GetGradeMaxLevel(ship.Grade),
            Parts = [.. data.dataShipParts.m_Dic[ship.ShipGroupId].Select(static levels => levels.Count)],
            SkillList = new(
                data.dataShipSkill.m_DicGroup[ship.ShipGroupId]
                    .Select(it => KeyValuePair.Create($"{it.SkillId}", skills[it.SkillType].Count))
            ),
        };
    }

    static float SystemValue(PLAY_DATA data, string key) => data.dataSystem.GetValue(key);

    /// <summary>The name of the charge that a system value names; null if there is none.</summary>
    static string? Charge(PLAY_DATA data, string key) =>
        data.dataCharge.m_Indexdic.GetValueOrDefault((int)SystemValue(data, key))?.ChargeType.ToString();

    /// <summary>
    /// Whether each value is greater than the one before: 1, 2, 3 passes and 1, 2, 2 doesn't. No
    /// values or a single ordinary one pass.
    /// </summary>
    static bool Rises(IEnumerable<float> values)
    {
        // Lower than any finite number, so the first value needs no case of its own.
        float last = float.NegativeInfinity;
        foreach (float it in values)
        {
            if (it <= last)
                return false;
            last = it;
        }
        return true;
    }
}
