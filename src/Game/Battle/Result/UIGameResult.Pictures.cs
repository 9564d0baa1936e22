using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The last pictures of the battle, which lie behind the result.
public sealed partial class UIGameResult
{
    /// <summary>The picture behind the result, out of focus.</summary>
    public Image imgRewardBgPlane;

    /// <summary>Takes a picture of the battle, lays it out of focus behind the result, and hides the enemies.</summary>
    public void SetBlurBackground()
    {
        Crossfade.Begin();
        TakePicture();
        objBlure.SetActive(true);
        objShade.SetActive(is_clear);
        // A defeat has few words, so the place behind them is seen more clearly.
        imgRewardBgPlane.Alpha = is_clear ? 0.5f : 1;
        Battle.mgrEnemy.AllHide(isChallenge: false);
    }

    // The place of the camera for a portrait, in metres from the ship: ahead of its left wing, and above.
    static readonly Vector3 BeforeShip = new(-18, 15, 40);

    // The camera of the last picture: that of the end's show, or if there was none, that of the stage.
    static BlurRenderTexture? Eye =>
        (
            Battle.mgrIntro.endAni.OrNull() is { obj.IsActive: true } show ? show.camStage : Battle.mgrCam.camStage
        ).Get<BlurRenderTexture>();

    /// <summary>Takes the picture behind the result, and one of the lead for the window of a new level.</summary>
    void TakePicture()
    {
        if (Eye is not { } eye)
            return;
        eye.ResetTextrue();
        if (TakePortrait(eye) is { } sharp)
            Battle.mgrUI.uiLevelUpPopup.lastPicture.OrNull()?.Sprite = new Sprite("last picture", sharp);
        if (eye.GetRenderBlurImage() is { } picture)
            imgRewardBgPlane.Sprite = new Sprite("last picture out of focus", picture);
    }

    /// <summary>
    /// Takes a picture of the lead ship from near. Where the flight ends, the camera may see nothing but the sky.
    /// </summary>
    static Texture? TakePortrait(BlurRenderTexture eye)
    {
        if (Battle.player.OrNull()?.shipModel.OrNull() is not { tranModel: var ship })
            return eye.GetRenderImage();
        var camera = eye.Node;
        var place = camera.LocalPosition;
        var turn = camera.LocalRotation;
        camera.Position = ship.ToWorld(BeforeShip);
        camera.LookAt(ship.Position);
        var picture = eye.GetRenderImage();
        camera.LocalPosition = place;
        camera.LocalRotation = turn;
        return picture;
    }
}
