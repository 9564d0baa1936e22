using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Edits the scripts of stages: a line for each wave, with its enemies on a time line, and with all its cells while it is open.
/// </summary>
public partial class UIToolStage : ToolPage
{
    public UIStageList listFile;
    public Image imgPlace;
    public InputFocus if_fileName;
    public InputFocus if_name;
    public InputFocus if_enemy_data;
    public InputFocus if_start_index;
    public ButtonObject btnStageStart;
    public ButtonObject btnSave;
    public ButtonObject btnReload;
    public ButtonObject btnNew;
    public ButtonObject btnDeleteFile;
    public ButtonObject btnAddWave;
    public ButtonObject btnOpenAll;
    public ButtonObject btnCloseAll;
    public Node objEmpty;
    public Node objDetail;

    /// <summary>A second of the ruler below the waves, and the template for the others.</summary>
    public Node second;
    public ScrollView scrollWave;
    public Node rectWaveContent;
    public UIToolItemWave wave;
    public Slider ScrollBar_H;

    /// <summary>Canvas units that a second takes.</summary>
    public const float SecondWidth = 124;

    /// <summary>The script that is open; null for none.</summary>
    public WaveFile? File { get; private set; }

    /// <summary>The enemies that it may call.</summary>
    public IReadOnlyDictionary<int, ENEMY_DATA> Enemies =>
        PLAY_DATA.ins.dataEnemy.dicData.GetValueOrDefault(File?.Enemies ?? "") ?? [];

    public override bool HasChanges => File is { IsChanged: true };

    public override string FileName => if_fileName.Value;

    public override void Init()
    {
        base.Init();
        btnSave.fncOnClick = _ => Save();
        btnReload.fncOnClick = _ => Tool.Leave(() => listFile.RefreshList(loaded));
        btnNew.fncOnClick = _ => Tool.Leave(Create);
        btnDeleteFile.fncOnClick = _ => ClickDeleteFile();
        btnAddWave.fncOnClick = _ => CreateWave();
        btnOpenAll.fncOnClick = _ => ToggleAll(isOpen: true);
        btnCloseAll.fncOnClick = _ => ToggleAll(isOpen: false);
        if_name.Change.Add(text =>
        {
            File?.Name = text;
            UpdateStagePlay();
        });
        if_enemy_data.Change.Add(SetEnemies);
        scrollWave.Change.Add(_ => ShowRows(redrawsAll: false));
        ScrollBar_H.Change.Add(ScrollTo);
        SecondsRuler.Make(second, SecondWidth);
        MakeRows();
        InitFlight();
        InitBase();
    }

    /// <summary>Opens the room with the file that was last open.</summary>
    public void Show()
    {
        SetActive(true);
        listFile.CreateList();
        if (File is null || loaded != listFile.Chosen)
            Resume(PLAY_DATA.ins);
        else if (!HasChanges && EditorFiles.HasOther(loaded, File.Source))
            // The other page of scripts can have it open, too.
            Open(loaded);
        else
        {
            // Tables may have been changed meanwhile.
            ShowStage();
            Refresh();
        }
    }

    /// <summary>Opens the script that was last open, so that another page can fly it.</summary>
    public void OpenLast()
    {
        if (File is null)
            Resume(PLAY_DATA.ins);
    }

    public override void Save(Action? next = null)
    {
        if (File is null || listFile.FileOf(if_fileName) is not { } file)
            return;
        if (File.Waves.Exists(it => File.NumberOf(it.Row) is null))
        {
            Tool.Warn("SM_Tool_NoWaveNumber");
            return;
        }
        if (File.RepeatedWave is { } number)
        {
            Tool.Warn("SM_Tool_Repeated", number);
            return;
        }
        Save(file, file == loaded ? File.Source : null, SaveAs, next);
    }

    public override void Reload()
    {
        Open(loaded);
        // The field shows a wave of the script that has been given up.
        if (Tool.viewWave.IsShown && ReferenceEquals(Tool.uiStage, this))
            Tool.view.Back();
    }

    /// <summary>
    /// Whether the game can read a cell of an entry, and has what it names. An entry without any number is left out of the battle.
    /// </summary>
    public bool IsGood(List<string> entry, int column, string text) =>
        File!.IsGood(column, text)
        && (column != File.ValueColumn(entry) || text.Length > 0 && Has(File.ActOf(entry), File.ValueOf(entry)));

    /// <summary>Adds an entry to a wave, and opens that.</summary>
    public void AddShow(WaveFile.Wave wave)
    {
        File!.AddEntry(wave);
        openWaves.Add(wave);
        Refresh();
    }

    public void ClickDelete(WaveFile.Wave wave)
    {
        if (File!.Waves.Count == 1)
            Tool.Warn("SM_Tool_LastWave");
        else
            Tool.AskDelete(
                NameOf(wave),
                () =>
                {
                    File.Remove(wave);
                    openWaves.Remove(wave);
                    Refresh();
                }
            );
    }

    /// <summary>Takes an entry out, after a question.</summary>
    public void ClickDelete(WaveFile.Wave wave, List<string> entry, Action? done = null) =>
        Tool.AskDelete(
            $"{File!.ActOf(entry)} {File.ValueOf(entry)}",
            () =>
            {
                File.Remove(wave, entry);
                Refresh();
                done?.Invoke();
            }
        );

