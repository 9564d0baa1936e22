using static Vimra.Game.ACT_TYPE;
using static Vimra.Game.ENEMY_AI_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Finds the ships, maps and landmarks that may appear in a battle: the enemies of its script, those that they call for help, and
/// ships that skills bring. The tables of enemies and scripts must have been read.
/// </summary>
/// <param name="group">The enemies from which the stage takes its own.</param>
public sealed class StageCast(PLAY_DATA data, IReadOnlyDictionary<int, ENEMY_DATA> group)
{
    public LoadData Found { get; } = new();

    /// <summary>Whether a skill calls one more of the player's ships.</summary>
    public bool CallsAlly { get; private set; }

    /// <summary>Whether enemies bring others as long as they live.</summary>
    public bool CallsEnemies { get; private set; }

    /// <summary>The skills that the cast may use, by their ids.</summary>
    public IReadOnlyCollection<int> Skills => seenSkills;

    /// <summary>Everything of a stage but the player's squad.</summary>
    public static LoadData Of(PLAY_DATA data, COMMON_STAGE_DATA stage) => From(data, stage).Found;

    /// <summary>The cast of a stage without the player's squad.</summary>
    public static StageCast From(PLAY_DATA data, COMMON_STAGE_DATA stage)
    {
        var script = data.dataWave.BundleModeInit(data.dataEnemy, stage.WaveTable);
        var cast = new StageCast(data, data.dataEnemy.dicData.GetValueOrDefault(script?.enemy_data ?? "") ?? []);
        cast.AddMap(stage.MapId);
        if (stage is EPIC_STAGE_DATA story)
            foreach (int ship in story.UseNPCShipID)
                Add(cast.Found.m_Ships, data.dataShip.dic.GetValueOrDefault(ship)?.model);
        cast.AddStandIns(stage);
        cast.AddScript(script);
        return cast;
    }

    /// <summary>Adds the enemies whose models others wear in a round of the league.</summary>
    public void AddStandIns(COMMON_STAGE_DATA? stage)
    {
        if (stage is CHALLENGE_BATTLE_LIST_DATA league)
            foreach (int enemy in league.ChangeEnemy)
                AddEnemy(Enemy(enemy));
    }

    /// <summary>Adds the enemies and maps in the waves of a script.</summary>
    public void AddScript(WAVE_DATA? script)
    {
        foreach (var row in script?.wave.SelectMany(static it => it.enemys) ?? [])
            if (row.act_type == MapChange)
                AddMap(row.enemy_index);
            else if (
                row.act_type
                is EnemyCall
                    or EnemyWeapon
                    or Vorlance
                    or TransportEnemyCall
                    or CarrierEnemyCall
                    or EnemyHyper
                    or (>= ChallengeEnemyCall_1 and <= ChallengeEnemyCall_5)
            )
                AddEnemy(Enemy(row.enemy_index));
    }

    /// <summary>Adds the ships that a skill calls, and those of the skills that follow it.</summary>
    public void AddSkill(int id)
    {
        if (
            !seenSkills.Add(id)
            || !data.dataSkill.dic.TryGetValue(id, out var skill)
            || !data.dataSkillFnc.dic.TryGetValue(skill.function_id, out var function)
        )
            return;
        if (function is { Func: FUNCTION.CallVolunteer, Values: [var volunteers, ..] })
            AddVolunteers(volunteers);
        else if (function is { Func: FUNCTION.CallEnemyGroup, Values: [var helpers, ..] })
        {
            CallsEnemies = true;
            AddWave(data.aicallwave, helpers);
        }
        else if (function.Func == FUNCTION.CallAllyHelp)
            CallsAlly = true;
        // The first skill tells how many follow, whatever those say themselves.
        for (int left = skill.LinkCount; left > 0; left--)
        {
            if (!data.dataSkill.dic.TryGetValue(skill.LinkSkill_Id, out skill))
                return;
            AddSkill(skill.id);
        }
    }

    public void AddShip(SHIP_DATA ship) => AddModel(ship.model);

    /// <param name="model">The name of a ship's model; empty for none.</param>
    public void AddModel(string model) => Add(Found.m_Ships, model);

    /// <summary>Adds everything that fallen ships may leave behind. The table has it among the enemies.</summary>
    public void AddItems()
    {
        foreach (var it in group.Values)
            if (it.IsItem)
                Add(Found.m_Ships, it.model);
    }

    /// <summary>Adds a wave of helpers.</summary>
    public void AddVolunteers(int wave) => AddWave(data.volunteer, wave);

    // Enemies call each other, and skills follow each other, in circles.
    readonly HashSet<int> seenSkills = [];
    readonly HashSet<ENEMY_DATA> seenEnemies = [];

    ENEMY_DATA? Enemy(int index) => group.GetValueOrDefault(index);

    void AddEnemy(ENEMY_DATA? enemy)
    {
        if (enemy is null || !seenEnemies.Add(enemy))
            return;
        Add(Found.m_Ships, enemy.model);
        foreach (int skill in (ReadOnlySpan<int>)[enemy.normal_skill, enemy.skill1, enemy.skill2])
            AddSkill(skill);
        foreach (int id in enemy.AI)
            if (data.dataEnemyAI.dic.TryGetValue(id, out var rule))
                AddRule(enemy, rule);
    }

    /// <summary>Adds those whom an enemy brings by one of its rules.</summary>
    void AddRule(ENEMY_DATA enemy, ENEMY_AI_DATA rule)
    {
        switch (rule.ActionCode)
        {
            case ACTION.CreateEnemy:
                CallsEnemies = true;
                AddEnemy(Enemy(rule.ActValue));
                break;
            case ACTION.WaveCall:
                CallsEnemies = true;
                AddWave(data.aicallwave, rule.ActValue);
                break;
            case ACTION.ActionSkill when !enemy.IsItem:
                AddSkill(rule.ActValue);
                break;
            case ACTION.BossWeapon:
                foreach (var shot in data.dataBossWeapon.m_Dic.GetValueOrDefault(rule.ActValue, []))
                    AddSkill(shot.Skill);
                break;
        }
    }

    /// <summary>Adds a wave of one of the files that all stages share.</summary>
    void AddWave(WAVE_DATA? file, int number)
    {
        if (file is null || !file.wave_index_to_listpos.TryGetValue(number, out int at) || at >= file.wave.Count)
            return;
        var enemies = data.dataEnemy.dicData.GetValueOrDefault(file.enemy_data);
        foreach (var row in file.wave[at].enemys.Where(static it => it.act_type != SpeechCall))
            AddEnemy(enemies?.GetValueOrDefault(row.enemy_index));
    }

    void AddMap(int id)
    {
        if (!data.dataMap.dic.TryGetValue(id, out var map))
            return;
        Add(Found.m_Maps, map.Map);
        if (map.ProbeLandMarkCount > 0)
            foreach (var mark in data.dataLandMark.dicList.GetValueOrDefault(map.ProbeLandMarkGroupId) ?? [])
                Add(Found.m_LandObjs, mark.PrefabsName);
    }

    static void Add(List<string> list, string? name)
    {
        if (!string.IsNullOrEmpty(name) && !list.Contains(name))
            list.Add(name);
    }
}
