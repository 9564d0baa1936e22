using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A robot that makes a lead stronger and now and then fires a skill from it.</summary>
public sealed class Tekko
{
    /// <summary>Its place in the table; -1 for none.</summary>
    public int index = -1;
    public double next_shot;

    /// <param name="value">Its number in the table, from 1; 0 for none.</param>
    public void Init(int value)
    {
        index = value - 1;
        ShowTekko();
    }

    /// <summary>Begins to count until its next skill.</summary>
    public void ShowTekko()
    {
        if (Row is { } row)
            next_shot = Time.Now + row.SkillCoolTime;
    }

    /// <summary>Adds what it gives to a ship's figures.</summary>
    public void AddData(AIR_DATA value)
    {
        if (Row is not { } row)
            return;
        for (int i = 0; i < Math.Min(row.StatCode.Length, row.StatVar.Length); i++)
            Add(value, row.StatCode[i], row.StatVar[i]);
    }

    public void UpdateTekko()
    {
        if (Row is not { } row || next_shot > Time.Now)
            return;
        ShowTekko();
        // Its value is the chance that it lets one go by.
        if (
            row.SkillCondition != TEKKO_DATA_LIST.CONDITION.ShootRate
            || PlayManager.Dice.Whole(0, AllChances) >= row.Value
        )
            ShotSkill();
    }

    public void ShotSkill()
    {
        if (Row is not { } row)
            return;
        PlayManager.ins.player.OrNull()?.SetSkill(row.skill);
        PlayManager.ins.mgrUI.uiTekko.Show(index);
    }

    // Of a million.
    const int AllChances = 1_000_000;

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
