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
            groups = WithAway(groups, before, account);
            if (kind.IsForOneSquad)
                groups = [.. groups.Take(CDefine.MaxStageShip), .. before.Skip(CDefine.MaxStageShip)];
        }
        kept[key] = groups;
    }

    /// <summary>
    /// The squads, with those of before in which ships are away. Such a squad returns if its other ships fly as they did, and
    /// nobody has taken the free places.
    /// </summary>
    static int[] WithAway(int[] groups, int[] before, P_UserData account)
    {
        var away = account
            .ShipList.Values.Where(static it => it.ScoutRecordID is { Length: > 0 })
            .Select(static it => it.GroupID)
            .ToHashSet();
        var squads = groups.Chunk(CDefine.MaxStageShip).ToList();
        foreach (var (i, squad) in before.Chunk(CDefine.MaxStageShip).Index())
        {
            int[] home = [.. squad.Where(it => it > 0 && !away.Contains(it))];
            int at = squads.FindIndex(it => it.Where(static group => group > 0).SequenceEqual(home));
            if (at < 0 || !squad.Any(away.Contains))
                continue;
            squads.RemoveAt(at);
            // If all ships of a squad are away, the next squads have moved up.
            squads.Insert(home.Length > 0 ? at : Math.Min(i, squads.Count), squad);
        }
        return [.. squads.SelectMany(static it => it)];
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
