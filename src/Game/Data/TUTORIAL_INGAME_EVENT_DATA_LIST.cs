using System.Globalization;

namespace Vimra.Game;

/// <summary>One step of a lesson in battle.</summary>
public sealed class TUTORIAL_INGAME_EVENT_DATA
{
    public int ID;

    /// <summary>The group of steps that a wave calls together.</summary>
    public int Group;

    /// <summary>The line that goes with the step, a row of <see cref="PLAY_DATA.dataSpeech"/>; 0 for none.</summary>
    public int Speech_ID;

    /// <summary>Whether the battle rests meanwhile.</summary>
    [NotZero]
    public bool Is_GamePause;

    /// <summary>
    /// The action of the step, such as "UIGuide_HP", or the event that it waits for, such as "Event_EnemyKillCount_5".
    /// </summary>
    [Column("EventCode")]
    public string Event = "";

    [NoColumn]
    public TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE EventCode;

    /// <summary>The number behind the event: a percentage, a count or an enemy.</summary>
    [NoColumn]
    public int m_Val;

    /// <summary>Whether the step has been given in this battle.</summary>
    [NoColumn]
    public bool m_IsPlay;
}

/// <summary>The lessons of all stages, by the group that a wave calls.</summary>
public sealed class TUTORIAL_INGAME_EVENT_DATA_LIST : DataClassParent
{
    /// <summary>
    /// The subjects of steps. Those that begin with UIGuide_ point at a part of the screen, mostly at once; those that begin with
    /// Event_ wait for something first.
    /// </summary>
    public enum TUTORIAL_EVENT_CODE
    {
        None,
        UIGuide_HP,
        UIGuide_Score,
        UIGuide_Buff,
        UIGuide_Auto,
        UIGuide_Pause,

        /// <summary>Points at nothing: the line is all.</summary>
        Speech,
        UIGuide_Time,

        /// <summary>Waits for an item, and points at it.</summary>
        Event_ItemDrop,
        UIGuide_Defence,

        /// <summary>Waits until less than this percentage of the defended object is left.</summary>
        Event_UIGuide_Defence,

        /// <summary>Waits until the battle shows its task.</summary>
        UIGuide_Distance,

        /// <summary>Waits until the goal is near: at ten times the number, as the screen shows the distance.</summary>
        Evnet_UIGuide_Distance,

        /// <summary>Waits until the enemy with this id is seen, and points at it.</summary>
        Event_UIGuide_BossParts,

        /// <summary>Waits until a shot of the skill with this id is near.</summary>
        Event_Evade_Start,

        /// <summary>Waits until the player evades.</summary>
        Event_Evade_Ing,

        /// <summary>Waits until the ship can evade again.</summary>
        Event_Evade_End,

        /// <summary>Waits until so many enemies are destroyed.</summary>
        Event_EnemyKillCount,

        /// <summary>Waits until the enemy with this id is destroyed.</summary>
        Event_EnemyKill,

        /// <summary>Waits until the player has so many more items.</summary>
        Event_GetItemCount,

        /// <summary>Ends all lessons that still wait.</summary>
        EventCode_Cancel,
        Max,
    }

    public OrderedDictionary<int, List<TUTORIAL_INGAME_EVENT_DATA>> m_Dic = [];

    public List<TUTORIAL_INGAME_EVENT_DATA>? GetEventGrup(int id) => m_Dic.GetValueOrDefault(id);

    protected override void Load()
    {
        var steps = TableReader.Read<TUTORIAL_INGAME_EVENT_DATA>("TutorialInGame_EventData");
        foreach (var it in steps)
            (it.EventCode, it.m_Val) = GetEventCode(it.Event);
        m_Dic = steps.InGroups(static it => it.Group);
    }

    /// <summary>
    /// Splits an event into its code and its number. Some events need a number and the others have none; anything else is no
    /// event.
    /// </summary>
    static (TUTORIAL_EVENT_CODE, int) GetEventCode(string eventcode)
    {
        int end = eventcode.LastIndexOf('_');
        bool hasNumber = int.TryParse(eventcode.AsSpan(end + 1), CultureInfo.InvariantCulture, out int number);
        string name = hasNumber && end > 0 ? eventcode[..end] : eventcode;
        return
            Enum.TryParse(name, out TUTORIAL_EVENT_CODE code)
            && code != TUTORIAL_EVENT_CODE.Max
            && hasNumber == WantsNumber(code)
            ? (code, number)
            : default;
    }

    static bool WantsNumber(TUTORIAL_EVENT_CODE code) =>
        code
            is TUTORIAL_EVENT_CODE.Event_UIGuide_Defence
                or TUTORIAL_EVENT_CODE.Evnet_UIGuide_Distance
                or TUTORIAL_EVENT_CODE.Event_UIGuide_BossParts
                or TUTORIAL_EVENT_CODE.Event_Evade_Start
                or TUTORIAL_EVENT_CODE.Event_EnemyKillCount
                or TUTORIAL_EVENT_CODE.Event_EnemyKill
                or TUTORIAL_EVENT_CODE.Event_GetItemCount;
}
