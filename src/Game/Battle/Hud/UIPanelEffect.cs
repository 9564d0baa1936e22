using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The edge of the picture: it flashes when the shield breaks, and warms while the hull is low.</summary>
public sealed class UIPanelEffect : Component
{
    public const string MAT_VALUE = "_VignetteIntensity";
    public const string STR_WARNING_01 = "ShipHpWarning_01";
    public const string STR_WARNING_02 = "ShipHpWarning_02";
    public const string STR_WARNING_03 = "ShipHpWarning_03";
    public const string STR_WARNING_04 = "ShipHpWarning_04";
    public const string STR_WARNING_05 = "ShipHpWarning_05";

    public Node obj;
    public Image img;
    public Material? mat;
    public bool IS_SHOW_BROKEN;
    public bool IS_SHOW_WARNING;

    /// <summary>Shares of the hull below which a ship is worse and worse off; the last one warns.</summary>
    public float[] warning_degree = new float[5];

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void ShowShieldBroken() { }

    [ToBuild]
    public void HideShieldBroken() { }

    [ToBuild]
    public void FinishShieldBroken() { }

    /// <summary>The lead ship's hull has changed.</summary>
    [ToBuild]
    public void CheckWarning() { }

    [ToBuild]
    public void ShowWarning() { }

    [ToBuild]
    public void ShowWarningAni() { }

    public void ShowShieldCreate() { }

    [ToBuild]
    public void UpdateAlpha(float value) { }

    [ToBuild]
    public void UpdateMaterial(float value) { }
}
