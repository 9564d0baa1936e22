using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows one large picture, such as a pilot or a background. It comes at once when another screen has shown it before, and is
/// loaded and faded in otherwise.
/// </summary>
public class SpriteImageLoader : Component, IPictureHolder
{
    /// <summary>For <see cref="Load"/>: the picture keeps its own size.</summary>
    public const float NativeSize = -1;

    /// <summary>For <see cref="Load"/>: the rectangle keeps its size.</summary>
    public const float KeepSize = 0;

    public Node obj;
    public Rect rect;
    public Group? group;

    /// <summary>Shows the picture as a sprite; null if <see cref="rawImage"/> shows it.</summary>
    public Image? img;

    /// <summary>Shows the picture as a texture; null if <see cref="img"/> shows it.</summary>
    public RawImage? rawImage;
    public UIBundleLoading? loading;

    /// <summary>Grounds that fill the whole screen together with the picture.</summary>
    public Rect[] rectBg = [];

    /// <summary>The height of the pivot of a picture that fills the screen, 0 to 1.</summary>
    public float editPivotY = 0.5f;

    /// <summary>Takes off one pixel at each side of a loaded picture.</summary>
    public bool side_delete;

    /// <summary>Whether the picture that was asked for last has been loaded.</summary>
    [NotCopied]
    public bool Is_Success;

    /// <summary>The file name of the picture, under which all screens share it.</summary>
    [NotCopied]
    public string strImg = "";

    /// <summary>The height to give the picture, <see cref="NativeSize"/> or <see cref="KeepSize"/>.</summary>
    [NotCopied]
    public float resizeH;

    /// <summary>Called when the picture has been loaded, or when there is none.</summary>
    [NotCopied]
    public Action<SpriteImageLoader>? fncFinish;

    public Texture? Picture => Target?.Picture;

    /// <summary>Where the picture lies that was asked for last.</summary>
    protected string folder = "";

    protected bool HasPicture => Picture is not null;

    /// <param name="dir">The picture's folder, one of those that <see cref="ResourceManager"/> names.</param>
    /// <param name="vresizeH">The height to give it, <see cref="NativeSize"/> or <see cref="KeepSize"/>.</param>
    /// <param name="vFnc">Called when the picture has been loaded, or when there is none: see <see cref="Is_Success"/>.</param>
    public void Load(string dir, string value, float vresizeH, Action<SpriteImageLoader>? vFnc = null)
    {
        if (!string.IsNullOrEmpty(value))
            Ask(dir, value, vresizeH, vFnc);
    }

    /// <summary>Loads a picture of the shop, as large as the rectangle is now.</summary>
    public void LoadGoods(string value) => Load(ResourceManager.TEXTURE_SHOP_PATH, value, KeepSize);

    /// <summary>Loads a picture of operations, as large as the rectangle is now.</summary>
    /// <param name="name">The file's name without its ending.</param>
    public void LoadOperation(string name) => Load(ResourceManager.TEXTURE_BATTELRECROD_PATH, $"{name}.png", KeepSize);

    /// <summary>Loads the background on which the gifts of a side lie, as large as the rectangle is now.</summary>
    public void LoadGiftGround(SideType side) =>
        Load(
            ResourceManager.TEXTURE_LOBBY_PATH,
            side == SideType.DarkSide ? "img_attend_vigil.png" : "img_attend.png",
            KeepSize
        );

    /// <summary>Loads the picture of a ship in one of its paints, as large as the rectangle is now.</summary>
    public void LoadDecal(SHIP_DECAL_DATA decal) =>
        Load(ResourceManager.TEXTURE_DECALSHIP_PATH, $"{decal.ShipDecalIcon}.png", KeepSize);

    /// <summary>Asks for a picture, which may be shown or on its way already. A hidden loader asks for none.</summary>
    protected void Ask(string dir, string value, float vresizeH, Action<SpriteImageLoader>? vFnc = null)
    {
        bool isCurrent = value == strImg && m_IsLoading;
        if (isCurrent && Is_Success)
            ShowAgain(vFnc);
        else if (isCurrent)
            fncFinish += vFnc;
        else if (obj != null && obj.IsActive)
            Begin(dir, value, vresizeH, vFnc);
    }

    /// <summary>Sizes the rectangle for a picture of these proportions.</summary>
    /// <param name="vRate">The picture's width for a height of 1.</param>
    public void Resize(float vRate)
    {
        if (resizeH == KeepSize)
            return;
        if (IsFullScreen(resizeH))
        {
            resizeH = ScreenArea.Height;
            rect.Pivot = rect.Pivot with { Y = editPivotY };
            rect.Anchored = Vector2.Zero;
        }
        rect.Size = new Vector2(resizeH * vRate, resizeH);
    }

    /// <summary>The name of the picture on show; empty for none. Only a <see cref="rawImage"/> keeps the file's ending.</summary>
    public string GetImgName() => Target?.NameOf(strImg) ?? "";

