using System.Globalization;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows other paths to compare with the edited ones, and turns or mirrors those as a whole. Hidden in waves, whose enemies have
/// their own places.
/// </summary>
public sealed class UIToolGuidePoint : Component
{
    public InputFocus IF_BATTLE;
    public InputFocus IF_INTRO;
    public InputFocus IF_OUTRO;
    public InputFocus IF_RETURN;

    /// <summary>The depth at which the other paths begin.</summary>
    public InputFocus IF_START;

    /// <summary>The place of the edited enemy.</summary>
    public InputFocus IF_START_X;
    public InputFocus IF_START_Y;

    /// <summary>The degrees of a turn, or the x of the plane at which paths are mirrored.</summary>
    public InputFocus IF_ROT_Z;
    public ButtonObject btnRotX;
    public ButtonObject btnRotY;
    public ButtonObject btnRotZ;
    public ButtonObject btnChangeX;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        paths = [IF_BATTLE, IF_INTRO, IF_OUTRO, IF_RETURN];
        // The preferences number them in this order.
        InputFocus[] kept = [.. paths, IF_START, IF_START_X, IF_START_Y];
        foreach (var (i, field) in kept.Index())
        {
            string key = $"TOOL_GUIDE_{i + 1:00}";
            field.SetQuietly(Preferences.GetString(key, field == IF_START ? $"{UsualDepth}" : "0"));
            field.Change.Add(text =>
            {
                Preferences.Set(key, text);
                view.Redraw();
            });
        }
        IF_START_X.Change.Add(_ => Place());
        IF_START_Y.Change.Add(_ => Place());
        IF_ROT_Z.SetQuietly("0");
        btnRotX.fncOnClick = _ => Turn(-Vector3.UnitX);
        btnRotY.fncOnClick = _ => Turn(Vector3.UnitY);
        btnRotZ.fncOnClick = _ => Turn(Vector3.UnitZ);
        btnChangeX.fncOnClick = _ => Mirror();
        view.Guides = Guides;
    }

    /// <summary>An entry that brings the edited enemy to the place that is typed.</summary>
    public SHOW_ENEMY_DATA Entry => new() { enemy_dir_x = Number(IF_START_X), enemy_dir_y = Number(IF_START_Y) };

    // The depth at which most enemies appear.
    const int UsualDepth = 300;

    UIToolViewEnemy view;

    // The fields for the numbers of other paths.
    InputFocus[] paths = [];

    static float Number(InputFocus field, float otherwise = 0) =>
        float.TryParse(field.Value, CultureInfo.InvariantCulture, out float number) ? number : otherwise;

    IEnumerable<(int Path, Vector3 Origin, Vector3 Begin)> Guides()
    {
        if (!view.viewWave.IsShown)
        {
            var from = new Vector3(0, 0, Number(IF_START, UsualDepth));
            // Enemies leave from the last point of their fight.
            var end = EditedPaths.Points((int)Number(IF_BATTLE)) is [.., var last] ? last.vec : view.point.ReturnPlace;
            return paths
                .Select(it => (Path: (int)Number(it), from, it == IF_OUTRO ? end : default))
                .Where(static it => EditedPaths.IsPathNumber(it.Path));
        }
        int flight = PlayManager.ins.mgrBoss.id_point;
        return UIToolViewMovePointListBoss.ShowsGuide && flight > 0 && !view.point.IsFlight
            ? [(flight, default, default)]
            : [];
    }

    void Place()
    {
        if (!view.viewWave.IsShown && view.Selected is { } selected)
            view.ReplaceSelected(selected with { Entry = Entry });
    }

    /// <summary>Turns the paths. The enemies go back to their places, because nobody flies while paths are changed.</summary>
    void Turn(Vector3 axis)
    {
        view.point.Rotate(axis, TypedWhole());
        Stop();
    }

    void Mirror()
    {
        view.point.MirrorAll(TypedWhole());
        Stop();
    }

    /// <summary>The typed number. If it is no whole number, 0 is written there instead.</summary>
    int TypedWhole()
    {
        if (int.TryParse(IF_ROT_Z.Value, CultureInfo.InvariantCulture, out int number))
            return number;
        IF_ROT_Z.SetQuietly("0");
        return 0;
    }

    void Stop()
    {
        view.StopFlying();
        view.uiprint.UpdateValue();
    }
}
