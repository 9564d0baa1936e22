using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game;

/// <summary>A place to fly over.</summary>
[Remarks("Weather", "IsNight")]
public class MAP_DATA
{
    // Values of MapType.
    public const int InSpace = 0;
    public const int InAtmosphere = 1;

    /// <summary>The sky begins right before the camera.</summary>
    public const int CloseSky = 2;

    /// <summary>Guided shots of the player keep their full speed.</summary>
    public const int QuickShots = 3;

    public int Id;

    public int MapType;
    public int FlowSpeed;
    public int FloorHeight;

    // Landmarks that a probe can look into: how many come at most, which, how often it is tried, and the chance in a million.
    public int ProbeLandMarkCount;
    public int ProbeLandMarkGroupId;

    [Scale(0.001)]
    public float ProbeLandMarkCallTime;

    public int ProbeLandMarkRate;

    /// <summary>Pictures for the time of loading.</summary>
    [Split]
    public string[] LoadingId = [];

    public string Map = "";

    [ZeroIsNone]
    public string Light_BGM = "";

    [ZeroIsNone]
    public string Dark_BGM = "";

    [ZeroIsNone]
    public string Light_Boss_BGM = "";

    [ZeroIsNone]
    public string Dark_Boss_BGM = "";

    /// <summary>Whether a buff works here: some work only in space, others only in an atmosphere.</summary>
    public bool Allows(BUFF_CODE code) =>
        code switch
        {
            BUFF_CODE.PS_InSpaceDamageDownPer or BUFF_CODE.PS_InSpaceKillScoreUpPer => MapType == InSpace,
            BUFF_CODE.PS_InAtmosphereDamageDownPer or BUFF_CODE.PS_InAtmosphereKillScoreUpPer => MapType
                == InAtmosphere,
            _ => true,
        };
}

/// <summary>All maps, by id.</summary>
public class MAP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, MAP_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("MapData", (MAP_DATA row) => row.Id);
}

/// <summary>Something on the way that a probe can look into.</summary>
public class LANDMARK_DATA
{
    public int Id;
    public int GroupId;

    /// <summary>A number drawn from the whole group takes this one when it is from here to below <see cref="Rate"/>.</summary>
    [NoColumn]
    public int BeforRate;

    /// <summary>In the table, its weight within the group.</summary>
    public int Rate;

    [Scale(0.001)]
    public float ProbeTime;

    public int RewardGroupId;
    public int ProbeLengthMin;
    public int ProbeLengthMax;
    public string PrefabsName = "";
    public int StringId;

    [Scale(0.01)]
    public float Size = 1;
}

/// <summary>All landmarks, by group.</summary>
public class LANDMARK_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, List<LANDMARK_DATA>> dicList = [];

    protected override void Load()
    {
        dicList = TableReader.Read<LANDMARK_DATA>("LandMarkData").InGroups(it => it.GroupId);
        foreach (var group in dicList.Values)
        {
            int sum = 0;
            foreach (var landmark in group)
            {
                landmark.BeforRate = sum;
                sum += landmark.Rate;
                landmark.Rate = sum;
            }
        }
    }
}

public partial class PLAY_DATA
{
    [Table(26, InFirstRun = true)]
    public MAP_DATA_LIST dataMap = new();

    [Table(104)]
    public LANDMARK_DATA_LIST dataLandMark = new();
}
