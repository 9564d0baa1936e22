using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A robot that raises a lead's figures, and fires a skill from the lead now and then. No battle has one at present; the robots
/// that fly beside a lead are <see cref="BattleTekko"/>.
/// </summary>
public sealed class Tekko
{
    /// <summary>The index in the robot table; -1 for no robot.</summary>
    public int index = -1;

    /// <summary>The time of the next skill, by the engine's clock.</summary>
    public double next_shot;

    /// <param name="value">The number in the robot table, from 1; 0 for no robot.</param>
    public void Init(int value)
    {
        index = value - 1;
        ShowTekko();
    }

    /// <summary>Starts the wait for the next skill. Shows nothing, in spite of its name.</summary>
    public void ShowTekko()
    {
        if (Row is { } row)
            next_shot = Time.Now + row.SkillCoolTime;
    }

    /// <summary>Adds the robot's bonuses to a ship's figures.</summary>
    public void AddData(AIR_DATA value)
    {
        if (Row is not { } row)
            return;
        for (int i = 0; i < Math.Min(row.StatCode.Length, row.StatVar.Length); i++)
            Add(value, row.StatCode[i], row.StatVar[i]);
    }

    /// <summary>Fires the skill if it is due and isn't skipped by chance. Called each frame.</summary>
    public void UpdateTekko()
    {
        if (Row is not { } row || next_shot > Time.Now)
            return;
        ShowTekko();
        // Value is the chance that the robot skips a turn.
        if (
            row.SkillCondition != TEKKO_DATA_LIST.CONDITION.ShootRate
            || PlayManager.Dice.Whole(0, PlayManager.AllChances) >= row.Value
        )
            ShotSkill();
    }

    /// <summary>Fires the robot's skill from the lead.</summary>
    public void ShotSkill()
    {
        if (Row is not { } row)
            return;
        PlayManager.ins.player.OrNull()?.SetSkill(row.skill);
        PlayManager.ins.mgrUI.uiTekko.Show(index);
    }

    TEKKO_DATA? Row => PLAY_DATA.ins.dataTekko.list.ElementAtOrDefault(index);

    static void Add(AIR_DATA ship, TEKKO_DATA_LIST.CODE code, int amount)
    {
        switch (code)
        {
            case TEKKO_DATA_LIST.CODE.Add_Power:
                ship.power += amount;
                break;
            case TEKKO_DATA_LIST.CODE.Add_Vimra:
                ship.vimramax += amount;
                break;
            case TEKKO_DATA_LIST.CODE.Add_Shield:
                ship.shield = ship.shieldmax = ship.shield + amount;
                break;
            case TEKKO_DATA_LIST.CODE.Add_HP or TEKKO_DATA_LIST.CODE.Add_Hp:
                ship.hp = ship.hpmax = ship.hp + amount;
                break;
            case TEKKO_DATA_LIST.CODE.Add_MoveSpeed:
                ship.move_speed += amount * 0.01f;
                break;
        }
    }
}
