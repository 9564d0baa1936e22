/*
 * Applies one change to a run of points on the chosen path: attack setting, speed or deletion.
 * Each button reads the two typed numbers through TryReadRange, which marks both fields and stops
 * the change if they name no points. Settings go through ForAll, while deletion has its own loop
 * because it shifts the list. Both end in Choose, which raises Selected. Init must run first,
 * since it stores the view that the handlers use.
 */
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

    /// <summary>The points of the chosen act.</summary>
    IReadOnlyList<POINT> Points => view.point.Points(view.point.act_add);

    /// <summary>Reads which points the user has typed, and marks the fields if there are no such points.</summary>
    /// <param name="from">The first one, counted from 0.</param>
    /// <param name="to">The one behind the last.</param>
    bool TryReadRange(out int from, out int to)
    {
        // The single & parses both fields even if the first fails, so last has a value below.
        bool areNumbers =
            int.TryParse(if_start.Value, CultureInfo.InvariantCulture, out int first)
            & int.TryParse(if_end.Value, CultureInfo.InvariantCulture, out int last);
        bool isGood = areNumbers && first >= 1 && last >= first && first <= Points.Count;
        if_start.MarkWrong(!isGood);
        if_end.MarkWrong(!isGood);
        // With 5 points, 2 and 9 give from 1 and to 5, so indices 1 to 4. After a false result the
        // range is meaningless.
        from = first - 1;
        to = Math.Min(last, Points.Count);
        return isGood;
    }

    void ForAll(Action<POINT> change)
    {
        if (!TryReadRange(out int from, out int to))
            return;
        for (int i = from; i < to; i++)
            change(Points[i]);
        view.point.Paths.Touch();
        // Choosing the same point again only raises Selected.
        view.point.Choose(view.point.act_add, view.point.Chosen);
    }

    void SetAttack(int value) =>
        ForAll(it => PLAY_DATA.ins.dataMovePoint.SetValue(it, MOVE_POINT_DATA.MOVE_ATK, value));

    void ClickSpeed()
    {
        // A typed 150 becomes a speed of 1.5; zero and negative numbers are refused.
        bool isGood = int.TryParse(if_speed.Value, CultureInfo.InvariantCulture, out int percent) && percent > 0;
        if_speed.MarkWrong(!isGood);
        if (isGood)
            ForAll(it => it.speed = percent / 100f);
    }

    void ClickDelete()
    {
        if (!TryReadRange(out int from, out int to))
            return;
        // Later points move down after each removal, so the index stays at from.
        for (int i = from; i < to; i++)
            view.point.Paths.Remove(view.point[view.point.act_add], from);
        view.point.Choose(view.point.act_add, -1);
    }
}
