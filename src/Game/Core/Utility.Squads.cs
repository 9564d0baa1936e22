using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The squads that were last taken into each kind of battle, offered again the next time. They are stored as ship groups.
/// </summary>
public static partial class Utility
{
    /// <summary>
    /// Stores the squads. Ships that are only away on an errand keep their places. In modes for one squad, the others stay as they
    /// were.
    /// </summary>
    /// <param name="preset">Ship ids; -1 for an empty place.</param>
    public static void SetPresetSave(
        SideType sideType,
        int eraType,
        PLAYMODE mode,
        int[] preset,
        P_UserData? account = null
    )
    {
        if (!preset.All(static id => id == -1 || PLAY_DATA.ins.dataShip.dic.ContainsKey(id)))
            return;
        var kind = PlayMode.Of(mode);
        account ??= Own;
        var (kept, key) = (account.PlayingShipList, kind.SquadKey(sideType, eraType));
        int[] groups = GroupsOf(preset);
        if (kept.GetValueOrDefault(key) is { } before)
        {
            groups = WithAway(groups, before, account, kind.IsForOneSquad ? 1 : CDefine.MaxSquadron);
            if (kind.IsForOneSquad)
                groups = [.. groups.Take(CDefine.MaxStageShip), .. before.Skip(CDefine.MaxStageShip)];
        }
        kept[key] = groups;
    }

    /// <summary>
    /// The squads, with the ships of before that are away. They return to a squad whose other ships fly as they did. A squad
    /// that is away as a whole returns if the player flies with all that was offered without it.
    /// </summary>
    /// <param name="most">The number of squads that could be chosen.</param>
    public static int[] WithAway(int[] groups, int[] before, P_UserData account, int most = CDefine.MaxSquadron)
    {
        var away = account
            .ShipList.Values.Where(static it => it.ScoutRecordID is { Length: > 0 })
            .Select(static it => it.GroupID)
            .ToHashSet();
        if (!before.Any(away.Contains))
            return groups;
        int[][] offered = [.. before.Chunk(CDefine.MaxStageShip).Where(it => Home(it).Any())];
        var squads = groups
            .Chunk(CDefine.MaxStageShip)
            .Select(flown => Array.Find(offered, it => Home(it).SequenceEqual(Home(flown))) ?? flown)
            .ToList();
        return squads.Where(it => Home(it).Any()).SequenceEqual(offered.Take(most))
            ? before
            : [.. squads.SelectMany(static it => it)];

        IEnumerable<int> Home(int[] squad) => squad.Where(it => it > 0 && !away.Contains(it));
    }

    /// <summary>The groups of ships; 0 for an empty place. A ship keeps its group when its grade changes.</summary>
    public static int[] GroupsOf(IEnumerable<int> ships) =>
        [.. ships.Select(static id => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(id)?.ShipGroupId ?? 0)];

    /// <summary>Fills the empty places of a stored squad with other ships of the side.</summary>
    public static void SetPreset(int contents, SideType sideType, int era)
    {
        if (!Own.PlayingShipList.TryGetValue(P_UserData.GetPlayingShipKey(contents, sideType, era), out int[]? squad))
            return;
        var owned = PLAY_DATA.ins.dataShip.dicGroupRecordID;
        var free = new Queue<int>(
            owned.Keys.Where(group =>
                !squad.Contains(group)
                && PLAY_DATA.ins.dataShip.dicGroup.TryGetValue(group, out var ship)
                && ship.type_side == sideType
            )
        );
        for (int i = 0; i < Math.Min(squad.Length, CDefine.MaxSquadron); i++)
            if (!owned.ContainsKey(squad[i]) && free.TryDequeue(out int next))
                squad[i] = next;
    }
}
