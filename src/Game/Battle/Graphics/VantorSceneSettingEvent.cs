using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Gives the scene another light and haze while it is shown, and puts them back afterwards.</summary>
public sealed class VantorSceneSettingEvent : Component
{
    /// <summary>Leaves the settings that end in "Copy" behind, instead of those that it found.</summary>
    public bool useCopyValue;

    public int ambientModeCopy;
    public float ambientIntensityCopy = 1;
    public Color ambientSkyColorCopy;
    public Color ambientEquatorColorCopy;
    public Color ambientGroundColorCopy;
    public int defaultReflectionModeCopy;
    public float reflectionIntensityCopy = 1;
    public int reflectionBouncesCopy = 1;
    public Texture? customReflectionCopy;
    public bool fogCopy;
    public Color fogColorCopy = new(0.5f, 0.5f, 0.5f);
    public float fogStartDistanceCopy;
    public float fogEndDistanceCopy = 300;

    public int ambientModeEdit;
    public float ambientIntensityEdit = 1;
    public Color ambientSkyColorEdit;
    public Color ambientEquatorColorEdit;
    public Color ambientGroundColorEdit;
    public int defaultReflectionModeEdit;
    public float reflectionIntensityEdit = 1;
    public int reflectionBouncesEdit = 1;
    public Texture? customReflectionEdit;
    public bool fogEdit;
    public Color fogColorEdit = new(0.5f, 0.5f, 0.5f);
    public float fogStartDistanceEdit;
    public float fogEndDistanceEdit = 300;

    [ToBuild]
    public void SetCustomSettings() { }

    [ToBuild]
    public void RestoreSceneSettings() { }

    [ToBuild]
    public void CopySceneSettings() { }
}
