using System.Reflection;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Reads all tables that haven't been read yet, in their order.</summary>
    public void LoadTables()
    {
        foreach (var (field, _) in tables)
            LoadTable(field);
    }

    /// <summary>Reads all tables again, after some files have been changed.</summary>
    public void ReloadTables()
    {
        foreach (var (field, _) in tables)
            LoadTable(field, isAnew: true);
    }

    void LoadTable(FieldInfo field, bool isAnew = false)
    {
        try
        {
            var table = (DataClassParent)field.GetValue(this)!;
            if (isAnew)
                table.Reload();
            else
                table.Init();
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
