using Vimra.Engine;
using static Vimra.Game.MOVE_POINT_DATA;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>All values of the chosen point. Changes are seen in the field at once.</summary>
public sealed partial class UIToolViewMovePointPrint : Component
{
    public Text txtTitle;
    public ButtonObject btnAddPrev;
    public ButtonObject btnDelete;
    public ButtonObject btnClose;

    /// <summary>The values that only count on paths of enemies, and those that only count on a flight past a boss.</summary>
    public Node[] objBase;
    public Node[] objBoss;
    public Node objEpic;
    public ButtonObject btnLook;
    public Node objLook;

    public InputFocus if_x;
    public InputFocus if_y;
    public InputFocus if_z;
    public InputFocus if_s;
    public InputFocus if_ts;
    public InputFocus if_rz;

    /// <summary>The number of pieces of the curve on which the way to the point is drawn.</summary>
    public InputFocus if_curve;
    public InputFocus if_skill;
    public InputFocus if_call;
    public InputFocus if_animation;
    public InputFocus if_lookx;
    public InputFocus if_looky;
    public InputFocus if_lookz;
    public InputFocus if_time_look;
    public InputFocus if_rot_type;
    public InputFocus if_camx;
    public InputFocus if_camy;
    public InputFocus if_camz;
    public InputFocus if_shipx;
    public InputFocus if_shipy;
    public InputFocus if_shipz;
    public InputFocus if_cam_move_z;
    public InputFocus if_speed_cam_z;
    public InputFocus if_rot_speed;
    public InputFocus if_speed_cam_rot;
    public InputFocus if_speed_ship_rot;
    public InputFocus if_move_max;
    public InputFocus if_move_max_cam;

    /// <summary>The buttons for the enemy's attacks from this point on: no change, begin, stop.</summary>
    public ButtonObject[] btnAttack;
    public ButtonObject btnIsRotLock;
    public ButtonObject btnIsControlLock;
    public ButtonObject btnIsGameEnd;
    public ButtonObject btnIsMoveEnd;
    public ButtonObject btnLookType;
    public ButtonObject btnLookBefore;
    public ButtonObject btnLookNext;

    /// <summary>The buttons for the rounding of places: to hundredths, whole metres, tenths.</summary>
    public ButtonObject[] btnEditType;
    public ButtonObject btnChangeX;
    public ButtonObject btnChangeY;
    public ButtonObject btnChangeZ;
    public InputFocus if_handler;

