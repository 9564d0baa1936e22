using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>What lies behind the squad in flights that defend something, as warnings name it: "The wall is under fire".</summary>
static class GuardedPlaces
{
    static readonly Dictionary<string, string> names = new()
    {
        ["Hold the wall"] = "The wall",
        ["Supper run"] = "The ferry",
        ["Follow me home"] = "The ferry",
        ["Borrowed light"] = "The lamp store",
        ["The first hour of night"] = "The lamp",
        ["The last lamp home"] = "The barge",
    };

    /// <summary>Empty for a flight that defends nothing. One without a name here is warned of in general words.</summary>
    public static string Of(Flight flight) => flight.Defends > 0 ? names.GetValueOrDefault(flight.Name, "") : "";
}
