using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The transition from the lobby to a battle: the battle's picture opens from the middle, and the lobby goes dark behind it.
/// </summary>
[SceneSingleton]
public sealed class UILobbySceneLoading : Component
{
    public Node obj;
    public SpriteImageLoader imgLoading;

    /// <summary>The visible, round part of the picture, which grows over the whole screen.</summary>
    public Rect rectMask;

    /// <summary>Lies behind the picture and shows as a bright rim around it.</summary>
    public Rect rectCircle;
    public Group objBlackPlane;

    public void Init() => obj.SetActive(false);

    /// <param name="value">The loading picture's id. The loading scene goes on showing the same picture.</param>
    /// <param name="valueFnc">Called a second later, to leave the lobby.</param>
    public void ShowLoad(int value, Action valueFnc)
    {
        // A second press must not start a second battle.
        if (obj.IsActive)
            return;
        fncAction = valueFnc;
        obj.SetActive(true);
        InputLock.Hold(this);
        objBlackPlane.Alpha = 0;
        SoundManager.Instance.FadeOutStop();
        PLAY_DATA.ins.m_LoadingImgIndex = value;
        if (PLAY_DATA.ins.dataLoading.dic.TryGetValue(value, out var picture))
            imgLoading.Load(ResourceManager.TEXTURE_LOADINGIMAGE_PATH, picture.File, SpriteImageLoader.KeepSize);
        Tween.Value(obj, 0, 1, OpenSeconds, Open, Ease.InOutQuart);
        Tween.Alpha(objBlackPlane, 1, BlackSeconds, Ease.InQuart, delay: BlackAfter);
        After(LeaveAfter, SetNext);
    }

    const float OpenSeconds = 0.5f;
    const float BlackSeconds = 0.6f;

    // The seconds after which the lobby begins to go dark. It is dark before the player leaves.
    const float BlackAfter = 0.35f;

    // The seconds after which the player leaves the lobby.
    const float LeaveAfter = 1;

    // How much wider the rim is than the picture, in canvas units.
    const float Rim = 30;

    Action? fncAction;

    // Only the visible part grows; the picture stays in place.
    void Open(float share)
    {
        var picture = imgLoading.rawImage!;
        rectMask.Size = new Vector2(Canvas.DesignSize.Length() * share);
        // Without the picture, it would be a bright disc.
        rectCircle.Size = picture.Texture is null ? Vector2.Zero : rectMask.Size + new Vector2(Rim);
        var part = rectMask.Size / Canvas.DesignSize;
        picture.Part = new Area(0.5f - part.X / 2, 0.5f - part.Y / 2, part.X, part.Y);
    }

    void SetNext()
    {
        var next = fncAction;
        fncAction = null;
        try
        {
            next?.Invoke();
        }
        catch
        {
            // After an error, the player returns to the lobby.
            obj.SetActive(false);
            InputLock.Release(this);
            SoundManager.Instance.SetLobbyBgm();
            throw;
        }
    }
}
