using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>
/// The field, with an enemy or a whole wave and their paths: seen as in the game, from top, side and front, or in four pictures
/// at once. Enemies fly and fight there by the game's own rules.
/// </summary>
public sealed partial class UIToolViewEnemy : ToolPage
{
    public FieldPlane btnBackPlane;
    public Node objAll;

    /// <summary>The quarters with the pictures of the cameras.</summary>
    public Rect[] rectPanes;
    public Text[] txtPanes;

    /// <summary>The frame around the quarter in use.</summary>
    public Rect frame;

    /// <summary>The paths over the whole picture, and those in each quarter.</summary>
    public PathPicture paths;
    public PathPicture[] panePaths;
    public ButtonObject btnBack;
    public Text txtName;
    public Text txtPart;
    public ButtonObject[] btnCam;
    public ButtonObject btnCamAll;
    public ButtonObject btnCamReset;

    /// <summary>What lets the enemies fly, stops them and hides them.</summary>
    public Node objClock;
    public ButtonObject btnView;
    public ButtonObject btnSimulation;
    public ButtonObject btnPause;
    public Text txtTime;
    public InputFocus if_fps;
    public ButtonObject btnCamInGameDefualt;
    public InputFocus m_CamIndex;
    public ButtonObject btnSave;
    public ButtonObject btnSaveMoveData;
    public UIToolViewInfo info;
    public UIToolViewMovePointList pointList;
    public UIToolViewMovePointPrint uiprint;
    public UIToolViewWave viewWave;

    /// <summary>The ring around the chosen enemy.</summary>
    public PolygonGraphic select;

    /// <summary>The paths of the chosen enemy.</summary>
    [NotCopied]
    public UIToolViewMove point = new();

    [NotCopied]
    public FieldPreview preview;

    /// <summary>The enemy whose paths are shown; null while none is chosen.</summary>
    public FieldPreview.Part? Selected { get; private set; }

    public override bool HasChanges => point.Paths.IsChanged;

    public override string FileName => EditedPaths.File;

    public override void Init()
    {
        base.Init();
        preview = new FieldPreview(Tool.mgrPlay);
        InitCameras();
        btnBack.fncOnClick = _ => Back();
        btnSimulation.fncOnClick = _ => ClickSimulation();
        btnPause.fncOnClick = _ => ClickPause();
        btnView.fncOnClick = _ => ClickView();
        btnSave.fncOnClick = _ => Tool.uiEnemy.Save();
        btnSaveMoveData.fncOnClick = _ => Save();
        if_fps.Change.Add(EditFPS);
        info.Init(this);
        pointList.Init(this);
        uiprint.Init(this);
        viewWave.Init(this);
        point.Selected += ShowChosen;
        point.Appended += () => LookAtPoint(point.Point!);
        point.Paths.Begun += RestartPreview;
    }

    /// <summary>Shows an enemy of the table, and lets it fly.</summary>
    public void Show(int row)
    {
        Tool.ShowPlace(Tool.uiStage.MapId);
        var enemy = Tool.uiEnemy.Read(row);
        Open(enemy.model, $"{enemy.id}");
        btnSave.SetActive(true);
        btnSaveMoveData.SetActive(true);
        // The enemy may call others of its file.
        if (PLAY_DATA.ins.dataEnemy.dicData.TryGetValue(Tool.uiEnemy.File, out var others))
            PLAY_DATA.ins.groupEnemy = others;
        preview.SetCast([new FieldPreview.Part(enemy, Tool.uiGuidePoint.Entry)]);
        info.SetValue(row);
        Select(preview.Cast[0]);
        ClickCamReset();
        preview.Run(isRunning: true);
        ShowState();
    }

    /// <summary>Shows the library of all paths, without enemies. Its page lies over the field.</summary>
    public void ShowLibrary()
    {
        Tool.ShowPlace(Tool.uiStage.MapId);
        Open("", "");
        btnSave.SetActive(false);
        btnSaveMoveData.SetActive(false);
        info.SetActive(false);
        preview.SetCast([]);
        Select(null);
        ShowState();
    }

    /// <summary>The distance from the last point of a path to a new one.</summary>
    public float Step => Tool.uiPointShop.IsShown ? Tool.uiPointShop.Step : info.Step;

    /// <summary>Opens the field, which the caller then fills.</summary>
    public void Open(string name, string part)
    {
        txtName.Value = name;
        txtPart.Value = part;
        SetActive(true);
        Tool.ShowField(isOpen: true);
        btnBack.SetActive(!Tool.uiPointShop.IsShown);
        objClock.SetActive(!Tool.uiPointShop.IsShown);
        if_fps.SetQuietly(Preferences.GetString(SpeedKey, "1"));
        EditFPS(if_fps.Value);
        HidesPaths = false;
        info.btnPointView.ActiveHit(false);
        ShowCameras();
    }

