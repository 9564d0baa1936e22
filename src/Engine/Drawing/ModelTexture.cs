using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A model's baked picture. It goes to the chip from its smallest copy to its largest, a little each frame, so that no frame
/// takes long: for a moment the model looks blurred.
/// </summary>
internal sealed unsafe class ModelTexture(ModelPicture picture, bool isColour)
{
    /// <summary>Bytes that a frame may upload. A stepped run, whose pictures must be finished, has no limit.</summary>
    public static int Budget { get; set; } = int.MaxValue;

    /// <summary>Uploads waiting pictures, as much as a frame may.</summary>
    public static void SendSome()
    {
        for (int left = Budget; left > 0 && waiting.Count > 0; )
        {
            left -= waiting[0].SendNext();
            if (waiting[0].IsWhole)
                waiting.RemoveAt(0);
        }
    }

    /// <summary>The texture that is shown until this one is ready; null if this one has to be ready at once.</summary>
    public ModelTexture? Meanwhile { get; init; }

    /// <summary>
    /// The texture on the chip. Asking for it begins to bring the picture there; until its first copies have come, it is that of
    /// <see cref="Meanwhile"/>, or 0.
    /// </summary>
    public uint Id
    {
        get
        {
            if (opening != Gpu.Opening)
                Begin();
            else if (id != 0 && halved != Quality.HalvedPictures)
            {
                Gpu.Bind(0, TextureTarget.Texture2D, id);
                ShowFrom(next + 1);
            }
            return id != 0 ? id : Meanwhile?.Id ?? 0;
        }
    }

    ~ModelTexture() => Gpu.Drop(GpuResource.Texture, id, opening);

    /// <summary>Unpacks the picture, which is slow and meant for another thread.</summary>
    public void Unpack()
    {
        var unpacked = new PixelBuffer(picture.Length);
        try
        {
            picture.Unpack(unpacked.Bytes);
        }
        catch
        {
            unpacked.Dispose();
            throw;
        }
        copies = unpacked;
    }

    /// <summary>Begins to bring the picture to the chip, if frames are drawn.</summary>
    public void Send()
    {
        if (Gpu.IsOpen && !Gpu.IsSeldomSeen)
            _ = Id;
    }

    // The width of the largest copy that goes to the chip at once, in texels.
    const int FirstWidth = 64;

    // The pictures whose larger copies are still to be uploaded.
    static readonly List<ModelTexture> waiting = [];

    // The window in which the texture was made.
    int opening;

    // The number of the texture on the chip; 0 while it isn't there.
    uint id;

    // The unpacked picture with its copies; null before it is unpacked and after it has been uploaded.
    PixelBuffer? copies;

    // The next copy to upload. The largest is 0, so below 0 all are there.
    int next;

    // The value of Quality.HalvedPictures by which the texture is shown.
    int halved;

    // Whether another thread has been told to unpack the picture.
    bool isUnpacking;

    static bool HasLimit => Budget < int.MaxValue;

    bool IsWhole => next < 0;

    /// <summary>Puts the smallest copies on the chip and has the others follow.</summary>
    void Begin()
    {
        // With another texture to show meanwhile, the picture can be unpacked in another thread.
        if (copies is null && Meanwhile is not null && HasLimit)
        {
            if (!isUnpacking)
                BackgroundJobs.Run(UnpackSafely);
            isUnpacking = true;
            return;
        }
        opening = Gpu.Opening;
        if (copies is null)
            UnpackSafely();
        id = Gpu.Gl.GenTexture();
        next = picture.Levels - 1;
        Gpu.Bind(0, TextureTarget.Texture2D, id);
        Texture.Set(TextureTarget.Texture2D, mipmaps: true, repeats: false);
        Set(TextureParameterName.TextureMaxLevel, next);
        while (!IsWhole && (picture.Size >> next <= FirstWidth || !HasLimit))
            SendNext();
        if (!IsWhole)
            waiting.Add(this);
    }

    /// <summary>Unpacks the picture. A damaged one becomes grey.</summary>
    void UnpackSafely()
    {
        try
        {
            Unpack();
        }
        catch (InvalidDataException error)
        {
            Log.Once(LogKind.Error, error.Message);
            var grey = new PixelBuffer(picture.Length);
            MemoryMarshal.Cast<byte, uint>(grey.Bytes).Fill(0x00808080);
            copies = grey;
        }
    }

    /// <summary>Uploads the next larger copy and shows it. Returns its bytes.</summary>
    int SendNext()
    {
        var texels = copies!.Bytes[picture[next]];
        uint size = (uint)(picture.Size >> next);
        Gpu.Bind(0, TextureTarget.Texture2D, id);
        fixed (byte* from = texels)
            Gpu.Gl.TexImage2D(
                TextureTarget.Texture2D,
                next,
                isColour ? InternalFormat.Srgb8Alpha8 : InternalFormat.Rgba8,
                size,
                size,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                from
            );
        Gpu.Count(GpuResource.Texture, id, texels.Length);
        ShowFrom(next);
        next--;
        if (IsWhole)
            DropCopies();
        return texels.Length;
    }

    /// <summary>Shows the copies that are there, but none that is too fine for the present quality.</summary>
    /// <param name="largest">The largest copy that is there.</param>
    void ShowFrom(int largest)
    {
        halved = Quality.HalvedPictures;
        Set(TextureParameterName.TextureBaseLevel, Math.Min(Math.Max(largest, halved), picture.Levels - 1));
    }

    void DropCopies()
    {
        copies?.Dispose();
        copies = null;
    }

    static void Set(TextureParameterName name, int value) =>
        Gpu.Gl.TexParameterI(TextureTarget.Texture2D, name, in value);
}
