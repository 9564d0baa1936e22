namespace Vimra.Game;

/// <summary>The groups of ship models that sound alike.</summary>
public class SHIP_MODEL_GROUP_DATA_LIST : DataClassParent
{
    readonly Dictionary<string, string> groups = [];

    protected override void Load()
    {
        groups.Clear();
        string group = "";
        foreach (var row in TableReader.Read("ShipModelGroupData", (Row row) => row.Model).Values)
        {
            // An empty cell means the same group as above.
            if (row.GroupKey.Length > 0)
                group = row.GroupKey;
            groups.Add(row.Model, group);
        }
    }

    /// <summary>The group of a model; an empty text when it is in none.</summary>
    public string GetPlayerGroupModel(string model) => groups.GetValueOrDefault(model, "");

    sealed class Row
    {
        public string Model = "";
        public string GroupKey = "";
    }
}

public partial class PLAY_DATA
{
    [Table(125, InFirstRun = true)]
    public SHIP_MODEL_GROUP_DATA_LIST dataModelGroup = new();
}
