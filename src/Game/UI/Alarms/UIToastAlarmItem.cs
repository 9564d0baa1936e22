using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for one notice: it slides in, stays for a moment and slides out again.</summary>
[Pooled]
public sealed class UIToastAlarmItem : Component
{
    public Group group;
    public Image imgIcon;
    public Text txtMessage;

    public bool isOn => Node.IsActive;

    public void SetData_AndShow(UIToastAlarm mainScript, int data_RecordID, TOAST_TYPE data_type)
    {
        string text = TextOf(data_RecordID, data_type);
        if (text.Length == 0)
            return;
        txtMessage.Value = text.Length > MaxLength ? $"{text[..MaxLength]}..." : text;
        imgIcon.Sprite = IconOf(data_type);
        SetActive(true);
        mainScript.Ring();
        StartRoutine(View(mainScript));
    }

    // A place that is hidden in between is free for the next notice.
    protected override void OnDisabled() => SetActive(false);

    // Half the canvas: a notice comes from the edge of the screen to its middle.
    const float Middle = 360;
    const float SlideTime = 0.2f;

    // The letters of a message for which there is room.
    const int MaxLength = 19;

    static PLAY_DATA Data => PLAY_DATA.ins;

    IEnumerator<Wait> View(UIToastAlarm owner)
    {
        Tween.Value(Node, 0, Middle, SlideTime, Move);
        yield return Wait.Seconds(SlideTime);
        for (float seconds = 0; seconds < owner.ViewTime; seconds += Time.Delta)
            yield return Wait.Frame;
        Tween.Value(Node, Middle, 0, SlideTime, Move);
        yield return Wait.Seconds(SlideTime);
        SetActive(false);
    }

    void Move(float value)
    {
        Rect.Anchored = Rect.Anchored with { X = value };
        group.Alpha = value / Middle;
    }

    static Sprite? IconOf(TOAST_TYPE type)
    {
        string name = Data.dataToastAlarm.dicType.GetValueOrDefault(type)?.Icon ?? "";
        return UIModelThumbs.Current?.GetUIPlayLobbySprite(name, "icon_lobby_achievements");
    }

    static string TextOf(int id, TOAST_TYPE type) =>
        type switch
        {
            TOAST_TYPE.ShipMission => DoneBy(Data.dataShipMission.dic.GetValueOrDefault(id)?.shipGroupId ?? 0),
            TOAST_TYPE.Colltection => Utility.GetString(
                Data.dataCollectionMission.dic.GetValueOrDefault(id)?.StringId ?? 0,
                Data.strCollectionMission
            ),
            TOAST_TYPE.Quest => Utility.GetString(
                Data.dataQuest.dic.GetValueOrDefault(id)?.StringId ?? 0,
                Data.strQuest,
                isName: true
            ),
            TOAST_TYPE.Scout => Utility.GetString(
                Data.dataScout.dic.GetValueOrDefault(id)?.stringID ?? 0,
                Data.strScout,
                isName: true
            ),
            _ => "",
        };

    /// <summary>Missions of ships have no names, so the notice names the ship.</summary>
    static string DoneBy(int group) =>
        Data.strShip.dic.GetValueOrDefault(Data.dataShip.GetShipDataToGroupID(group)?.StringId ?? 0) is { } ship
            ? $"{ship.Code} {ship.name}"
            : "";
}
