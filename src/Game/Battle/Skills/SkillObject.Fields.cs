using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Fields that a ship holds before itself.
public partial class SkillObject
{
    /// <summary>Seconds until the bombs of SupportBombing fall.</summary>
    public const float BombsArrive = 2;

    // Rows of the table of effects.
    const int WallAura = 196;
    const int Bombs = 200;
    const int Wall = 201;
    const int WallBurst = 202;

    // Rows of the table of sounds.
    const int WallSound = 2033;
    const int WallBurstSound = 2034;
    const int BombsSound = 2048;
    const int BombsEndSound = 2049;

    // The three bursts of the bombs lie around the middle. Turned by so many degrees, the next three fall between them.
    const float IntoGaps = 60;

    // Half the size of the box in which bullets are caught.
    static readonly Vector3 box = new(200, 80, 30);

    /// <summary>The bullets that the wall has caught.</summary>
    readonly List<Bullet> m_HitList = [];

    /// <summary>The colliders in the wall in this frame.</summary>
    readonly List<Collider> bodies = [];

    /// <summary>Catches bullets that fly into a wall before the ship. In the end the wall bursts with them.</summary>
    [SkillKind(FUNCTION.Telekinetic)]
    IEnumerable<Wait> Telekinetic()
    {
        m_BombRadius = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        PlaceAhead(GetSkillFncValue(SKILLFNC_VALUE_TYPE.StopLine));
        var aura = ShowAura(WallAura);
        var wall = ShowLoop(Utility.GetEffectName(Wall), 0);
        var hum = PlaySound(WallSound);
        var bullets = PlayManager.ins.mgrBullet;
        m_HitList.Clear();
        try
        {
            for (double end = GetTime() + Duration; GetTime() < end; )
            {
                CatchBullets(bullets);
                bullets.CheckSpeedZero(m_IsPlayer, tran.Position.Z);
                // All beams of this frame have come by then, and none has struck yet.
                yield return Wait.EndOfFrame;
            }
            yield return Show(WallBurst, m_BombRadius, WallBurstSound).Arrival;
            BattleSides.FindOpponents(m_IsPlayer, tran.Position, m_BombRadius, near);
            foreach (var it in near)
                if (it is SetupObject || IsBefore(it))
                    Hurt(it, isHeard: false);
        }
        finally
        {
            foreach (var it in m_HitList)
                if (it != null && it.m_IsStop && it.IsShown)
                    it.SetHitEffect(ship: null).Hide(isCancel: true);
            m_HitList.Clear();
            hum.OrNull()?.Hide();
            wall.End();
            EndAura(aura);
        }
    }

    /// <summary>Lets bombs fall on the field before the ship. Bosses are hit wherever they are.</summary>
    [SkillKind(FUNCTION.SupportBombing)]
    IEnumerable<Wait> SupportBombing()
    {
        m_BombRadius = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        float pause = GetSeconds(SKILLFNC_VALUE_TYPE.DotTime);
        PlayManager.ins.mgrUI.uiShortDialogue.SpeechRequest(GetSkillFncValue(SKILLFNC_VALUE_TYPE.SpeechCall), 0);
        PlaceAhead(GetSkillFncValue(SKILLFNC_VALUE_TYPE.Distance));
        yield return Wait.Seconds(BombsArrive, Clock);
        var noise = PlaySound(BombsSound);
        float turn = 0;
        var timer = new IntervalTimer(Clock);
        try
        {
            for (double end = GetTime() + Duration; GetTime() < end; )
            {
                Show(Bombs, m_BombRadius).Effect.OrNull()?.tran.LocalEuler = new(0, turn += IntoGaps, 0);
                NetDemage();
                // An enemy that falls may call others into this list.
                var enemies = PlayManager.ins.mgrEnemy.list;
                for (int i = 0; i < enemies.Count && m_IsPlayer; i++)
                    if (IsGreat(enemies[i]) && !near.Contains(enemies[i]))
                        Hurt(enemies[i]);
                yield return timer.After(pause);
            }
        }
        finally
        {
            noise.OrNull()?.Hide();
            PlaySound(BombsEndSound);
        }
    }

    /// <summary>Holds the bullets of the other side that are in the wall now.</summary>
    void CatchBullets(BulletManager bullets)
    {
        if (PlayManager.ins.is_clear)
            return;
        bodies.Clear();
        int layer = m_IsPlayer ? bullets.layerColEnemy : bullets.layerColPlayer;
        Physics.InBox(tran.Position, box, tran.Rotation, layer, bodies);
        foreach (var body in bodies)
            if (bullets.GetHitBullet(body) is { } bullet && !m_HitList.Contains(bullet))
            {
                bullet.SetStop();
                bullet.m_StopPosZ = tran.Position.Z;
                m_HitList.Add(bullet);
            }
    }

    /// <summary>Whether a ship is on the far side of the wall.</summary>
    bool IsBefore(FieldShip ship) =>
        Vector3.Dot(tran.Forward, ship.tran.Position - tran.Position) > PlayManager.ins.m_FrontCheck;

    /// <summary>Whether an enemy is a boss that can be damaged now.</summary>
    static bool IsGreat(Enemy enemy) =>
        enemy.data_enemy is { IsGreat: true } && PlayManager.ins.mgrEnemy.CheckEnemyDamage(enemy);

    /// <summary>Shows light about the hull of a ship of the player while it holds a field.</summary>
    ShownEffect? ShowAura(int id) => (m_AgentShip.OrNull() as Player)?.ShowHullGlow(id);

    void EndAura(ShownEffect? aura)
    {
        if (aura is { } glow)
            (m_AgentShip.OrNull() as Player)?.EndHullGlow(glow);
    }
}
