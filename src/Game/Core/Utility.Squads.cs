using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The squads last taken into a kind of battle, offered again the next time. They are kept by their ships' groups.</summary>
public static partial class Utility
{
    /// <summary>Keeps a squad.</summary>
    /// <param name="preset">Ship ids; -1 for an empty place.</param>
    public static void SetPresetSave(SideType sideType, int eraType, PLAYMODE mode, int[] preset)
    {
        var ships = PLAY_DATA.ins.dataShip.dic;
        if (preset.All(id => id == -1 || ships.ContainsKey(id)))
            Own.PlayingShipList[SquadKey(mode, sideType, eraType)] =
            [
                .. preset.Select(id => id == -1 ? 0 : ships[id].ShipGroupId),
            ];
    }

    /// <summary>Fills the empty places of a kept squad with other ships of the side.</summary>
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

    /// <summary>
    /// Under which name the squads of a kind of battle are kept: the league has its own, and licences one for each era. All others share
    /// theirs, unless eras are told apart.
    /// </summary>
    public static string SquadKey(PLAYMODE mode, SideType side, int era)
    {
        bool hasEras = PLAY_DATA.ins.GetOption(OP_KEY.IS_ERA_SETTING) != 0;
        return mode == PLAYMODE.CHALLENGE || hasEras && mode == PLAYMODE.EVENT_STAGE
            ? P_UserData.GetPlayingShipKey((int)PLAYMODE.CHALLENGE, side, 0)
            : P_UserData.GetPlayingShipKey(
                (int)PLAYMODE.CAMPAIGN,
                side,
                hasEras || mode == PLAYMODE.LICENSE_STAGE ? era : 0
            );
    }
}
