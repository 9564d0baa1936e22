using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Changes several points of the path at once.</summary>
public sealed class UIToolViewMovePointAttack : Component
{
    public InputFocus if_start;
    public InputFocus if_end;
    public InputFocus if_speed;
    public ButtonObject btnAttack;
    public ButtonObject btnNoAttack;
    public ButtonObject btnNone;
    public ButtonObject btnSpeed;
    public ButtonObject btnDelete;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        btnNone.fncOnClick = _ => SetAttack(0);
        btnAttack.fncOnClick = _ => SetAttack(MOVE_POINT_DATA.BeginAttack);
        btnNoAttack.fncOnClick = _ => SetAttack(MOVE_POINT_DATA.StopAttack);
        btnSpeed.fncOnClick = _ => ClickSpeed();
        btnDelete.fncOnClick = _ => ClickDelete();
    }

    UIToolViewEnemy view;

    /// <summary>The typed range of points, counted from 0; empty if the text is no range.</summary>
    Range Them
    {
        get
        {
            int count = view.point.Points(view.point.act_add).Count;
            bool isGood =
                int.TryParse(if_start.Value, CultureInfo.InvariantCulture, out int first)
                    & int.TryParse(if_end.Value, CultureInfo.InvariantCulture, out int last)
                && first >= 1
                && last >= first
                && first <= count;
            if_start.MarkWrong(!isGood);
            if_end.MarkWrong(!isGood);
            return isGood ? (first - 1)..Math.Min(last, count) : 0..0;
        }
    }

    void ForAll(Action<POINT> what)
    {
        var them = view.point.Points(view.point.act_add).ToArray()[Them];
        if (them.Length == 0)
            return;
        foreach (var it in them)
            what(it);
        view.point.Paths.Touch();
        view.point.Choose(view.point.act_add, view.point.Chosen);
    }

    void SetAttack(int value) =>
        ForAll(it => PLAY_DATA.ins.dataMovePoint.SetValue(it, MOVE_POINT_DATA.MOVE_ATK, value));

    void ClickSpeed()
    {
        bool isGood = int.TryParse(if_speed.Value, CultureInfo.InvariantCulture, out int percent) && percent > 0;
        if_speed.MarkWrong(!isGood);
        if (isGood)
            ForAll(it => it.speed = percent / 100f);
    }

    void ClickDelete()
    {
        var (first, count) = Them.GetOffsetAndLength(view.point.Points(view.point.act_add).Count);
        for (int i = 0; i < count; i++)
            view.point.Paths.Remove(view.point[view.point.act_add], first);
        if (count > 0)
            view.point.Choose(view.point.act_add, -1);
    }
}
