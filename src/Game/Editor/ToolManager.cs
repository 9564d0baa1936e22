using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The root of the stage editor. Its rooms reach each other through its fields; the battle that lies below them is set up here
/// and moves only as the views of the field want it.
/// </summary>
[SceneSingleton]
public sealed partial class ToolManager : Component, ISoundScene
{
    /// <summary>The open editor, or null.</summary>
    public static ToolManager ins => live.OrNull()!;

    public PlayManager mgrPlay;
    public ButtonObject btnLobby;
    public ButtonObject btnOption;

    /// <summary>The buttons of the rooms, by the rooms' numbers.</summary>
    public ButtonObject[] btns;
    public Node objSideParent;
    public Node objSide;
    public ButtonObject btnSide;
    public UIToolStage uiStagePage;
    public UIToolBoss uiBoss;
    public UIToolEnemy uiEnemy;
    public UIToolCSVviewer uicsv;
    public UIToolEnemyAI enemyAI;
    public UIPopup popup;

    /// <summary>All options of the game.</summary>
    public UIDeveloperOptions develop;

    /// <summary>The room that is open.</summary>
    public int cur_cate { get; private set; }

    /// <summary>The page of waves in use: that of stages, or that of bosses and epics.</summary>
    [NotCopied]
    public UIToolStage uiStage;

    /// <summary>Opens a room; asks first when something would be lost.</summary>
    public void ClickBtn(int value)
    {
        if (value == Tables)
            ShowTables(!objListCsv.IsActive);
        else
            Leave(() => Open(value));
    }

    /// <summary>
    /// Runs an action that leaves what is being edited, after a question if there are changes that aren't saved.
    /// </summary>
    public void Leave(Action next) => Leave(Pages, next);

    /// <summary>Runs an action that leaves some pages, after a question if they have changes that aren't saved.</summary>
    public void Leave(ToolPage[] pages, Action next)
    {
        var changed = pages.FirstOrDefault(static it => it.HasChanges);
        if (changed == null)
        {
            next();
            return;
        }
        popup.ShowSave(
            Utility.Fill(Text.Strings("SM_Tool_AskSave"), changed.FileName),
            () => changed.Save(() => Leave(pages, next)),
            () =>
            {
                changed.Reload();
                Leave(pages, next);
            },
            strSave: "SM_Btn_Save",
            strLeave: "SM_Tool_DontSave"
        );
    }

    /// <summary>
    /// Begins a flight, after a question if there are changes that aren't saved: flights read all from files. Without a yes, the
    /// changes stay and nothing flies.
    /// </summary>
    public void SaveToFly(Action fly)
    {
        var changed = Pages.FirstOrDefault(static it => it.HasChanges);
        if (changed == null)
            fly();
        else
            popup.ShowSelect(
                Utility.Fill(Text.Strings("SM_Tool_AskSave"), changed.FileName),
                () => changed.Save(() => SaveToFly(fly)),
                "SM_Tool_SaveAndFly"
            );
    }

    /// <summary>Tells that a file has been saved. All files that one press saves stand in the same message.</summary>
    public void TellSaved(string file)
    {
        saved.Add(Utility.Fill(Text.Strings("SM_Tool_Saved"), file));
        if (saved.Count == 1)
            After(0, ShowSaved);
    }

    /// <summary>Tells in a message box what is wrong.</summary>
    public void Warn(string key, params object[] values) => popup.Show(Utility.Fill(Text.Strings(key), values), null);

    /// <summary>Asks whether to delete something, which is named in the question.</summary>
    public void AskDelete(string name, Action delete) =>
        popup.ShowDelete(Utility.Fill(Text.Strings("SM_Tool_AskDelete"), name), delete, "SM_Tool_Delete");

    /// <summary>Writes a file and tells how that went; a failure leaves the old one.</summary>
    public bool Write(string file, string text)
    {
        bool isGood = EditorFiles.Write(file, text);
        if (isGood)
            TellSaved(file);
        else
            Warn("SM_Tool_NotSaved", file);
        return isGood;
    }

    /// <summary>Lets pages that have a file open read it anew, because it has been written elsewhere.</summary>
    public void Reread(string file)
    {
        foreach (var page in (ToolPage[])[uiStagePage, uiBoss, uiEnemy])
            if (page.FileName == file)
                page.Reload();
    }

    /// <summary>
    /// Reads anew what the editor and its flights take from files. Paths that are not saved yet stay, and so do all while the field
    /// is open.
    /// </summary>
    public static void ReadTables()
    {
        var data = PLAY_DATA.ins;
        data.dataEnemyAI.Reload();
        data.dataEnemyAICode.Init();
        data.dataTekko.Reload();
        data.dataBattleTekko.Reload();
        data.dataEnemy.Load(data.dataEnemyAI);
        data.dataWave.Load(null, data.dataEnemy);
        if (live.OrNull()?.view.OrNull() is not ({ HasChanges: true } or { IsShown: true }))
            data.dataMovePoint.Reload();
        data.volunteer = data.dataWave.BundleModeInit(data.dataEnemy, VolunteerData);
        data.aicallwave = data.dataWave.BundleModeInit(data.dataEnemy, AICallWaveData);
    }