    /// <summary>Shows the paths of an enemy; null for none.</summary>
    public void Select(FieldPreview.Part? who)
    {
        Selected = who;
        point.IsFlight = false;
        // Guns stand still. Their entries have angles in place of paths.
        bool flies = who is { Entry.act_type: not ACT_TYPE.Vorlance };
        foreach (var act in UIToolViewMove.Acts)
            point[act] = flies ? NumberOf(who!, act) : 0;
        if (who is not null)
        {
            point.Origin = FieldPreview.PlaceOf(who.Row, who.Entry);
            point.ReturnPlace = new Vector3(0, 0, who.Row.return_pos - who.Row.start_pos);
        }
        point.Choose(ACT.NONE, -1);
        info.RefreshPaths();
    }

    /// <summary>
    /// Replaces the chosen enemy after its values have changed, and all others of the same row. The preview begins anew.
    /// </summary>
    public void ReplaceSelected(FieldPreview.Part now)
    {
        var (act, index) = (point.act_add, point.Chosen);
        var cast = preview.Cast.ToArray();
        for (int i = 0; i < cast.Length; i++)
        {
            var was = cast[i];
            if (ReferenceEquals(was, Selected))
                cast[i] = now;
            else if (was.Row.id == now.Row.id)
                cast[i] = was with { Row = now.Row };
            viewWave.Replace(was, cast[i]);
        }
        preview.SetCast(cast);
        viewWave.RestartFlight();
        Select(now);
        point.Choose(act, index);
    }

    public override void Save(Action? next = null) => Save(FileName, EditedPaths.Source, SavePaths, next);

    public override void Reload() => point.Paths.Reload();

    public override bool Back()
    {
        if (!IsShown || Tool.uiPointShop.IsShown)
            return false;
        if (viewWave.IsShown)
            viewWave.Close();
        Hide();
        Tool.Reopen();
        return true;
    }

    public override void Hide()
    {
        if (!Node.IsActive)
            return;
        preview.Run(isRunning: false);
        preview.SetCast([]);
        SetActive(false);
        Tool.ShowField(isOpen: false);
        Time.Scale = 1;
    }

    /// <summary>Lets the enemies fly, or puts them back to their places.</summary>
    public void ClickSimulation()
    {
        preview.Run(!preview.IsRunning);
        viewWave.RestartFlight();
        SetGameCamera();
        ShowState();
    }

    /// <summary>Puts the enemies back to their places, because nobody flies while paths are changed.</summary>
    public void StopFlying()
    {
        if (preview.IsRunning)
            ClickSimulation();
    }

    public void ClickPause()
    {
        preview.Pause(!preview.IsPaused);
        ShowState();
    }

    /// <summary>
    /// Begins the preview anew, because enemies only look for their paths when they appear, and flights for their ships at the start.
    /// </summary>
    public void RestartPreview()
    {
        if (!IsShown)
            return;
        preview.Restart();
        viewWave.RestartFlight();
    }

    /// <summary>Shows on the buttons whether the enemies fly.</summary>
    public void ShowState()
    {
        btnSimulation.ActiveHit(preview.IsRunning);
        btnPause.ActiveHit(preview.IsPaused);
        viewWave.ShowState();
    }

    protected override void OnUpdate()
    {
        CheckKey();
        preview.Step();
        // Enemies that come later are hidden, too.
        preview.ShowModels(!hidesEnemies);
        FollowFlight();
        ShowTime();
        Draw();
    }

    const string SpeedKey = "TOOL_FPS";

    // Slower than this, nothing seems to move any more.
    const float LeastSpeed = 0.05f;
    const float MostSpeed = 10;

    bool hidesEnemies;

    // Hundredths of a second.
    int shownTime = -1;

    bool SavePaths(string file)
    {
        if (!point.Paths.Save())
        {
            Tool.Warn("SM_Tool_NotSaved", file);
            return false;
        }
        UIToolInput.Unmark(uiprint);
        Tool.TellSaved(file);
        return true;
    }

    /// <summary>
    /// The number of an act's path: that of the wave's entry, even if the path has no points yet, or else the enemy's own.
    /// </summary>
    static int NumberOf(FieldPreview.Part who, ACT act)
    {
        int own = who.Entry.GetActIndex(act);
        return own == -1 || EditedPaths.IsPathNumber(own) ? own : who.Row.GetActIndex(act);
    }

    void ShowTime()
    {
        int hundredths = (int)(preview.Seconds * 100);
        if (hundredths == shownTime)
            return;
        shownTime = hundredths;
        DefaultInterpolatedStringHandler text = $"{preview.Seconds:0.00}";
        txtTime.Write(ref text);
    }

    void ClickView()
    {
        hidesEnemies = !hidesEnemies;
        btnView.ActiveHit(hidesEnemies);
    }

    void EditFPS(string text)
    {
        bool isGood =
            float.TryParse(text, CultureInfo.InvariantCulture, out float speed)
            && speed is >= LeastSpeed and <= MostSpeed;
        if_fps.MarkWrong(!isGood);
        if (!isGood)
            return;
        Time.Scale = speed;
        Preferences.Set(SpeedKey, text);
    }

    void ShowChosen()
    {
        ArrangePanels();
        pointList.Show();
        uiprint.Show();
        info.RefreshPaths();
        isStale = true;
    }
}
