using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The squads that were last taken into each kind of battle, offered again the next time. They are stored as ship groups.
public static partial class Utility
{
    /// <summary>Stores the squads. In modes for one squad, the others stay as they were.</summary>
    /// <param name="preset">Ship ids; <see cref="Flight.NoShip"/> for an empty place.</param>
    public static void SetPresetSave(
        SideType sideType,
        int eraType,
        PLAYMODE mode,
        int[] preset,
        P_UserData? account = null
    )
    {
        if (!preset.All(static id => id == Flight.NoShip || PLAY_DATA.ins.dataShip.dic.ContainsKey(id)))
            return;
        var kind = PlayMode.Of(mode);
        account ??= Own;
        var kept = account.PlayingShipList;
        string key = kind.SquadKey(sideType, eraType);
        int[] groups = GroupsOf(preset);
        if (kind.IsForOneSquad && kept.GetValueOrDefault(key) is { } before)
            groups = [.. groups.Take(CDefine.MaxStageShip), .. before.Skip(CDefine.MaxStageShip)];
        kept[key] = groups;
    }

    /// <summary>The groups of ships; 0 for an empty place. A ship keeps its group when its grade changes.</summary>
    public static int[] GroupsOf(IEnumerable<int> ships) =>
        [.. ships.Select(static id => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(id)?.ShipGroupId ?? 0)];

    /// <summary>Fills the empty places of the first stored squad with other ships of the side.</summary>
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
        for (int i = 0; i < Math.Min(squad.Length, CDefine.MaxStageShip); i++)
            if (!owned.ContainsKey(squad[i]) && free.TryDequeue(out int next))
                squad[i] = next;
    }
}
