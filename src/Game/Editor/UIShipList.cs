/*
 * Turns three chosen ships and a few typed names into a Flight for PLAY_DATA, then changes the
 * scene. OnStarted reads the tables, restores the inputs from the preferences and makes one
 * UIShipItem per place; each item keeps its own Row, which is read only on a start. ClickStage
 * checks that a ship is there and stores the inputs, then StartGame looks up the script and its
 * enemies. A check that fails ends in a popup, before the squad is stored or a flight begins.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Starts test flights without an account: any three ships, over any place and script. This scene takes the place of the lobby,
/// and flights end here again.
/// </summary>
public sealed class UIShipList : Component
{
    /// <summary>The first place of the squad, and the template for the others.</summary>
    public UIShipItem item;
    public InputFocus inputTestSpace;
    public InputFocus inputTestWave;
    public InputFocus inputTestIntro;
    public ButtonObject btnLogin;
    public ButtonObject btnTool;
    public ButtonObject btnStage;
    public Node objInfo;
    public Text txtInfo;
    public Rect rectShipInfo;

    /// <summary>The template for a cell of a ship's row.</summary>
    public Text txtRow;
    public ButtonObject btnInfoBack;
    public UIPopup popup;

    protected override void OnStarted()
    {
        // Without PLAY_DATA there are no tables to read, so the loading scene comes first and
        // nothing below is set up.
        if (PLAY_DATA.ins == null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        Time.Scale = 1;
        // The folder of edited files is opened before ReadTables, as ToolManager does too.
        EditorFiles.Open();
        ToolManager.ReadTables();
        PLAY_DATA.ins.IS_GUEST = true;
        UIOption.Init();
        popup.Init();
        inputTestSpace.SetQuietly(Preferences.GetString("TEST_SPACE"));
        inputTestWave.SetQuietly(Preferences.GetString("TEST_WAVE"));
        inputTestIntro.SetQuietly(Preferences.GetString("TEST_INTRO"));
        btnLogin.fncOnClick = static _ => PLAY_DATA.Restart();
        btnTool.fncOnClick = static _ => PLAY_DATA.ins.LoadScene(PLAY_DATA.SCENES.TOOL);
        btnStage.fncOnClick = _ => ClickStage();
        btnInfoBack.fncOnClick = _ => objInfo.SetActive(false);
        txtRow.SetActive(false);
        for (int place = 0; place < TestSquad.Size; place++)
        {
            // The template itself is the first place, so only two copies are made, and its
            // position is the base for theirs: they move by 230 and 460.
            list.Add(place == 0 ? item : Node.Copy(item, item.Node.Parent));
            list[place].Init(TestSquad.At(place), InfoShow);
        }
        for (int place = 1; place < list.Count; place++)
            list[place].Rect.Anchored += new Vector2(place * Pitch, 0);
        // The order matters: the popup goes last, so that it also lies above the ship's
        // information.
        objInfo.ToFront();
        popup.Node.ToFront();
        BackKey.Add(0, TakeBackKey);
    }

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    const float Pitch = 230;

    // The cells of a ship's row stand in two columns.
    const float CellWidth = 300;
    const float CellHeight = 36;

    readonly List<UIShipItem> list = [];
    readonly List<Text> cells = [];

    bool TakeBackKey()
    {
        if (objInfo.IsActive)
            objInfo.SetActive(false);
        else
            PLAY_DATA.Restart();
        return true;
    }

    /// <summary>Shows all that the table has about a ship.</summary>
    void InfoShow(SHIP_DATA ship)
    {
        // Reads the text of the table rather than the loaded ship, so each column gets a cell. An
        // id without a row opens nothing.
        var table = new CellTable(TableText.Find("ShipData")!);
        if (table.FindRow($"{ship.id}") is not (>= 0 and var row))
            return;
        objInfo.SetActive(true);
        txtInfo.Value = ship.model;
        cells.ShowCopies(
            txtRow,
            table.Columns.Count,
            static (it, place) => it.Rect.Anchored += new Vector2(place % 2 * CellWidth, -(place / 2) * CellHeight)
        );
        for (int i = 0; i < table.Columns.Count; i++)
            cells[i].Value = $"{table.Columns[i]}: {EditedSheet.Get(table.Rows[row], i)}";
        // Rounds up to whole lines: 7 columns take 4 lines, which is 144 units.
        rectShipInfo.Height = (table.Columns.Count + 1) / 2 * CellHeight;
    }

    void ClickStage()
    {
        if (list.TrueForAll(static it => it.Row < 0))
        {
            popup.Show(Text.Strings("SM_Tool_ChooseShip"), null);
            return;
        }
        // Stored before the script is checked, so a name that turns out wrong is still there next
        // time.
        Preferences.Set("TEST_SPACE", inputTestSpace.Value.Trim());
        Preferences.Set("TEST_WAVE", inputTestWave.Value.Trim());
        Preferences.Set("TEST_INTRO", inputTestIntro.Value.Trim());
        StartGame();
    }

    void StartGame()
    {
        var data = PLAY_DATA.ins;
        var stage = data.dataStage.dic.Values.First();
        string wave = inputTestWave.Value.Trim();
        // An empty input means the script of the first stage, which is also the stage of the
        // flight.
        string file = wave.Length > 0 ? EditorFiles.NameOf(wave) ?? "" : stage.WaveTable;
        if (!data.dataWave.dic.TryGetValue(file, out int at))
        {
            // If the user agrees, the stage's own script flies instead.
            popup.ShowSelect(
                Utility.Fill(Text.Strings("SM_Tool_Missing"), wave),
                () =>
                {
                    // With the input empty, the second pass through ClickStage takes the stage's
                    // script, and stores the empty name as well.
                    inputTestWave.SetQuietly("");
                    ClickStage();
                },
                "SM_Tool_FlyAnyway"
            );
            return;
        }
        if (!data.SetData(at))
        {
            popup.Show(Utility.Fill(Text.Strings("SM_Tool_NoEnemies"), data.dataWave.data[at].enemy_data), null);
            return;
        }
        // Must come before Choose, which reads the rows back through TestSquad.At. An empty place
        // is stored as -1, so At doesn't fall back on a usual ship, and Choose gives the id -1 for
        // it.
        for (int place = 0; place < list.Count; place++)
            TestSquad.Set(place, list[place].Row);
        data.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CAMPAIGN,
                Stage = stage,
                Leaders = TestSquad.Choose(),
                TestSpace = inputTestSpace.Value.Trim(),
            }
        );
        QLSceneLoadManager.Instance.ToolLoadingStageScene();
    }
}
