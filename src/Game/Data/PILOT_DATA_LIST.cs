namespace Vimra.Game;

/// <summary>A pilot of the house: somebody to meet where nobody else plays.</summary>
public sealed class PILOT_DATA
{
    public int Id;
    public string Name = "";
    public string Country = "";

    /// <summary>How they talk.</summary>
    public VoiceType Voice;

    /// <summary>How far they have come when the player first meets them.</summary>
    public int Level = 1;

    /// <summary>The hour of the day at which they first look in.</summary>
    public int FirstHour;

    /// <summary>How often they do so a day.</summary>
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
