using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Finds rows that name others which don't exist.</summary>
public sealed class TableLinks
{
    // Which column names which. A cell may name several, joined by '_'; 0 names none.
    const string Known = """
        StageGroupData.CampaignID > CampaignData.CampaignID
        StageGroupData.StringId > StageGroupString.id
        StageData.StageGroupID > StageGroupData.StageGroupID
        StageData.StageMissionID > StageMissionData.ID
        StageData.UnlockStage > StageData.Id
        StageData.ChargeID > ChargeData.Id
        StageData.First_RewardGroupId RewardGroupId > RewardData.GroupId
        StageData.MapId > MapData.Id
        StageData.StringId > StageString.id
        StageData.ComboID > ComboData.Id
        StageMissionData.StringId > StageMissionString.id
        CampaignData.StringId > CampaignString.id
        EpicStageData.StageGroup > EpicStageGroupData.Id
        EpicStageData.StageMissionID > StageMissionData.ID
        EpicStageData.UnlockStageId > StageData.Id
        EpicStageData.UseNpcShipID1 UseNpcShipID2 UseNpcShipID3 UseNpcShipID4 > ShipData.id
        EpicStageData.First_RewardGroupId RewardGroupId > RewardData.GroupId
        EpicStageData.MapId > MapData.Id
        EpicStageData.StringId > EpicStageString.id
        EpicStageGroupData.ChargeId > ChargeData.Id
        EpicStageGroupData.StringId > EpicStageGroupString.id
        BattleRecordTabData.String > BattleRecordTabString.id
        BattleRecordGroupData.TabId > BattleRecordTabData.TabId
        BattleRecordGroupData.ChargerId > ChargeData.Id
        BattleRecordGroupData.String > BattleRecordGroupString.id
        BattleRecordStageData.GroupID > BattleRecordGroupData.GroupId
        BattleRecordStageData.UnlockStageId > BattleRecordStageData.Id
        BattleRecordStageData.StageMissionID > StageMissionData.ID
        BattleRecordStageData.RewardGroupId > RewardData.GroupId
        BattleRecordStageData.DecalID > ShipDecalData.itemId
        BattleRecordStageData.MapId > MapData.Id
        BattleRecordStageData.StringId > BattleRecordStageString.id
        DailyBattleGroupData.ChargeID > ChargeData.Id
        DailyBattleGroupData.String > DailyBattleGroupString.id
        DailyBattleStageData.GroupId > DailyBattleGroupData.GroupId
        DailyBattleStageData.UnlockStage > DailyBattleStageData.Id
        DailyBattleStageData.RewardGroupId > RewardData.GroupId
        DailyBattleStageData.MapId > MapData.Id
        DailyBattleStageData.StringId > DailyBattleStageString.id
        LicenseData.UnlockId > UnlockContentsData.Id
        LicenseData.String > LicenseString.id
        LicenseStageData.LicenseID > LicenseData.Id
        LicenseStageData.UnlockStage > LicenseStageData.Id
        LicenseStageData.First_RewardGroupId > RewardData.GroupId
        LicenseStageData.MapId > MapData.Id
        LicenseStageData.StringId > LicenseStageString.id
        EventData.RewardID > EventRewardData.Id
        EventData.StringId > EventDataStirng.id
        EventMissionData.RaderId > RaderData.Id
        EventMissionData.StringId > EventMissionString.id
        EventStageGroupData.RewardGroupId1 RewardGroupId2 > EventStageRewardData.GroupID
        EventStageGroupData.ShipBonusGroupId > EventStageShipBonusData.BonusGroupId
        EventStageGroupData.StringId > EventStageGroupString.id
        EventStageShipBonusData.ShipId > ShipData.id
        EventStageData.EventStageGroupID > EventStageGroupData.GroupId
        EventStageData.UnlockStage > EventStageData.Id
        EventStageData.StageMissionID > StageMissionData.ID
        EventStageData.ChargeID > ChargeData.Id
        EventStageData.RewardGroupId > RewardData.GroupId
        EventStageData.MapId > MapData.Id
        EventStageData.StringId > EventStageString.id
        ChallengeLeagueData.chargeId > ChargeData.Id
        ChallengeLeagueData.String > ChallengeLeagueString.id
        ChallengeHonorData.String > ChallengeHonorString.id
        ChallengeBattleListData.MapId > MapData.Id
        ChallengeBattleListData.StringId > ChallengeBattleListString.id
        PlanetSupportData.StringId > PlanetSupportString.id
        PlanetSupportMissionData.PlanetSupportID > PlanetSupportData.Id
        PlanetSupportMissionData.StringId > PlanetSupportMissionString.id
        PlanetSupportStageData.MapId > MapData.Id
        PlanetSupportStageData.StringId > PlanetSupportStageString.id
        ScoutData.RewardGroupId Friend_RewardGroupId > RewardData.GroupId
        ScoutData.stringID > ScoutString.id
        QuestData.RaderId > RaderData.Id
        QuestData.StringId > QuestString.id
        AttendData.RewardId > AttendRewardData.Id
        AttendData.StringId > AttendRewardString.id
        ShopData.TabId > ShopTabData.TabId
        ShopData.UnlockId > ShopUnlockData.Id
        ShopData.ImageId > ShopImageData.Id
        ShopData.StringId > ShopString.id
        ShopTabData.StringId > ShopTabString.id
        MemberShipPackData.String > MemberShipPackString.id
        SuppliesTabData.ChargeId > ChargeData.Id
        SuppliesTabData.StringId > SuppliesTabString.id
        SuppliesData.TabId > SuppliesTabData.TabId
        SuppliesData.Reward1 Reward2 Reward3 Reward4 > RewardData.GroupId
        MailTabData.StringID > MailTabString.id
        MailTypeData.MailTabId > MailTabData.TabID
        MailTypeData.StringId > MailTypeString.id
        GuildMemberRankData.String > GuildMemberRankString.id
        GuildShopGoodsData.Reward1 Reward2 Reward3 Reward4 Reward5 > RewardData.GroupId
        GuildSkillData.SkillBuffId > SkillBuffData.Id
        GuildSkillData.String > GuildSkillString.id
        GuildQuestData.RaderId > RaderData.Id
        GuildQuestData.StringId > GuildQuestString.id
        RankingBoardData.StringId > RankingBoardString.id
        GameRecordData.StringId > GameRecordString.id
        TimeEventData.String > TimeEventString.id
        TipData.StringId > TipString.id
        MapData.LoadingId > LoadingData.Id
        LoadingData.StringId > LoadingString.id
        ThumbnailData.StringId > ThumbnailString.id
        UnlockContentsData.StringId > UnlockContentsString.id
        StatOptionData.Code > StatOptionString.Code
        CollectionMissionData.StringId > CollectionMissionString.id
        ShipCollectionData.GroupId > ShipCollectionGroupData.GroupId
        ShipCollectionData.ShipGroupId > ShipData.ShipGroupId
        ShipCollectionGroupData.StringId > ShipCollectionGroupString.id
        BoostCollectionData.GroupId > BoostCollectionGroupData.GroupId
        BoostCollectionData.BoostGroupId > BoostCardData.BoostGroup
        BoostCollectionGroupData.StringId > BoostCollectionGroupString.id
        ShipPartsData.ShipGroupId > ShipData.ShipGroupId
        ShipPartsData.NeedItem1 NeedItem2 > ItemData.Id
        ShipPartsData.StingId > ShipPartsString.id
        ShipDecalData.itemId > ItemData.Id
        ShipDecalData.shipGroupId > ShipData.ShipGroupId
        ShipDecalData.StringId > ShipDecalString.id
        ShipData.normal_skill skill1 skill2 vimra_skill change_skill > SkillData.id
        ShipData.passive1 passive2 > SkillBuffData.Id
        ShipData.leaderbuff_id > LeaderBuffConditionData.Id
        ShipData.StringId > ShipString.id
        ShipData.TapeDriveItemId > ItemData.Id
        ShipData.model > ShipModelGroupData.Model
        ShipData.model > AttackSoundData.Model
        ShipData.ShipGroupId > ShipDecalData.shipGroupId
        ShipData.ShipGroupId > ShipCollectionData.ShipGroupId
        ShipData.ShipGroupId > WingManSpeechBaseData.ShipGroupId
        ShipData.CrossHair > ShipCrossHairData.id
        ItemData.StringId > ItemString.id
        SkillData.function_id > SkillFunctionData.Id
        ShipSkillData.ShipGroupId > ShipData.ShipGroupId
        ShipSkillData.StringId > ShipSkillString.id
        ShipSkillData.Icon > Res_ShipSkill_Icon.id
        ShipMissionData.RaderId > RaderData.Id
        ShipMissionData.StringId > ShipMissionString.id
        SkillBuffData.IconID > Res_SkillBuff.id
        SkillBuffData.StringID > SkillBuffString.id
        LeaderBuffConditionData.SkillBuffID > SkillBuffData.Id
        LeaderBuffConditionData.Icon > Res_ShipSkill_Icon.id
        LeaderBuffConditionData.StringID > LeaderBuffConditionString.id
        BoostCardData.StringId > BoostCardString.id
        BoostCardData.ShipGroupId > ShipData.ShipGroupId
        BoostCardConditionData.SkillId > SkillData.id
        WingManSpeechBaseData.SpeechGroupId > WingManSpeechData.GroupId
        WingManSpeechData.StringID > WingManSpeechString.id
        EnemyData01.normal_skill > SkillData.id
        EnemyData01.AI > EnemyAIData.Id
        EnemyData01.ItemDropGroup > ItemDropData.GroupId
        EnemyData01.Sound_Engine Sound_Destroy > SoundData.Id
        EnemyData01.StringId > EnemyString.id
        BossWeaponData.Skill > SkillData.id
        SpeechData.Portrait > Res_PilotIcon.id
        SpeechData.stringID > SpeechString.id
        ItemDropData.ShardEnemyId > EnemyData01.id
        """;

