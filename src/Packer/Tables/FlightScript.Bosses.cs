using Vimra.Campaign;
using Vimra.Game;

namespace Vimra.Packer;

// Bosses of chapters, with their parts.
sealed partial class FlightScript
{
    /// <summary>The boss of a chapter: it is presented, and then fights. The wave lasts until it falls.</summary>
    public FlightScript Boss(EnemyKind who)
    {
        boss = IdOf(who);
        Wave(0);
        // Those of Afterglow arrive in a clip of their own.
        bool isLate = who is EnemyKind.Pharos or EnemyKind.Emperor or EnemyKind.Garland or EnemyKind.Selenite;
        Act(ACT_TYPE.BossAnimation, ("Value", isLate ? LateGreatClip : 0), ("enemy_show_delay", 100), ("Svalue", boss));
        Do(ACT_TYPE.CameraChange, BossView, 0.5).Notify(NoticeOf(who), 2.5).Do(ACT_TYPE.BossGaugeCall, boss, 2.5);
        Call(boss);
        return this;
    }

    static Notice NoticeOf(EnemyKind boss) =>
        boss switch
        {
            EnemyKind.OldBurr => Notice.OldBurr,
            EnemyKind.Carillon => Notice.Carillon,
            EnemyKind.Atlas => Notice.Atlas,
            EnemyKind.Pharos => Notice.Pharos,
            EnemyKind.Garland => Notice.Garland,
            EnemyKind.Emperor => Notice.Emperor,
            EnemyKind.Selenite => Notice.Selenite,
            EnemyKind.Duellist => Notice.Duellist,
            _ => Notice.OtherBoss,
        };

    /// <summary>Parts on the mounts of the boss.</summary>
    public FlightScript Parts(EnemyKind part, params int[] mounts)
    {
        foreach (int mount in mounts)
            Row(ACT_TYPE.EnemyWeapon, IdOf(part), mother: boss, mount: mount);
        return this;
    }

    /// <summary>Parts that keep their places beside the boss.</summary>
    public FlightScript Around(EnemyKind part, params (int X, int Z)[] places)
    {
        for (int i = 0; i < places.Length; i++)
            Row(
                ACT_TYPE.EnemyCall,
                IdOf(part),
                AfterBoss + 100 * i,
                places[i].X,
                places[i].Z,
                (int)Arrival.Beside,
                mother: boss,
                mount: i + 1
            );
        return this;
    }

    // The milliseconds until the boss is in its place.
    const int AfterBoss = 2600;

    /// <summary>Enemies that come out of the boss's own gun ports, not out of the distance.</summary>
    public FlightScript Launch(EnemyKind who, double after, params int[] ports)
    {
        for (int i = 0; i < ports.Length; i++)
            Row(
                ACT_TYPE.CarrierEnemyCall,
                IdOf(who),
                Milliseconds(after) + 600 * i,
                (i % 2 * 2 - 1) * (30 + 12 * i),
                // The boss, in place of a path
                intro: -boss,
                mount: ports[i]
            );
        return this;
    }
}
