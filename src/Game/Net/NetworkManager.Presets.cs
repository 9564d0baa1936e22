namespace Vimra.Game;

// Saves the player's squads. Each kind of stages has its own.
public sealed partial class NetworkManager
{
    /// <summary>Saves a squad in one of the places for its kind of stages.</summary>
    /// <param name="presetKey">The kind of stages: <see cref="PlayMode.SquadKey"/>.</param>
    /// <param name="index">The place, from 0.</param>
    /// <param name="Preset">Ship groups, place by place; 0 for an empty one.</param>
    /// <param name="done">Runs when the squad is saved.</param>
    public void SendPresetSetting(string presetKey, int index, int[] Preset, Action? done = null)
    {
        if (
            presetKey.Split('_') is not [var contents, var side, var era]
            || !int.TryParse(contents, out int content)
            || !Enum.TryParse(side, out SideType sideType)
            || !int.TryParse(era, out int eraType)
        )
        {
            Engine.Log.Warning($"No kind of stages: {presetKey}");
            return;
        }
        Send(
            new C2S_ShipPreset
            {
                Contents = content,
                Side = sideType,
                Era = eraType,
                Index = index,
                Preset = Preset,
            },
            (S2C_ShipPreset reply) =>
            {
                ExtraData.SetShipPreset(reply.PresetKey, reply.Index, reply.Preset);
                done?.Invoke();
            }
        );
    }
}
