namespace Vimra.Game;

/// <summary>The effect and the sound of a ship's front shield.</summary>
public class INVINCIBLE_DATA
{
    public int Id;

    /// <summary>The name of the effect.</summary>
    public string Effect = "";

    /// <summary>A row of <see cref="PLAY_DATA.dataSound"/>.</summary>
    public int Sound;
}

/// <summary>All front shields, by id.</summary>
public class INVINCIBLE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, INVINCIBLE_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("InvincibleData", (INVINCIBLE_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(123)]
    public INVINCIBLE_DATA_LIST dataInvincible = new();
}
