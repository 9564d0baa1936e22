using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ACT_TYPE;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using EVENT = Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE;

namespace Vimra.Game;

// Enemies and helpers that the script brings: before the first wave, with each wave, and when a ship calls them.
public partial class WaveManager
{
    /// <summary>Brings all that is there when the battle begins. True if a film opens the battle.</summary>
    public bool CreateFirstEnemy()
    {
        if (!BattleRules.Now.HasOpening || BattleWaves == 0)
            return false;
        bool hasFilm = false;
        bool pointsAtThem = false;
        foreach (var row in Script!.wave[0].enemys)
        {
            if (row.id < m_GoToID)
                continue;
            bool isEarly = row.enemy_show_delay < 0;
            switch (row.act_type)
            {
                case EnemyCall or EnemyWeapon or TransportEnemyCall or EnemyHyper when isEarly:
                    BringEarly(row);
                    break;
                case CutScenePlay when BattleRules.Now.HasFilms && row.enemy_show_delay <= 0:
                    hasFilm |= PlayFilm(row.enemy_index, CUTSCNEN_MODE.INTRO, CUTSCNEN_MODE.None) != FilmState.Missing;
                    break;
                case WaveMission:
                    Battle.mgrBoss.SetMission(row.enemy_index);
                    break;
                case WavePoint:
                    TakeBossPath(row);
                    Battle.mgrBoss.Show();
                    break;
                case IsAttackChange when isEarly:
                    Battle.m_ShipNoramlSkillsStop = row.enemy_index == 0;
                    break;
                case TutorialEvent when isEarly:
                    GiveLesson(row.enemy_index);
                    break;
                case HighlightUICall:
                    pointsAtThem = true;
                    break;
            }
        }
        m_GoToID = -1;
        if (!pointsAtThem)
            m_CheckList.Clear();
        Battle.mgrBoss.SetBoss();
        return hasFilm;
    }

    /// <summary>Plays the last film of a skipped lesson. True if it has to wait for the running one.</summary>
    public bool TutorialEndCutSceneShow()
    {
        waveEvent.Clear();
        if (BattleWaves == 0)
            return false;
        wave = Script!.wave[BattleWaves - 1];
        bool waits = false;
        foreach (var row in wave.enemys)
            if (row.act_type == CutScenePlay)
                waits |= PlayFilm(row.enemy_index, CUTSCNEN_MODE.END, CUTSCNEN_MODE.END) == FilmState.Waits;
        return waits;
    }

    /// <summary>Gathers the squad and the companion around the lead, who turns level.</summary>
    public void WingManCall()
    {
        Level(Battle.player);
        Battle.mgrIntro.CallShip(isFriend: true);
    }

    /// <summary>Brings an enemy to a place; null if there is no such enemy.</summary>
    /// <param name="value">The enemy's row.</param>
    public Enemy? CreateEnemy(int value, Node valueTran, ACT_TYPE valueType)
    {
        if (PLAY_DATA.ins.groupEnemy.GetValueOrDefault(value) is not { } kind)
        {
            Log.Warning($"There is no enemy {value} to call.");
            return null;
        }
        return Bring(kind, RowAt(valueTran.Position, valueType, value));
    }

    /// <summary>Puts the guns of the wave beside the path of an epic flight.</summary>
    public void CreateTurret()
    {
        // The road is ready before its first wave begins.
        if ((wave ?? Script?.wave.FirstOrDefault()) is not { } guns)
            return;
        var ground = Battle.mgrBoss.stage.tranRotGround;
        foreach (var row in guns.enemys)
        {
            if (row.act_type != Vorlance || row.id < m_GoToID)
                continue;
            if (CreateEnemy(row.enemy_index, ground, Vorlance) is not { } gun)
                continue;
            gun.tran.SetParent(ground, keepPlace: false);
            gun.tran.LocalPosition = new(row.enemy_dir_x, row.enemy_dir_y, row.enemy_dir_z);
            // A gun doesn't fly, so these columns hold its angles.
            gun.tran.LocalEuler = new(row.move_index, row.intro_index, row.outtro_index);
            gun.actType = Enemy.ACT.BATTLE;
            gun.obj.SetActive(true);
        }
    }

