namespace Vimra.Game;

/// <summary>A planet that ships can be sent to help.</summary>
public sealed class PLANET_SUPPORT_DATA
{
    public int Id;

    /// <summary>The id as the account keys its planets.</summary>
    [NoColumn]
    public string RecordID = "";

    /// <summary>One of two conditions that open the planet. One that is met is enough.</summary>
    public UNLOCK_CONTENS_CODE UnlockCode1;
    public int UnlockValue1;

    /// <summary>The other condition.</summary>
    public UNLOCK_CONTENS_CODE UnlockCode2;
    public int UnlockValue2;

    /// <summary>The points of the ships there that count as 100 %.</summary>
    public int RecommendPoint;

    /// <summary>The highest share of the usual gift that ships can bring: 1.5 is half as much again.</summary>
    [Scale(0.01)]
    public float BonusMaxPer;

    /// <summary>1 for <see cref="HastensGifts"/>.</summary>
    public int PointType;

    /// <summary>Not read by the game.</summary>
    public int PointMulti;

    /// <summary>The kind of the first thing in each gift. Its amount grows with the ships.</summary>
    public RewardType RewardType1;
    public int RecordId1;
    public int Stack1;

    /// <summary>The kind of the second thing in each gift, of which there are always as many.</summary>
    public RewardType RewardType2;
    public int RecordId2;
    public int Stack2;

    /// <summary>Seconds between two gifts.</summary>
    public int RewardGetTime;

    /// <summary>The highest number of gifts that can wait on the planet.</summary>
    public int MaxStack;

    /// <summary>The kind of the reward at the end of the season.</summary>
    public RewardType Win_RewardType;

    /// <summary>The id of the reward at the end of the season.</summary>
    public int Win_RecordId;

    /// <summary>The amount of the reward at the end of the season.</summary>
    public int Win_Stack;

    /// <summary>The place behind the planet's page, a file in the folder of the lobby's places.</summary>
    public string BGImage = "";
    public string Image = "";
    public string Icon = "";

    /// <summary>The name of the planet's object on the ring of planets, in upper case.</summary>
    public string Model = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strPlanetSupport"/>.</summary>
    public int StringId;

    /// <summary>Whether the ships shorten the time until a gift; otherwise they increase the gift.</summary>
    public bool HastensGifts => PointType == 1;

    /// <summary>
    /// The size of the planet's gifts for ships with these points, in percent of the usual one; or the speed at which gifts come,
    /// if <see cref="HastensGifts"/>.
    /// </summary>
    public int Percent(int points) =>
        Math.Min((int)Math.Ceiling(points * 100.0 / Math.Max(1, RecommendPoint)), (int)MathF.Round(BonusMaxPer * 100));

    /// <summary>The number of the first thing that each gift has, rounded up.</summary>
    public int Gift(int points) => HastensGifts ? Stack1 : (int)(((long)Percent(points) * Stack1 + 99) / 100);

    /// <summary>
    /// Whether one of the planet's two conditions holds. None always does, so a planet with a single condition has NoCheck as the
    /// other.
    /// </summary>
    public bool IsUnlocked(P_UserData? account = null) =>
        PLAY_DATA.ins.IsContentOpen(UnlockCode1, UnlockValue1, account)
        || PLAY_DATA.ins.IsContentOpen(UnlockCode2, UnlockValue2, account);
}

/// <summary>The planets in the order in which they stand on their ring.</summary>
public sealed class PLANET_SUPPORT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PLANET_SUPPORT_DATA> dic = [];

    /// <summary>The place of a planet in <see cref="list"/>, by its model.</summary>
    public Dictionary<string, int> dicPlanetName = [];
    public List<int> list = [];

    protected override void Load()
    {
        dic = [];
        dicPlanetName = [];
        foreach (var planet in TableReader.Read("PlanetSupportData", (PLANET_SUPPORT_DATA row) => row.Id).Values)
        {
            planet.RecordID = planet.Id.ToString();
            planet.Model = planet.Model.ToUpperInvariant();
            if (dicPlanetName.TryAdd(planet.Model, dic.Count))
                dic.Add(planet.Id, planet);
            else
                TableReader.Report("PlanetSupportData", 0, "Model", $"Two planets look like {planet.Model}.");
        }
        list = [.. dic.Keys];
    }
}

public partial class PLAY_DATA
{
    [Table(86)]
    public PLANET_SUPPORT_DATA_LIST dataPlanetSupport = new();
}
