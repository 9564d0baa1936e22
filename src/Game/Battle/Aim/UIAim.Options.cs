using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// What the options change: how wide ships aim, what of that is seen, and on which side the buttons stand.
public sealed partial class UIAim
{
    public void SetOptionData()
    {
        SwitchSides(Option(OP_KEY.IS_INGAME_BUTTON_SIWTCH) != 0);
        if (player == null)
            return;
        SetPlayHalf(player);
        if (IsWingman(player))
            return;
        bool isSeen = Option(OP_KEY.AIM_IS) != 0;
        ShowInWorld(player, isSeen && IsInWorld);
        Play.mgrUI.uiAimArea.ShowFrames(player, isSeen && !IsInWorld);
    }

    static void ShowInWorld(Player ship, bool isSeen)
    {
        var marks = Play.mgrUI.aimArea;
        marks.objAimArea.SetActive(isSeen);
        if (!isSeen)
            return;
        float half = ship.area_half,
            skill = half - ship.area_half_gap1,
            farthest = MathF.Max(ship.data.TargetDistanceMax, Play.mgrBullet.PlayerTargetDistance);
        SetX(marks.tranAimLeft, -half);
        SetX(marks.tranAimRight, half);
        SetX(marks.tranAimLeft2, -skill);
        SetX(marks.tranAimRight2, skill);
        marks.tranAimMin.LocalPosition = new(0, 0, ship.data.TargetDistanceMin);
        marks.tranAimMax.LocalPosition = new(0, 0, farthest);
    }

    static void SetX(Node it, float x) => it.LocalPosition = it.LocalPosition with { X = x };

    /// <summary>The button that changes ships stands at the right and the friend's at the left, or the other way round.</summary>
    static void SwitchSides(bool isSwitched)
    {
        var (status, change) = (Play.mgrUI.status, Play.mgrUI.change);
        Node bar = change.uiBottom,
            side = isSwitched ? status.rectL : status.rectR;
        if (bar.Parent == side)
            return;
        var friend = status.btnFriendSummon;
        Place(bar, side, isSwitched ? 65 : 0);
        Place(friend, isSwitched ? status.rectR : status.rectL, isSwitched ? -45 : 24);
    }

    static void Place(Node it, Node on, float x)
    {
        var place = it.Rect.Anchored;
        it.SetParent(on, keepPlace: false);
        it.Rect.Anchored = place with { X = x };
    }
}
