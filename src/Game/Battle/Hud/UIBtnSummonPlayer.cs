using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The button that calls the companion's ship into the battle. It shows how long the ship stays.</summary>
public sealed class UIBtnSummonPlayer : Component
{
    public Node obj;
    public Group canvasGroup;
    public ButtonObject btnObject;
    public Node objReady;
    public Image imgSmallPliot;

    /// <summary>The sign of the companion's ship.</summary>
    public Image imgShip;

    /// <summary>The time that is left.</summary>
    public Image imgSummonLine;

    public void Init()
    {
        ActiveBtn(false);
        SetEndSummon();
    }

    public void ActiveBtn(bool isActive) => obj.SetActive(isActive);

    /// <summary>Sets the ship that the button calls, and shows its pilot and its sign.</summary>
    /// <param name="setVimraSkill">Whether the ship fires its special skill as soon as it is there, and leaves after it.</param>
    public void SetBtn(SummonPlayer? summon, bool isFriend, bool setVimraSkill)
    {
        summonPlayer = summon;
        if (summon == null)
            return;
        this.isFriend = isFriend;
        isVimraSkill = setVimraSkill;
        imgSmallPliot.Sprite = UIModelThumbs.PilotIcon(summon.data_ship.UserIcon);
        imgShip.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(
            PLAY_DATA.ins.resShipBattleIcons.NameOf(summon.data_ship.BattleIcon)
        );
    }

    /// <summary>Shows the button, unless its ship is lost.</summary>
    public void Show()
    {
        if (summonPlayer.OrNull() is not { data.hp: > 0 })
            return;
        Tween.Cancel(canvasGroup);
        canvasGroup.Alpha = 0;
        ActiveBtn(true);
        Tween.Alpha(canvasGroup, 1, FadeTime);
    }

    public void Hide()
    {
        if (summonPlayer == null)
            return;
        Tween.Cancel(canvasGroup);
        Tween.Alpha(canvasGroup, 0, FadeTime, done: () => ActiveBtn(false));
    }

    /// <summary>
    /// Shows the share of the ship's time that is left, from 1 to 0. At 0 the ship leaves, and can be called again soon after.
    /// </summary>
    public void SetSummonTime(float value)
    {
        value = MathF.Max(value, 0);
        if (value == 0)
            After(LeaveTime, this, static it => it.SetEndSummon());
        imgSummonLine.Fill = value;
    }

    protected override void OnCreated() => btnObject.btn.Click.Add(SummonPlayer);

    const int PressSound = 90053;

    // Seconds.
    const float FadeTime = 0.3f;
    const float MessageTime = 1.3f;

    /// <summary>Seconds from the end of the ship's time until it can be called again.</summary>
    const float LeaveTime = 1;

    /// <summary>The ship that the button calls; null for none.</summary>
    SummonPlayer? summonPlayer;

    /// <summary>Whether that is another player's ship, whose help is announced.</summary>
    bool isFriend;

    /// <summary>Whether the ship fires its special skill as soon as it is there.</summary>
    bool isVimraSkill;

    /// <summary>Whether the ship has been called and can't be called again yet.</summary>
    bool isSummon;

    void SummonPlayer()
    {
        // While the button fades it can still be pressed, even if its ship is lost.
        if (isSummon || summonPlayer.OrNull() is not { data.hp: > 0 } ship || ship.obj.IsActive)
            return;
        var battle = PlayManager.ins;
        SoundManager.Instance.UIPlaySound(PressSound);
        ship.Join();
        if (isFriend)
            battle.mgrUI.uiMsg.ShowTopNormalMessage(
                UIMessageType.Normal,
                HelpText(PLAY_DATA.ins.m_PlayFriendData?.UserData?.Name),
                "",
                MessageTime,
                ship.data_ship
            );
        if (!isVimraSkill)
            return;
        isSummon = true;
        btnObject.ActiveHit(false);
        // The battle runs this, so that it goes on while the button is hidden.
        battle.StartRoutine(VimraSummon(ship));
    }

    internal static string HelpText(string? name) => Utility.Fill(Text.Strings("SM_Ingame_Help"), name);

    IEnumerator<Wait> VimraSummon(SummonPlayer ship)
    {
        yield return Wait.Until(() => !ship.is_intro);
        if (ship.IsShown)
            ship.Vimra();
        else
            // The script has sent the ship home before it had arrived.
            SetEndSummon();
    }

    /// <summary>Allows the ship to be called again.</summary>
    void SetEndSummon()
    {
        isSummon = false;
        objReady.SetActive(true);
        btnObject.ActiveHit(true);
    }
}
