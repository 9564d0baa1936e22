using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The options of aiming: how wide ships aim, what of that is seen, and on which side the buttons stand.
public sealed partial class UIAim
{
    public void SetOptionData()
    {
        SwitchSides(Option(OP_KEY.IS_INGAME_BUTTON_SIWTCH) != 0);
        if (player == null)
            return;
        SetPlayHalf(player);
        if (player.IsWingman)
            return;
        bool isSeen = Option(OP_KEY.AIM_IS) != 0;
        ShowInWorld(player, isSeen && IsInWorld);
        Battle.mgrUI.uiAimArea.ShowFrames(player, isSeen && !IsInWorld);
    }

    // The places of the companion's button, from the right edge of the picture.
    const float FriendRight = -58;
    const float FriendLeft = -662;

    // The place of the bar of buttons at the left. At the right it is 0.
    const float BarLeft = 65;

    static void ShowInWorld(Player ship, bool isSeen)
    {
        var marks = Battle.mgrUI.aimArea;
        marks.objAimArea.SetActive(isSeen);
        if (!isSeen)
            return;
        float half = ship.area_half;
        float skill = half - ship.area_half_gap1;
        float farthest = MathF.Max(ship.data.TargetDistanceMax, Battle.mgrBullet.PlayerTargetDistance);
        SetX(marks.tranAimLeft, -half);
        SetX(marks.tranAimRight, half);
        SetX(marks.tranAimLeft2, -skill);
        SetX(marks.tranAimRight2, skill);
        marks.tranAimMin.LocalPosition = new(0, 0, ship.data.TargetDistanceMin);
        marks.tranAimMax.LocalPosition = new(0, 0, farthest);
    }

    static void SetX(Node it, float x) => it.LocalPosition = it.LocalPosition with { X = x };

    /// <summary>Puts the companion's button at the left, or with the sides switched at the right.</summary>
    static void SwitchSides(bool isSwitched)
    {
        var status = Battle.mgrUI.status;
        var bar = Battle.mgrUI.change.uiBottom.rect;
        var side = isSwitched ? status.rectL : status.rectR;
        if (bar.Node.Parent == side.Node)
            return;
        var place = bar.Anchored;
        bar.Node.SetParent(side, keepPlace: false);
        bar.Anchored = place with { X = isSwitched ? BarLeft : 0 };
        // The button keeps its parent, so that it is hidden with the display.
        var friend = status.btnFriendSummon.Rect;
        friend.Anchored = friend.Anchored with { X = isSwitched ? FriendRight : FriendLeft };
    }
}
