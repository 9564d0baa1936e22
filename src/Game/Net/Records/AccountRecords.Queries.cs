namespace Vimra.Game;

public partial class P_UserBase
{
    /// <summary>The account's data of a ship; null if it doesn't have the ship.</summary>
    public P_ShipData? FindShip(int id) => ShipList.GetValueOrDefault($"{id}");

    /// <summary>The rows of the account's ships, in the account's order.</summary>
    public IEnumerable<SHIP_DATA> AllShips() =>
        ShipList
            .Keys.Select(static it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<SHIP_DATA>();

    /// <summary>The rows of the account's ships of a side, in the account's order.</summary>
    public IEnumerable<SHIP_DATA> ShipsOf(SideType side) => AllShips().Where(it => it.type_side == side);

    /// <summary>The id of the flagship if it belongs to a side; null otherwise.</summary>
    public int? FlagShipOf(SideType side) => ShipsOf(side).FirstOrDefault(it => $"{it.id}" == FlagShip)?.id;
}

public sealed partial class P_UserData
{
    /// <summary>The account's amount of something that is stored as a number; null for other things.</summary>
    public long? Held(RewardType type) => Currency.Of(type)?.Get?.Invoke(this);

    /// <summary>Sets a number that <see cref="Held"/> tells.</summary>
    public void SetHeld(RewardType type, long total) => Currency.Of(type)?.Set?.Invoke(this, total);

    /// <summary>The key of the squad last flown in a kind of stages.</summary>
    public static string GetPlayingShipKey(int contents, SideType side, int era) => $"{contents}_{(int)side}_{era}";

    /// <summary>The parts of such a key. Those that it lacks are 0.</summary>
    public static (int Contents, SideType Side, int Era) ReadPlayingShipKey(string key)
    {
        int[] parts = [.. key.Split('_').Select(Utility.ToId)];
        return (parts[0], (SideType)parts.ElementAtOrDefault(1), parts.ElementAtOrDefault(2));
    }

    /// <summary>The place of a ship in the squads last flown, three to each squad; -1 for none.</summary>
    public int PlaceOf(int shipGroup) =>
        PlayingShipList.Values.Select(it => Array.IndexOf(it, shipGroup)).FirstOrDefault(static it => it >= 0, -1);
}

public sealed partial class P_DailyData
{
    public int GetDailyBattlePlayCount(string groupID) => DailyBattlePlayList.GetValueOrDefault(groupID);

    public int GetDailyBattleChargeCount(string groupID) => DailyBattleChargeList.GetValueOrDefault(groupID);

    public int GetEventStagePlayCount(string stageID) => EventStagePlayList.GetValueOrDefault(stageID);

    public int GetEventStageChargeCount(string stageID) => EventStageChargeList.GetValueOrDefault(stageID);

    public int GetSuppliesGroupResetCount(string tabID) => SuppliesGroupResetList.GetValueOrDefault(tabID);

    public int GetPlanetSupportMissionCount(string planetID) => PlanetSupportMissionList.GetValueOrDefault(planetID);
}

public sealed partial class P_UserExtraData
{
    /// <summary>A squad that the player has saved; null if there is none.</summary>
    public int[]? GetShipPreset(string presetKey, int index) =>
        ShipPresetList.GetValueOrDefault(presetKey)?.ElementAtOrDefault(index);

    /// <summary>Saves a squad. False if there is no such place.</summary>
    public bool SetShipPreset(string presetKey, int index, int[] preset)
    {
        if (!ShipPresetList.TryGetValue(presetKey, out int[]?[]? all))
            ShipPresetList[presetKey] = all = new int[CDefine.ShipPresetCount][];
        if (index < 0 || index >= all.Length)
            return false;
        all[index] = preset;
        return true;
    }
}

public partial class P_UserSimpleData
{
    /// <summary>Whether this is a stranger that the server has made up. The id may also be "NPC" alone.</summary>
    public bool IsNpc() => $"{_id}_".StartsWith(NpcPrefix, StringComparison.Ordinal);

