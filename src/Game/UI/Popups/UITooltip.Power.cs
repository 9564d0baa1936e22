using Vimra.Engine;

namespace Vimra.Game;

// After an upgrade, the tooltip counts the power of a side from its old value to the new one.
public sealed partial class UITooltip
{
    public Text txtAPTitle;
    public UIObjectTxt objAPChange;
    public Animator aniAPChange;

    /// <summary>The side whose power is watched.</summary>
    public SideType curSide;

    /// <summary>The power of that side before the upgrade.</summary>
    public int preAP;

    /// <summary>Notes the power of a side, before an upgrade is asked for.</summary>
    public void WatchAP(SideType side)
    {
        curSide = side;
        preAP = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side);
    }

    /// <summary>Shows how the power has changed since <see cref="WatchAP"/>, if it has.</summary>
    /// <param name="y">The height on the screen, from its middle.</param>
    public void ShowAP(float y)
    {
        curAP = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, curSide);
        if (!PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP) || curAP == preAP)
            return;
        // In a guide, a pilot speaks of the same in this place.
        if (Service<IPractice>.Found is { m_IsUITutorial: true })
            return;
        CancelCall(ShowAPAni);
        CancelCall(HideAPAni);
        CancelCall(HideAPChange);
        objAPChange.obj.SetActive(true);
        objAPChange.rect.Anchored = objAPChange.rect.Anchored with { Y = y };
        txtAPTitle.Value = Text.Strings(curSide == SideType.LightSide ? "SM_LAP_S" : "SM_DAP_S");
        // The old value stands there while the popup opens.
        objAPChange.txt.CountTo(preAP, preAP, 0);
        aniAPChange.Play("Popup_AP_Open");
        After(MoveSeconds, ShowAPAni);
    }

    // Seconds in which the popup opens or closes, and in which it can be read.
    const float MoveSeconds = 0.3f;
    const float ReadSeconds = 1;

    // Seconds in which a point is counted, and in which any number of them is.
    const float SecondsOfPoint = 0.05f;
    const float LongestCount = 1;

    /// <summary>The power after the upgrade.</summary>
    int curAP;

    void ShowAPAni()
    {
        float seconds = Math.Min(Math.Abs(curAP - preAP) * SecondsOfPoint, LongestCount);
        objAPChange.txt.CountTo(preAP, curAP, seconds, done: () => After(ReadSeconds, HideAPAni));
    }

    void HideAPAni()
    {
        aniAPChange.Play("Popup_AP_Close");
        After(MoveSeconds, HideAPChange);
    }

    void HideAPChange() => objAPChange.obj.SetActive(false);
}
