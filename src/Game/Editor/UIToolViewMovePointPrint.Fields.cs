using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.MOVE_POINT_DATA;

namespace Vimra.Game;

// Which field shows which value of the point.
public sealed partial class UIToolViewMovePointPrint
{
    /// <summary>An input field, with the functions that write a point's value as text and take it from there.</summary>
    sealed record Field(InputFocus Input, Func<POINT, string> Read, Func<POINT, string, bool> Write);

    // Pieces of a curve.
    const int MostPieces = 64;

    readonly List<Field> fields = [];

    // The buttons that switch a value between 0 and 1.
    readonly List<(ButtonObject Button, int Key)> flags = [];

    void Bind()
    {
        foreach (var (axis, input) in ((InputFocus[])[if_x, if_y, if_z]).Index())
            Add(
                input,
                it => ToText(it.vec[axis]),
                (it, text) => TakeNumber(text, value => it.vec[axis] = MathF.Round(value, 2))
            );
        Add(
            if_s,
            static it => ToText(it.speed * 100),
            static (it, text) =>
                TakeNumber(text, value => it.speed = value > 0 ? Math.Max(1, MathF.Round(value)) / 100 : 1)
        );
        Add(
            if_animation,
            static it => it.ani,
            static (it, text) =>
            {
                it.ani = text;
                return true;
            }
        );
        BindCurve();
        Add(if_ts, TIME_STOP, 1000);
        Add(if_rz, ROT_Z, 100);
        (InputFocus, int)[] plain =
        [
            (if_skill, MOVE_SK),
            (if_call, CALL),
            (if_lookx, VEC_LOOK_X),
            (if_looky, VEC_LOOK_Y),
            (if_lookz, VEC_LOOK_Z),
            (if_time_look, TIME_LOOK),
            (if_rot_type, ROT_TYPE),
            (if_camx, VEC_CAM_ROT_X),
            (if_camy, VEC_CAM_ROT_Y),
            (if_camz, VEC_CAM_ROT_Z),
            (if_shipx, VEC_SHIP_ROT_X),
            (if_shipy, VEC_SHIP_ROT_Y),
            (if_shipz, VEC_SHIP_ROT_Z),
            (if_cam_move_z, CAM_MOVE_Z),
            (if_speed_cam_z, SPEED_CAM_Z),
            (if_rot_speed, ROT_SPEED),
            (if_speed_cam_rot, SPEED_CAM_ROT),
            (if_speed_ship_rot, SPEED_SHIP_ROT),
            (if_move_max, MOVE_MAX),
            (if_move_max_cam, MOVE_MAX_CAM),
        ];
        foreach (var (input, key) in plain)
            Add(input, key, 1);
        flags.AddRange([
            (btnIsRotLock, IS_ROT_LOCK),
            (btnIsControlLock, IS_CONTROL_LOCK),
            (btnIsGameEnd, IS_END_GAME),
            (btnIsMoveEnd, IS_END_MOVE),
        ]);
        foreach (var (button, key) in flags)
            button.fncOnClick = _ => Set(key, Value(key) == 0 ? 1 : 0);
    }

    /// <summary>Binds the number of pieces of the curve, which only the picture has: it isn't saved.</summary>
    void BindCurve()
    {
        fields.Add(new Field(if_curve, it => $"{point.Curve(it).Count}", static (_, _) => true));
        if_curve.Change.Add(text =>
        {
            if (point.Point is { } it)
                if_curve.MarkWrong(
                    !TakeNumber(text, value => point.Curve(it).Count = Math.Clamp((int)value, 0, MostPieces))
                );
            view.Redraw();
        });
        if_curve.EditEnd.Add(_ => UpdateValue());
    }

    /// <summary>Binds a field to a value that points have by its key.</summary>
    /// <param name="parts">The typed number is the value times this.</param>
    void Add(InputFocus input, int key, float parts) =>
        Add(
            input,
            it => ToText(Table.GetValue(it, key) * parts),
            (it, text) => TakeNumber(text, value => Table.SetValue(it, key, Round(key, value / parts)))
        );

    void Add(InputFocus input, Func<POINT, string> read, Func<POINT, string, bool> write)
    {
        fields.Add(new Field(input, read, write));
        input.Change.Add(text =>
        {
            if (point.Point is not { } it)
                return;
            bool isGood = write(it, text);
            input.MarkWrong(!isGood);
            if (!isGood)
                return;
            point.Paths.Touch();
            // The list of points and the enemy's panel also tell of the value.
            point.Choose(point.act_add, point.Chosen);
        });
        // The value is now as exact as the file will have it.
        input.EditEnd.Add(_ => UpdateValue());
    }

    // The sum turns -0, which mirrored and rounded places have, into 0.
    static string ToText(float value) => (value + 0f).ToString("0.###", CultureInfo.InvariantCulture);

    /// <summary>Takes a typed number; an empty text is 0. False if the text is no number.</summary>
    static bool TakeNumber(string text, Action<float> take)
    {
        float value = 0;
        if (
            text.Length > 0
            && !(float.TryParse(text, CultureInfo.InvariantCulture, out value) && float.IsFinite(value))
        )
            return false;
        take(value);
        return true;
    }
}
