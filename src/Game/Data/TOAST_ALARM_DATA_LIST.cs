namespace Vimra.Game;

/// <summary>The subjects of short notices.</summary>
public enum TOAST_TYPE
{
    None,
    ShipMission,
    Colltection,
    Quest,
    Scout,
    Max,
}

/// <summary>The picture of a short notice.</summary>
public sealed class TOAST_ALARM_DATA
{
    public int Id;
    public TOAST_TYPE ToastType;

    /// <summary>The name of the picture.</summary>
    public string Icon = "";
}

/// <summary>The pictures of short notices.</summary>
public sealed class TOAST_ALARM_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TOAST_ALARM_DATA> dic = [];
    public Dictionary<TOAST_TYPE, TOAST_ALARM_DATA> dicType = [];

    protected override void Load()
    {
        dic = TableReader.Read("ToastAlarmData", (TOAST_ALARM_DATA row) => row.Id);
        dicType = [];
        foreach (var row in dic.Values)
            dicType.TryAdd(row.ToastType, row);
    }
}

public partial class PLAY_DATA
{
    [Table(48)]
    public TOAST_ALARM_DATA_LIST dataToastAlarm = new();
}
