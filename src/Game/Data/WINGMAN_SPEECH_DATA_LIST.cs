namespace Vimra.Game;

/// <summary>The chances and pauses with which the ships of a group speak on the radio, and the group of their lines.</summary>
public class WINGMAN_SPEECH_BASE_DATA
{
    public int ShipGroupId;
    public int SpeechGroupId;

    // Chances in a million, and pauses in seconds, whatever their names say.
    public int Normal_Ran;

    [Scale(0.001)]
    public float Normal_CoolTimeMS;

    public int Warning_Ran;

    [Scale(0.001)]
    public float Warning_CoolTimeMS;

    public int Danger_Ran;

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
