using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The account's level after a flight. It counts up what was earned, into the next level if need be.</summary>
public sealed class UIGameResultExp : Component
{
    public Node obj;
    public Rect rect;

    // What there was before, and over it what there is now.
    public Slider imgExp;
    public Slider imgExpPlus;
    public Node objExp;
    public Node objExpPlus;
    public Text txtExp;

    /// <summary>What is earned, and the part of it that is a bonus.</summary>
    public Text txtExpPlus;
    public Text txtExpPassive;
    public Rect rectTxtExpPlus;
    public Text txtLv;

    /// <summary>An event adds to it.</summary>
    public Node objExpEvent;

    /// <summary>The level before the flight.</summary>
    [Fresh]
    public int beforeLv;

    /// <param name="passive">The part of it that is a bonus.</param>
    public void SetAddAccountExp(int value, int passive)
    {
        (gain, bonus) = (value, Math.Max(0, passive));
        txtExpPassive.Value = value > 0 && bonus > 0 ? $"+{bonus:#,0}" : "";
        var account = NetworkManager.ins.userData;
        if (beforeLv == 0 || beforeLv == account.Level)
        {
            int before = Math.Max(0, account.Exp - value);
            Fill(account.Level, before, account.Exp, 0, value, 1);
            return;
        }
        int need = NeedOf(beforeLv);
        Fill(beforeLv, Math.Max(0, need + account.Exp - value), need, 0, Math.Max(0, value - account.Exp), CountTime);
        After(CountTime + 0.2f, UpLevelAccount);
    }

    const float CountTime = 0.8f;

    int gain;
    int bonus;
    int level;
    AudioObject? sound;

    static int NeedOf(int level) => Math.Max(1, PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level)?.NeedExp ?? 1);

    void UpLevelAccount()
    {
        var account = NetworkManager.ins.userData;
        Fill(account.Level, 0, account.Exp, Math.Max(0, gain - account.Exp), gain, CountTime);
        After(CountTime, PlayManager.ins.mgrUI.uiresult.After_LvUpAni);
    }

    void Fill(int shownLevel, int from, int to, int gainFrom, int gainTo, float seconds)
    {
        level = shownLevel;
        txtLv.Value = $"{shownLevel}";
        imgExp.Value = (float)from / NeedOf(level);
        objExp.SetActive(from > 0);
        Tween.Cancel(obj);
        Tween.Value(obj, from, to, seconds, UpdateExpPrint);
        Tween.Value(obj, gainFrom, gainTo, seconds, UpdateAddExpPlus);
        rectTxtExpPlus.Anchored = rectTxtExpPlus.Anchored with
        {
            X = bonus > 0 ? -(txtExpPassive.PreferredWidth + 8) : 0,
        };
        if (gain > 0)
            PlaySound(seconds);
    }

    void UpdateExpPrint(float value)
    {
        txtExp.Value = $"{value:#,0} / {NeedOf(level):#,0}";
        imgExpPlus.Value = value / NeedOf(level);
        objExpPlus.SetActive(value > 0);
    }

    // The bonus stands beside it.
    void UpdateAddExpPlus(float value) => txtExpPlus.Value = value > 0 ? $"+{Math.Min(gain - bonus, value):#,0}" : "";

    void PlaySound(float seconds)
    {
        sound = SoundManager
            .Instance.UIPlayShotSound(default, SoundManager.m_SoundVal, 90058, isAutoHide: false)
            .OrNull();
        sound.OrNull()?.SetLoop(true);
        sound.OrNull()?.AutoHide(seconds + 0.1f);
    }
}