    /// <summary>Leaves the editor: the game begins anew, with its own tables.</summary>
    public void MoveLogin() =>
        Leave(static () =>
        {
            Time.Scale = 1;
            // The login has the first side's colours.
            Color.AccentNow = Color.Named("solace");
            Restart();
        });

    protected override void OnCreated()
    {
        live = this;
        App.MayClose = MayClose;
        EditorFiles.Open();
    }

    protected override void OnStarted()
    {
        if (PLAY_DATA.ins == null)
        {
            Scenes.Open(SCENE_LOADING);
            return;
        }
        Time.Scale = 1;
        // Test flights come back without the loading scene, which ends the sounds of all other battles.
        SoundManager.Instance.ClearAudioObject();
        // The battle below has set itself as the scene of all sounds.
        SoundManager.Scene = this;
        var data = PLAY_DATA.ins;
        data.IS_GUEST = true;
        data.Begin(new Flight { Mode = PLAYMODE.CAMPAIGN, IsScript = true });
        UIOption.Init();
        popup.Init();
        if (NetworkConnector.ins is { } connector)
            connector.popup = popup;
        ReadTables();
        // The page of enemies flies the script that was last open, also after a test flight.
        uiStage = UIStageList.Holds(UIStageList.TYPE.STAGE, data.tool_stage_file) ? uiStagePage : uiBoss;
        DataInit();
        BuildField();
        foreach (var page in Pages)
            page.Init();
        uiGuidePoint.Init(view);
        uiViewShip.Init();
        ShowField(isOpen: false);
        Open(data.tool_cate);
    }

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        if (!ReferenceEquals(live, this))
            return;
        live = null;
        App.MayClose = null;
    }

    bool ISoundScene.IsSilent => true;

    bool ISoundScene.IsBattle => true;

    System.Numerics.Vector3 ISoundScene.Lead => default;

    SideType ISoundScene.MusicSide => SideType.All;

    // Rooms by their numbers.
    public const int Waves = 0;
    const int Enemies = 1;
    const int Ships = 2;
    const int Skills = 3;
    const int Tables = 4;
    const int SkillFunctions = 5;
    const int Robots = 6;
    const int BattleRobots = 7;
    const int Paths = 8;
    const int GreatOnes = 9;
    const int Epics = 10;

    static ToolManager? live;

    // The files of which the next message tells.
    readonly List<string> saved = [];

    // Pages are saved in this order. Rules come before enemies, because saving them also changes rows of enemies.
    ToolPage[] Pages => [uiStagePage, uiBoss, enemyAI, uiEnemy, uicsv, view, uiPointShop];

    void DataInit()
    {
        btnLobby.fncOnClick = _ => MoveLogin();
        for (int i = 0; i < btns.Length; i++)
        {
            int room = i;
            btns[i].fncOnClick = _ => ClickBtn(room);
        }
        btnCsv.SetActive(false);
        IF_Table.Change.Add(ListTables);
        btnListCsv.fncOnClick = _ => ShowTables(isOpen: false);
        btnOption.fncOnClick = _ => develop.Show();
        develop.Restart = MoveLogin;
        btnSide.fncOnClick = _ => ClickSide();
        BackKey.Add(0, TakeBackKey);
    }

    void ClickSide()
    {
        objSide.SetActive(!objSide.IsActive);
        btnSide.ActiveHit(objSide.IsActive);
    }

    bool TakeBackKey()
    {
        if (objListCsv.IsActive)
            ShowTables(isOpen: false);
        else if (!Pages.Any(static it => it.Back()))
            MoveLogin();
        return true;
    }

    bool MayClose()
    {
        // The last letter may still be with an input method.
        InputField.Focused.OrNull()?.Leave();
        if (!Pages.Any(static it => it.HasChanges))
            return true;
        if (!popup.IsOpen)
            Leave(App.Quit);
        return false;
    }

    void ShowSaved()
    {
        popup.Show(string.Join('\n', [.. saved, EditorFiles.Folder]), null);
        saved.Clear();
    }

    void Open(int room)
    {
        cur_cate = PLAY_DATA.ins.tool_cate = room;
        ShowTables(isOpen: false);
        for (int i = 0; i < btns.Length; i++)
            btns[i].ActiveHit(i == room);
        // The rooms up to the next one are opened from the list of tables.
        btns[Tables].ActiveHit(room is >= Tables and < Paths);
        foreach (var page in Pages)
            page.Hide();
        mgrPlay.mgrEpic.IS_EPIC = room == Epics;
        switch (room)
        {
            case Waves:
                uiStage = uiStagePage;
                uiStage.Show();
                break;
            case Enemies:
                uiEnemy.Show();
                break;
            case GreatOnes or Epics:
                uiStage = uiBoss;
                uiBoss.Show(room == Epics ? UIStageList.TYPE.EPIC : UIStageList.TYPE.BOSS);
                break;
            case Paths:
                uiPointShop.Show();
                break;
            case Tables:
                uicsv.Show(PLAY_DATA.ins.tool_csv);
                break;
            default:
                uicsv.Show(tableOfRoom[room]);
                break;
        }
    }
}
