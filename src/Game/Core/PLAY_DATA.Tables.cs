using System.Reflection;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Reads every table that has not been read yet, in their order.</summary>
    public void LoadTables()
    {
        foreach (var (field, _) in tables)
            LoadTable(field);
    }

    /// <summary>Reads what the first battle of a new player needs, one table a frame.</summary>
    public IEnumerator<Wait> LoadFirstTutorialCSV()
    {
        foreach (var (field, mark) in tables)
            if (mark.InFirstRun)
            {
                LoadTable(field);
                yield return Wait.EndOfFrame;
            }
        NextInit();
        SetBattleFactors();
        GameDataInit();
    }

    /// <summary>A text from the folder beside the tables, such as the steps of a tutorial; empty when there is none.</summary>
    public static string GetStringReaderText(string name) =>
        TableText.IsPlain(name) ? Assets.ReadText($"text/{name}.txt") ?? "" : "";

    void LoadTable(FieldInfo field)
    {
        try
        {
            ((DataClassParent)field.GetValue(this)!).Init();
        }
        catch (Exception error)
        {
            // The game goes on without this one.
            Log.Error(error, field.Name);
        }
    }

    static readonly (FieldInfo Field, TableAttribute Mark)[] tables =
    [
        .. from field in typeof(PLAY_DATA).GetFields()
        let mark = field.GetCustomAttribute<TableAttribute>()
        where mark is not null
        orderby mark.Order
        select (field, mark),
    ];
}
