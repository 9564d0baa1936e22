/*
 * Lists the points of the chosen path as numbered rows, and keeps the chosen row in sight. Init
 * wires the buttons once and hides the list; Show then rebuilds title, rows, scroll position and
 * tools from view.point, which holds the path and the chosen index. Pressing a row goes back
 * through Choose, so the selection is kept there and not in the rows.
 */
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>
/// The points of the chosen path, one below the other. A second press on one brings it into the middle of the picture.
/// </summary>
public sealed class UIToolViewMovePointList : Component
{
    public Text txtTitle;

    /// <summary>Opens the tools for several points.</summary>
    public ButtonObject btnSeveral;
    public ButtonObject btnClose;
    public ButtonObject btnOpen;
    public ScrollView objScroll;
    public Rect rectContent;

    /// <summary>The template for a point.</summary>
    public ButtonObject btnPoint;
    public UIToolViewMovePointAttack attack;
    public UIToolViewMovePointListBoss WavePoint;

    public FloatingPanel panel => Get<FloatingPanel>()!;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        btnPoint.SetActive(false);
        btnSeveral.fncOnClick = _ => attack.SetActive(!attack.Node.IsActive);
        btnClose.fncOnClick = btnOpen.fncOnClick = _ => panel.Toggle();
        panel.OpenChanged.Add(isOpen =>
        {
            btnClose.SetActive(isOpen);
            btnOpen.SetActive(!isOpen);
        });
        attack.Init(owner);
        WavePoint.Init(owner);
        SetActive(false);
    }

    public void Show()
    {
        // Without a chosen act the points are empty, and the list hides before a title is made.
        var (act, points) = (view.point.act_add, view.point.Points(view.point.act_add));
        SetActive(act > ACT.NONE);
        if (act <= ACT.NONE)
            return;
        string name = act switch
        {
            ACT.INTRO => "SM_Tool_Comes",
            ACT.OUTTRO => "SM_Tool_Leaves",
            ACT.RETURN => "SM_Tool_Returns",
            _ => "SM_Tool_Fights",
        };
        // In the library, a path belongs to no act.
        txtTitle.Value =
            ToolManager.ins.uiPointShop.IsShown ? $"[{view.point[act]}]"
            : EditedPaths.IsPathNumber(view.point[act]) ? $"{Text.Strings(name)} {view.point[act]}"
            : Text.Strings(name);
        rows.ShowCopies(btnPoint, points.Count, Prepare);
        for (int i = 0; i < points.Count; i++)
        {
            rows[i].ActiveHit(i == view.point.Chosen);
            rows[i].txt!.Value = $"{i + 1}";
            // An icon shows one thing only, so shooting wins over a stop in time.
            rows[i].Node.Find("icon")!.Get<Image>()!.Sprite = Sprite.Find(
                UIToolViewEnemy.Shoots(points[i]) ? "icon/target"
                : points[i].dicData.GetValueOrDefault(MOVE_POINT_DATA.TIME_STOP) != 0 ? "icon/time"
                : "blank"
            );
            rows[i].Node.Find("chip")!.Get<Image>()!.Color = UIToolViewEnemy.ColorOf(act);
        }
        // Content is at least as high as the view, or the upper limit of the clamp below would
        // fall under 0 and Math.Clamp would throw.
        rectContent.Height = Math.Max(objScroll.Rect.Height, points.Count * Pitch);
        // With none chosen, -1 gives -32 and nothing scrolls. In a view 200 high at offset 0,
        // index 10 of 20 lies at 320, out of sight, so the offset becomes 220.
        if (
            view.point.Chosen * Pitch is >= 0 and var at
            && (at < objScroll.Offset.Y || at + Pitch > objScroll.Offset.Y + objScroll.Rect.Height)
        )
            objScroll.Offset = new Vector2(
                0,
                Math.Clamp(at - objScroll.Rect.Height / 2, 0, rectContent.Height - objScroll.Rect.Height)
            );
        // Tools for several points close along with their button when a path has fewer than two
        // points.
        btnSeveral.SetActive(!view.point.IsFlight && points.Count > 1);
        if (!btnSeveral.Node.IsActive)
            attack.SetActive(false);
        WavePoint.Show();
    }

    const float Pitch = 32;

    UIToolViewEnemy view;
    readonly List<ButtonObject> rows = [];

    /// <summary>
    /// Shifts the row from where it stands, so a second call on the same row would shift it again.
    /// </summary>
    void Prepare(ButtonObject made, int index)
    {
        made.Rect.Anchored -= new Vector2(0, index * Pitch);
        // The comparison must come before Choose, which makes this row the chosen one; otherwise
        // the first press would already move the picture.
        made.fncOnClick = _ =>
        {
            if (index == view.point.Chosen)
                view.LookAtPoint(view.point.Point!);
            view.point.Choose(view.point.act_add, index);
        };
    }
}
