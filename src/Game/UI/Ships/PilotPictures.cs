using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows the large picture of a ship's pilot. It fades in; a missing one is replaced by that of an unknown pilot.
/// </summary>
public static class PilotPictures
{
    public static void ShowPilot(this SpriteImageLoader loader, SHIP_DATA ship)
    {
        string picture = PLAY_DATA.ins.resPilotIcons.NameOf(ship.UserIcon);
        if (loader.Is_Success && loader.GetImgName() == picture)
            return;
        loader.group.OrNull()?.Alpha = 0;
        Load(loader, picture + ".png", static it => Load(it, UnknownPilot, otherwise: null));
    }

    const string UnknownPilot = "img_ex_pilot.png";
    const float FadeSeconds = 0.7f;

    /// <param name="otherwise">Called if there is no such picture; null to show none then.</param>
    static void Load(SpriteImageLoader loader, string picture, Action<SpriteImageLoader>? otherwise) =>
        loader.Load(
            ResourceManager.TEXTURE_PILOT_BIG_PATH,
            picture,
            SpriteImageLoader.KeepSize,
            it =>
            {
                if (it.Is_Success || otherwise is null)
                    FadeIn(it);
                else
                    otherwise(it);
            }
        );

    static void FadeIn(SpriteImageLoader loader)
    {
        // The loader itself fades only new pictures, and more slowly.
        Tween.Cancel(loader.obj);
        if (loader.group.OrNull() is not { } group)
            return;
        group.Alpha = 0;
        Tween.Alpha(group, 1, FadeSeconds);
    }
}
