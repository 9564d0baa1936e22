using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The end of a flight, to look at: its parts get their pictures from the scene.</summary>
public sealed class ShowResult : Component
{
    public BlurRenderTexture cam;
    public UIGameResult result;
    public UILevelUpPopup levelUp;

    // Until then the ships have come.
    protected override void OnStarted() => After(0.8f, TakePictures);

    void TakePictures()
    {
        if (cam.GetRenderImage() is { } last)
            levelUp.lastPicture.OrNull()?.Sprite = new Sprite("last picture", last);
        if (cam.GetRenderBlurImage() is { } blurred)
            result.imgRewardBgPlane.Sprite = new Sprite("last picture out of focus", blurred);
    }
}
