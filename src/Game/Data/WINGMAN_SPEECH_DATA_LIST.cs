namespace Vimra.Game;

/// <summary>The chances and pauses with which the ships of a group speak on the radio, and the group of their lines.</summary>
public class WINGMAN_SPEECH_BASE_DATA
{
    public int ShipGroupId;

    /// <summary>The lines, a group of <see cref="PLAY_DATA.dataWingmanSpeech"/>.</summary>
    public int SpeechGroupId;

    /// <summary>The chance in a million that a sound ship speaks.</summary>
    public int Normal_Ran;

    /// <summary>The seconds between two lines of a sound ship, whatever the name says.</summary>
    [Scale(0.001)]
    public float Normal_CoolTimeMS;

    /// <summary>The chance in a million that a damaged ship speaks.</summary>
    public int Warning_Ran;

    /// <summary>The seconds between two lines of a damaged ship.</summary>
    [Scale(0.001)]
    public float Warning_CoolTimeMS;

    /// <summary>The chance in a million that a badly damaged ship speaks.</summary>
    public int Danger_Ran;

    /// <summary>The seconds between two lines of a badly damaged ship.</summary>
    [Scale(0.001)]
    public float Danger_CoolTimeMS;
}

/// <summary>The chances and pauses of all ship groups.</summary>
public class WINGMAN_SPEECH_BASE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, WINGMAN_SPEECH_BASE_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("WingManSpeechBaseData", (WINGMAN_SPEECH_BASE_DATA row) => row.ShipGroupId);
}

/// <summary>A line on the radio.</summary>
public class WINGMAN_SPEECH_DATA
{
    /// <summary>The events that make a wingman speak.</summary>
    public enum KEY
    {
        None,
        BattleOut,
        WingManDie,
        WarningAttack,
        WarningNormal,
        DangerAttack,
        DangerNormal,
        WingManAttack,
        BattleShipHP,
        BattleEnemyKill,
        BattleOfficerShow,
        BattleOfficerKill,
        BattleEnemyOut,
        ItemTake,
        StageMissionClear,
        ComboGrade5,
        ComboGrade6,
        SkillCharge,
        Max,
    }

    public int GroupId;
    public KEY EventKey;

    /// <summary>The line, a row of <see cref="PLAY_DATA.strWingmanSpeech"/>.</summary>
    public int StringID;
}

/// <summary>The texts to choose from, by speech group and event.</summary>
public class WINGMAN_SPEECH_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, OrderedDictionary<WINGMAN_SPEECH_DATA.KEY, List<int>>> dic = [];

    protected override void Load()
    {
        dic = [];
        foreach (var line in TableReader.Read<WINGMAN_SPEECH_DATA>("WingManSpeechData"))
            dic.GetOrAdd(line.GroupId).GetOrAdd(line.EventKey).Add(line.StringID);
    }
}

public partial class PLAY_DATA
{
    [Table(68)]
    public WINGMAN_SPEECH_BASE_DATA_LIST dataWingmanSpeechBase = new();

    [Table(69)]
    public WINGMAN_SPEECH_DATA_LIST dataWingmanSpeech = new();
}
