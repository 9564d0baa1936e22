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
        kept = [IF_BATTLE, IF_INTRO, IF_OUTRO, IF_RETURN, IF_START, IF_START_X, IF_START_Y];
        for (int i = 0; i < kept.Length; i++)
        {
            string key = $"TOOL_GUIDE_{i + 1:00}";
            kept[i].SetQuietly(Preferences.GetString(key, i == 4 ? "300" : "0"));
            kept[i]
                .Change.Add(text =>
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

    UIToolViewEnemy view;
    InputFocus[] kept = [];

    static float Number(InputFocus field, float otherwise = 0) =>
        float.TryParse(field.Value, CultureInfo.InvariantCulture, out float number) ? number : otherwise;

    IEnumerable<(int Path, Vector3 Origin, Vector3 Begin)> Guides()
    {
        if (!view.viewWave.IsShown)
        {
            var from = new Vector3(0, 0, Number(IF_START, 300));
            // Enemies leave from the last point of their fight.
            var end = EditedPaths.Points((int)Number(IF_BATTLE)) is [.., var last] ? last.vec : view.point.ReturnPlace;
            return kept.Take(4)
                .Select(it => (Path: (int)Number(it), from, it == IF_OUTRO ? end : default))
                .Where(static it => EditedPaths.MayBe(it.Path));
        }
        int flight = PlayManager.ins.mgrBoss.id_point;
        return UIToolViewMovePointListBoss.ShowsGuide && flight > 0 && !view.point.IsFlight
            ? [(flight, default, default)]
            : [];
    }

    void Place()
    {
        if (!view.viewWave.IsShown && view.Looked is { } looked)
            view.Relook(looked with { Entry = Entry });
    }

    /// <summary>Turns the paths. The enemies go back to their places, because nobody flies while paths are changed.</summary>
    void Turn(Vector3 axis)
    {
        view.point.Rotate(axis, Degrees());
        Stop();
    }

    void Mirror()
    {
        view.point.MirrorAll(Degrees());
        Stop();
    }

    /// <summary>The typed number. If it is no whole number, 0 is written there instead.</summary>
    int Degrees()
    {
        if (int.TryParse(IF_ROT_Z.Value, CultureInfo.InvariantCulture, out int number))
            return number;
        IF_ROT_Z.SetQuietly("0");
        return 0;
    }

    void Stop()
    {
        view.Stand();
        view.uiprint.UpdateValue();
    }
}

/// <summary>Chooses the squad in the field, by the models of the ships. Test flights use the same squad.</summary>
public sealed class UIToolViewShip : Component
{
    public ButtonObject btnShips;
    public InputFocus if_player;
    public InputFocus if_ship02;
    public InputFocus if_ship03;

    public void Init()
    {
        btnShips.fncOnClick = _ => panel.Toggle();
        InputFocus[] fields = [if_player, if_ship02, if_ship03];
        for (int i = 0; i < fields.Length; i++)
        {
            int place = i;
            var field = fields[i];
            field.SetQuietly(PLAY_DATA.ins.dataShip.list.ElementAtOrDefault(TestSquad.At(place))?.model ?? "");
            field.Change.Add(text =>
            {
                int row = PLAY_DATA.ins.dataShip.list.FindIndex(it =>
                    it.model.Equals(text, StringComparison.OrdinalIgnoreCase)
                );
                field.Get<InputLook>()?.IsWrong = row < 0;
                if (row < 0)
                    return;
                TestSquad.Set(place, row);
                UIOption.SaveDataStore();
                ToolManager.ins.BuildSquad();
            });
        }
        panel.Fold(false);
    }

    FloatingPanel panel => Get<FloatingPanel>()!;
}
