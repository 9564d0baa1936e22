using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>One place that shortcuts lead to. The screen that opens there joins the lobby with it.</summary>
public sealed class ShortcutPlace
{
    public required Action<Shortcut> Open;

    /// <summary>Why it can't open now; an empty text when it can. Asked before anything closes.</summary>
    public Func<Shortcut, string> WhyNot = static _ => "";

    /// <summary>It is only a popup, over the window that the shortcut starts from.</summary>
    public Predicate<Shortcut> IsPopup = static _ => false;
}

public partial class LobbyManager
{
    /// <summary>Where shortcuts lead. Screens join when they are built.</summary>
    public readonly Dictionary<RaderCode, ShortcutPlace> Places = [];

    /// <summary>Where a shortcut to an event leads, by the event's kind.</summary>
    public readonly Dictionary<EVENT_DATA_LIST.EVENT_TYPE, ShortcutPlace> EventPlaces = [];

    public ShortcutPlace? PlaceOf(Shortcut to) =>
        to.Code != RaderCode.EventMove || to.Number == 0 ? Places.GetValueOrDefault(to.Code)
        : to.Event is { } row ? EventPlaces.GetValueOrDefault(row.type)
        : null;
}

/// <summary>Shortcuts: from a quest, an item or a notice straight into the screen that it is about.</summary>
public partial class PLAY_DATA
{
    /// <summary>The window that the last shortcut started from, until the player is back in the main menu.</summary>
    public WindowsName m_BeforRaderWindow = WindowsName.None;

    /// <summary>
    /// Goes where a shortcut leads. Nothing closes unless the place can open; else the player is told why, and stays. False also while
    /// the player is asked something first.
    /// </summary>
    /// <param name="saveclosefnc">Closes what it starts from, and notes the way back. Without one that is the open window.</param>
    public bool RaderMove(Shortcut to, Action<RaderCode, string>? saveclosefnc = null)
    {
        if (LobbyManager.ins is not { } lobby)
            return false;
        var place = lobby.PlaceOf(to);
        string why =
            ClosedContents(to.Code, to.Value) is { } closed ? WhyClosed(closed)
            : place is null ? Text.Strings(SM_RaderMoveNot)
            : place.WhyNot(to);
        if (why.Length > 0)
        {
            lobby.uiTooltip.Refuse(why);
            return false;
        }
        if (place!.IsPopup(to))
        {
            place.Open(to);
            return true;
        }
        if (saveclosefnc is not null)
            lobby.uiTop.MakeWayBy(() => saveclosefnc(to.Code, to.Value));
        else if (lobby.uiTop.AsksFirst(() => RaderMove(to)))
            return false;
        else
            lobby.uiTop.MakeWay(to.Over);
        m_BeforRaderWindow = to.From;
        lobby.uiTop.Arrive(() => place.Open(to));
        return true;
    }

    /// <summary>The same for a row of the table, if it is one that jumps.</summary>
    public bool RaderMove(
        RADER_DATA raderdata,
        string curradervalue,
        WindowsName nowwindow,
        Action<RaderCode, string>? saveclosefnc = null,
        bool islock = false,
        int shipselct = -1
    )
    {
        if (raderdata.RaderType != RADER_DATA.Jumps)
            return false;
        var (code, value) = (raderdata.RaderCode[0], raderdata.RaderValue[0]);
        if (code == RaderCode.StageMove)
        {
            value = FurthestStage(value, curradervalue);
            if (value.Length == 0)
            {
                LobbyManager.ins.uiTooltip.ShowTooltipSystem(SM_RaderMoveNot);
                return false;
            }
        }
        // Whether a story is open is known here, whatever the screen shows.
        if (code == RaderCode.EpicStageGroupMove)
            islock = !NetworkManager.ins.userData.EpicStageGroupList.ContainsKey(value);
        return RaderMove(new(code, value, curradervalue, nowwindow, islock, shipselct), saveclosefnc);
    }

    /// <summary>Whether what lies behind a shortcut is open to the player.</summary>
    public bool ContentsOpen(RaderCode rdCode, string RaderValue) => ClosedContents(rdCode, RaderValue) is null;

    /// <summary>What opens a content, or just that it is closed.</summary>
    internal static string WhyClosed(UNLOCK_CONTENTS contents) =>
        Utility.WhyClosed(contents) is { Length: > 0 } told ? told : Text.Strings(SM_RaderMoveNot);

    /// <summary>What lies behind a shortcut, if it is still closed to the player.</summary>
    UNLOCK_CONTENTS? ClosedContents(RaderCode rdCode, string RaderValue)
    {
        foreach (var row in dataUnlockContents.dicCode.Values)
            for (int i = 0; i < row.RaderCode.Length; i++)
                if (row.RaderCode[i] == rdCode && rdCode != RaderCode.None && IsSame(row.RaderValue[i], RaderValue))
                    return ContentsOpen(row.Contents) ? null : row.Contents;
        return null;
    }

    static bool IsSame(string asked, string value) => asked is "0" || asked == value;

    /// <summary>Of several stages the last one before the first closed one; the stage where the player stands counts as open.</summary>
    internal static string FurthestStage(string stages, string current)
    {
        if (stages is "" or "0")
            return stages;
        string furthest = "";
        foreach (string stage in stages.Split('_'))
        {
            if (!ins.dataStage.dic.TryGetValue(Utility.ToId(stage), out _))
                continue;
            if (stage != current && !Utility.IsUnLockStage(Utility.ToId(stage)))
                break;
            furthest = stage;
        }
        return furthest;
    }
}
