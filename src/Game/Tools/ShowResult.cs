using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the result of a flight alone. The pictures behind it are taken from the scene.</summary>
public sealed class ShowResult : Component
{
    public BlurRenderTexture cam;
    public UIGameResult result;
    public UILevelUpPopup levelUp;

    // By then the ships have been loaded.
    protected override void OnStarted() => After(0.8f, TakePictures);

    void TakePictures()
    {
        if (cam.GetRenderImage() is { } last)
            levelUp.lastPicture.OrNull()?.Sprite = new Sprite("last picture", last);
        if (cam.GetRenderBlurImage() is { } blurred)
            result.imgRewardBgPlane.Sprite = new Sprite("last picture out of focus", blurred);
    }
}
