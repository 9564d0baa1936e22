namespace Vimra.Game;

// The warning of a weak hull. It is about the lead alone, and each lead that comes in brings its own.
public partial class Player
{
    /// <summary>Whether the display warns of a weak hull.</summary>
    public bool is_HpWarning;

    /// <summary>Hides the warning of a weak hull until <see cref="EnableHpWarning"/>.</summary>
    public void DisableHpWarning()
    {
        if (is_HpWarning)
            Battle.mgrUI.status.wavePrint.HideWarningEndless();
    }

    /// <summary>Shows the warning of a weak hull again, if there still is one.</summary>
    public void EnableHpWarning()
    {
        if (is_HpWarning && Battle.is_play)
            Battle.mgrUI.status.wavePrint.Warning();
    }

    // The index of the warning for a weak hull in warning_degree.
    const int LowHull = 4;

    bool IsHullLow => data.hp <= Battle.mgrUI.panelEffect.warning_degree[LowHull] * data.hpmax;

    /// <summary>Shows or hides the warning for a lead that comes in.</summary>
    void RefreshWarning()
    {
        is_HpWarning = IsHullLow;
        if (is_HpWarning)
            Battle.mgrUI.status.wavePrint.Warning();
        else
            Battle.mgrUI.status.wavePrint.HideWarningEndless();
    }

    /// <summary>Ends the warning, if a repair has made the hull strong enough.</summary>
    void EndWarningIfRepaired()
    {
        if (!is_HpWarning || IsHullLow)
            return;
        is_HpWarning = false;
        // The warning is about the lead alone.
        if (IsLead)
            Battle.mgrUI.status.wavePrint.HideWarningEndless();
    }
}