    /// <summary>The name of a wave, such as "Wave 3".</summary>
    public string NameOf(WaveFile.Wave wave) =>
        Utility.Fill(Text.Strings("SM_Tool_WaveNumber"), File!.NumberOf(wave.Row)!);

    /// <summary>Fills the list of files when the editor opens.</summary>
    protected virtual void InitBase() => listFile.Init(UIStageList.TYPE.STAGE, OpenChosen);

    protected void OpenChosen() => Open(listFile.Chosen);

    /// <summary>The Tab key goes on to the next cell of the row.</summary>
    protected override void OnUpdate()
    {
        if (
            Input.WasPressed(Key.Tab)
            && InputField.Focused.OrNull()?.GetAbove<UIToolInput>().OrNull() is { Node.Parent: { } row }
        )
            UIToolInput.TabOn(row.GetAllBelow<UIToolInput>());
    }

    // The name of the open file; empty while a new script has none.
    string loaded = "";

    bool Has(ACT_TYPE? act, int value) =>
        act switch
        {
            ACT_TYPE.SpeechCall => PLAY_DATA.ins.dataSpeech.dic.ContainsKey(value),
            ACT_TYPE.MapChange => PLAY_DATA.ins.dataMap.dic.ContainsKey(value),
            ACT_TYPE.WaveMission => PLAY_DATA.ins.dataWaveMission.dic.ContainsKey(value),
            ACT_TYPE.WavePoint => EditedPaths.Points(value).Count > 0,
            _ => !EnemyLooks.BringsEnemy(act) || Enemies.ContainsKey(value),
        };

    /// <summary>
    /// Begins a script with one empty wave, and with the enemies of the last script. The name of its file is typed first.
    /// </summary>
    void Create()
    {
        string name = EditorFiles.Free($"Wave_{UIStageList.Mark(listFile.cur_type)}New");
        Open("", WaveFile.Create("", File?.Enemies ?? "EnemyData01.csv"));
        if_fileName.SetQuietly(name);
        listFile.Choose("", opens: false);
        if_fileName.Focus();
    }

    void Open(string file) =>
        Open(file, file.Length > 0 && TableText.Find(file) is { } text ? new WaveFile(text) : null);

    void Open(string file, WaveFile? script)
    {
        if (file != loaded)
            Tool.ForgetCast();
        loaded = file;
        File = script;
        openWaves.Clear();
        objDetail.SetActive(File is not null);
        objEmpty.SetActive(File is null);
        btnSave.SetActive(File is not null);
        btnStageStart.SetActive(File is not null);
        if_start_index.SetActive(File is not null);
        if (File is null)
            return;
        if (file.Length > 0)
            PLAY_DATA.ins.tool_stage_file = file;
        if_fileName.SetQuietly(file);
        if_name.SetQuietly(File.Name);
        if_enemy_data.SetQuietly(File.Enemies);
        if_fileName.MarkWrong(false);
        MarkEnemies();
        ShowStage();
        Measure();
        ScrollTo(0);
        ShowRows(redrawsAll: true);
    }

    bool SaveAs(string file)
    {
        if (!Tool.Write(file, File!.ToString()))
            return false;
        File.Saved();
        UIToolInput.Unmark(Tool.viewWave);
        loaded = PLAY_DATA.ins.tool_stage_file = file;
        if_fileName.SetQuietly(file);
        if_fileName.MarkWrong(false);
        listFile.RefreshList(file, opens: false);
        UpdateStagePlay();
        Refresh();
        return true;
    }

    void ClickDeleteFile()
    {
        if (loaded.Length == 0)
            Tool.AskDelete(FileName, Reload);
        else
            listFile.ClickDelete();
    }

    void CreateWave()
    {
        openWaves.Add(File!.AddWave());
        Refresh();
        ScrollTo(1);
    }

    void SetEnemies(string text)
    {
        if (File is null)
            return;
        // Lists show the names of files without their ends.
        File.Enemies =
            EditorFiles.NameOf(text) is { } file && PLAY_DATA.ins.dataEnemy.dicData.ContainsKey(file) ? file : text;
        MarkEnemies();
        ShowRows(redrawsAll: true);
    }

    void MarkEnemies() => if_enemy_data.MarkWrong(!PLAY_DATA.ins.dataEnemy.dicData.ContainsKey(File!.Enemies));

    /// <summary>Brings the page back as it was before a test flight.</summary>
    void Resume(PLAY_DATA data)
    {
        listFile.Resume(data.tool_stage_file);
        if (File is null)
            return;
        openWaves.UnionWith(data.tool_stage_open.Where(it => it < File.Waves.Count).Select(it => File.Waves[it]));
        Measure();
        if (data.tool_vec_stage is { } place)
            scrollWave.Offset = place with
            {
                Y = Math.Min(place.Y, rectWaveContent.Rect.Height - scrollWave.Rect.Height),
            };
        ShowRows(redrawsAll: true);
        data.tool_stage_open = [];
        data.tool_vec_stage = null;
    }
}
