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
        return string.Join("\n", Texts(font.GetTableData(Kerning.Tag("name"))).Distinct());
    }

    /// <summary>The copyright of the package's file in which the font lies.</summary>
    public static string OfFile => FileVersionInfo.GetVersionInfo(FontFiles.Package).LegalCopyright ?? "";

    /// <summary>
    /// The wanted texts of the font's table "name" (https://learn.microsoft.com/typography/opentype). It has each text for several
    /// systems.
    /// </summary>
    static IEnumerable<string> Texts(byte[] table)
    {
        const int headSize = 6,
            entrySize = 12;
        int count = Number(2),
            texts = Number(4);
        for (int i = 0; i < count; i++)
        {
            int entry = headSize + i * entrySize,
                system = Number(entry),
                kind = Number(entry + 6),
                length = Number(entry + 8),
                place = texts + Number(entry + 10);
            if (system == Windows && kind is Copyright or Licence or LicenceAddress)
                yield return Encoding.BigEndianUnicode.GetString(table, place, length);
        }

        int Number(int at) => BinaryPrimitives.ReadUInt16BigEndian(table.AsSpan(at));
    }

    // The texts of this system are in UTF-16.
    const int Windows = 3;

    const int Copyright = 0,
        Licence = 13,
        LicenceAddress = 14;
}
