using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The edge of the picture: it flashes when the shield breaks, and pulses while the hull is low.</summary>
public sealed class UIPanelEffect : Component, IBattleWidget
{
    public const string STR_WARNING_01 = "ShipHpWarning_01";
    public const string STR_WARNING_02 = "ShipHpWarning_02";
    public const string STR_WARNING_03 = "ShipHpWarning_03";
    public const string STR_WARNING_04 = "ShipHpWarning_04";
    public const string STR_WARNING_05 = "ShipHpWarning_05";

    public Node obj;
    public Image img;

    /// <summary>Whether the flash of a broken shield is shown. It comes before the warning.</summary>
    public bool IS_SHOW_BROKEN;

    /// <summary>Whether the edge pulses, because the hull is low.</summary>
    public bool IS_SHOW_WARNING;

    /// <summary>
    /// Shares of the hull at which the ship's state counts as worse and worse. Below the last one the edge pulses.
    /// </summary>
    public float[] warning_degree = new float[5];

    public void Init()
    {
        CancelCalls();
        obj.SetActive(false);
        IS_SHOW_BROKEN = IS_SHOW_WARNING = false;
        for (int i = 0; i < warnings.Length; i++)
            warning_degree[i] = PLAY_DATA.ins.dataSystem.GetValue(warnings[i]) * 0.01f;
    }

    /// <summary>Flashes, because the lead's shield has broken. After that the warning goes on if it has to.</summary>
    public void ShowShieldBroken()
    {
        if (IS_SHOW_BROKEN)
            return;
        IS_SHOW_BROKEN = true;
        IS_SHOW_WARNING = false;
        CancelCalls();
        Begin(Values.COLOR_SHIELD_BROKEN, Values.VIGNETTE_SHIELD_BROKEN);
        Tween.Scale(img, 1, Values.SHOW_SPEED_SHIELD_BROKEN);
        Tween.Alpha(img, 1, Values.SHOW_SPEED_SHIELD_BROKEN);
        // A hundredth later, so that the first tweens have ended.
        float shown = Values.SHOW_SPEED_SHIELD_BROKEN + 0.01f;
        After(shown, this, static it => it.HideShieldBroken());
        After(shown + Values.HIDE_SPEED_SHIELD_BROKEN, this, static it => it.FinishShieldBroken());
    }

    public void HideShieldBroken()
    {
        Tween.Cancel(obj);
        Tween.Alpha(img, 0, Values.HIDE_SPEED_SHIELD_BROKEN);
        Tween.Scale(img, Outside(Values.VIGNETTE_SHIELD_BROKEN), Values.HIDE_SPEED_SHIELD_BROKEN);
    }

    public void FinishShieldBroken()
    {
        IS_SHOW_BROKEN = false;
        obj.SetActive(false);
        CheckWarning();
    }

    /// <summary>Starts or ends the warning. Called when the lead's hull has changed.</summary>
    public void CheckWarning()
    {
        if (IS_SHOW_BROKEN || PlayManager.ins.player.OrNull() is not { } lead)
            return;
        bool isLow = lead.data.hp < warning_degree[^1] * lead.data.hpmax;
        if (isLow == IS_SHOW_WARNING)
            return;
        if (isLow)
        {
            ShowWarning();
            return;
        }
        IS_SHOW_WARNING = false;
        CancelCall(beat);
        Tween.Cancel(obj);
        obj.SetActive(false);
    }

    public void ShowWarning()
    {
        if (IS_SHOW_WARNING || IS_SHOW_BROKEN)
            return;
        IS_SHOW_WARNING = true;
        ShowWarningAni();
    }

    /// <summary>Plays one pulse, which starts the next.</summary>
    public void ShowWarningAni()
    {
        if (!IS_SHOW_WARNING || IS_SHOW_BROKEN)
            return;
        Begin(Values.COLOR_HP_WARNING, Values.VIGNETTE_HP_WARNING);
        Tween.Scale(img, 1, Values.SHOW_SPEED_HP_WARNING).Swing(1);
        Tween.Alpha(img, Values.ALPHA_HP_WARNING, Values.SHOW_SPEED_HP_WARNING).Swing(1);
        After(Values.LOOP_HP_WARNING + 2 * Values.SHOW_SPEED_HP_WARNING, this, beat);
    }

    static readonly string[] warnings =
    [
        STR_WARNING_01,
        STR_WARNING_02,
        STR_WARNING_03,
        STR_WARNING_04,
        STR_WARNING_05,
    ];

    static readonly Action<UIPanelEffect> beat = static it => it.ShowWarningAni();

    static DESIGN_VALUES Values => DESIGN_VALUES.ins;

    /// <summary>The scale at which the edge begins outside the picture, to close in from there.</summary>
    /// <param name="share">The share of the picture that stays free in the middle.</param>
    static float Outside(float share) => 2 - share;

    /// <summary>Puts the edge outside the picture, not to be seen yet.</summary>
    void Begin(Color color, float share)
    {
        Tween.Cancel(obj);
        img.Node.LocalScale = new(Outside(share), Outside(share), 1);
        img.Color = color with { A = 0 };
        obj.SetActive(true);
    }
}
