using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The points at the sides of a ship between which a landmark is scanned.
public partial class Player
{
    /// <summary>Four points at the sides of the ship, for the scan of a landmark, in the ship's space.</summary>
    [NotCopied]
    public readonly Vector3[] m_PointObjects = new Vector3[4];

    /// <summary>The places of m_PointObjects on the canvas.</summary>
    public Vector3[] m_Vec3s = new Vector3[4];

    /// <summary>
    /// Sets the four points at the ship's sides between which a landmark is scanned: first the inner two, then the outer two.
    /// </summary>
    /// <param name="min">The distance of the inner points, in hundredths of a world unit; max is that of the outer ones.</param>
    public void SetLandMarkPos(float min, float max)
    {
        var right = tran.Right * 0.01f;
        for (int i = 0; i < m_PointObjects.Length; i++)
        {
            float distance = i < 2 ? min : max;
            float side = i % 2 == 0 ? -1 : 1;
            m_PointObjects[i] = tran.ToLocal(tran.Position + right * distance * side);
        }
    }

    /// <summary>The places of m_PointObjects on the canvas; pos gets that of the ship.</summary>
    public Vector3[] GetPosMinMaxSize(ref Vector3 pos)
    {
        var canvas = Battle.mgrCon;
        pos = tran.Position;
        canvas.ConvertVecScreen(ref pos);
        for (int i = 0; i < m_Vec3s.Length; i++)
        {
            m_Vec3s[i] = tran.ToWorld(m_PointObjects[i]);
            canvas.ConvertVecScreen(ref m_Vec3s[i]);
        }
        return m_Vec3s;
    }
}
