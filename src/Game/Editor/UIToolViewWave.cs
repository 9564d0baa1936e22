using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>A wave in the field, with its time line below. Changes are seen at once, and go into the open script.</summary>
public sealed class UIToolViewWave : Component
{
    public ButtonObject btnBack;
    public ButtonObject btnSave;
    public Rect wave;
    public Text txtName;
    public InputFocus if_wait;

    /// <summary>The template for a value of the chosen entry.</summary>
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

    /// <summary>The path past a boss that the wave before flies; -1 for none.</summary>
    public int PathBefore { get; private set; } = -1;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        SetActive(false);
        entry.SetActive(false);
        value.SetActive(false);
        btnBack.fncOnClick = _ => view.Back();
        btnSave.fncOnClick = _ => ClickSave();
        btnDelete.fncOnClick = _ => ClickDelete();
        panel.Folded.Add(_ => view.ShowEyes());
        if_wait.Change.Add(text =>
        {
            File.Set(part!.Row, File.Column("wave_wait_time"), text);
            if_wait.Get<InputLook>()?.IsWrong = !File.IsGood(File.Column("wave_wait_time"), text);
        });
        for (int i = 0; i <= Seconds; i++)
        {
            var made = i == 0 ? second : second.Copy(second.Parent);
            made.Rect.Anchored += new Vector2(i * Second, 0);
            made.GetBelow<Text>()!.Value = i == 0 ? "0" : Utility.Fill(Text.Strings("SM_Tool_Seconds"), i);
        }
        begin = rectNow.Anchored.X;
    }

    public void Show(UIToolStage page, WaveFile.Wave it)
    {
        var enemies = Tool.uiEnemy;
        if (enemies.HasChanges && enemies.File != page.File!.Enemies)
        {
            Tool.Leave([enemies], () => Show(page, it));
            return;
        }
        (stage, part, chosen) = (page, it, null);
        enemies.Open(File.Enemies);
        txtName.Value = Utility.Fill(Text.Strings("SM_Tool_WaveNumber"), File.NumberOf(it.Row)!);
        if_wait.SetQuietly(File.Get(it.Row, "wave_wait_time"));
        SetActive(true);
        Tool.uiGuidePoint.SetActive(false);
        view.Open(File.Name, "");
        view.info.SetActive(false);
        view.btnSave.SetActive(false);
        PathBefore = File.Waves.IndexOf(it) is > 0 and var at ? FlightOf(File.Waves[at - 1]) : -1;
        view.pointList.WavePoint.IF_START.SetQuietly("1");
        Refresh();
        ShowChosen();
        view.ClickCamReset();
        view.preview.Run(true);
        BeginFlightAnew();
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
        float least = Reach;
        foreach (var (row, it) in cast)
            if (
                it.Enemy.OrNull() is { IsOnField: true } enemy
                && camera.ToCanvas(enemy.tran.Position, out var seen)
                && Vector2.Distance(seen, place) is var far
                && far < least
            )
                (found, least) = (row, far);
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

    /// <summary>
    /// Puts squad and boss where they are at the typed point of the flight. They fly on from there, unless all stands.
    /// </summary>
    public void StartFlight()
    {
        if (Boss.id_point < 0)
            return;
        Boss.stage.START_POS = view.pointList.WavePoint.First;
        Boss.stage.SetType(Tool.uiBoss.IsEpic ? BossStage.STAGE_TYPE.EPIC : BossStage.STAGE_TYPE.BOSS);
        PlayManager.ins.mgrEpic.index_loop = -1;
        Boss.Show();
        Boss.SetBoss();
        // The flight takes the openings along, whose cameras would show their own picture.
        foreach (var show in (Component?[])[PlayManager.ins.mgrIntro.introAni, PlayManager.ins.mgrIntro.specialAni])
            show.OrNull()?.SetActive(false);
    }

    /// <summary>Begins the flight past a boss anew.</summary>
    public void BeginFlightAnew()
    {
        if (!IsFlight)
            return;
        ResetFlight();
        Boss.emgBoss = null;
        // Places are measured from the field, which lies elsewhere now.
        view.preview.Restart();
        StartFlight();
    }

    /// <summary>Whether the wave is a flight past a boss.</summary>
    public bool IsFlight => IsShown && Boss.id_point >= 0;

    /// <summary>Moves the field back to where it lay before the flight.</summary>
    public void ResetFlight()
    {
        var road = Boss.stage;
        road.tranRotGround.ResetPose();
        road.tranGround.LocalRotation = Quaternion.Identity;
        road.tranStage.ResetPose();
        view.Redraw();
    }

    /// <summary>Copies the points of the map's own path into the edited one.</summary>
    public void TakeMapPoints()
    {
        // In the field, the edited path has replaced the map's own, so the map is loaded once more.
        var place = PlayManager.ins.mgrLand.GetSpace(PlayManager.ins.mgrStage.m_MapData?.Map ?? "")!.Node;
        place.SetActive(false);
        var (paths, path, count) = (view.point.Paths, view.point[ACT.INTRO], 0);
        foreach (var from in place.GetAllBelow<FieldMapMove>())
        {
            var point = EditedPaths.Points(path).ElementAtOrDefault(count) ?? paths.Insert(path, count, default);
            point.vec = view.point.Round(place.ToLocal(from.Node.Position));
            Copy(from, point);
            count++;
        }
        World.Destroy(place);
        if (count == 0)
        {
            Tool.Warn("SM_Tool_NoMapPoints");
            return;
        }
        paths.Touch();
        view.point.Choose(ACT.INTRO, 0);
    }

    static void Copy(FieldMapMove from, POINT to)
    {
        to.speed = from.SPEED_RATE == 0 ? 1 : from.SPEED_RATE * 0.01f;
        to.ani = from.CALL_ANI;
        (int Key, float Value)[] values =
        [
            (MOVE_POINT_DATA.ROT_SPEED, from.ROT_SPEED),
            (MOVE_POINT_DATA.VEC_CAM_ROT_X, from.VEC_CAM_ROT.X),
            (MOVE_POINT_DATA.VEC_CAM_ROT_Y, from.VEC_CAM_ROT.Y),
            (MOVE_POINT_DATA.VEC_CAM_ROT_Z, from.VEC_CAM_ROT.Z),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_X, from.VEC_SHIP_ROT.X),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_Y, from.VEC_SHIP_ROT.Y),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_Z, from.VEC_SHIP_ROT.Z),
            (MOVE_POINT_DATA.CAM_MOVE_Z, from.CAM_MOVE_Z),
            (MOVE_POINT_DATA.MOVE_MAX, from.MOVE_MAX),
            (MOVE_POINT_DATA.MOVE_MAX_CAM, from.MOVE_CAM_MAX),
            (MOVE_POINT_DATA.CALL, Math.Max(0, from.CALL_WAVE_INDEX)),
            (MOVE_POINT_DATA.IS_CONTROL_LOCK, from.IS_CONTROL_LOCK ? 1 : 0),
            (MOVE_POINT_DATA.IS_END_GAME, from.IS_END_GAME ? 1 : 0),
            (MOVE_POINT_DATA.IS_END_MOVE, from.IS_END_MOVE ? 1 : 0),
        ];
        foreach (var (key, value) in values)
            PLAY_DATA.ins.dataMovePoint.SetValue(to, key, value);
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
        // The flight takes over changes of its path at once.
        if (Boss.id_point >= 0 && flown != view.point.Paths.Version)
        {
            flown = view.point.Paths.Version;
            Boss.SetPoint(Boss.id_point);
        }
        rectNow.Anchored = rectNow.Anchored with
        {
            X = begin + Math.Min((float)view.preview.Seconds, Seconds + 0.2f) * Second,
        };
        ShowRing();
    }

    /// <summary>Canvas units that a second takes.</summary>
    public const float Second = 134;
    const int Seconds = 9;
    const float Pitch = 16;

    // The distance up to which a press still means an enemy.
    const float Reach = 60;

    UIToolViewEnemy view;
    UIToolStage stage;
    WaveFile.Wave? part;
    List<string>? chosen;
    float begin;

    // The version of the paths that the flight has.
    int flown;
    readonly List<(List<string> Row, FieldPreview.Part Part)> cast = [];
    readonly List<UIToolScoreRow> rows = [];
    readonly List<UIToolInput> values = [];

    WaveFile File => stage.File!;

    static ToolManager Tool => ToolManager.ins;

    static BossManager Boss => PlayManager.ins.mgrBoss;

    int FlightOf(WaveFile.Wave it) =>
        it.Entries.Find(row => File.ActOf(row) == ACT_TYPE.WavePoint) is { } row ? File.ValueOf(row) : -1;

    /// <summary>The map on which the wave is fought. A wave before it may have changed the map.</summary>
    int MapOf(WaveFile.Wave it) =>
        BringerOf(it).Entries.FindLast(ChangesMap) is { } change ? File.ValueOf(change) : stage.MapId;

    /// <summary>The wave with which the map comes on which a wave is fought. That of the stage comes with the first one.</summary>
    WaveFile.Wave BringerOf(WaveFile.Wave it) =>
        File.Waves.Take(File.Waves.IndexOf(it) + 1).LastOrDefault(wave => wave.Entries.Exists(ChangesMap))
        ?? File.Waves[0];

    bool ChangesMap(List<string> row) =>
        File.ActOf(row) == ACT_TYPE.MapChange && PLAY_DATA.ins.dataMap.dic.ContainsKey(File.ValueOf(row));

    /// <summary>Shows the script as it is now, on the time line and in the field.</summary>
    void Refresh()
    {
        // A flight past a boss calls further waves of the script.
        PLAY_DATA.ins.SetData(stage.FileName, File.ToString());
        Tool.ShowPlace(MapOf(part!));
        SetStage();
        cast.Clear();
        // The boss of a flight comes with the first wave, and is there in all others.
        if (stage == Tool.uiBoss && !Tool.uiBoss.IsEpic && Boss.id_point >= 0 && !ReferenceEquals(File.Waves[0], part))
            Add(File.Waves[0]);
        // The guns of a place stand there until they are shot.
        if (Tool.uiBoss.IsEpic && BringerOf(part!) is var bringer && !ReferenceEquals(bringer, part))
            Add(bringer, onlyGuns: true);
        Add(part!);
        view.preview.SetCast([.. cast.Select(static it => it.Part)]);
        StartFlight();
        for (int i = 0; i < Math.Max(part!.Entries.Count, rows.Count); i++)
        {
            if (i == rows.Count)
            {
                rows.Add(Node.Copy(entry, entry.Node.Parent));
                rows[i].Rect.Anchored -= new Vector2(0, i * Pitch);
                rows[i].Name = $"line{i}";
                rows[i].Init(this);
            }
            rows[i].SetActive(i < part.Entries.Count);
            if (i < part.Entries.Count)
                rows[i].Show(File, part.Entries[i], stage.Enemies);
        }
        rectContent.Height = Math.Max(rectScroll.Rect.Height, part.Entries.Count * Pitch);
        Mark();

        void Add(WaveFile.Wave wave, bool onlyGuns = false)
        {
            foreach (var row in wave.Entries)
                if (
                    (!onlyGuns || File.ActOf(row) == ACT_TYPE.Vorlance)
                    && (EnemyLooks.Brings(File.ActOf(row)) || File.ActOf(row) == ACT_TYPE.LinkEnemyCall)
                    && EnemyOf(File.ValueOf(row)) is { } enemy
                )
                    cast.Add((row, new FieldPreview.Part(enemy, File.Read(row))));
        }
    }

    /// <summary>An enemy of the script's file, with what has been typed since it was saved.</summary>
    ENEMY_DATA? EnemyOf(int id)
    {
        var enemies = Tool.uiEnemy;
        int row = enemies.HasChanges ? enemies.Table!.FindRow($"{id}") : -1;
        return row >= 0 ? enemies.Read(row) : stage.Enemies.GetValueOrDefault(id);
    }

    /// <summary>Sets up the wave's flight past a boss, and its mission.</summary>
    void SetStage()
    {
        EndFlight();
        foreach (var row in part!.Entries)
            switch (File.ActOf(row))
            {
                case ACT_TYPE.WavePoint when EditedPaths.MayBe(File.ValueOf(row)):
                    Boss.SetPoint(File.ValueOf(row));
                    break;
                case ACT_TYPE.WaveMission when PLAY_DATA.ins.dataWaveMission.dic.ContainsKey(File.ValueOf(row)):
                    Boss.SetMissionID(File.ValueOf(row));
                    break;
            }
    }

    void EndFlight()
    {
        if (Boss.id_point < 0 && Boss.id_mission < 0)
            return;
        ResetFlight();
        Boss.Init();
    }

    void ClickSave() => Tool.uiEnemy.SaveChanges(() => view.SaveChanges(() => stage.Save()));

    void Mark()
    {
        foreach (var row in rows)
            row.Mark(ReferenceEquals(row.Entry, chosen));
    }

    void ShowChosen()
    {
        ShowValues();
        btnDelete.SetActive(chosen is not null);
        LookAtChosen();
    }

    /// <summary>Shows the paths of the enemy that the chosen entry brings, or the flight that it names.</summary>
    void LookAtChosen()
    {
        var who = cast.Find(it => ReferenceEquals(it.Row, chosen)).Part;
        if (chosen is not null && File.ActOf(chosen) == ACT_TYPE.WavePoint)
        {
            view.Look(null);
            view.point.IsFlight = true;
            view.point.Origin = default;
            view.point[ACT.INTRO] = File.ValueOf(chosen);
            view.point.Choose(ACT.INTRO, -1);
            view.info.SetActive(false);
            return;
        }
        view.Look(who);
        int row = who is null ? -1 : Tool.uiEnemy.Table?.FindRow($"{who.Row.id}") ?? -1;
        view.info.SetActive(row >= 0);
        if (row >= 0)
            view.info.SetValue(row);
    }

    void ShowValues()
    {
        int[] columns = chosen is null ? [] : [.. File.cate_show.Where(it => File.Columns[it] != "Desc")];
        int shown = 0;
        foreach (var cell in UIToolItemWave.Cells(File, columns, ValuesWidth, WidestValue))
        {
            if (shown == values.Count)
            {
                values.Add(Node.Copy(value, value.Node.Parent));
                values[shown].fncChange = Edit;
            }
            var it = values[shown++];
            it.ShowColumn(cell, value);
            Fill(it);
        }
        for (; shown < values.Count; shown++)
            values[shown].SetActive(false);
    }

    const float ValuesWidth = 1140;
    const float WidestValue = 90;

    void Fill(UIToolInput it)
    {
        string text = EditedSheet.Get(chosen!, it.Column);
        it.Fill(chosen!, text, File.IsEdited(chosen!, it.Column), !stage.IsGood(chosen!, it.Column, text));
    }

    bool Edit(UIToolInput cell)
    {
        File.SetEntry(chosen!, cell.Column, cell.Value);
        // Whether a cell makes sense also depends on the others.
        foreach (var it in values)
            if (it != cell && it.IsShown)
                Fill(it);
        bool isGood = stage.IsGood(chosen!, cell.Column, cell.Value);
        if (!isGood)
            return false;
        Refresh();
        LookAtChosen();
        return true;
    }

    /// <summary>Moves the ring to the chosen enemy, and hides it if that is out of sight.</summary>
    void ShowRing()
    {
        var enemy = view.Looked?.Enemy.OrNull();
        Vector2 seen = default;
        bool isSeen = enemy is { IsOnField: true } && view.Eye.ToCanvas(enemy.tran.Position, out seen);
        view.select.SetActive(isSeen);
        if (isSeen)
            view.select.Rect.Anchored = seen;
    }
}
