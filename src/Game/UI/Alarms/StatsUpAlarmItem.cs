using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A note about one changed stat: it slides in, stays for a moment, rises and fades.</summary>
[Pooled]
public sealed class StatsUpAlarmItem : Component
{
    public Group group;
    public Image m_UpDownImg;
    public Text m_Text;

    public void Show(UIStatsUpAlarm owner, UIStatsUpAlarm.StatsUpAlarmData data)
    {
        bool isGain = data.m_Value > 0;
        m_Text.Value = TextOf(data);
        m_UpDownImg.SpriteName = isGain ? "icon/up" : "icon/down";
        m_UpDownImg.Color = Color.Named(isGain ? "good" : "danger");
        group.Alpha = 1;
        Rect.Anchored = owner.item.Rect.Anchored;
        height = Rect.Anchored.Y;
        SetActive(true);
        StartRoutine(Move(owner));
    }

    /// <summary>Moves the note up, also while it is still sliding in.</summary>
    public void Rise(float by, float seconds, Ease ease)
    {
        height += by;
        rising.Cancel();
        rising = Tween.Value(
            Node,
            Rect.Anchored.Y,
            height,
            seconds,
            it => Rect.Anchored = Rect.Anchored with { Y = it },
            ease
        );
    }

    // A note that is hidden before its end can be used again.
    protected override void OnDisabled() => SetActive(false);

    const int Sound = 90043;

    // Texts of the interface by their numbers: the words for a gain and a loss, and the sign for percent.
    const int GainText = 25;
    const int LossText = 26;
    const int PercentText = 27;

    /// <summary>The height at which the note stands, or to which it rises.</summary>
    float height;
    Tween rising;

    IEnumerator<Wait> Move(UIStatsUpAlarm owner)
    {
        Tween.Value(
            Node,
            Rect.Anchored.X,
            0,
            owner.m_StartMoveTime,
            it => Rect.Anchored = Rect.Anchored with { X = it },
            Ease.InBack
        );
        yield return Wait.Seconds(owner.m_StartMoveTime);
        SoundManager.Instance.UIPlaySound(Sound);
        yield return Wait.Seconds(owner.m_WaitTime);
        if (!owner.m_IsModeTow)
            Rise(owner.m_MovePosY, owner.m_HideTime, Ease.Linear);
        Tween.Alpha(group, 0, owner.m_HideTime, Ease.OutQuart);
        yield return Wait.Seconds(owner.m_HideTime);
        SetActive(false);
    }

    static string TextOf(UIStatsUpAlarm.StatsUpAlarmData data)
    {
        var game = PLAY_DATA.ins;
        string name = game.strStatOption.strdic.GetValueOrDefault($"{data.m_Code}")?.Value ?? $"{data.m_Code}";
        string sentence = Utility.GetSystemString(KeyOf(data));
        if (sentence.Length == 0)
            return $"{name} {data.m_Value:0.#}";
        string change = Utility.GetString(data.m_Value > 0 ? GainText : LossText, game.strUI);
        string unit = game.dataStatOption.dic.GetValueOrDefault(data.m_Code)?.Value_Type switch
        {
            STAT_OPTION_DATA.Percent => Utility.GetString(PercentText, game.strUI),
            STAT_OPTION_DATA.Seconds => Utility.GetString(STAT_OPTION_DATA_LIST.WordForSeconds, game.strUI),
            _ => "",
        };
        return Utility.Fill(sentence, name, change, $"{Math.Abs(data.m_Value):0.#}{unit}");
    }

    /// <summary>The key of the sentence. Hull, shield and power have one for each side.</summary>
    static string KeyOf(UIStatsUpAlarm.StatsUpAlarmData data) =>
        (data.m_Code, data.m_Side) switch
        {
            (StatCode.Add_Hp or StatCode.Add_Shield or StatCode.Add_Power, SideType.LightSide) =>
                "SM_DapStatChargeNoti",
            (StatCode.Add_Hp or StatCode.Add_Shield or StatCode.Add_Power, SideType.DarkSide) => "SM_LapStatChargeNoti",
            _ => "SM_ComStatChargeNoti",
        };
}