    /// <summary>Brings helpers: those whom a ship calls, or the league's shuttles.</summary>
    /// <param name="value">The number of their wave in the file of helpers.</param>
    /// <param name="summoner">The ship that calls; null for none.</param>
    public void CreateVolunteer(int value, FieldShip? summoner, bool shuttle)
    {
        if (WaveIn(PLAY_DATA.ins.volunteer, value) is not { } called)
            return;
        using var _ = Within(called);
        foreach (var row in called.enemys)
        {
            var ship = BringCalled(row, PLAY_DATA.ins.volunteer!, summoner).OrNull();
            if (shuttle)
                ship?.SetShuttle();
        }
    }

    /// <summary>Brings the enemies that another one calls.</summary>
    /// <param name="value">The number of their wave in the shared file.</param>
    /// <param name="max">How many may still come; -1 for all.</param>
    public void CreateEnemyGroup(int value, FieldShip summoner, int max)
    {
        if (WaveIn(PLAY_DATA.ins.aicallwave, value) is not { } called)
            return;
        using var _ = Within(called);
        int left = max < 0 ? called.enemys.Count : max;
        for (int i = 0; i < called.enemys.Count && left > 0; i++)
            if (BringCalled(called.enemys[i], PLAY_DATA.ins.aicallwave!, summoner) != null)
                left--;
    }

    /// <summary>Brings a wave of the shared file beside the running one.</summary>
    /// <param name="value">The wave's number.</param>
    public void CallAIcallWaveIndex(int value)
    {
        if (WaveIn(PLAY_DATA.ins.aicallwave, value) is not { } called)
            return;
        using var _ = Within(called);
        CreateWaveEnemy(PLAY_DATA.ins.aicallwave!.wave.IndexOf(called), is_main_wave: false);
    }

    /// <summary>
    /// Makes a called wave the running one until the result is disposed, because enemies ask for the number of their wave as they
    /// appear.
    /// </summary>
    CalledWave Within(WAVE called)
    {
        var call = new CalledWave(this, wave);
        wave = called;
        return call;
    }

    readonly record struct CalledWave(WaveManager Manager, WAVE? Running) : IDisposable
    {
        public void Dispose() => Manager.wave = Running;
    }

    /// <summary>Whether a row of the script brings an enemy.</summary>
    public static bool IsSpawn(ACT_TYPE act) =>
        act
            is EnemyCall
                or EnemyWeapon
                or TransportEnemyCall
                or CarrierEnemyCall
                or EnemyHyper
                or (>= ChallengeEnemyCall_1 and <= ChallengeEnemyCall_5);