    /// <summary>The beginning of the ids of such strangers.</summary>
    public const string NpcPrefix = "NPC_";
}

public sealed partial class P_BoardData
{
    // Scores are sent in the upper 28 bits of a number. The rest is the server's.
    const int ServerBits = 36;

    /// <summary>The score in a number that the server has sent.</summary>
    public static int ToScore(long value) => (int)(value >> ServerBits);

    /// <summary>The number in which a score is sent.</summary>
    public static long FromScore(long score) => score << ServerBits;

    /// <summary>A score of the player's; with <c>All</c> the sum of both sides.</summary>
    public int GetScore(BoardType boardType, SideType side) =>
        side switch
        {
            SideType.LightSide => ToScore(Light[(int)boardType]),
            SideType.DarkSide => ToScore(Dark[(int)boardType]),
            SideType.All => ToScore(Light[(int)boardType]) + ToScore(Dark[(int)boardType]),
            _ => 0,
        };
}

public sealed partial class P_DailyBattle
{
    /// <param name="eraType">One of <see cref="Eras"/>. They count from 1.</param>
    public DBStage GetEraData(int eraType) => Detail[eraType - 1];
}

public partial class P_APRewardData
{
    /// <summary>The record id of the last step that was rewarded on a side; empty for none.</summary>
    public string GetLastReward(SideType side) => side == SideType.LightSide ? Light : Dark;

    public void SetLastReward(SideType side, string recordID)
    {
        if (side == SideType.LightSide)
            Light = recordID;
        else
            Dark = recordID;
    }
}

public sealed partial class P_ChallengeData
{
    public RecordData GetBestData(SideType side) => side == SideType.LightSide ? LightBest : DarkBest;

    public int GetBestScore(SideType side) => P_BoardData.ToScore(GetBestData(side).Score);

    public SeasonRecordData GetSeasonData(SideType side) => side == SideType.LightSide ? LightSeason : DarkSeason;

    public int GetSeasonScore(SideType side) => P_BoardData.ToScore(GetSeasonData(side).Score);

    /// <summary>The score of a season; 0 when the record is of another one.</summary>
    public int GetSeasonScore(SideType side, int seasonNO) =>
        GetSeasonData(side).SeasonNO == seasonNO ? GetSeasonScore(side) : 0;

    public ChallengeBattleData GetBattleData(SideType side) => side == SideType.LightSide ? LightBattle : DarkBattle;

    public sealed partial class SeasonRecordData
    {
        /// <summary>Begins a new season in the same league.</summary>
        public void Reset()
        {
            Score = 0;
            ShipList = [];
            DailyPlayCount = 0;
            DailyCharge = 0;
        }
    }

    public sealed partial class ChallengeTemp
    {
        /// <summary>Whether there is a run to go on with.</summary>
        public bool isContinue() => Stage > 0;

        /// <summary>Whether a stage of the run is done, so that ships, score and clocks go on as they were.</summary>
        public bool HasFlown => isContinue() && ShipList.Count > 0;
    }
}

public sealed partial class P_ChallengeSystemData
{
    /// <summary>Whether the season runs, its first and last moments included.</summary>
    public bool IsOpen(DateTime now) => SeasonBeginDate <= now && now <= SeasonEndDate;
}

public partial class P_MissionEventData
{
    /// <summary>Whether the event has begun, and its rewards can still be collected.</summary>
    public bool IsClaimable =>
        NetworkManager.ins.GetCurrentTime() is var now
        && BeginDate <= now
        && now <= PLAY_DATA.EndOfRewards(EndDate, EndRewardDate);

    /// <summary>The points that the next gift takes; those of the last one when the player has more.</summary>
    public int NextGift(int points)
    {
        var needed = GageRewardList.ConvertAll(static it => it.NeedGage);
        int last = needed.DefaultIfEmpty().Max();
        return needed.Where(it => it >= points).DefaultIfEmpty(last).Min();
    }
}
