using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The experience of the account or of a ship after a flight. What was earned counts up, into the next level if need be.
/// </summary>
public sealed class UIGameResultExp : Component
{
    public Node obj;
    public Rect rect;

    /// <summary>The bar with the experience before the flight.</summary>
    public Slider imgExp;

    /// <summary>The bar over it, with the experience of now.</summary>
    public Slider imgExpPlus;

    public Node objExp;
    public Node objExpPlus;
    public Text? txtExp;

    /// <summary>The experience that was earned.</summary>
    public Text txtExpPlus;

    /// <summary>The part of the experience that is a bonus. Only the account shows it.</summary>
    public Text? txtExpPassive;
    public Text? txtLv;

    /// <summary>Shown if an event adds to the experience.</summary>
    public Node? objExpEvent;

    /// <summary>The level before the flight; 0 if it isn't known, so that the bar doesn't rise to a new level.</summary>
    [NotCopied]
    public int beforeLv;

    /// <summary>Shows what the account has earned.</summary>
    /// <param name="passive">The part of the value that is a bonus.</param>
    public void SetAddAccountExp(int value, int passive)
    {
        shipData = null;
        Start(value, passive, UpLevelAccount);
    }

    /// <summary>Shows what one of the leads has earned.</summary>
    /// <param name="valueId">The index of the lead in the squad.</param>
    public void SetAddShipExp(int value, int valueId, int passive)
    {
        shipData = NetworkManager.ins.userData.FindShip(PLAY_DATA.ins.PLAY_SHIP[valueId]);
        SetActive(shipData is not null);
        if (shipData is not null)
            Start(value, passive, UpLevelShip);
    }

    /// <summary>Shows the experience of a flight without an account, on a level that is half full.</summary>
    public void ShowSample(int value)
    {
        addExp = value;
        int half = NeedOf(SampleLevel) / 2;
        Fill(SampleLevel, from: half, to: half + value, gainFrom: 0, gainTo: value, seconds: 1);
    }

    const int SampleLevel = 10;

    /// <summary>Seconds in which the bar runs through a level, if there is a new one.</summary>
    const float CountTime = 0.8f;

    /// <summary>Seconds for which the full bar of the old level is seen.</summary>
    const float BeforeRise = 0.2f;

    /// <summary>All experience that was earned, with the bonus.</summary>
    int addExp;

    /// <summary>The part of it that is a bonus.</summary>
    int addPassive;

    /// <summary>The level whose bar is shown.</summary>
    int currentLevel;
    SoundHandle counting;

    /// <summary>The ship that is shown; null for the account.</summary>
    P_ShipData? shipData;

    (int Level, int Exp) Now =>
        shipData is { } ship
            ? (ship.Level, ship.Exp)
            : (NetworkManager.ins.userData.Level, NetworkManager.ins.userData.Exp);

    /// <summary>The experience that a level needs; 0 at the top of the account, where nothing is left to gain.</summary>
    int NeedOf(int level) =>
        shipData is null
            ? PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level)?.NeedExp ?? 0
            : PLAY_DATA.ins.lvShip.NeedOf(level);

    float ShareOf(float value) => NeedOf(currentLevel) is > 0 and var need ? value / need : 1;

    void Start(int value, int passive, Action rise)
    {
        addExp = value;
        addPassive = Math.Max(0, passive);
        txtExpPassive.OrNull()?.Value = value > 0 && addPassive > 0 ? $"+{addPassive:#,0}" : "";
        var (reached, exp) = Now;
        if (beforeLv == 0 || beforeLv == reached)
        {
            Fill(reached, from: Math.Max(0, exp - value), to: exp, gainFrom: 0, gainTo: value, seconds: 1);
            return;
        }
        // First the bar fills up to the end of the old level. The rest of what was earned is shown in the bar of the new one.
        int need = NeedOf(beforeLv);
        Fill(
            beforeLv,
            from: Math.Max(0, need + exp - value),
            to: need,
            gainFrom: 0,
            gainTo: Math.Max(0, value - exp),
            CountTime
        );
        After(CountTime + BeforeRise, rise);
    }

    /// <summary>Shows the new level of the account, then celebrates it.</summary>
    void UpLevelAccount()
    {
        UpLevelShip();
        After(CountTime, PlayManager.ins.mgrUI.uiresult.After_LvUpAni);
    }

    /// <summary>Shows the bar of the new level.</summary>
    void UpLevelShip()
    {
        var (reached, exp) = Now;
        Fill(reached, from: 0, to: exp, gainFrom: Math.Max(0, addExp - exp), gainTo: addExp, CountTime);
    }

    /// <summary>Lets the bar of a level run from one experience to another, and the gain beside it count up.</summary>
    void Fill(int shownLevel, int from, int to, int gainFrom, int gainTo, float seconds)
    {
        currentLevel = shownLevel;
        txtLv.OrNull()?.Value = $"{shownLevel}";
        imgExp.Value = ShareOf(from);
        objExp.SetActive(imgExp.Value > 0);
        Tween.Cancel(obj);
        Tween.Value(obj, from, to, seconds, UpdateExpPrint);
        Tween.Value(obj, gainFrom, gainTo, seconds, UpdateAddExpPlus);
        if (txtExpPassive != null)
            txtExpPlus.Rect.Anchored = txtExpPlus.Rect.Anchored with
            {
                X = addPassive > 0 ? -(txtExpPassive.PreferredWidth + 8) : 0,
            };
        if (addExp <= 0 || shipData is not null)
            return;
        counting.OrNull()?.Hide();
        counting = SoundManager.Instance.PlayCount(seconds, Node);
    }

    void UpdateExpPrint(float value)
    {
        txtExp.OrNull()?.Value = NeedOf(currentLevel) is > 0 and var need ? $"{value:#,0} / {need:#,0}" : "";
        imgExpPlus.Value = ShareOf(value);
        objExpPlus.SetActive(value > 0);
    }

    // The bonus stands beside this text.
    void UpdateAddExpPlus(float value) =>
        txtExpPlus.Value = value > 0 ? $"+{Math.Min(addExp - addPassive, value):#,0}" : "";
}
