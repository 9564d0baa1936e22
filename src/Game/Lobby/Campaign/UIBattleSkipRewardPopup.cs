using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Presents the rewards of quick flights one after the other. A press shows all at once.</summary>
[SceneSingleton]
public sealed class UIBattleSkipRewardPopup : UIPopupBase
{
    public UIReuseGrid m_Grid;
    public ButtonObject btnSkip;

    /// <summary>The number of flights that have been shown, and of all.</summary>
    public Text txtCount;
    public Slider slider;

    /// <summary>The ships that earn extra points in an event.</summary>
    public Node rectBonusAW;
    public UIEventStageBonusAW[] bonusAWs;
    public Rect runs;

    /// <param name="done">Called after the presentation, for example to show a new level.</param>
    public void SetBattleSkipReward(S2C_BattleSkipBase battleskip, Action? done = null)
    {
        flights.Clear();
        for (int i = 0; i < battleskip.RewardedList.Count; i++)
            flights.Add(FlightOf(battleskip, i));
        fncDone = done;
        Show();
        ShowBonus(false);
        m_Grid.ClearItem();
        ShowCount(0);
        SetPresenting(true);
        show = StartRoutine(DoShowList());
    }

    /// <summary>Shows the ships with extra points, for flights in an event.</summary>
    public void SetBonusShipInfo(int shipBonusGroup)
    {
        ShowBonus(true);
        UIEventStageBonusAW.Fill(bonusAWs, shipBonusGroup);
    }

    /// <summary>Shows all flights at once.</summary>
    public void ClickSkip()
    {
        StopRoutine(show);
        Tween.Cancel(slider.Node);
        foreach (var flight in flights)
            flight.IsComing = false;
        m_Grid.VisibleCellAllUpdate();
        for (int i = m_Grid.MaxCellData; i < flights.Count; i++)
            m_Grid.AddItem(flights[i]);
        m_Grid.SetPosition(flights.Count - 1, ScrollSeconds);
        EndShowList();
    }

    public override void Hide()
    {
        StopRoutine(show);
        HoldNotices(false);
        base.Hide();
        Once.Call(ref fncDone);
    }

    protected override void CreateList() => listTop = runs.OffsetMax.Y;

    /// <summary>The first press of the back key skips the presentation, the next one closes the popup.</summary>
    protected override void ClickBack()
    {
        if (btnSkip.IsShown)
            ClickSkip();
        else
            Hide();
    }

    // The seconds in which the gauge goes on to the next flight.
    const float FillSeconds = 0.2f;

    // The seconds in which the list scrolls.
    const float ScrollSeconds = 0.3f;

    // The seconds for which the gauge's sound goes on after the last flight.
    const float TickSeconds = 0.3f;

    // The height that the ships with extra points take above the list, in canvas units.
    const float ShipsHeight = 66;

    // The top of the list without them, as in the layout.
    float listTop;

    readonly List<UIBattleSkipRewardListData> flights = [];
    Routine? show;
    Action? fncDone;
    SoundHandle m_AudioObjectSlider;

    /// <summary>The rewards of one flight. Amounts that the server tells for all flights are divided.</summary>
    static UIBattleSkipRewardListData FlightOf(S2C_BattleSkipBase reply, int index)
    {
        int count = reply.RewardedList.Count;
        var inEvent = reply as S2C_EventStageSkip;
        return new UIBattleSkipRewardListData(
            index + 1,
            reply.RewardedList[index],
            reply.ExRewardedList.ElementAtOrDefault(index) ?? [],
            m_GuildExp: reply.GuildExp / count,
            m_GuildContirb: reply.GuildContrib / count,
            m_AddEventPoint: (inEvent?.AddEventPoint ?? 0) / count,
            m_AddBonusEventPoint: (inEvent?.AddBonusEventPoint ?? 0) / count
        )
        {
            Bonuses = reply switch
            {
                S2C_BattleSkip it => it.EventInfoList,
                S2C_BattleRecordSkip it => it.EventInfoList,
                _ => [],
            },
            IsComing = true,
        };
    }

    void ShowBonus(bool isShown)
    {
        rectBonusAW.SetActive(isShown);
        runs.OffsetMax = runs.OffsetMax with { Y = isShown ? listTop - ShipsHeight : listTop };
    }

    IEnumerator<Wait> DoShowList()
    {
        for (int i = 0; i < flights.Count; i++)
        {
            Tween.Value(
                slider.Node,
                (float)i / flights.Count,
                (i + 1f) / flights.Count,
                FillSeconds,
                it => slider.Value = it
            );
            PlayTick();
            yield return Wait.Seconds(FillSeconds);
            ShowCount(i + 1);
            m_Grid.AddItem(flights[i]);
            if (m_Grid.BringIntoSight(i, ScrollSeconds))
                yield return Wait.Seconds(ScrollSeconds);
            flights[i].IsComing = false;
            // The player may have scrolled away from the flight, so there may be no cell.
            if (m_Grid.GetScrollViewCell(flights[i]).OrNull() is UIBattleSkipRewardListItem cell)
                yield return Wait.For(cell.Present());
        }
        EndShowList();
    }

    void ShowCount(int count)
    {
        txtCount.Value = $"{count}/{flights.Count}";
        slider.Value = flights.Count > 0 ? (float)count / flights.Count : 1;
    }

    /// <summary>Starts the gauge's sound, or prolongs it if it is still playing.</summary>
    void PlayTick()
    {
        if (m_AudioObjectSlider.OrNull() is null)
        {
            m_AudioObjectSlider = SoundManager.Instance.UIPlayShotSound(
                default,
                1,
                SoundManager.CountSound,
                isAutoHide: false
            );
            m_AudioObjectSlider.OrNull()?.SetLoop(true);
        }
        m_AudioObjectSlider.OrNull()?.AutoHide(TickSeconds);
    }

    void EndShowList()
    {
        ShowCount(flights.Count);
        SetPresenting(false);
        Once.Call(ref fncDone);
    }

    /// <summary>Lets the short notices wait, which would tell what is still to come.</summary>
    static void HoldNotices(bool isHeld) => LobbyManager.ins?.uiToastAlarm.OrNull()?.alarmAble = !isHeld;

    void SetPresenting(bool isOn)
    {
        HoldNotices(isOn);
        btnSkip.SetActive(isOn);
        btn!.SetActive(!isOn);
        btnLockPlane!.btn.IsInteractable = !isOn;
    }
}
