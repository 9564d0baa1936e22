using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows what quick flights have brought, one after the other. A press shows all at once.</summary>
[One]
public sealed class UIBattleSkipRewardPopup : UIPopupBase
{
    public UIReuseGrid m_Grid;
    public ButtonObject btnSkip;

    /// <summary>How many flights have been shown, of how many.</summary>
    public Text txtCount;
    public Slider slider;

    /// <summary>The ships that earn more points in an event.</summary>
    public Node rectBonusAW;
    public UIEventStageBonusAW[] bonusAWs;
    public Rect runs;

    /// <param name="done">Runs when the player has seen all.</param>
    public void SetBattleSkipReward(S2C_BattleSkipBase battleskip, Action? done = null)
    {
        flights.Clear();
        for (int i = 0; i < battleskip.RewardedList.Count; i++)
            flights.Add(
                new UIBattleSkipRewardListData(
                    i + 1,
                    battleskip.RewardedList[i],
                    battleskip.ExRewardedList.ElementAtOrDefault(i) ?? [],
                    battleskip.GuildExp / battleskip.RewardedList.Count,
                    battleskip.GuildContrib / battleskip.RewardedList.Count
                )
                {
                    Bonuses = battleskip switch
                    {
                        S2C_BattleSkip it => it.EventInfoList,
                        S2C_BattleRecordSkip it => it.EventInfoList,
                        _ => [],
                    },
                }
            );
        fncDone = done;
        Show();
        ShowBonus(false);
        m_Grid.ClearItem();
        btnSkip.SetActive(true);
        btn!.SetActive(false);
        show = StartRoutine(DoShowList());
    }

    /// <summary>These flights were part of an event.</summary>
    public void SetBonusShipInfo(int shipBonusGroup)
    {
        ShowBonus(true);
        UIEventStageBonusAW.Fill(bonusAWs, shipBonusGroup);
    }

    public void ClickSkip()
    {
        StopRoutine(show);
        for (int i = m_Grid.MaxCellData; i < flights.Count; i++)
            m_Grid.AddItem(flights[i]);
        EndShowList();
    }

    public override void Hide()
    {
        // The back key ends the show first.
        if (IsOpen && btnSkip.IsShown)
        {
            ClickSkip();
            return;
        }
        base.Hide();
        var next = fncDone;
        fncDone = null;
        next?.Invoke();
    }

    const float PerFlight = 0.5f;
    const int CountSound = 90058;

    // Where the list of flights begins, with and without the ships above it.
    const float BelowShips = -190;
    const float BelowCount = -124;

    void ShowBonus(bool isShown)
    {
        rectBonusAW.SetActive(isShown);
        runs.OffsetMax = runs.OffsetMax with { Y = isShown ? BelowShips : BelowCount };
    }

    readonly List<UIBattleSkipRewardListData> flights = [];
    Routine? show;
    Action? fncDone;

    IEnumerator<Wait> DoShowList()
    {
        for (int i = 0; i < flights.Count; i++)
        {
            m_Grid.AddItem(flights[i]);
            m_Grid.SetPosition(i, 0.3f);
            SoundManager.Instance.OrNull()?.UIPlaySound(CountSound);
            foreach (var cell in m_Grid.CellListData.OfType<UIBattleSkipRewardListItem>())
                if (cell.m_Data == flights[i])
                    cell.Present();
            ShowCount(i + 1);
            yield return Wait.Seconds(PerFlight);
        }
        EndShowList();
    }

    void ShowCount(int shown)
    {
        txtCount.Value = $"{shown}/{flights.Count}";
        slider.Value = flights.Count > 0 ? (float)shown / flights.Count : 1;
    }

    void EndShowList()
    {
        ShowCount(flights.Count);
        btnSkip.SetActive(false);
        btn!.SetActive(true);
    }
}
