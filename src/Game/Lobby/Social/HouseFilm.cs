using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The short film that the player watches for a gift in the mail box. The game has no real adverts, so it shows this film
/// instead.
/// </summary>
public sealed class HouseFilm : Component, IRewardedAdverts
{
    /// <summary>The film.</summary>
    public Animator obj;
    public ButtonObject btnClose;

    /// <summary>The seconds until the gift is earned.</summary>
    public Text txtLeft;

    /// <summary>The length of the film in seconds.</summary>
    public float Length => obj.LengthOf("Film");

    public void Load(string unit, Action<bool> done) => done(true);

    public void Show(Action<AdvertStep> report)
    {
        this.report = report;
        left = Length;
        obj.SetActive(true);
        obj.Play("Film");
        BackKey.Add(UIPopupBase.LockOrder, TakeBackKey);
        report(AdvertStep.Opened);
    }

    protected override void OnStarted()
    {
        btnClose.fncOnClick = _ => Close();
        obj.SetActive(false);
        AdvertMgr.Instance.RequestRewardedAd();
    }

    protected override void OnUpdate()
    {
        if (report is null)
            return;
        left -= Time.RealDelta;
        txtLeft.Write((int)MathF.Ceiling(MathF.Max(0, left)));
        if (left > 0)
            return;
        report(AdvertStep.Earned);
        Close();
    }

    protected override void OnDestroyed()
    {
        // The music must return even if the player leaves the lobby meanwhile.
        BackKey.Remove(TakeBackKey);
        report?.Invoke(AdvertStep.Closed);
    }

    /// <summary>Learns how far the film has come; null while none is shown.</summary>
    Action<AdvertStep>? report;

    /// <summary>The seconds until the gift is earned. They also pass while the game's time stands still.</summary>
    float left;

    /// <summary>Closes the film. Before its end the player earns nothing.</summary>
    void Close()
    {
        var last = report;
        report = null;
        BackKey.Remove(TakeBackKey);
        obj.SetActive(false);
        last?.Invoke(AdvertStep.Closed);
    }

    bool TakeBackKey()
    {
        Close();
        return true;
    }
}