    public FloatingPanel panel => Get<FloatingPanel>()!;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        point.edit_type = (int)MathF.Round(UIOption.FirstSet.GetValueOrDefault(EditTypeKey));
        Bind();
        btnClose.fncOnClick = _ => point.Choose(point.act_add, -1);
        btnDelete.fncOnClick = _ => ClickDelete();
        btnAddPrev.fncOnClick = _ => ClickAddPrev();
        btnLook.fncOnClick = _ => objLook.SetActive(!objLook.IsActive);
        btnLookType.fncOnClick = _ => Set(VEC_LOOK_TYPE, Value(VEC_LOOK_TYPE) == 0 ? 1 : 0);
        btnLookBefore.fncOnClick = _ => CopyLook(-1);
        btnLookNext.fncOnClick = _ => CopyLook(1);
        for (int i = 0; i < btnAttack.Length; i++)
        {
            int kind = i;
            btnAttack[i].fncOnClick = _ => Set(MOVE_ATK, kind);
        }
        for (int i = 0; i < btnEditType.Length; i++)
        {
            int kind = i;
            btnEditType[i].fncOnClick = _ => SetEditType(kind);
        }
        ButtonObject[] mirrors = [btnChangeX, btnChangeY, btnChangeZ];
        for (int i = 0; i < mirrors.Length; i++)
        {
            int axis = i;
            mirrors[i].fncOnClick = _ =>
            {
                point.Mirror(axis);
                view.StopFlying();
                UpdateValue();
            };
        }
        if_handler.SetQuietly(UIToolViewEnemy.ArrowStep);
        if_handler.Change.Add(static text => UIToolViewEnemy.ArrowStep = text);
        SetActive(false);
    }

    /// <summary>Opens the panel for the chosen point, or closes it if there is none.</summary>
    public void Show()
    {
        SetActive(point.Point is not null);
        if (point.Point is null)
            return;
        foreach (var it in objBase)
            it.SetActive(!point.IsFlight);
        foreach (var it in objBoss)
            it.SetActive(point.IsFlight);
        if (point.IsFlight)
            objLook.SetActive(false);
        objEpic.SetActive(point.IsFlight && ToolManager.ins.uiBoss.IsEpic);
        txtTitle.Value = Utility.Fill(Text.Strings("SM_Tool_PointNumber"), point.Chosen + 1);
        if (!ReferenceEquals(shown, point.Point))
            foreach (var field in fields)
                field.Input.GetAbove<UIToolInput>()!.imgImput.SetActive(false);
        shown = point.Point;
        UpdateValue();
    }

    /// <summary>Shows the point as it is now; the field that is typed into stays as it is.</summary>
    public void UpdateValue()
    {
        if (point.Point is not { } it)
            return;
        foreach (var field in fields)
            if (!field.Input.HasFocus)
            {
                field.Input.SetQuietly(field.Read(it));
                field.Input.MarkWrong(false);
            }
        for (int i = 0; i < btnAttack.Length; i++)
            btnAttack[i].ActiveHit((int)Value(MOVE_ATK) == i);
        for (int i = 0; i < btnEditType.Length; i++)
            btnEditType[i].ActiveHit(point.edit_type == i);
        foreach (var (button, key) in flags)
            button.ActiveHit(Value(key) != 0);
        bool isOwn = Value(VEC_LOOK_TYPE) != 0;
        btnLookType.txt!.Value = Text.Strings(isOwn ? "SM_Tool_Own" : "SM_Tool_World");
        btnLookBefore.txt!.Value = Text.Strings(isOwn ? "SM_Tool_Nose" : "SM_Tool_Before");
        btnLookNext.txt!.Value = Text.Strings(isOwn ? "SM_Tool_Tail" : "SM_Tool_Next");
    }

    /// <summary>Handles the keys for the chosen point, and those that go to the next one or the one before.</summary>
    public void CheckKey()
    {
        if (Input.WasReleased(Key.Insert))
            ClickAddPrev();
        if (Input.WasReleased(Key.PageDown))
            ClickEditType();
        int way = (Input.WasReleased(Key.Down) ? 1 : 0) - (Input.WasReleased(Key.Up) ? 1 : 0);
        if (way != 0 && point.Points(point.act_add).Count > 0)
            point.Choose(point.act_add, Math.Max(0, point.Chosen + way));
        else if (Input.WasReleased(Key.Delete))
            ClickDelete();
    }

    public void ClickDelete()
    {
        if (IsShown)
            point.DeletePoint();
    }

    public void ClickAddPrev()
    {
        if (IsShown)
            point.AddBeside(view.Step);
    }

    public void ClickEditType()
    {
        if (IsShown)
            SetEditType((point.edit_type + 1) % btnEditType.Length);
    }

    const string EditTypeKey = "TOOL_EDITTYPE";

    UIToolViewEnemy view;
    POINT? shown;
    UIToolViewMove point => view.point;

    static MOVE_POINT_DATA Table => PLAY_DATA.ins.dataMovePoint;

    float Value(int key) => point.Point is { } it ? Table.GetValue(it, key) : 0;

    void Set(int key, float value)
    {
        if (point.Point is not { } it)
            return;
        Table.SetValue(it, key, value);
        point.Paths.Touch();
        point.Choose(point.act_add, point.Chosen);
    }

    void SetEditType(int kind)
    {
        point.edit_type = kind;
        UIOption.FirstSet[EditTypeKey] = kind;
        UIOption.SaveDataStore();
        UpdateValue();
    }

    /// <summary>
    /// Copies the direction of view from the point before or after. If directions are the enemy's own, it looks ahead or back
    /// instead.
    /// </summary>
    void CopyLook(int way)
    {
        if (point.Point is not { } it)
            return;
        if (Value(VEC_LOOK_TYPE) != 0)
        {
            Table.SetValue(it, VEC_LOOK_X, 0);
            Table.SetValue(it, VEC_LOOK_Y, 0);
            Table.SetValue(it, VEC_LOOK_Z, -100 * way);
        }
        else if (Neighbour(way) is { } other)
            for (int key = VEC_LOOK_X; key <= VEC_LOOK_Z; key++)
                Table.SetValue(it, key, Table.GetValue(other, key));
        point.Paths.Touch();
        UpdateValue();
    }

    /// <summary>The point beside the chosen one, also on the path that comes before or after.</summary>
    POINT? Neighbour(int way)
    {
        var points = point.Points(point.act_add);
        if (points.ElementAtOrDefault(point.Chosen + way) is { } beside)
            return beside;
        return (point.act_add, way) switch
        {
            (ACT.BATTLE, -1) => point.Points(ACT.INTRO).FirstOrDefault(),
            (ACT.BATTLE, 1) => point.Points(ACT.OUTTRO).FirstOrDefault(),
            (ACT.OUTTRO, -1) => point.Points(ACT.BATTLE).LastOrDefault(),
            (ACT.INTRO or ACT.RETURN, -1) => point.Points(ACT.BATTLE).FirstOrDefault(),
            _ => null,
        };
    }
}
