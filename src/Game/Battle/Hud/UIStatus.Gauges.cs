using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Hull, shield and special gauge of the lead ship.</summary>
public partial class UIStatus
{
    public Slider sliderHP;
    public Slider sliderShild;
    public Slider sliderVP;
    public UILabel lblHP;
    public UILabel lblShield;
    public Image imgHp;
    public Node objShield;
    public Node objShieldBroken;
    public Node objVimraUse;
    public Node objVimraWait;
    public Node objVimraActive;
    public Node objVimraUseEff;
    public Group m_HpShildGroup;
    public Group m_VimraGroup;

    /// <summary>Leans with the ship: so far, and so fast.</summary>
    public UIObject uiGage;
    public float m_RoataionScale = 0.5555556f;
    public float m_Speed = 2.5f;

    /// <summary>Shows a fraction of the hull.</summary>
    /// <param name="is_set">At once.</param>
    [ToBuild]
    public void UpdatePrintHP(float value, bool is_set) { }

    [ToBuild]
    public void UpdatePrintShild(float value, bool is_set) { }

    [ToBuild]
    public void UpdateHP(AIR_DATA value, bool is_set) { }

    /// <summary>Lets the hull rise by what was mended.</summary>
    [ToBuild]
    public void UpdateHPAni(AIR_DATA value, float val) { }

    [ToBuild]
    public void UpdateShildAni(AIR_DATA value, float val) { }

    [ToBuild]
    public void AllStopCoroutine() { }

    /// <summary>Lets the special gauge follow.</summary>
    [ToBuild]
    public void UpdateVP(AIR_DATA value) { }

    [ToBuild]
    public void UpdateVP() { }

    [ToBuild]
    public void ShowVPGainEffect() { }

    [ToBuild]
    public void ShotVimra() { }

    [ToBuild]
    public void HideShotVimra() { }

    [ToBuild]
    public void SetHpShildVimraGageAlpha(float alpha) { }

    [ToBuild]
    public void SetGageRotation() { }
}