    /// <summary>Takes over a loaded picture; null if there is none.</summary>
    public void LoadTexture(Texture? tex, string file)
    {
        if (this == null)
        {
            // The screen has closed meanwhile. The picture is kept for the next one that asks for it.
            if (tex is not null)
                ResourceManager.Instance.SetTexture(file, tex);
            return;
        }
        if (tex is null)
        {
            // The next request tries again.
            m_IsLoading = false;
            Finish(false);
            return;
        }
        float edge = side_delete ? 1 : 0;
        var size = new Vector2(tex.Width, tex.Height) - new Vector2(2 * edge);
        Target!.Show(tex, file, new Area(edge, edge, size.X, size.Y));
        Show(size);
        if (group != null && group.Alpha != 1)
            Tween.Alpha(group, 1, FadeSeconds);
        Finish(true);
    }

    /// <summary>
    /// Loads a picture. The routine runs on the resource manager, so that it goes on while this node is hidden.
    /// </summary>
    public virtual IEnumerator<Wait> ImageLoad(string dir, string file)
    {
        using var steps = ResourceManager.Instance.BundleLoadSpriteAsync(dir, file, LoadTexture);
        while (steps.MoveNext())
            yield return steps.Current;
    }

    /// <summary>Shows the picture again that it had before it was hidden.</summary>
    protected override void OnEnabled()
    {
        if (strImg.Length == 0 || cor_load is { IsRunning: true })
            return;
        if (Target is { Picture: null })
            LoadAgain();
    }

    /// <summary>
    /// Loads the picture again, at once if it is still in memory. One that never came is left to the next request.
    /// </summary>
    protected virtual void LoadAgain()
    {
        if (Is_Success || Target!.IsKnown(strImg))
            Load(folder, strImg, KeepSize);
    }

    protected override void OnCreated() => ResourceManager.PictureHolders.Add(this);

    protected override void OnDestroyed() => ResourceManager.PictureHolders.Remove(this);

    protected override void OnDisabled()
    {
        if (HasPicture && ResourceManager.CheckInstance())
            ResourceManager.Instance.Used(strImg);
        Target?.Clear();
        m_IsLoading = false;
    }

    // Seconds in which a picture that was loaded fades in.
    protected const float FadeSeconds = 1;

    // Whether the picture is being loaded or has been loaded, so that it needn't be asked for again. Is_Success tells the two apart.
    bool m_IsLoading;

    // The load under way. It runs on the resource manager.
    Routine? cor_load;

    /// <summary>The widget that shows the picture; null if there is none, or it is gone.</summary>
    IPictureTarget? Target =>
        img != null ? new ImageTarget(img)
        : rawImage != null ? new RawImageTarget(rawImage)
        : null;

    Rect ScreenArea => GetAbove<Canvas>()!.Node.Rect;

    /// <summary>Whether a picture of this height fills the screen: it is as high as the canvas.</summary>
    bool IsFullScreen(float height) => height == ScreenArea.Height;

    /// <summary>Shows another picture: at once if it is in memory, or else when it has been loaded.</summary>
    void Begin(string dir, string value, float vresizeH, Action<SpriteImageLoader>? vFnc)
    {
        if (IsFullScreen(vresizeH))
            FillGrounds();
        var target = Target;
        target?.Enabled = false;
        if (ResourceManager.CheckInstance())
            ResourceManager.Instance.Used(strImg);
        folder = dir;
        strImg = value;
        resizeH = vresizeH;
        fncFinish = vFnc;
        Is_Success = false;
        cor_load?.Stop();
        cor_load = null;
        m_IsLoading = true;
        if (target is null || ShowKnown(target))
            return;
        loading.OrNull()?.StartLoading();
        var load = ResourceManager.Instance.StartRoutine(ImageLoad(dir, value));
        // The load may have ended already, and its listener may have asked for another picture.
        if (load.IsRunning)
            cor_load = load;
    }

    /// <summary>Makes the grounds as large as the screen.</summary>
    void FillGrounds()
    {
        var screen = ScreenArea;
        editPivotY = (screen.AnchorMin.Y + screen.AnchorMax.Y) / 2;
        foreach (var it in rectBg)
            if (it != null)
            {
                it.Size = screen.Size;
                it.Pivot = it.Pivot with { Y = editPivotY };
                it.Anchored = Vector2.Zero;
            }
    }

    /// <summary>Answers a request for the picture that is on show.</summary>
    void ShowAgain(Action<SpriteImageLoader>? told)
    {
        if (group != null)
            group.Alpha = 1;
        told?.Invoke(this);
        if (loading != null && loading.obj.IsActive)
            loading.EndLoading();
    }

    /// <summary>Shows the picture at once if it is in memory. False if it isn't.</summary>
    bool ShowKnown(IPictureTarget target)
    {
        if (!target.IsKnown(strImg))
            return false;
        if (group != null)
            group.Alpha = 1;
        Show(target.Recall(strImg));
        Finish(true);
        return true;
    }

    /// <summary>Shows the picture, and sizes the rectangle as the request asked for.</summary>
    void Show(Vector2 size)
    {
        Target!.Enabled = true;
        if (resizeH == NativeSize)
            rect.Size = size;
        else
            Resize(size.X / size.Y);
    }

    void Finish(bool success)
    {
        Is_Success = success;
        loading.OrNull()?.EndLoading();
        fncFinish?.Invoke(this);
    }
}
