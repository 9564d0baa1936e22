using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The top bar of the lobby, with the player's currencies and the back and home buttons.</summary>
[SceneSingleton]
public sealed partial class UILobbyTop : Component
{
    public Node objTop;
    public Node objBottom;
    public Group plusFuel;
    public Group plusCredit;
    public Text txtToken;
    public Text txtTokenMax;
    public Text txtTokenTime;
    public Text txtCash;
    public Text txtMoney;

    /// <summary>The fuel just gained, below the number.</summary>
    public Text txtTokenGain;

    /// <summary>The crystals just gained.</summary>
    public Text txtCashGain;

    /// <summary>The credits just gained.</summary>
    public Text txtMoneyGain;

    /// <summary>The number of frames a second, for developers.</summary>
    public Text txtFPS;

    public void Init()
    {
        tokens = new(txtToken, txtTokenGain, static it => Shorten("MaxCurrency_Fuel", it));
        cash = new(txtCash, txtCashGain, static it => Shorten("MaxCurrency_Crystal", it)) { Counts = false };
        money = new(txtMoney, txtMoneyGain, static it => Shorten("MaxCurrency_Credit", it));
        RefreshTop(isInit: true);
        ChangeBottom(false);
        BackKey.Add(0, TakeBackKey);
    }

    public void ShowTop() => objTop.SetActive(true);

    public void HideTop() => objTop.SetActive(false);

    public void ChangeBottom(bool value) => objBottom.SetActive(value);

    /// <summary>Updates all currencies from the account. Gains are shown, unless the lobby has just opened.</summary>
    public void RefreshTop(bool isInit)
    {
        var account = NetworkManager.ins.userData;
        int fuel = NetworkManager.ins.CurrentPlayToken;
        txtTokenMax.Value = $"/{Shorten("MaxCurrency_Fuel", FuelClock.MostFuel)}";
        bool isGain = fuel > tokens.Shown || account.Cash > cash.Shown || account.Money > money.Shown;
        float seconds = tokens.CountTo(fuel, !isInit);
        seconds = Math.Max(seconds, cash.CountTo(account.Cash, !isInit));
        seconds = Math.Max(seconds, money.CountTo(account.Money, !isInit));
        SettleAfter(seconds, isSilent: isInit || !isGain);
        ShowRefills();
    }

    /// <summary>Shows which currencies can still be refilled today.</summary>
    public void ShowRefills()
    {
        UILobbyCharge.ShowPlus(plusFuel, RewardType.PlayToken);
        UILobbyCharge.ShowPlus(plusCredit, RewardType.Money);
    }

    /// <summary>Shows a gain before the account has it. Several gains of a currency add up.</summary>
    /// <returns>The seconds that the number takes to count up.</returns>
    public float GetAllShowGoods(RewardType type, int value)
    {
        var counter = type switch
        {
            RewardType.PlayToken => tokens,
            RewardType.Cash => cash,
            RewardType.Money => money,
            _ => null,
        };
        if (counter is null)
            return 0;
        float seconds = counter.CountTo(counter.Target + value, tellsGain: true);
        SettleAfter(seconds, isSilent: false);
        return seconds;
    }

    public void ClickToken() => LobbyManager.ins.uiCharge.Show(RewardType.PlayToken, BackAddBeforeWindow);

    public void ClickMoney() => LobbyManager.ins.uiCharge.Show(RewardType.Money, BackAddBeforeWindow);

    /// <summary>Opens the crystals in the shop. From there, back leads here again.</summary>
    public void ClickCash() => UILobbyCharge.GoToShop();

    protected override void OnUpdate() => UpdatePrintTokenTime();

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    const int CountSound = 90044;

    // The seconds in which that sound fades out.
    const float SoundFade = 0.1f;

    // The seconds for which a gain stays once the number has counted up.
    const float GainStays = 0.2f;

    // The weight of a new frame in the mean of all.
    const float Smoothing = 0.1f;

    CurrencyCounter tokens;
    CurrencyCounter cash;
    CurrencyCounter money;

    // The sound of the counting numbers; default while none counts.
    SoundHandle m_AudioObjectCash;

    // The seconds until the next piece of fuel, as shown; -1 while the tank is full.
    int shownSeconds = -1;

    // The seconds that a frame takes, without small jumps.
    float deltaTime;

    /// <summary>The number in groups of three digits, or shortened if there is no room for it.</summary>
    static string Shorten(string room, long value)
    {
        string digits = $"{value}";
        string text = PLAY_DATA.ins.QuantityChange(room, digits);
        return text == digits ? $"{value:#,0}" : text;
    }

    /// <summary>Plays a sound while the numbers count, then hides the gains.</summary>
    void SettleAfter(float counting, bool isSilent)
    {
        if (counting <= 0)
            return;
        if (!isSilent && m_AudioObjectCash.OrNull() is null)
            StartSound();
        RestartCall(counting, EndSound);
        RestartCall(counting + GainStays, HideGoodsFX);
    }

    void StartSound()
    {
        m_AudioObjectCash = SoundManager.Instance.UIPlayShotSound(default, 1, CountSound, Node, isAutoHide: false);
        m_AudioObjectCash.OrNull()?.SetLoop(true);
    }

    void EndSound()
    {
        m_AudioObjectCash.OrNull()?.FadeOut(SoundFade);
        m_AudioObjectCash = default;
    }

    void HideGoodsFX()
    {
        // A gain shown in advance may not have arrived, so the account's amount is the limit. An arrived one may still be shown
        // in advance, and must not count twice.
        tokens.Settle(Math.Min(tokens.Target, NetworkManager.ins.CurrentPlayToken));
        cash.Settle(Math.Min(cash.Target, NetworkManager.ins.userData.Cash));
        money.Settle(Math.Min(money.Target, NetworkManager.ins.userData.Money));
    }

    /// <summary>
    /// Updates the fuel, which comes back with time. It is worked out from the server's last answer, which stays as it is.
    /// </summary>
    void UpdatePrintTokenTime()
    {
        var hub = NetworkManager.ins;
        if (hub == null || tokens is null)
            return;
        ShowFPS();
        if (hub.CurrentPlayToken >= FuelClock.MostFuel)
        {
            ShowTime(-1);
            return;
        }
        var (count, left) = FuelClock.Fuel();
        if (count != hub.CurrentPlayToken)
        {
            hub.CurrentPlayToken = count;
            tokens.Settle(count);
            NetworkManager.Screens.Publish(ScreenEvent.Goods);
        }
        ShowTime(left);
    }

    /// <summary>Shows the frames a second while the developers' option for the values of a battle is on.</summary>
    void ShowFPS()
    {
        txtFPS.SetActive(PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.INFO_VIEW_IS));
        if (!txtFPS.IsShown)
            return;
        deltaTime += (Time.RealDelta * World.FramesAPicture - deltaTime) * Smoothing;
        // The mean of equal times is never quite exact.
        txtFPS.Write((int)MathF.Ceiling(1 / deltaTime - 0.01f));
    }

    /// <summary>Shows the time until the next piece of fuel, and writes it only when the second changes.</summary>
    /// <param name="seconds">-1 to show nothing.</param>
    void ShowTime(int seconds)
    {
        if (shownSeconds == seconds)
            return;
        shownSeconds = seconds;
        if (seconds < 0)
            txtTokenTime.Value = "";
        else
            FuelClock.Write(txtTokenTime, seconds);
    }
}