    // What the record id beside a kind of reward names.
    static readonly Dictionary<RewardType, string> rewards = new()
    {
        [RewardType.Item] = "ItemData.Id",
        [RewardType.Ship] = "ShipData.id",
        [RewardType.BoostCard] = "BoostCardData.Id",
        [RewardType.Thumbnail] = "ThumbnailData.Id",
        [RewardType.RewardData] = "RewardData.GroupId",
        [RewardType.LevelPackData] = "LevelPackData.GroupId",
        [RewardType.MemberShip] = "MemberShipPackData.Id",
        [RewardType.Subscribe] = "SubscribeData.GroupId",
    };

    readonly Dictionary<string, string[][]> tables;
    readonly Dictionary<string, HashSet<string>> columns = [];
    readonly List<string> missing = [];

    // The grades of a ship, for one, all name the same rows.
    readonly HashSet<(string Table, int Column, string Id)> told = [];

    /// <param name="texts">The tables by name.</param>
    public TableLinks(IReadOnlyDictionary<string, string> texts) =>
        tables = texts.ToDictionary(
            it => it.Key,
            it =>
                it.Value.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries)
                    .Select(line => line.Split(','))
                    .ToArray(),
            StringComparer.OrdinalIgnoreCase
        );

    /// <summary>One line for each row that is named and doesn't exist.</summary>
    public IReadOnlyList<string> FindMissing()
    {
        foreach (string link in Known.Split('\n'))
        {
            var (from, to) = link.Split(" > ") is [var left, var right] ? (left.Trim(), right.Trim()) : default;
            int dot = from.IndexOf('.');
            foreach (string column in from[(dot + 1)..].Split(' '))
                CheckColumn(from[..dot], column, to);
        }
        foreach (string table in tables.Keys)
            CheckRewards(table);
        return missing;
    }

    void CheckColumn(string table, string column, string target)
    {
        if (!tables.TryGetValue(table, out var rows))
            return;
        int at = Array.IndexOf(rows[0], column);
        if (at < 0)
            missing.Add($"{table} has no column {column}.");
        else
            foreach (var row in rows.Skip(1))
                Check(table, row, at, target);
    }

    /// <summary>"RewardType2" and "RecordId2" stand side by side in many tables.</summary>
    void CheckRewards(string table)
    {
        var rows = tables[table];
        for (int type = 0; type < rows[0].Length - 1; type++)
        {
            string next = rows[0][type + 1];
            if (!rows[0][type].Contains("RewardType") || !next.Contains("RecordId") && next != "Value")
                continue;
            foreach (var row in rows.Skip(1))
                if (
                    type + 1 < row.Length
                    && Enum.TryParse<RewardType>(row[type], out var kind)
                    && rewards.TryGetValue(kind, out string? target)
                )
                    Check(table, row, type + 1, target);
        }
    }

    void Check(string table, string[] row, int at, string target)
    {
        if (at >= row.Length || Existing(target) is not { } known)
            return;
        foreach (string id in known.Contains(row[at]) ? [] : row[at].Split('_'))
            if (id is not ("" or "0") && !known.Contains(id) && told.Add((table, at, id)))
                missing.Add($"{table} {row[0]}: {tables[table][0][at]} names {id}, which is not in {target}.");
    }

    /// <summary>The cells of a column; null while nobody has written its table.</summary>
    HashSet<string>? Existing(string target)
    {
        if (columns.TryGetValue(target, out var known))
            return known;
        string[] parts = target.Split('.');
        if (!tables.TryGetValue(parts[0], out var rows))
            return null;
        int at = Array.FindIndex(rows[0], it => it.Equals(parts[1], StringComparison.OrdinalIgnoreCase));
        return columns[target] = [.. rows.Skip(1).Where(row => at >= 0 && at < row.Length).Select(row => row[at])];
    }
}
