using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// The ships on a deck as the key light sees them. Parts that lie behind others there are in shadow, such as hulls
/// under wings.
/// </summary>
internal sealed class ShadowMap : IDisposable
{
    /// <summary>Draws the ships that are in the queue.</summary>
    /// <param name="reach">Metres around the middle.</param>
    /// <param name="towards">The direction towards the light.</param>
    public void Draw(Vector3 middle, float reach, Vector3 towards)
    {
        picture ??= new RenderTarget(Size, Size, depth: true, bright: true);
        picture.Bind();
        var gl = Gpu.Gl;
        gl.DepthMask(true);
        gl.ClearColor(Nothing, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        Gpu.Prepare(Blend.None, depth: true, writesDepth: true);
        towards = Vector3.Normalize(towards);
        var place =
            Matrix4x4.CreateTranslation(-middle)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotations.Look(towards)))
            * Matrix4x4.CreateScale(1 / reach, 1 / reach, -1 / (2 * reach));
        Shaders.Get("mesh.vert", "height.frag").Use().Set("viewProjection", place).Set("keyDirection", towards);
        DrawQueue.DrawForms();
        onPicture = place * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);
        around = new Vector4(middle, reach);
    }

    /// <summary>Gives the shadows to a shader.</summary>
    /// <param name="unit">The texture unit for the picture.</param>
    public void Apply(ShaderProgram shader, int unit)
    {
        if (picture is null)
            return;
        Gpu.Bind(unit, TextureTarget.Texture2D, picture.Texture.Id);
        shader.Set("keyShadow", unit).Set("onKeyShadow", onPicture).Set("keyShadowArea", around);
    }

    /// <summary>Frees the picture. <see cref="Draw"/> makes it again.</summary>
    public void Dispose()
    {
        picture?.Dispose();
        picture = null;
    }

    // Pixels on each side: enough for the tip of a wing, which is a few centimetres thick.
    const int Size = 1024;

    // The height of empty pixels, far below everything.
    const float Nothing = -1000;

    // How far towards the light the uppermost part lies at each pixel, in metres; null until it is first drawn.
    RenderTarget? picture;

    // From the world to the places on the picture, 0 to 1.
    Matrix4x4 onPicture;

    // Middle and radius of the part of the world that is in the picture.
    Vector4 around;
}
