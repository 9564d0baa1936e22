namespace Vimra.Game;

// The weapons of great enemies, which go by phases.
public partial class EnemyAI
{
    /// <summary>The shots of each phase that is under way.</summary>
    public Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; } = [];

    public IBossWeaponOwner? FindInBattle(int id) => PlayManager.ins.mgrEnemy.GetBattleEnemyIndex(id);

    /// <summary>Begins a phase of the weapon table, unless it is still under way.</summary>
    public void AddBossWeapon(int value)
    {
        DeleteBossWeapon();
        PLAY_DATA.ins.dataBossWeapon.AddBossWeapon(this, value);
    }

    void InitBossWeapon()
    {
        dicBossWeapon.Clear();
        loop_point_start = loop_point_end = -1;
    }

    /// <summary>Forgets the first phases if their shots are all fired: they can begin again.</summary>
    void DeleteBossWeapon()
    {
        foreach (var (phase, shots) in dicBossWeapon)
            if (shots.Exists(static it => it.time > 0))
                return;
            else
                dicBossWeapon.Remove(phase);
    }

    /// <summary>Fires what is due.</summary>
    void CheckBossWeapon()
    {
        if (dicBossWeapon.Count == 0)
            return;
        double now = GetTime();
        foreach (var shots in dicBossWeapon.Values)
        foreach (var shot in shots)
        {
            if (shot.time <= 0 || shot.time >= now)
                continue;
            shot.time = -1;
            var battle = PlayManager.ins;
            if (m_Target != null && m_Target == battle.beforplayer)
                m_Target = battle.player;
            SetSkill(shot.skill, m_Target, ((Enemy)this).AimType, -1, false, 0);
        }
    }
}