    /// <summary>Brings the enemy of a row, unless it has been there since the opening.</summary>
    /// <param name="isMain">Whether the row belongs to the running wave, so that hints can point at the enemy.</param>
    void Spawn(SHOW_ENEMY_DATA row, bool isMain)
    {
        if (PLAY_DATA.ins.groupEnemy.GetValueOrDefault(row.enemy_index) is not { } kind)
        {
            Log.Warning($"{Script?.file_name}, row {row.id}: there is no enemy {row.enemy_index}.");
            return;
        }
        if (row.enemy_show_delay < 0)
        {
            MarkEarly(kind);
            return;
        }
        var enemy = BattleRules.Now.ReplacementFor(row) is { } other
            ? TakeReplacement(other)
            : Battle.mgrEnemy.GetEnemy(kind.model);
        if (enemy == null)
            return;
        enemy.Show(kind, row, isSet: false);
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lessons
            && lessons.m_CheckEnemy == null
            && lessons.IsCheckTutorialEvent(EVENT.Event_UIGuide_BossParts)
            && lessons.m_NowEnvet?.m_Val == kind.id
        )
            lessons.m_CheckEnemy = enemy;
        if (isMain)
            m_CheckList[row.id] = enemy;
    }

    /// <summary>Lets the missions count an enemy that has been there since the opening.</summary>
    static void MarkEarly(ENEMY_DATA kind)
    {
        foreach (var it in Battle.mgrEnemy.list)
            if (it.data_enemy == kind)
            {
                if (it.obj.IsActive && it.actType == Enemy.ACT.BATTLE)
                    it.SetMisson();
                return;
            }
    }

    /// <summary>
    /// Takes an enemy that looks like another one and drops its items, but flies and fights as the script's row says.
    /// </summary>
    static Enemy? TakeReplacement(ENEMY_DATA kind)
    {
        if (Battle.mgrEnemy.GetEnemy(kind.model).OrNull() is not { } enemy)
            return null;
        enemy.ModelRow = kind;
        enemy.SetDropItems(kind.ItemDropGroup);
        enemy.SetItemHaveEnemy();
        return enemy;
    }

    /// <summary>Brings an enemy that is there before the first wave.</summary>
    void BringEarly(SHOW_ENEMY_DATA row)
    {
        if (PLAY_DATA.ins.groupEnemy.GetValueOrDefault(row.enemy_index) is not { } kind)
            Log.Warning($"{Script?.file_name}, row {row.id}: there is no enemy {row.enemy_index}.");
        else if (Bring(kind, row) is { } enemy)
            m_CheckList[row.id] = enemy;
    }

    static Enemy? Bring(ENEMY_DATA kind, SHOW_ENEMY_DATA row)
    {
        var enemy = Battle.mgrEnemy.GetEnemy(kind.model).OrNull();
        enemy?.Show(kind, row, isSet: false);
        return enemy;
    }

    /// <summary>
    /// Brings an enemy of a wave that was called. Its model comes from the table of the called file, its values from that of the
    /// stage. Returns null for the words that come with them.
    /// </summary>
    static Enemy? BringCalled(SHOW_ENEMY_DATA row, WAVE_DATA file, FieldShip? summoner)
    {
        if (row.act_type == SpeechCall)
        {
            Battle.mgrUI.uiShortDialogue.SpeechRequest(row.enemy_index, 0);
            return null;
        }
        var shape = PLAY_DATA
            .ins.dataEnemy.dicData.GetValueOrDefault(file.enemy_data)
            ?.GetValueOrDefault(row.enemy_index);
        if (shape is null || PLAY_DATA.ins.groupEnemy.GetValueOrDefault(row.enemy_index) is not { } kind)
        {
            Log.Warning($"{file.file_name}, row {row.id}: there is no enemy {row.enemy_index}.");
            return null;
        }
        if (Battle.mgrEnemy.GetEnemy(shape.model).OrNull() is not { } enemy)
            return null;
        enemy.Show(kind, row, isSet: false);
        if (summoner.OrNull() is not { } caller || caller is Player)
            return enemy;
        enemy.m_CallAgentId = caller.data.id;
        if (row.mohter_index == 0)
            Battle.CountChild(caller.data.id);
        return enemy;
    }

    /// <summary>The wave of this number in a file; null if there is none.</summary>
    static WAVE? WaveIn(WAVE_DATA? file, int number)
    {
        if (file is not null && file.wave_index_to_listpos.TryGetValue(number, out int at) && at < file.wave.Count)
            return file.wave[at];
        Log.Warning($"{file?.file_name ?? "A file of helpers"} has no wave {number} to call.");
        return null;
    }

    /// <summary>A row for an enemy that the script doesn't bring, at a place of the world.</summary>
    static SHOW_ENEMY_DATA RowAt(Vector3 place, ACT_TYPE act, int enemy) =>
        new()
        {
            act_type = act,
            enemy_index = enemy,
            enemy_dir_x = place.X,
            enemy_dir_y = place.Y,
            f = place.Z,
        };

    /// <summary>Turns a ship level within a second.</summary>
    static void Level(Player? ship)
    {
        if (ship == null)
            return;
        foreach (var part in (ReadOnlySpan<Node>)[ship.objBody, ship.objAct])
        {
            Tween.Cancel(part);
            Tween.Rotate(part, Vector3.Zero, 1);
        }
    }
}
