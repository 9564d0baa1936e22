using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A robot that flies and fights beside a lead. No lead has one at present.</summary>
public sealed class BattleTekko
{
    /// <summary>The index of the lead that the robot belongs to.</summary>
    public int pos;

    /// <summary>The index in the table of battle robots; -1 for no robot.</summary>
    public int index = -1;

    /// <summary>Whether the robot flies at the left of the lead, not at the right.</summary>
    public bool isLeft;

    /// <summary>The robot as a ship; null for no robot.</summary>
    public Player? ship;

    /// <param name="value">The number in the table of battle robots, from 1; 0 for no robot.</param>
    public void Init(int value, int valuePos, bool valueLeft)
    {
        index = value - 1;
        pos = valuePos;
        isLeft = valueLeft;
        ship = null;
        if (
            PLAY_DATA.ins.dataBattleTekko.list.ElementAtOrDefault(index) is not { } shared
            || PlayManager.ins.list_player[pos].OrNull()?.data_ship is not { } lead
        )
            return;
        if (ShipsPrefabs.SetPlayer(shared.model, valueID: 0, isdecal: false).OrNull() is not { } made)
            return;
        ship = made;
        PlayManager.ins.mgrStage.InitModel(ship, pos);
        row = shared.Copy();
        row.move_speed = lead.move_speed * SpeedOfLead;
        row.auto_speed_rate = lead.auto_speed_rate * AutoSpeedOfLead;
        row.idx_tekko = isLeft ? 1 : 2;
        ship.SetData(row, isSquard: false);
        ship.is_target = row.Type_Target == AimsItself;
        SetStartPosition();
        ship.SetActive(pos == 0);
    }

    /// <summary>Puts the robot behind its lead, from where it comes in.</summary>
    public void SetStartPosition()
    {
        if (ship.OrNull() is not { } robot)
            return;
        robot.tran.LocalPosition = new Vector3(Beside, 0, -Ahead);
        robot.dirPosition.Y = Lead.dirPosition.Y;
    }

    /// <summary>Flies beside the lead and fires. Called each frame.</summary>
    public void UpdateBattleTekko()
    {
        if (ship.OrNull() is not { } robot)
            return;
        robot.dirPosition = new Vector3(Beside, Lead.dirPosition.Y + Above, Ahead);
        robot.UpdateMove();
        robot.UpdateShot();
    }

    /// <summary>Aims a shot at the nearest enemy ahead; if there is none, the shot flies straight on.</summary>
    public void SetBulletTarget(Bullet bullet)
    {
        if (ship == null || row is not { } robot || robot.Type_Target == AimsItself)
            return;
        var from = bullet.tran.Position;
        Enemy? next = null;
        float nearest = float.MaxValue;
        foreach (var it in PlayManager.ins.mgrEnemy.list)
        {
            if (!PlayManager.ins.mgrEnemy.CheckEnemy(it))
                continue;
            var way = it.tran.Position - from;
            bool isInLane = way.Z >= 0 && MathF.Abs(way.X) <= robot.GetAimLength() / 2;
            if (!isInLane || way.LengthSquared() >= nearest)
                continue;
            next = it;
            nearest = way.LengthSquared();
        }
        if (next == null)
            bullet.tran.LookAt(from + new Vector3(0, 0, 100));
        else
            bullet.SetTarget(
                next,
                PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(robot.normal_skill)?.dis_follow ?? 0,
                0
            );
    }

    /// <summary>Comes in from behind. Unlike ships, the robot fights at once.</summary>
    public void IntroMotion()
    {
        if (ship.OrNull() is not { } robot)
            return;
        SetStartPosition();
        robot.is_intro = false;
        robot.SetActive(true);
    }

    public void FinishMotion() => ship.OrNull()?.FinishMotion();

    public void OuttroMotion() => ship.OrNull()?.OuttroMotion();

    /// <summary>The Type_Target of robots that aim like a ship. All others aim each shot at the nearest enemy.</summary>
    const int AimsItself = 1;

    // The place of the robot, seen from the lead. It comes in from as far behind as it flies ahead later.
    const float Aside = 20;
    const float Above = 10;
    const float Ahead = 100;

    // The robot's speeds as shares of its lead's: in general, and while it steers itself.
    const float SpeedOfLead = 0.5f;
    const float AutoSpeedOfLead = 1.2f;

    /// <summary>The robot's own copy of its row, with the values that depend on its lead.</summary>
    BTEKKO_DATA? row;

    static Player Lead => PlayManager.ins.player!;

    float Beside => Lead.dirPosition.X + (isLeft ? -Aside : Aside);
}
