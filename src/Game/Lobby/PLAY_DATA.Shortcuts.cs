using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

// The part of the game's data that handles shortcuts, which lead from a quest, an item or a notice straight to a screen.
public partial class PLAY_DATA
{
    /// <summary>The window from which the last shortcut started. Reset in the main menu.</summary>
    public WindowsName m_BeforRaderWindow = WindowsName.None;

    /// <summary>
    /// Follows a shortcut. If the place can't open, the player is told why, and nothing closes. Returns false then, and also if
    /// the player is asked something first.
    /// </summary>
    /// <param name="saveclosefnc">Closes the window from which the shortcut starts, and remembers the way back. If null, the open
    /// window is closed.</param>
    public bool RaderMove(Shortcut to, Action<RaderCode, string>? saveclosefnc = null)
    {
        if (LobbyManager.ins is not { } lobby)
            return false;
        var place = lobby.PlaceOf(to);
        string why = place is null || IsClosed(to) ? Text.Strings(SM_RaderMoveNot) : place.WhyNot(to);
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

    /// <summary>
    /// Follows the shortcut in a row of the table. Returns false if the row isn't a shortcut, and whenever the other overload
    /// does.
    /// </summary>
    /// <param name="curradervalue"><see cref="Shortcut.Current"/>.</param>
    /// <param name="nowwindow"><see cref="Shortcut.From"/>.</param>
    /// <param name="saveclosefnc">As in the other overload.</param>
    /// <param name="islock"><see cref="Shortcut.IsLock"/>; not used for stories, which are looked up.</param>
    /// <param name="shipselct"><see cref="Shortcut.Select"/>.</param>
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
        var code = raderdata.RaderCode[0];
        string value = raderdata.RaderValue[0];
        if (code == RaderCode.StageMove)
        {
            value = FurthestStage(value, curradervalue);
            if (value.Length == 0)
            {
                LobbyManager.ins.uiTooltip.Refuse(Text.Strings(SM_RaderMoveNot));
                return false;
            }
        }
        // Whether a story is locked is looked up here, whatever the screen shows.
        if (code == RaderCode.EpicStageGroupMove)
            islock = !NetworkManager.ins.userData.EpicStageGroupList.ContainsKey(value);
        return RaderMove(new(code, value, curradervalue, nowwindow, islock, shipselct), saveclosefnc);
    }

    /// <summary>Whether the content behind a shortcut is unlocked.</summary>
    public bool ContentsOpen(RaderCode rdCode, string RaderValue) => ClosedContents(rdCode, RaderValue) is null;

    /// <summary>Whether the player hasn't unlocked yet where a shortcut leads.</summary>
    bool IsClosed(Shortcut to) =>
        !ContentsOpen(to.Code, to.Value)
        || to.Code switch
        {
            // Without a number, the shortcut leads to the stage that the player has reached.
            RaderCode.StageMove or RaderCode.Campaign_List => to.Number > 0
                && (to.IsLock || to.Value != to.Current && !Utility.IsUnLockStage(to.Number)),
            RaderCode.EpicStageGroupMove or RaderCode.BattleRecordMove_List or RaderCode.DailyBattleMove_List =>
                to.IsLock,
            _ => false,
        };

    /// <summary>Whether a notice or a banner leads to a web page instead of to a place in the game.</summary>
    internal static bool IsWebPage(string? raderId) => raderId is "web_link" or "web_view";

    /// <summary>The text that tells how a content is unlocked, or only that it is locked.</summary>
    internal static string WhyClosed(UNLOCK_CONTENTS contents) => WhyClosed(Utility.WhyClosed(contents));

    /// <summary>The text of a locked thing, or the common one that only tells that it is locked.</summary>
    /// <param name="own">The thing's own text; empty if it has none.</param>
    internal static string WhyClosed(string own) => own.Length > 0 ? own : Text.Strings(SM_RaderMoveNot);

    /// <summary>The content behind a shortcut if it is still locked; null if it isn't.</summary>
    UNLOCK_CONTENTS? ClosedContents(RaderCode rdCode, string RaderValue)
    {
        if (rdCode == RaderCode.None)
            return null;
        foreach (var row in dataUnlockContents.dicCode.Values)
            for (int i = 0; i < row.RaderCode.Length; i++)
                // 0 stands for all values.
                if (row.RaderCode[i] == rdCode && (row.RaderValue[i] is "0" || row.RaderValue[i] == RaderValue))
                    return ContentsOpen(row.Contents) ? null : row.Contents;
        return null;
    }

    /// <summary>
    /// The last of several stages before the first locked one; empty if even the first is locked. The player's current stage
    /// counts as unlocked.
    /// </summary>
    /// <param name="stages">The ids with underscores between them; empty or 0 for the stage that the player has reached.</param>
    internal static string FurthestStage(string stages, string current)
    {
        if (stages is "" or "0")
            return stages;
        string furthest = "";
        foreach (string stage in stages.Split('_'))
        {
            int id = Utility.ToId(stage);
            if (!ins.dataStage.dic.ContainsKey(id))
                continue;
            if (stage != current && !Utility.IsUnLockStage(id))
                break;
            furthest = stage;
        }
        return furthest;
    }
}
