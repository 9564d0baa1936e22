using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line in the list of packages, as the server tells it.</summary>
public sealed class BundleData
{
    /// <summary>With its folders and ending, such as "arcwing/material_fightermodel_tern.bdlx".</summary>
    public string m_BundleName = "";

    /// <summary>The folder of the server in which it lies.</summary>
    public string m_Folder = "";
    public int m_Version;
    public long m_FileSize;

    /// <summary>Whether it still has to be downloaded. Set here, not by the server.</summary>
    public bool m_IsDown;

    /// <summary>
    /// Whether the line can be used. The list comes from outside: no name may lead out of the cache's folder, and each size must
    /// be above 0.
    /// </summary>
    public bool IsValid() => m_FileSize > 0 && Assets.IsPlain(m_BundleName) && m_BundleName.EndsWith(".bdlx");
}
