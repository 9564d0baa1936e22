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
            if (waiting[0].next < 0)
                waiting.RemoveAt(0);
        }
    }

    /// <summary>The texture that is shown until this one is ready.</summary>
    public ModelTexture? Meanwhile { get; init; }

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

    public void Send()
    {
        if (Gpu.IsOpen && !Gpu.IsSeldomSeen)
            _ = Id;
    }

    static readonly List<ModelTexture> waiting = [];

    int opening;
    uint id;
    PixelBuffer? copies;

    // The next copy to upload; the largest is 0.
    int next;

    int halved;
    bool isUnpacking;

    /// <summary>Puts the smallest copies on the chip and has the others follow.</summary>
    void Begin()
    {
        if (copies is null && Meanwhile is not null && Budget < int.MaxValue)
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
        while (next >= 0 && (picture.Size >> next <= 64 || Budget == int.MaxValue))
            SendNext();
        if (next >= 0)
            waiting.Add(this);
    }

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
        if (--next < 0)
            DropCopies();
        return texels.Length;
    }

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
