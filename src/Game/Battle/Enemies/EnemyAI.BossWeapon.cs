namespace Vimra.Game;

// The weapons of bosses, which go by phases.
public partial class EnemyAI
{
    /// <summary>The shots of each phase that is under way.</summary>
    public Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; } = new(4);

    public IBossWeaponOwner? FindInBattle(int id) => PlayManager.ins.mgrEnemy.GetBattleEnemyIndex(id);

    /// <summary>Begins a phase of the weapon table, unless it is still under way.</summary>
    public void AddBossWeapon(int value)
    {
        DeleteBossWeapon();
        PLAY_DATA.ins.dataBossWeapon.AddBossWeapon(this, value);
    }

    void InitBossWeapon()
    {
        foreach (var (phase, _) in dicBossWeapon)
            PLAY_DATA.ins.dataBossWeapon.EndPhase(this, phase);
        loop_point_start = loop_point_end = -1;
    }

    /// <summary>Ends the first phases whose shots are all fired, so that they can begin again.</summary>
    void DeleteBossWeapon()
    {
        foreach (var (phase, shots) in dicBossWeapon)
            if (shots.Exists(static it => it.time > 0))
                return;
            else
                PLAY_DATA.ins.dataBossWeapon.EndPhase(this, phase);
    }

    /// <summary>Fires the shots that are due.</summary>
    void CheckBossWeapon()
    {
        if (dicBossWeapon.Count == 0)
            return;
        double now = GetTime();
        foreach (var (_, shots) in dicBossWeapon)
            for (int i = 0; i < shots.Count; i++)
            {
                var shot = shots[i];
                if (shot.time <= 0 || shot.time >= now)
                    continue;
                shots[i] = shot with { time = -1 };
                var battle = PlayManager.ins;
                if (m_Target != null && m_Target == battle.beforplayer)
                    m_Target = battle.player;
                SetSkill(shot.skill, m_Target, AimType);
            }
    }
}
