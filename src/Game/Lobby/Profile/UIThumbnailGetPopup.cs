using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows each new portrait once, when the player is back in the main menu.</summary>
public sealed class UIThumbnailGetPopup : UIPopupBase, ILobbyNews
{
    public ProfileImage profile;
    public Text txtWho;

    /// <summary>How the player earned the portrait.</summary>
    public Text txtHow;

    public int Order => 30;

    public bool IsEvent => false;

    public bool ShowNext(Action closed)
    {
        if (IsOpen || NextNew() is not { } id)
            return false;
        // The portrait has been shown. It stays marked as new until the player has seen the list of portraits.
        NetworkManager.ins.newThumbnail[id] = true;
        var portrait = PLAY_DATA.ins.dataThumbnail.dic[Utility.ToId(id)];
        profile.SetProfile(PLAY_DATA.ins.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
        txtWho.Value = Utility.GetString(portrait.StringId, PLAY_DATA.ins.strThumbnail, isName: true);
        txtHow.Value = Utility.GetString(portrait.StringId, PLAY_DATA.ins.strThumbnail, isCode: true);
        then = closed;
        Show();
        SoundManager.Instance.UIPlaySound(SoundManager.NoticeSound);
        return true;
    }

    public override void Hide()
    {
        base.Hide();
        Once.Call(ref then);
    }

    // The popup has an animation of its own.
    protected override bool IsMoved => false;

    // Shows what the main menu has to tell next.
    Action? then;

    /// <summary>The lowest id of a new portrait that hasn't been shown yet; null if there is none.</summary>
    static string? NextNew() =>
        NetworkManager
            .ins.newThumbnail.Where(static it =>
                !it.Value && PLAY_DATA.ins.dataThumbnail.dic.ContainsKey(Utility.ToId(it.Key))
            )
            .Select(static it => it.Key)
            .MinBy(static it => Utility.ToId(it));
}
