using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>A wave in the field, with its time line below. Changes are seen at once, and go into the open script.</summary>
public sealed partial class UIToolViewWave : Component
{
    public ButtonObject btnBack;
    public ButtonObject btnSave;
    public Rect wave;
    public Text txtName;
    public InputFocus if_wait;

    /// <summary>The template for a cell of <see cref="WaveEntryCells"/>.</summary>
    public UIToolInput value;
    public ButtonObject btnDelete;

    /// <summary>The template for a second of the time line.</summary>
    public Node second;
    public ScrollView rectScroll;
    public Rect rectContent;

    /// <summary>The template for an entry on the time line.</summary>
    public UIToolScoreRow entry;
    public Rect rectNow;

    public FloatingPanel panel => wave.Get<FloatingPanel>()!;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        SetActive(false);
        entry.SetActive(false);
        value.SetActive(false);
        btnBack.fncOnClick = _ => view.Back();
        btnSave.fncOnClick = _ => ClickSave();
        btnDelete.fncOnClick = _ => ClickDelete();
        panel.OpenChanged.Add(_ => view.ShowCameras());
        if_wait.Change.Add(text =>
        {
            File.Set(shownWave.Row, File.Column("wave_wait_time"), text);
            if_wait.MarkWrong(!File.IsGood(File.Column("wave_wait_time"), text));
        });
        SecondsRuler.Make(second, SecondWidth);
        cells = new WaveEntryCells(value, ShowEdited);
        begin = rectNow.Anchored.X;
    }

    /// <summary>Opens the field for a wave and lets it fly. Changed enemies of another file have to be saved or dropped first.</summary>
    public void Show(UIToolStage page, WaveFile.Wave it)
    {
        var enemies = Tool.uiEnemy;
        if (enemies.HasChanges && enemies.File != page.File!.Enemies)
        {
            Tool.Leave([enemies], () => Show(page, it));
            return;
        }
        stage = page;
        shownWave = it;
        chosen = null;
        enemies.Open(File.Enemies);
        txtName.Value = stage.NameOf(it);
        if_wait.SetQuietly(File.Get(it.Row, "wave_wait_time"));
        PathBefore = File.Waves.IndexOf(it) is > 0 and var at ? FlightOf(File.Waves[at - 1]) : -1;
        OpenField();
        // The cameras look for the enemies that this puts into the field.
        Refresh();
        ShowChosen();
        view.ClickCamReset();
        // The flight goes by the enemies of the preview, so it begins after each start of that.
        view.preview.Run(isRunning: true);
        RestartFlight();
        view.ShowState();
    }

    public void Close()
    {
        EndFlight();
        SetActive(false);
        Tool.uiGuidePoint.SetActive(true);
        view.select.SetActive(false);
        view.info.SetActive(true);
    }

    /// <summary>Chooses the enemy at a place of the picture; false if there is none.</summary>
    public bool Pick(Camera camera, Vector2 place)
    {
        List<string>? found = null;
        float least = float.MaxValue;
        foreach (var (row, it) in cast)
        {
            if (
                it.Enemy.OrNull() is not { IsOnField: true } enemy
                || !camera.ToCanvas(enemy.tran.Position, out var seen)
            )
                continue;
            float far = Vector2.Distance(seen, place);
            if (far >= least || far >= Reach && !IsOn(enemy, camera, place))
                continue;
            found = row;
            least = far;
        }
        if (found is null)
            return false;
        Choose(found);
        return true;
    }

    /// <summary>Replaces an enemy of the wave after its values have changed.</summary>
    public void Replace(FieldPreview.Part? was, FieldPreview.Part now)
    {
        int at = cast.FindIndex(it => ReferenceEquals(it.Part, was));
        if (at >= 0)
            cast[at] = (cast[at].Row, now);
    }

    public void ShowState()
    {
        if (IsShown)
            Mark();
    }

    /// <summary>Chooses an entry, or none if it is chosen already.</summary>
    public void Choose(List<string>? row)
    {
        chosen = ReferenceEquals(row, chosen) ? null : row;
        ShowChosen();
        Mark();
    }

    /// <summary>Deletes the chosen entry, after a question. A boss or a gun may belong to an earlier wave.</summary>
    public void ClickDelete()
    {
        if (chosen is not null)
            stage.ClickDelete(
                File.Waves.Find(it => it.Entries.Contains(chosen))!,
                chosen,
                () =>
                {
                    chosen = null;
                    Refresh();
                    ShowChosen();
                }
            );
    }

    protected override void OnUpdate()
    {
        FollowPath();
        rectNow.Anchored = rectNow.Anchored with
        {
            X = begin + Math.Min((float)view.preview.Seconds, SecondsRuler.Length + 0.2f) * SecondWidth,
        };
        ShowRing();
    }

    /// <summary>Canvas units that a second takes.</summary>
    public const float SecondWidth = 134;

    // The distance from one entry to the next.
    const float Pitch = 16;

    // The distance up to which a press still means an enemy, however small that is.
    const float Reach = 60;

    UIToolViewEnemy view;
    UIToolStage stage;
    WaveFile.Wave shownWave;

    /// <summary>The chosen entry of the wave; null for none.</summary>
    List<string>? chosen;
    WaveEntryCells cells;

    // The place on the time line where the wave begins.
    float begin;

    readonly List<(List<string> Row, FieldPreview.Part Part)> cast = [];
    readonly List<UIToolScoreRow> rows = [];

    WaveFile File => stage.File!;

    static ToolManager Tool => ToolManager.ins;

    /// <summary>Whether a place of the picture lies within the box around an enemy.</summary>
    static bool IsOn(Enemy enemy, Camera camera, Vector2 place)
    {
        if (enemy.shipModel.OrNull() is not { } ship || ship.Look.OrNull()?.Model is not { } model)
            return false;
        Vector2 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (float x in (ReadOnlySpan<float>)[model.Min.X, model.Max.X])
        foreach (float y in (ReadOnlySpan<float>)[model.Min.Y, model.Max.Y])
        foreach (float z in (ReadOnlySpan<float>)[model.Min.Z, model.Max.Z])
        {
            camera.ToCanvas(ship.tranModel.ToWorld(new(x, y, z)), out var corner);
            (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
        }
        return Vector2.Clamp(place, low, high) == place;
    }

    /// <summary>The map on which the wave is fought. A wave before it may have changed the map.</summary>
    int MapOf(WaveFile.Wave it) =>
        MapChangerOf(it).Entries.FindLast(ChangesMap) is { } change ? File.ValueOf(change) : stage.MapId;

    /// <summary>The wave that has brought the map on which a wave is fought. The stage's own map comes with the first wave.</summary>
    WaveFile.Wave MapChangerOf(WaveFile.Wave it) =>
        File.Waves.Take(File.Waves.IndexOf(it) + 1).LastOrDefault(wave => wave.Entries.Exists(ChangesMap))
        ?? File.Waves[0];

    bool ChangesMap(List<string> row) =>
        File.ActOf(row) == ACT_TYPE.MapChange && PLAY_DATA.ins.dataMap.dic.ContainsKey(File.ValueOf(row));

    /// <summary>Opens the field without what belongs to a single enemy.</summary>
    void OpenField()
    {
        SetActive(true);
        Tool.uiGuidePoint.SetActive(false);
        view.Open(File.Name, "");
        view.info.SetActive(false);
        view.btnSave.SetActive(false);
        view.pointList.WavePoint.IF_START.SetQuietly("1");
    }

    /// <summary>Shows the script as it is now, on the time line and in the field.</summary>
    void Refresh()
    {
        // A flight past a boss calls further waves of the script.
        PLAY_DATA.ins.SetData(stage.FileName, File.ToString());
        Tool.ShowPlace(MapOf(shownWave));
        // Whether there is a flight decides which enemies come, and the flight then looks for its boss among them.
        SetUpFlight();
        ChooseCast();
        StartFlight();
        ShowEntries();
        Mark();
    }

    /// <summary>Puts the enemies of the wave into the field, and those of earlier waves that are still there.</summary>
    void ChooseCast()
    {
        cast.Clear();
        var first = File.Waves[0];
        // The boss of a flight comes with the first wave, and is there in all others.
        if (stage == Tool.uiBoss && !Tool.uiBoss.IsEpic && Boss.HasPath && !ReferenceEquals(first, shownWave))
            AddToCast(first);
        var mapChanger = MapChangerOf(shownWave);
        // The guns of a place stand there until they are shot.
        if (Tool.uiBoss.IsEpic && !ReferenceEquals(mapChanger, shownWave))
            AddToCast(mapChanger, onlyGuns: true);
        AddToCast(shownWave);
        view.preview.SetCast([.. cast.Select(static it => it.Part)]);
    }

    void AddToCast(WaveFile.Wave from, bool onlyGuns = false)
    {
        foreach (var row in from.Entries)
        {
            var act = File.ActOf(row);
            bool isWanted = onlyGuns
                ? act == ACT_TYPE.Vorlance
                : EnemyLooks.BringsEnemy(act) || act == ACT_TYPE.LinkEnemyCall;
            if (isWanted && EnemyOf(File.ValueOf(row)) is { } enemy)
                cast.Add((row, new FieldPreview.Part(enemy, File.Read(row))));
        }
    }

    /// <summary>Shows the entries of the wave on its time line.</summary>
    void ShowEntries()
    {
        rows.ShowCopies(
            entry,
            shownWave.Entries.Count,
            (it, place) =>
            {
                it.Rect.Anchored -= new Vector2(0, place * Pitch);
                it.Name = $"line{place}";
                it.Init(this);
            }
        );
        for (int i = 0; i < shownWave.Entries.Count; i++)
            rows[i].Show(File, shownWave.Entries[i], stage.Enemies);
        rectContent.Height = Math.Max(rectScroll.Rect.Height, shownWave.Entries.Count * Pitch);
    }

    /// <summary>An enemy of the script's file, with what has been typed since it was saved.</summary>
    ENEMY_DATA? EnemyOf(int id)
    {
        var enemies = Tool.uiEnemy;
        int row = enemies.HasChanges ? enemies.Table!.FindRow($"{id}") : -1;
        return row >= 0 ? enemies.Read(row) : stage.Enemies.GetValueOrDefault(id);
    }

    void ClickSave() => Tool.uiEnemy.SaveChanges(() => view.SaveChanges(() => stage.Save()));

    void Mark()
    {
        foreach (var row in rows)
            row.Mark(ReferenceEquals(row.Entry, chosen));
    }

    void ShowChosen()
    {
        cells.Show(stage, chosen);
        btnDelete.SetActive(chosen is not null);
        LookAtChosen();
    }

    /// <summary>Shows the paths of the enemy that the chosen entry brings, or the flight that it names.</summary>
    void LookAtChosen()
    {
        var who = cast.Find(it => ReferenceEquals(it.Row, chosen)).Part;
        if (chosen is not null && File.ActOf(chosen) == ACT_TYPE.WavePoint)
        {
            view.Select(null);
            view.point.IsFlight = true;
            view.point.Origin = default;
            view.point[ACT.INTRO] = File.ValueOf(chosen);
            view.point.Choose(ACT.INTRO, -1);
            view.info.SetActive(false);
            return;
        }
        view.Select(who);
        int row = who is null ? -1 : Tool.uiEnemy.Table?.FindRow($"{who.Row.id}") ?? -1;
        view.info.SetActive(row >= 0);
        if (row >= 0)
            view.info.SetValue(row);
    }

    /// <summary>Shows the wave after a value of the chosen entry has changed.</summary>
    void ShowEdited()
    {
        Refresh();
        LookAtChosen();
    }

    /// <summary>Moves the ring to the chosen enemy, and hides it if that is out of sight.</summary>
    void ShowRing()
    {
        var enemy = view.Selected?.Enemy.OrNull();
        Vector2 seen = default;
        bool isSeen = enemy is { IsOnField: true } && view.CurrentCamera.ToCanvas(enemy.tran.Position, out seen);
        view.select.SetActive(isSeen);
        if (isSeen)
            view.select.Rect.Anchored = seen;
    }
}
