using System.Buffers.Binary;
using System.Diagnostics;
using System.Text;

namespace Vimra.Engine;

/// <summary>The copyright and the licence as the game's font tells them.</summary>
public static class FontNotice
{
    public static string Read()
    {
        using var font = FontFiles.Load(FontWeight.Regular);
        return string.Join("\n", Texts(font.GetTableData(0x6E616D65)).Distinct());
    }

    /// <summary>The copyright of the package's file in which the font lies.</summary>
    public static string OfFile => FileVersionInfo.GetVersionInfo(FontFiles.Package).LegalCopyright ?? "";

    // The table "name": a head of six bytes, then twelve for each text. It has them for several systems; those of system 3 are in
    // UTF-16.
    static IEnumerable<string> Texts(byte[] table)
    {
        int Number(int at) => BinaryPrimitives.ReadUInt16BigEndian(table.AsSpan(at));
        for (int i = 0; i < Number(2); i++)
        {
            int at = 6 + 12 * i;
            if (Number(at) == 3 && Number(at + 6) is Copyright or Licence or LicenceAddress)
                yield return Encoding.BigEndianUnicode.GetString(table, Number(4) + Number(at + 10), Number(at + 8));
        }
    }

    const int Copyright = 0,
        Licence = 13,
        LicenceAddress = 14;
}
