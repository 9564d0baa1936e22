using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is watched for the gift of the mail box: nobody buys adverts here, so the house shows a short film of its own.</summary>
public sealed class HouseFilm : Component, IRewardedAdverts
{
    /// <summary>All that is seen of it.</summary>
    public Animator obj;
    public ButtonObject btnClose;

    /// <summary>Seconds until the gift is earned.</summary>
    public Text txtLeft;

    public void Load(string unit, Action<bool> done) => done(true);

    public void Show(Action<AdvertStep> told)
    {
        (this.told, left) = (told, Length);
        obj.SetActive(true);
        obj.Play("Film");
        BackKey.Add(UIPopupBase.LockOrder, TakeBackKey);
        told(AdvertStep.Opened);
    }

    public float Length => obj.LengthOf("Film");

    protected override void OnStarted()
    {
        btnClose.fncOnClick = _ => Close();
        obj.SetActive(false);
        AdvertMgr.Instance.RequestRewardedAd();
    }

    protected override void OnUpdate()
    {
        if (told is null)
            return;
        left -= Time.RealDelta;
        txtLeft.Write((int)MathF.Ceiling(MathF.Max(0, left)));
        if (left > 0)
            return;
        told(AdvertStep.Earned);
        Close();
    }

    /// <summary>Whoever leaves the lobby meanwhile hears music again.</summary>
    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        told?.Invoke(AdvertStep.Closed);
    }

    Action<AdvertStep>? told;
    float left;

    /// <summary>Before its end nothing is earned.</summary>
    void Close()
    {
        (var last, told) = (told, null);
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
