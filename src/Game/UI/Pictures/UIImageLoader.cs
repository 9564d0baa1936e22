using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows a picture of the image server, such as a banner or the picture of a notice. The picture is in memory only as long as
/// somebody shows it.
/// </summary>
public sealed class UIImageLoader : SpriteImageLoader
{
    /// <param name="dir">The address before the file's name, or with <paramref name="isDir"/> the whole address.</param>
    /// <param name="vFnc">Called when the picture has been loaded, or when there is none.</param>
    /// <param name="isAlphaTween">Whether a picture that is in memory fades in, too.</param>
    public void Load(
        string dir,
        string value,
        float vresizeH,
        Action<UIImageLoader>? vFnc,
        bool isAlphaTween,
        bool isDir = false
    )
    {
        // Without a name there is nothing to load, but the callback is still called.
        string address =
            isDir ? dir
            : value.Length > 0 ? dir + value
            : "";
        Ask(address, isDir ? NameOf(dir) : value, vresizeH, vFnc is null ? null : it => vFnc((UIImageLoader)it));
        // A hidden screen loads it again when it is shown: until then, the last screen that shows the picture may free it.
        if (!IsShown && HasPicture)
            TakeOff();
        if (!isAlphaTween || !Is_Success || group == null || !obj.IsActive)
            return;
        group.Alpha = 0;
        Tween.Alpha(group, 1, FadeSeconds);
    }

    /// <summary>Loads a picture, as large as the rectangle is now.</summary>
    /// <param name="address">A whole one, or the name of a picture on the game's own server.</param>
    public void LoadAddress(string address, Action<UIImageLoader>? vFnc = null)
    {
        bool isWhole = address.Contains(':');
        string dir = isWhole ? address : NetworkManager.ins.URL_IMAGES;
        Load(dir, address, KeepSize, vFnc, isAlphaTween: false, isDir: isWhole);
    }

    /// <param name="dir">The picture's whole address.</param>
    /// <param name="file">The name by which screens share it.</param>
    public override IEnumerator<Wait> ImageLoad(string dir, string file)
    {
        if (group != null)
            group.Alpha = 0;
        // A picture that lies in the cache comes in a moment, and needs no sign of waiting.
        if (ResourceManager.HasWebPicture(dir))
            loading.OrNull()?.RealEndLoading();
        return ResourceManager.Instance.LoadWebPicture(
            dir,
            it =>
            {
                LoadTexture(it, file);
                if (this == null)
                    LetGo(file);
                else if (!IsShown)
                    TakeOff();
            }
        );
    }

    protected override void LoadAgain() => Ask(folder, strImg, KeepSize);

    protected override void OnDisabled() => TakeOff();

    /// <summary>The name by which screens share the picture at a whole address.</summary>
    static string NameOf(string address) => address.Replace("/", "").Replace(":", "");

    /// <summary>Takes the picture off the widget.</summary>
    void TakeOff()
    {
        base.OnDisabled();
        LetGo(strImg);
    }

    /// <summary>Frees a picture unless another widget shows it.</summary>
    static void LetGo(string picture)
    {
        foreach (var it in ResourceManager.PictureHolders.OfType<SpriteImageLoader>())
            if (it.strImg == picture && it.IsShown && it.Picture is not null)
                return;
        if (ResourceManager.CheckInstance())
            ResourceManager.Instance.ForgetPicture(picture);
    }
}
