using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup about another player, with the buttons of <see cref="PlayerButtons"/>. Its template must have both ways to close it, btn
/// and btnLockPlane.
/// </summary>
[Needs(typeof(PlayerButtons))]
public abstract class PlayerPopup : UIPopupBase
{
    public PlayerPortrait thumbnail;
    public Text txtNickname;
    public Text txtGuildname;

    protected override void CreateList()
    {
        btn!.btn.Click.Add(Hide);
        btnLockPlane!.btn.Click.Add(Hide);
    }

    protected void ShowBase(string name, string guild, string portrait, int level)
    {
        txtNickname.Value = name;
        txtGuildname.Value = Utility.GetGuildName(guild);
        thumbnail.Show(portrait, level);
    }
}
