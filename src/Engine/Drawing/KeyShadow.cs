using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// The ships on a deck as the key light sees them. What lies behind another part has no light: wings cast shadows on hulls.
/// </summary>
internal sealed class KeyShadow : IDisposable
{
    /// <summary>Draws the ships that are in the queue.</summary>
    /// <param name="reach">Metres around the middle.</param>
    /// <param name="towards">Where the light comes from.</param>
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
            * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Turn.Look(towards)))
            * Matrix4x4.CreateScale(1 / reach, 1 / reach, -1 / (2 * reach));
        Shaders.Get("mesh.vert", "height.frag").Use().Set("viewProjection", place).Set("keyDirection", towards);
        DrawQueue.DrawForms();
        onPicture = place * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);
        around = new Vector4(middle, reach);
    }

    /// <summary>Lets a shader see it.</summary>
    /// <param name="unit">Where its picture may lie.</param>
    public void Apply(ShaderProgram shader, int unit)
    {
        if (picture is null)
            return;
        Gpu.Bind(unit, TextureTarget.Texture2D, picture.Texture.Id);
        shader.Set("keyShadow", unit).Set("onKeyShadow", onPicture).Set("keyShadowArea", around);
    }

    /// <summary>Until it is next drawn.</summary>
    public void Dispose()
    {
        picture?.Dispose();
        picture = null;
    }

    // A wing is a few centimetres thick at its tip.
    const int Size = 1024;

    // Far below everything.
    const float Nothing = -1000;

    RenderTarget? picture;
    Matrix4x4 onPicture;
    Vector4 around;
}
