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
        var hub = NetworkManager.ins;
        string? next = hub
            .newThumbnail.Where(static it =>
                !it.Value && PLAY_DATA.ins.dataThumbnail.dic.ContainsKey(Utility.ToId(it.Key))
            )
            .Select(static it => it.Key)
            .MinBy(static it => Utility.ToId(it));
        if (
            IsOpen
            || next is null
            || !PLAY_DATA.ins.dataThumbnail.dic.TryGetValue(Utility.ToId(next), out var portrait)
        )
            return false;
        // The portrait has been shown. It stays marked as new until the player has seen the list of portraits.
        hub.newThumbnail[next] = true;
        profile.SetProfile(PLAY_DATA.ins.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
        txtWho.Value = Utility.GetString(portrait.StringId, PLAY_DATA.ins.strThumbnail, isName: true);
        txtHow.Value = Utility.GetString(portrait.StringId, PLAY_DATA.ins.strThumbnail, isCode: true);
        then = closed;
        Show();
        SoundManager.Instance.OrNull()?.UIPlaySound(NewSound);
        return true;
    }

    public override void Hide()
    {
        base.Hide();
        Once.Call(ref then);
    }

    // The popup has an animation of its own.
    protected override bool IsMoved => false;

    const int NewSound = 90059;

    Action? then;
}
