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

    /// <summary>One of the four values above.</summary>
    public int MapType;

    /// <summary>The speed in units a second at which the ground passes.</summary>
    public int FlowSpeed;

    /// <summary>The units by which the ground is lowered; below 0 to raise it.</summary>
    public int FloorHeight;

    /// <summary>The highest number of landmarks in a battle.</summary>
    public int ProbeLandMarkCount;

    /// <summary>The landmarks that can come, a group of <see cref="PLAY_DATA.dataLandMark"/>.</summary>
    public int ProbeLandMarkGroupId;

    /// <summary>The seconds from one try to bring a landmark to the next.</summary>
    [Scale(0.001)]
    public float ProbeLandMarkCallTime;

    /// <summary>The chance of each try, in a million.</summary>
    public int ProbeLandMarkRate;

    /// <summary>The pictures for the time of loading, rows of <see cref="PLAY_DATA.dataLoading"/>.</summary>
    [Split]
    public string[] LoadingId = [];

    /// <summary>The name of the place's template.</summary>
    public string Map = "";

    /// <summary>The music for the light side: sounds joined by '_', which follow each other; empty for none.</summary>
    [ZeroIsNone]
    public string Light_BGM = "";

    /// <summary>The music for the dark side.</summary>
    [ZeroIsNone]
    public string Dark_BGM = "";

    /// <summary>The music for the light side while a boss is there.</summary>
    [ZeroIsNone]
    public string Light_Boss_BGM = "";

    /// <summary>The music for the dark side while a boss is there.</summary>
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

    /// <summary>
    /// The sum of the weights before this one in its group. A number drawn from there to below <see cref="Rate"/> takes this
    /// landmark.
    /// </summary>
    [NoColumn]
    public int BeforRate;

    /// <summary>
    /// The weight within the group, in the table. Once that is loaded, the sum of the weights up to and with this one.
    /// </summary>
    public int Rate;

    /// <summary>The seconds for which a ship has to stay near.</summary>
    [Scale(0.001)]
    public float ProbeTime;

    /// <summary>The finds, a group of <see cref="PLAY_DATA.dataReward"/>.</summary>
    public int RewardGroupId;

    /// <summary>How far from its middle the inner marks of the area stand to each side, in hundredths of a unit.</summary>
    public int ProbeLengthMin;

    /// <summary>How far from its middle the outer marks of the area stand to each side, in hundredths of a unit.</summary>
    public int ProbeLengthMax;

    /// <summary>The name of the model.</summary>
    public string PrefabsName = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strLandMark"/>.</summary>
    public int StringId;

    /// <summary>The scale of the model. The table has percents.</summary>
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
