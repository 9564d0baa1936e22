namespace Vimra.Game;

/// <summary>
/// A pilot of the house: a player whom the game itself plays, so that there is somebody to meet where nobody else plays.
/// </summary>
public sealed class PILOT_DATA
{
    public int Id;
    public string Name = "";

    /// <summary>The country in two letters, as <see cref="PLAY_DATA.dataFlagImage"/> has it.</summary>
    public string Country = "";

    /// <summary>The pilot's way of talking.</summary>
    public VoiceType Voice;

    /// <summary>The pilot's level when the player first meets them.</summary>
    public int Level = 1;

    /// <summary>The hour of the day at which the pilot first comes online.</summary>
    public int FirstHour;

    /// <summary>The number of times a day that the pilot comes online.</summary>
    public int Visits = 1;

    public enum VoiceType
    {
        Calm,
        Dry,
        Warm,
        Bright,
    }
}

/// <summary>The pilots of the house, by id.</summary>
public sealed class PILOT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PILOT_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("PilotData", static (PILOT_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(215)]
    public PILOT_DATA_LIST dataPilot = new();
}
