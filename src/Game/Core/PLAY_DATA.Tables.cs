using System.Reflection;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Reads every table that has not been read yet, in their order.</summary>
    public void LoadTables()
    {
        foreach (var field in tables)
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

    static readonly FieldInfo[] tables =
    [
        .. typeof(PLAY_DATA)
            .GetFields()
            .Where(it => it.IsDefined(typeof(TableAttribute)))
            .OrderBy(it => it.GetCustomAttribute<TableAttribute>()!.Order),
    ];
}
